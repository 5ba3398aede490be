import QtQuick
import Kestrow

// A page with one card in its middle, as high as what is in it.
Flickable {
    id: page

    default property alias content: column.data
    property int cardWidth: 560
    readonly property real edge: width < Theme.narrow ? 16 : 32

    contentHeight: card.height + 2 * edge
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    Card {
        id: card
        y: page.edge
        anchors.horizontalCenter: parent.horizontalCenter
        width: Math.min(page.width - 2 * page.edge, page.cardWidth)
        height: column.height + 48

        Column {
            id: column
            x: 24
            y: 24
            width: parent.width - 48
            spacing: 20
        }
    }
}

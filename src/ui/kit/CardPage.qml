import QtQuick
import Kestrow

// A page with one card, as high as what is in it.
Scroll {
    id: page

    default property alias content: column.data
    property int cardWidth: 560
    property bool isCentred: false

    edge: width < Theme.narrow ? 16 : 32
    contentHeight: card.height + 2 * edge

    Card {
        id: card
        y: page.isCentred ? Math.max(page.edge, (page.height - height) / 2) : page.edge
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

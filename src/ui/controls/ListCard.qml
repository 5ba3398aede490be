import QtQuick
import Kestrow

// A list in the middle of a screen, in a card that is as high as its rows.
Card {
    id: card

    property alias list: rows
    readonly property real room: parent.height - y - 16

    anchors.horizontalCenter: parent.horizontalCenter
    width: Math.min(parent.width - (parent.width < Theme.narrow ? 32 : 64), 960)
    height: Math.min(rows.contentHeight + 16, room)
    visible: rows.contentHeight > 0
    clip: true

    RecordList {
        id: rows
        x: 1
        y: 8
        width: parent.width - 2
        inCard: true
        height: card.room - 16 // the rows in view decide how high the card is, not the other way round
    }
}

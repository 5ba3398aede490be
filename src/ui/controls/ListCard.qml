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

    Item {
        anchors { fill: parent; topMargin: 8; bottomMargin: 8; leftMargin: 1; rightMargin: 1 }
        clip: true
        RecordList {
            id: rows
            width: parent.width
            height: card.room - 16 // for the card's height follows from the rows that are in view here
        }
    }
}

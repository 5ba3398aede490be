import QtQuick
import Kestrow

// A list in the middle of a screen, in a card that is as high as its rows.
Card {
    id: card

    property alias list: rows

    anchors.horizontalCenter: parent.horizontalCenter
    width: Math.min(parent.width - (parent.width < Theme.narrow ? 32 : 64), 960)
    height: Math.min(rows.contentHeight + 16, parent.height - y - 16)
    visible: rows.contentHeight > 0

    RecordList {
        id: rows
        anchors { fill: parent; topMargin: 8; bottomMargin: 8; leftMargin: 1; rightMargin: 1 }
    }
}

import QtQuick
import QtQuick.Templates as T
import Kestrow

// A row or a card that answers to a tap.
T.AbstractButton {
    id: area

    property bool chosen: false
    property real radius: 8

    background: Rectangle {
        radius: area.radius
        color: area.chosen ? Theme.accentPale : area.down ? Theme.hairline : "transparent"
        border { width: area.visualFocus ? 2 : 0; color: Theme.accent }
    }
}

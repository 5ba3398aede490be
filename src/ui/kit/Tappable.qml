import QtQuick
import QtQuick.Templates as T
import Kestrow

// A row or a card that answers to a tap. The Tab key stops at its list, and the arrow keys lead to it.
T.AbstractButton {
    id: area

    property bool chosen: false
    property real radius: 8

    focusPolicy: Qt.NoFocus
    Keys.onReturnPressed: clicked()
    Keys.onEnterPressed: clicked()

    background: Rectangle {
        radius: area.radius
        color: area.down ? Theme.hairline : area.chosen ? Theme.accentPale : "transparent"
        border { width: area.activeFocus ? 2 : 0; color: Theme.accent }
    }
}

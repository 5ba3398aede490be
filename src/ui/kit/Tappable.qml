import QtQuick
import QtQuick.Templates as T
import Kestrow

// A row or a card that answers to a tap. The Tab key stops at its list, and the arrow keys lead to it.
T.AbstractButton {
    id: area

    property bool chosen: false
    // Shows where the keyboard is, to those who use it. The first control of a pop-up has it without a key.
    readonly property bool framed: activeFocus && shell.taps.byKeyboard && focusReason !== Qt.PopupFocusReason
    property bool isCard: false // stands as a card inside its padding
    property real radius: isCard ? Theme.radius : 8

    focusPolicy: Qt.NoFocus
    Keys.onReturnPressed: clicked()
    Keys.onEnterPressed: clicked()

    topInset: topPadding
    leftInset: leftPadding
    rightInset: rightPadding
    bottomInset: bottomPadding
    background: Rectangle {
        radius: area.radius
        color: area.down ? Theme.hairline : area.chosen ? Theme.accentPale : area.isCard ? Theme.paper : "transparent"
        border {
            width: area.framed ? 2 : area.isCard ? 1 : 0
            color: area.framed ? Theme.accent : Theme.hairline
        }
    }
}

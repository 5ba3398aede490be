import QtQuick
import QtQuick.Templates as T
import Kestrow

// A row or a card that answers to a tap. The Tab key stops at its list, and the arrow keys lead to it.
T.AbstractButton {
    id: area

    property bool chosen: false
    // Shows the keyboard's focus. The first control of a pop-up, which has it from the start, and a row that was
    // tapped show it only after a key was pressed.
    readonly property bool framed: activeFocus && focusReason !== Qt.PopupFocusReason && focusReason !== Qt.MouseFocusReason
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

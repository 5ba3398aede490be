import QtQuick
import QtQuick.Templates as T
import Kestrow

// A box that is ticked or not. Its owner changes the state when it is tapped.
T.AbstractButton {
    id: box

    property bool ticked: false

    implicitWidth: Math.max(Theme.touch, row.implicitWidth + 20)
    implicitHeight: Theme.touch
    focusPolicy: Qt.TabFocus
    onClicked: shell.edited()
    Keys.onReturnPressed: clicked()
    Keys.onEnterPressed: clicked()
    Accessible.role: Accessible.CheckBox
    Accessible.checked: ticked
    Accessible.name: text

    background: Rectangle {
        radius: 8
        color: box.down ? Theme.hairline : "transparent"
        border { width: box.visualFocus ? 2 : 0; color: Theme.accent }
    }
    contentItem: Item {
        Row {
            id: row
            anchors.verticalCenter: parent.verticalCenter
            x: 10
            spacing: 10
            Icon {
                anchors.verticalCenter: parent.verticalCenter
                name: box.ticked ? "check_box" : "check_box_outline_blank"
                size: 24
                color: box.ticked ? Theme.accent : Theme.soft
            }
            Label {
                anchors.verticalCenter: parent.verticalCenter
                visible: text !== ""
                text: box.text
            }
        }
    }
}

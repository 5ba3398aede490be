import QtQuick
import QtQuick.Templates as T
import Kestrow

// A button: filled for the one main action of a screen, outlined for the others, and in the colour of danger for
// what destroys. Without a text, only its icon is shown.
T.Button {
    id: button

    enum Look { Plain, Main, Danger, Bare }

    property int look: Push.Plain
    property string glyph
    property bool iconOnly: false
    property bool busy: false
    property bool opensMenu: false
    property bool on: false // marks that a choice made with it is in force
    property color ink: look === Push.Main ? Theme.paper : look === Push.Danger ? Theme.danger : on ? Theme.accent : Theme.ink

    implicitWidth: Math.max(Theme.touch, Math.ceil(row.implicitWidth) + (iconOnly ? 20 : 32)) // whole, or a clipped edge is lost
    implicitHeight: Math.max(Theme.touch, row.implicitHeight + 16)
    // Pale when it can't be pressed itself; what lies behind a callout keeps its look.
    opacity: enabled || busy || !parent?.enabled ? 1 : 0.45
    // A tap leaves the focus, and the keyboard of the tablet, with the field that has them.
    focusPolicy: Qt.TabFocus
    Keys.onReturnPressed: clicked()
    Keys.onEnterPressed: clicked()
    Accessible.name: text

    background: Rectangle {
        radius: 8
        color: {
            if (button.look === Push.Main)
                return button.down ? Theme.accentDeep : Theme.accent;
            if (button.look === Push.Danger)
                return button.down ? Theme.dangerPale : Theme.paper;
            return button.down ? Theme.hairline : button.on ? Theme.accentPale : button.look === Push.Bare ? "transparent" : Theme.paper;
        }
        border.width: button.look === Push.Bare ? 0 : 1
        border.color: button.look === Push.Main ? color : button.on ? Theme.accent : button.look === Push.Danger ? Theme.danger : Theme.outline

        // Keyboard focus. The frame stays inside, where nothing cuts it off.
        Rectangle {
            readonly property bool filled: button.look === Push.Main
            anchors { fill: parent; margins: filled ? 3 : 0 }
            radius: filled ? 5 : 8
            color: "transparent"
            border { width: 2; color: filled ? Theme.paper : Theme.accent }
            visible: button.visualFocus
        }
    }

    contentItem: Item {
        implicitWidth: row.implicitWidth
        implicitHeight: row.implicitHeight

        Row {
            id: row
            anchors.centerIn: parent
            spacing: 10
            Icon {
                anchors.verticalCenter: parent.verticalCenter
                name: button.busy ? "hourglass_empty" : button.glyph
                visible: name !== ""
                color: button.ink
                size: button.iconOnly ? 24 : 20
            }
            Label {
                anchors.verticalCenter: parent.verticalCenter
                visible: !button.iconOnly && text !== ""
                text: button.text
                color: button.ink
                font.pixelSize: Theme.rowSize
                font.weight: Font.DemiBold
            }
            Icon {
                anchors.verticalCenter: parent.verticalCenter
                visible: button.opensMenu && !button.iconOnly
                name: "expand_more"
                color: button.ink
            }
        }
    }
}

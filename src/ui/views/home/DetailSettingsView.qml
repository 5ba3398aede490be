import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        title: screen.view.title
        leading: BackButton { onClicked: screen.view.back() }
    }
    CardPage {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }

        Label {
            width: parent.width
            wrapMode: Text.Wrap
            lineHeight: 1.4
            text: "This removes the studio's data and your login from this device, and Kestrow starts as on its first day. What the online service holds isn't touched: log in again to bring it back."
        }
        Push {
            look: Push.Danger
            glyph: "restart_alt"
            text: "Reset this device"
            onClicked: screen.view.reset()
        }
    }
}

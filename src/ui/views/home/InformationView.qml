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
            text: screen.view.messageText
        }
        Push {
            visible: screen.view.link !== ""
            look: Push.Main
            glyph: "open_in_new"
            text: "Visit Kestrow"
            onClicked: shell.openOutside(screen.view.link)
        }
    }
}

import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        height: visible ? implicitHeight : 0
        visible: !screen.view.screens.top.bringsBar
        title: screen.view.title
        leading: Sections {
            application: shell.application
            here: screen.view.title
            iconOnly: screen.width < Theme.narrow
        }
        trailing: SyncButton {
            visible: screen.view.canSync
            onClicked: screen.view.sync()
        }
    }
    NavigatorView {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        navigator: screen.view.screens
        focus: true
    }
}

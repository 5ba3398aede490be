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
        tools: screens.page?.tools ?? null // a screen may bring some
        leading: Sections {
            application: shell.application
            here: screen.view.title
            text: bar.tools ? here : "Sections"
            iconOnly: screen.width < Theme.narrow
        }
        trailing: SyncButton {
            visible: screen.view.canSync
            onClicked: screen.view.sync()
        }
    }
    NavigatorView {
        id: screens
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        navigator: screen.view.screens
        focus: true
    }
}

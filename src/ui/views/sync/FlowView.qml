import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    color: Theme.ground
    Component.onCompleted: if (view.asksLogin) fields.take()

    TopBar {
        id: bar
        width: parent.width
        title: screen.view.title
        leading: [
            BackButton { onClicked: screen.view.back() },
            Sections {
                visible: screen.view.isSection
                application: shell.application
                here: screen.view.title
                iconOnly: screen.width < Theme.narrow
            }
        ]
    }
    CardPage {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        answer: progress

        Label {
            width: parent.width
            visible: text !== ""
            wrapMode: Text.Wrap
            lineHeight: 1.4
            text: screen.view.intro
        }
        LoginFields {
            id: fields
            width: parent.width
            visible: screen.view.asksLogin
            flow: screen.view.asksLogin ? screen.view.flow : null
            onAccepted: screen.view.start()
        }
        Push {
            width: parent.width
            visible: screen.view.startText !== ""
            look: Push.Main
            text: screen.view.startText
            enabled: !screen.view.flow.isRunning
            onClicked: screen.view.start()
        }
        FlowProgress {
            id: progress
            width: parent.width
            flow: screen.view.flow
        }
    }
}

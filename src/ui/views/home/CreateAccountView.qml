import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    function submit() {
        Qt.inputMethod.commit(); // the word that is still being put together
        view.submit(email.text.trim(), username.text.trim(), password.text);
    }

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        title: screen.view.title
        leading: BackButton { onClicked: screen.view.back() }
    }
    CardPage {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        cardWidth: 440

        Field {
            id: email
            width: parent.width
            label: "Email"
            hints: Qt.ImhEmailCharactersOnly | Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase
            onAccepted: screen.submit()
            Component.onCompleted: take()
        }
        Column {
            width: parent.width
            spacing: 6
            Field {
                id: username
                width: parent.width
                label: "Username"
                hints: Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase
                onAccepted: screen.submit()
            }
            Label {
                width: parent.width
                wrapMode: Text.Wrap
                text: "This is your Business ID as well."
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
        }
        Field {
            id: password
            width: parent.width
            label: "Password"
            isSecret: true
            onAccepted: screen.submit()
        }
        Push {
            width: parent.width
            look: Push.Main
            text: "Create Account"
            enabled: !screen.view.flow.isRunning
            busy: screen.view.flow.isRunning
            onClicked: screen.submit()
        }
    }
}

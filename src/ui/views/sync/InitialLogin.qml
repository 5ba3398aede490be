import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    color: Theme.ground
    Component.onCompleted: fields.take()

    CardPage {
        anchors.fill: parent
        isCentred: true
        cardWidth: 440
        answer: progress

        Label {
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            text: screen.view.title
            font { pixelSize: Theme.mainSize; weight: Font.DemiBold }
            Accessible.role: Accessible.Heading
        }
        LoginFields {
            id: fields
            width: parent.width
            flow: screen.view.flow
            onAccepted: screen.view.beginSync()
        }
        Push {
            width: parent.width
            look: Push.Main
            text: "Login With A Kestrow Account"
            enabled: screen.view.isReady && !screen.view.flow.isRunning
            onClicked: screen.view.beginSync()
        }
        FlowProgress {
            id: progress
            width: parent.width
            flow: screen.view.flow
        }
        Waiting {
            anchors.horizontalCenter: parent.horizontalCenter
            running: !screen.view.isReady && !screen.view.flow.isRunning
        }
        Row {
            width: parent.width
            spacing: 8
            Push {
                width: (parent.width - parent.spacing) / 2
                look: Push.Bare
                ink: Theme.accent
                text: "Create account"
                enabled: !screen.view.flow.isRunning
                onClicked: screen.view.createAccount()
            }
            Push {
                width: (parent.width - parent.spacing) / 2
                look: Push.Bare
                ink: Theme.accent
                text: "Sync with login"
                enabled: screen.view.isReady && !screen.view.flow.isRunning
                onClicked: screen.view.syncWithLogin()
            }
        }
    }
}

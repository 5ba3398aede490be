import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view
    readonly property bool phone: width < Theme.narrow

    color: Theme.ground

    Binding {
        target: screen.view
        property: "bringsBar"
        value: true
    }
    TopBar {
        id: bar
        width: parent.width
        title: screen.view.title
        leading: [
            BackButton {
                onClicked: {
                    if (panes.listAlone)
                        screen.view.listOpen = false;
                    else
                        screen.view.back();
                }
            },
            Sections {
                application: shell.application
                iconOnly: true
                visible: !screen.phone
            }
        ]
        trailing: [
            SyncButton {
                visible: !screen.phone
                onClicked: screen.view.sync()
            },
            Push {
                glyph: "tune"
                text: "Options"
                iconOnly: screen.phone
                onClicked: screen.view.showOptions()
            },
            Push {
                look: Push.Main
                glyph: "check"
                text: "Save"
                enabled: !screen.view.saving.busy
                busy: screen.view.saving.busy
                onClicked: screen.view.save()
            }
        ]
    }
    Label {
        id: trouble
        anchors { left: parent.left; right: parent.right; top: bar.bottom }
        visible: text !== ""
        padding: 16
        wrapMode: Text.Wrap
        text: screen.view.saving.trouble
        color: Theme.danger
    }
    SplitPanes {
        id: panes
        anchors { left: parent.left; right: parent.right; top: trouble.visible ? trouble.bottom : bar.bottom; bottom: parent.bottom }
        visible: !screen.view.loading && screen.view.trouble === ""
        enabled: !screen.view.saving.busy // what is changed now wouldn't be stored
        view: screen.view
        detailsFirst: true
        focus: true
    }
    Column {
        anchors.centerIn: parent
        spacing: 16
        visible: screen.view.trouble !== ""
        Label {
            anchors.horizontalCenter: parent.horizontalCenter
            text: screen.view.trouble
            color: Theme.soft
        }
        Push {
            anchors.horizontalCenter: parent.horizontalCenter
            text: "Try again"
            onClicked: screen.view.load()
        }
    }
    Waiting {
        anchors.centerIn: parent
        running: screen.view.loading
    }
}

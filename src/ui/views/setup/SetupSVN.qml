import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        height: panes.formAlone ? 0 : implicitHeight
        visible: !panes.formAlone
        title: screen.view.title
        leading: [
            Push {
                look: Push.Bare
                iconOnly: true
                glyph: "arrow_back"
                text: "Back"
                onClicked: {
                    if (panes.onePane && !panes.listAlone)
                        screen.view.listOpen = true;
                    else
                        screen.view.back();
                }
            },
            Push {
                look: Push.Bare
                iconOnly: true
                glyph: "list"
                text: "Show the list"
                visible: !panes.sideBySide && !panes.onePane
                onClicked: screen.view.listOpen = true
            },
            Sections {
                application: shell.application
                here: "Setup"
                iconOnly: screen.width < Theme.narrow + 160
            }
        ]
    }

    SplitPanes {
        id: panes
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        view: screen.view
        focus: true
    }
}

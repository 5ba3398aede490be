import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view
    readonly property bool landscape: width > height
    // Upright, a form brings its own way out and has the whole screen.
    readonly property bool formAlone: !landscape && view.detailsNavigator.top.title !== ""

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        height: screen.formAlone ? 0 : implicitHeight
        visible: !screen.formAlone
        title: screen.view.title
        leading: [
            Push {
                look: Push.Bare
                iconOnly: true
                glyph: "arrow_back"
                text: qsTr("Back")
                onClicked: screen.view.back()
            },
            Push {
                look: Push.Bare
                iconOnly: true
                glyph: "list"
                text: qsTr("Show the list")
                visible: !screen.landscape
                onClicked: screen.view.listOpen = true
            },
            Sections {
                application: shell.application
                here: "Setup"
                iconOnly: screen.width < Theme.narrow + 160
            }
        ]
    }

    // The list stands beside the details, or opens over them.
    Item {
        id: side
        anchors { top: bar.bottom; left: parent.left; bottom: parent.bottom }
        width: screen.landscape ? Math.min(400, parent.width * 0.42) : 0
        visible: screen.landscape

        NavigatorView {
            id: list
            parent: screen.landscape ? side : popUp.contentItem
            anchors.fill: parent
            navigator: screen.view.listNavigator
        }
        Rectangle {
            anchors { right: parent.right; top: parent.top; bottom: parent.bottom }
            width: 1
            color: Theme.hairline
        }
    }
    Sheet {
        id: popUp
        x: 12
        y: bar.height + 4
        width: Math.min(400, screen.width - 24)
        height: screen.height - y - 16
        padding: 1
        verticalPadding: 8 // keeps the list out of the round corners
        onClosed: screen.view.listOpen = false
        contentItem: Item { clip: true }
    }

    Connections {
        target: screen.view
        function onListOpenChanged() {
            if (screen.view.listOpen)
                popUp.open();
            else
                popUp.close();
        }
    }
    onLandscapeChanged: if (landscape) popUp.close()

    NavigatorView {
        anchors { top: bar.bottom; left: side.right; right: parent.right; bottom: parent.bottom }
        navigator: screen.view.detailsNavigator
        focus: true
    }
}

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
        leading: Sections {
            application: shell.application
            here: "Setup"
            iconOnly: screen.width < Theme.narrow
        }
    }

    GridView {
        id: grid
        cacheBuffer: 0 // what is made ahead would be cut off when the screen is left
        anchors { top: bar.bottom; bottom: parent.bottom; horizontalCenter: parent.horizontalCenter }
        width: Math.min(parent.width - 16, 1180)
        topMargin: 16
        bottomMargin: 24
        clip: true
        cellWidth: Math.floor(width / Math.max(1, Math.floor(width / 300)))
        cellHeight: Math.max(88, Math.round(88 * Theme.scale))
        model: screen.view.actions
        activeFocusOnTab: true

        delegate: Tappable {
            id: cell
            required property var modelData
            width: grid.cellWidth
            height: grid.cellHeight
            padding: 8
            isCard: true
            Accessible.name: modelData.details
            onClicked: screen.view.open(modelData.type)

            Rectangle {
                id: disc
                anchors { left: parent.left; leftMargin: 24; verticalCenter: parent.verticalCenter }
                width: 40
                height: 40
                radius: 20
                color: Theme.accentPale
                Icon {
                    anchors.centerIn: parent
                    name: cell.modelData.icon
                    color: Theme.accent
                }
            }
            Label {
                id: name
                anchors { left: disc.right; leftMargin: 14; right: parent.right; rightMargin: 20; bottom: parent.verticalCenter; bottomMargin: 1 }
                elide: Text.ElideRight
                text: cell.modelData.name
                font.weight: Font.DemiBold
            }
            Label {
                anchors { left: name.left; right: name.right; top: parent.verticalCenter; topMargin: 5 }
                elide: Text.ElideRight
                text: cell.modelData.details
                color: Theme.ink
            }
        }
    }
}

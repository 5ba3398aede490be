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
        anchors { top: bar.bottom; bottom: parent.bottom; horizontalCenter: parent.horizontalCenter }
        width: Math.min(parent.width - 16, 1180)
        topMargin: 16
        bottomMargin: 24
        clip: true
        cellWidth: Math.floor(width / Math.max(1, Math.floor(width / 300)))
        cellHeight: Math.max(88, Math.round(88 * Theme.scale))
        model: screen.view.actions
        activeFocusOnTab: true

        delegate: FocusScope {
            id: cell
            required property var modelData
            width: grid.cellWidth
            height: grid.cellHeight

            Card {
                anchors { fill: parent; margins: 8 }
                Tappable {
                    anchors.fill: parent
                    focus: true
                    radius: Theme.radius
                    Accessible.name: cell.modelData.details
                    onClicked: screen.view.open(cell.modelData.type)

                    Rectangle {
                        id: disc
                        anchors { left: parent.left; leftMargin: 16; verticalCenter: parent.verticalCenter }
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
                    Column {
                        anchors { left: disc.right; leftMargin: 14; right: parent.right; rightMargin: 12; verticalCenter: parent.verticalCenter }
                        spacing: 6
                        Label {
                            width: parent.width
                            elide: Text.ElideRight
                            text: cell.modelData.name
                            font.weight: Font.DemiBold
                        }
                        Label {
                            width: parent.width
                            elide: Text.ElideRight
                            text: cell.modelData.details
                            color: Theme.soft
                            font.pixelSize: Math.round(14 * Theme.scale)
                        }
                    }
                }
            }
        }
    }
}

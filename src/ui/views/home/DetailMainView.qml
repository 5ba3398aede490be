import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view
    readonly property real edge: width < Theme.narrow ? 16 : 32

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        title: screen.view.title
        leading: Sections {
            application: shell.application
            here: "Home"
            iconOnly: screen.width < Theme.narrow
        }
        trailing: [
            SyncButton { onClicked: screen.view.sync() },
            Push {
                id: more
                look: Push.Bare
                iconOnly: true
                glyph: "more_vert"
                text: "More"
                onClicked: menu.open()
            }
        ]
    }

    Sheet {
        id: menu
        x: screen.width - width - 12
        y: bar.height + 4
        width: 260
        height: contentItem.implicitHeight + 16
        padding: 8
        contentItem: Column {
            Repeater {
                model: [
                    { name: "Setup", text: "Setup", icon: "tune" },
                    { name: "Sync", text: "Sync with login", icon: "sync_lock" },
                    { name: "Settings", text: "Reset", icon: "restart_alt" },
                    { name: "Introduction", text: "Introduction", icon: "info" }
                ]
                delegate: IconRow {
                    required property var modelData
                    width: parent.width
                    glyph: modelData.icon
                    text: modelData.text
                    onClicked: {
                        menu.close();
                        shell.application.switchViews(modelData.name);
                    }
                }
            }
        }
    }

    Flickable {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentHeight: content.height + 2 * screen.edge
        boundsBehavior: Flickable.StopAtBounds
        clip: true

        Column {
            id: content
            y: screen.edge
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(parent.width - 2 * screen.edge, 960)
            spacing: screen.edge

            Card {
                width: parent.width
                height: missing.height + 32
                visible: screen.view.isIncomplete
                Column {
                    id: missing
                    x: 16
                    y: 16
                    width: parent.width - 32
                    spacing: 16
                    Label {
                        width: parent.width
                        wrapMode: Text.Wrap
                        text: "Some of your studio's data isn't on this device yet."
                    }
                    Push {
                        look: Push.Main
                        text: "Download the rest"
                        onClicked: screen.view.finishDownload()
                    }
                }
            }

            Grid {
                id: tiles
                readonly property int across: Math.max(2, Math.floor((width + spacing) / 200))
                width: parent.width
                columns: across
                spacing: 12
                Repeater {
                    model: shell.application.acListData.filter(section => section.Name !== "Home")
                    delegate: Tappable {
                        id: tile
                        required property var modelData
                        width: Math.floor((tiles.width - (tiles.across - 1) * tiles.spacing) / tiles.across)
                        height: Math.round(96 * Theme.scale)
                        isCard: true
                        focusPolicy: Qt.TabFocus
                        Accessible.name: modelData.Name
                        onClicked: shell.application.switchViews(modelData.Name)

                        Icon {
                            id: picture
                            anchors { left: parent.left; leftMargin: 16; top: parent.top; topMargin: 16 }
                            name: tile.modelData.Icon
                            size: 26
                            color: Theme.accent
                        }
                        Label {
                            anchors { left: picture.left; right: parent.right; rightMargin: 12; bottom: parent.bottom; bottomMargin: 14 }
                            elide: Text.ElideRight
                            fontSizeMode: Text.HorizontalFit
                            minimumPixelSize: Theme.labelSize
                            text: tile.modelData.Name
                            font.weight: Font.DemiBold
                        }
                    }
                }
            }

            Card {
                width: parent.width
                height: rows.height + 16
                Column {
                    id: rows
                    x: 8
                    y: 8
                    width: parent.width - 16
                    Repeater {
                        model: screen.view.actions
                        delegate: IconRow {
                            required property var modelData
                            width: rows.width
                            glyph: modelData.icon
                            text: modelData.details
                            onClicked: screen.view.open(modelData.type)
                        }
                    }
                }
            }
        }
    }
}

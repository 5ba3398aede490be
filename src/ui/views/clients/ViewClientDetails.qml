import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view
    readonly property var client: view.client
    readonly property bool phone: Theme.isPhone(Window)
    readonly property bool narrow: width < Theme.narrow && phone // the name stands below the picture
    readonly property bool upright: Window.width <= Window.height
    readonly property real edge: phone ? 16 : 32
    readonly property bool twoColumns: width - 2 * edge >= 640

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        height: visible ? implicitHeight : 0
        visible: pane.phone
        leading: Push {
            look: Push.Bare
            iconOnly: true
            glyph: "arrow_back"
            text: "Back to the list"
            onClicked: pane.view.showList()
        }
        trailing: Push {
            look: Push.Bare
            ink: Theme.accent
            text: "Edit"
            visible: pane.view.hasClient
            onClicked: pane.view.edit()
        }
    }

    component Caption: Label {
        color: Theme.soft
        font.pixelSize: Theme.labelSize
    }
    component Touch: Push {
        look: Push.Bare
        iconOnly: true
        ink: Theme.accent
    }
    // A label over a text, with buttons at the right.
    component Line: Item {
        id: line
        property string label
        property string text
        property alias buttons: touches.data
        width: parent.width
        height: Math.max(words.height, touches.height)
        visible: text !== ""
        Column {
            id: words
            anchors { left: parent.left; right: touches.left; rightMargin: 8; verticalCenter: parent.verticalCenter }
            Caption { text: line.label }
            Label {
                width: parent.width
                wrapMode: Text.Wrap
                text: line.text
            }
        }
        Row {
            id: touches
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        }
    }
    component Phone: Line {
        id: phoneLine
        property string kind
        readonly property string number: pane.client[kind]?.[0]?.regionalNumber ?? ""
        text: number
        buttons: [
            Touch {
                glyph: "phone"
                text: "Call %1".arg(phoneLine.label.toLowerCase())
                onClicked: pane.view.reach("tel", phoneLine.number)
            },
            Touch {
                glyph: "textsms"
                text: "Text %1".arg(phoneLine.label.toLowerCase())
                onClicked: pane.view.reach("sms", phoneLine.number)
            }
        ]
    }
    // A card with a heading and its own Edit.
    component Group: Card {
        id: group
        property string title
        property bool canEdit: true
        property string text
        default property alias content: inner.data
        signal edit
        width: parent.width
        height: inner.height + 36
        Column {
            id: inner
            x: 16
            y: 18
            width: parent.width - 32
            spacing: 12
            Item {
                width: parent.width
                height: 24
                Label {
                    anchors.verticalCenter: parent.verticalCenter
                    text: group.title
                    font.weight: Font.DemiBold
                }
                Push {
                    anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                    look: Push.Bare
                    ink: Theme.accent
                    visible: group.canEdit
                    enabled: !pane.view.saving.busy
                    text: "Edit"
                    Accessible.name: "Edit %1".arg(group.title.toLowerCase())
                    onClicked: group.edit()
                }
            }
            Label {
                width: parent.width
                visible: text !== ""
                wrapMode: Text.Wrap
                text: group.text
                color: Theme.soft
            }
        }
    }

    Scroll {
        readonly property int shownID: pane.client.userID ?? 0
        onShownIDChanged: contentY = 0
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentHeight: content.height + 20 + pane.edge

        Column {
            id: content
            x: pane.edge
            y: 20
            width: pane.width - 2 * pane.edge
            spacing: 16

            Item {
                width: parent.width
                height: pane.narrow ? face.height + 12 + names.height : Math.max(face.height, names.height)
                Avatar {
                    id: face
                    x: pane.narrow ? (parent.width - width) / 2 : 0
                    width: 72
                    height: 72
                    visible: pane.view.hasClient
                    person: pane.client
                    ground: Theme.ground

                    Tappable {
                        anchors.fill: parent
                        radius: width / 2
                        focusPolicy: Qt.TabFocus
                        text: "Add a photo"
                        onClicked: pane.view.addPhoto()

                        Rectangle {
                            anchors { right: parent.right; bottom: parent.bottom }
                            width: 26
                            height: 26
                            radius: 13
                            border { width: 1; color: Theme.hairline }
                            color: Theme.paper
                            Icon {
                                anchors.centerIn: parent
                                name: "photo_camera"
                                size: 16
                                color: Theme.accent
                            }
                        }
                    }
                }
                Column {
                    id: names
                    x: pane.narrow ? 0 : face.width + 16
                    y: pane.narrow ? face.height + 12 : (parent.height - height) / 2
                    width: parent.width - x - (pane.phone ? 0 : buttons.width + 16)
                    spacing: 4
                    Label {
                        width: parent.width
                        horizontalAlignment: pane.narrow ? Text.AlignHCenter : Text.AlignLeft
                        wrapMode: Text.Wrap
                        text: pane.view.name
                        font { pixelSize: Theme.mainSize; weight: Font.DemiBold }
                    }
                    Label {
                        width: parent.width
                        horizontalAlignment: pane.narrow ? Text.AlignHCenter : Text.AlignLeft
                        visible: text !== "" && text !== pane.view.name
                        wrapMode: Text.Wrap
                        text: pane.client.businessName ?? ""
                        color: Theme.soft
                    }
                }
                Row {
                    id: buttons
                    anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                    spacing: 10
                    visible: !pane.phone
                    Push {
                        glyph: "list"
                        iconOnly: pane.view.hasClient
                        text: "Show the list"
                        visible: pane.upright
                        onClicked: pane.view.showList()
                    }
                    Push {
                        glyph: "edit"
                        text: "Edit"
                        visible: pane.view.hasClient
                        enabled: !pane.view.saving.busy
                        onClicked: pane.view.edit()
                    }
                    Push {
                        look: Push.Main
                        glyph: "add"
                        text: "New client"
                        onClicked: pane.view.createNew()
                    }
                }
            }
            Label {
                width: parent.width
                visible: text !== ""
                wrapMode: Text.Wrap
                text: pane.view.saving.trouble
                color: Theme.danger
            }

            Label {
                width: parent.width
                topPadding: 40
                visible: !pane.view.hasClient
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
                lineHeight: 1.3
                text: "Choose a client from the list, or create a new one."
                color: Theme.soft
            }

            Flow {
                id: cards
                readonly property real column: pane.twoColumns ? (width - 16) / 2 : width
                width: parent.width
                spacing: 16
                visible: pane.view.hasClient

                Column {
                    width: cards.column
                    spacing: 16
                    Card {
                        width: parent.width
                        height: lines.height + 32
                        Column {
                            id: lines
                            x: 16
                            y: 16
                            width: parent.width - 32
                            spacing: 12
                            readonly property bool empty: !cell.visible && !work.visible && !home.visible && !mail.visible && !address.visible
                            Phone { id: cell; kind: "cellPhone"; label: "Cell" }
                            Phone { id: work; kind: "workPhone"; label: "Work" }
                            Phone { id: home; kind: "homePhone"; label: "Home" }
                            Line {
                                id: mail
                                label: "E-mail"
                                text: pane.client.email ?? ""
                                buttons: Touch {
                                    glyph: "email"
                                    text: "Write an e-mail"
                                    onClicked: pane.view.reach("mailto", pane.client.email)
                                }
                            }
                            Line {
                                id: address
                                label: "Address"
                                text: [pane.client.homeAddress?.[0]?.street ?? "", pane.view.cityLabel].filter(part => part !== "").join("\n")
                            }
                            Label {
                                width: parent.width
                                visible: lines.empty
                                wrapMode: Text.Wrap
                                text: "No phone, e-mail or address yet. Add them with Edit."
                                color: Theme.soft
                            }
                        }
                    }
                    Group {
                        title: "Notes"
                        canEdit: false
                        visible: text !== ""
                        text: pane.client.notes ?? ""
                    }
                }
                Column {
                    width: cards.column
                    spacing: 16
                    Group {
                        title: "Dates"
                        onEdit: pane.view.editDates()
                        Repeater {
                            model: pane.view.dates
                            delegate: Line {
                                required property var modelData
                                label: modelData.label
                                text: modelData.text
                            }
                        }
                    }
                    Group {
                        title: "Relationships"
                        onEdit: pane.view.editRelationships()
                        Repeater {
                            model: pane.view.relations
                            delegate: Line {
                                required property var modelData
                                label: modelData.label
                                text: modelData.text
                            }
                        }
                    }
                    Group {
                        title: "Tags"
                        text: pane.view.tagsLabel
                        onEdit: pane.view.editTags()
                    }
                    Group {
                        title: "Organizations"
                        text: pane.view.organizationsLabel
                        onEdit: pane.view.editOrganizations()
                    }
                }
            }
            Push {
                look: Push.Danger
                glyph: "delete"
                text: "Delete"
                visible: pane.view.hasClient
                enabled: !pane.view.saving.busy
                busy: pane.view.saving.busy
                onClicked: pane.view.remove()
            }
        }
    }
}

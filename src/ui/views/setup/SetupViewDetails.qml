import QtQuick
import Kestrow

Flickable {
    id: pane

    required property var view
    readonly property int shownID: view.recordID
    readonly property real edge: width < Theme.narrow ? 16 : 32

    onShownIDChanged: contentY = 0
    contentHeight: content.height + 2 * pane.edge
    boundsBehavior: Flickable.StopAtBounds
    clip: true

    Column {
        id: content
        x: pane.edge
        y: 20
        width: parent.width - 2 * pane.edge
        spacing: 24

        // Over a form, it leads back to what was typed there.
        Push {
            look: Push.Bare
            glyph: "arrow_back"
            text: "Back to the form"
            visible: pane.view.overForm
            onClicked: pane.view.back()
        }
        Row {
            anchors.right: parent.right
            spacing: 10
            Push {
                glyph: "edit"
                text: "Edit"
                enabled: pane.view.hasRecord && !pane.view.saving.busy
                visible: pane.view.hasRecord
                onClicked: pane.view.edit()
            }
            Push {
                look: Push.Main
                glyph: "add"
                text: "New %1".arg(pane.view.kindName)
                onClicked: pane.view.createNew()
            }
        }

        Card {
            width: parent.width
            height: fields.height + 48
            visible: pane.view.hasRecord

            Flow {
                id: fields
                x: 24
                y: 24
                width: parent.width - 48
                spacing: 20

                Repeater {
                    model: pane.view.rows
                    delegate: Column {
                        id: field
                        required property int index
                        required property var modelData
                        width: Math.floor((fields.width + fields.spacing) * (pane.width < Theme.narrow ? 1 : modelData.share)) - fields.spacing
                        spacing: 6
                        Label {
                            text: field.modelData.label
                            color: Theme.faint
                            font.pixelSize: Theme.labelSize
                        }
                        Rectangle {
                            width: 96
                            height: 32
                            radius: 6
                            visible: field.modelData.color !== undefined
                            color: field.modelData.color ?? "transparent"
                            border { width: 1; color: Theme.outline }
                        }
                        Label {
                            width: parent.width
                            visible: field.modelData.color === undefined
                            wrapMode: Text.Wrap
                            text: field.modelData.text === "" ? "–" : field.modelData.text
                            color: field.index === 0 ? Theme.ink : Theme.soft
                            font.pixelSize: field.index === 0 ? Theme.mainSize : Theme.rowSize
                            font.weight: field.index === 0 ? Font.DemiBold : Font.Normal
                        }
                    }
                }
            }
        }

        Label {
            width: parent.width
            topPadding: 40
            visible: !pane.view.hasRecord
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            lineHeight: 1.3
            color: Theme.soft
            text: "Choose %1 %2 from the list, or create a new one.".arg(/^[aeiou]/.test(pane.view.kindName) ? "an" : "a").arg(pane.view.kindName)
        }
        Push {
            anchors.horizontalCenter: parent.horizontalCenter
            visible: !pane.view.hasRecord && pane.Window.width < pane.Window.height
            glyph: "list"
            text: "Show the list"
            onClicked: pane.view.showList()
        }
        Label {
            width: parent.width
            visible: text !== ""
            wrapMode: Text.Wrap
            text: pane.view.saving.trouble
            color: Theme.danger
        }
        Push {
            look: Push.Danger
            glyph: "delete"
            text: "Delete"
            visible: pane.view.hasRecord
            enabled: !pane.view.saving.busy
            busy: pane.view.saving.busy
            onClicked: pane.view.remove()
        }
    }
}

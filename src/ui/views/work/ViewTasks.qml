import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view
    readonly property bool phone: width < Theme.narrow

    color: Theme.ground

    readonly property Component tools: Item {
        Label {
            anchors { left: parent.left; right: buttons.left; margins: 8; verticalCenter: parent.verticalCenter }
            visible: screen.phone // else the way to the sections bears the name
            elide: Text.ElideRight
            text: screen.view.ofProjects ? "Projects" : screen.view.project || "Tasks"
            font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
        }
        Row {
            id: buttons
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            spacing: 10
            Push {
                visible: !screen.view.ofProjects
                opensMenu: true
                on: screen.view.project !== ""
                glyph: screen.phone ? "filter_list" : ""
                iconOnly: screen.phone
                text: screen.view.project === "" ? "Projects" : project.elidedText
                TextMetrics {
                    id: project
                    font { family: Theme.family; pixelSize: Theme.rowSize }
                    elide: Text.ElideRight
                    elideWidth: 220
                    text: screen.view.project
                }
                onClicked: screen.view.chooseProject()
            }
            Push {
                look: Push.Main
                glyph: "add"
                text: screen.view.ofProjects ? "New project" : "New task"
                iconOnly: screen.phone
                onClicked: screen.view.create()
            }
        }
    }

    Label {
        id: trouble
        anchors { left: card.left; right: card.right }
        visible: text !== ""
        topPadding: 16
        wrapMode: Text.Wrap
        text: screen.view.saving.trouble
        color: Theme.danger
    }
    ListCard {
        id: card
        y: (trouble.visible ? trouble.height : 0) + 16
        list.model: screen.view.rows
        list.leading: screen.view.ofProjects ? null : completed
        list.trailing: screen.view.ofProjects ? completed : null
        list.body: values
    }
    // What stands below a completed task moves up under the finger. At the end of a scrolled list, all moves.
    Connections {
        target: screen.view.rows
        enabled: screen.visible && shell.callouts.depth === 0 // else something else lies there
        function onRowsAboutToBeRemoved(parent, first) {
            const list = card.list, row = list.touched() ? list.itemAtIndex(first) : null;
            if (!row)
                return;
            const below = list.originY + list.contentHeight - list.contentY - list.height;
            const top = below < row.height && !list.atYBeginning ? 0 : Math.max(0, row.y - list.contentY);
            shell.taps.moved(list.mapToItem(null, Qt.rect(0, top, list.width, list.height - top)));
        }
    }

    Component {
        id: completed
        Push {
            readonly property int place: parent.place
            look: Push.Bare
            iconOnly: screen.phone || !screen.view.ofProjects
            glyph: "radio_button_unchecked"
            ink: Theme.accent
            text: "Mark Completed"
            enabled: !screen.view.saving.busy
            onClicked: screen.view.complete(place)
        }
    }
    Component {
        id: values
        Flow {
            id: row
            readonly property var fields: parent.fields
            readonly property int place: parent.place
            readonly property var widths: [60, 150, 110, screen.view.ofProjects ? 140 : 0].map(width => width * Theme.scale)
            readonly property real columns: widths.reduce((sum, width) => sum + width)
            // Where there is room, the values stand in columns beside the name, and else below it, but for the stage.
            readonly property bool wide: width >= columns + 180

            // A value that opens its picker. Without one, an icon stands there.
            component Value: Tappable {
                id: value
                property int column
                property string glyph
                property string what
                width: row.wide ? row.widths[column] : Math.min(row.width * (column === 3 ? 0.4 : 1), Math.max(Theme.touch, icon.width + Math.ceil(metrics.advanceWidth) + 16))
                height: Theme.touch
                focusPolicy: Qt.TabFocus
                Accessible.name: what + " " + text
                TextMetrics {
                    id: metrics
                    font: label.font
                    text: value.text
                }
                leftInset: -8
                Icon {
                    id: icon
                    anchors.verticalCenter: parent.verticalCenter
                    width: name === "" ? 0 : size + 4
                    name: value.glyph
                    color: value.text === "" ? Theme.faint : Theme.soft
                }
                Label {
                    id: label
                    anchors { left: icon.right; right: parent.right; rightMargin: 4; verticalCenter: parent.verticalCenter }
                    elide: Text.ElideRight
                    text: value.text
                    color: Theme.soft
                }
            }

            Label {
                width: row.width - (row.wide ? row.columns : stage.visible ? stage.width : 0)
                height: row.wide || stage.visible ? Math.max(Theme.touch, implicitHeight) : implicitHeight
                verticalAlignment: Text.AlignVCenter
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
                text: row.fields.name
            }
            Value {
                id: stage
                column: 3
                visible: screen.view.ofProjects
                what: "Pipeline"
                glyph: text === "" ? "timeline" : ""
                text: row.fields.pipeline
                onClicked: screen.view.choosePipeline(row.place)
            }
            Value {
                column: 0
                what: "Priority"
                glyph: row.fields.priorityIcon
                text: row.fields.priority
                onClicked: screen.view.choosePriority(row.place)
            }
            Value {
                column: 1
                what: "Employee"
                glyph: text === "" ? "person_add" : ""
                text: row.fields.employee
                onClicked: screen.view.chooseEmployee(row.place)
            }
            Value {
                column: 2
                what: "Deadline"
                glyph: text === "" ? "event" : ""
                text: row.fields.deadline
                onClicked: screen.view.chooseDeadline(row.place)
            }
        }
    }
}

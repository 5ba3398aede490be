import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view
    readonly property bool phone: width < Theme.narrow

    color: Theme.paper

    readonly property Component tools: Item {
        Row {
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            spacing: 4
            Push {
                visible: !screen.view.ofProjects
                opensMenu: true
                glyph: screen.phone ? "filter_list" : ""
                iconOnly: screen.phone
                text: screen.view.project === "" ? qsTr("Projects") : screen.view.project
                onClicked: screen.view.chooseProject()
            }
            Push {
                look: Push.Main
                glyph: "add"
                text: screen.view.ofProjects ? qsTr("New project") : qsTr("New task")
                iconOnly: screen.phone
                onClicked: screen.view.create()
            }
        }
    }

    Item {
        id: trouble
        width: parent.width
        height: words.text === "" ? 0 : words.height
        Label {
            id: words
            width: parent.width
            padding: 16
            wrapMode: Text.Wrap
            text: screen.view.saving.trouble
            color: Theme.danger
        }
    }

    RecordList {
        id: list
        anchors { left: parent.left; right: parent.right; top: trouble.bottom; bottom: parent.bottom }
        model: screen.view.rows
        leading: Push {
            readonly property int place: parent.place
            look: Push.Bare
            iconOnly: true
            glyph: "radio_button_unchecked"
            ink: Theme.accent
            text: qsTr("Mark Completed")
            enabled: !screen.view.saving.busy
            onPressAndHold: list.model.hold(place)
            onClicked: screen.view.complete(place)
        }
        body: Column {
            id: row
            readonly property var fields: parent.fields
            readonly property int place: parent.place
            spacing: 6

            // A value that opens its picker. Held, it is a part of its row.
            component Value: Push {
                property string value
                property string missing
                height: Theme.touch
                text: value === "" ? missing : value
                ink: value === "" ? Theme.soft : Theme.ink
                onPressAndHold: list.model.hold(row.place)
            }

            Label {
                width: parent.width
                elide: Text.ElideRight
                text: row.fields.name
                font.weight: Font.DemiBold
            }
            Flow {
                width: parent.width
                spacing: 8
                Value {
                    value: row.fields.priority
                    glyph: "flag"
                    Accessible.name: qsTr("Priority") + " " + value
                    onClicked: screen.view.choosePriority(row.place)
                }
                Value {
                    glyph: "person"
                    missing: qsTr("Employee")
                    value: row.fields, screen.view.employee(row.place)
                    onClicked: screen.view.chooseEmployee(row.place)
                }
                Value {
                    glyph: "event"
                    missing: qsTr("Deadline")
                    value: row.fields, screen.view.deadline(row.place)
                    onClicked: screen.view.chooseDeadline(row.place)
                }
                Value {
                    visible: screen.view.ofProjects
                    glyph: "timeline"
                    missing: qsTr("Pipeline")
                    value: row.fields, screen.view.pipeline(row.place)
                    onClicked: screen.view.choosePipeline(row.place)
                }
            }
        }
    }
    Label {
        y: 48
        width: parent.width
        padding: 24
        visible: screen.view.isRead && list.count === 0
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        color: Theme.soft
        text: screen.view.ofProjects ? qsTr("No open projects. Create one with New project.")
                                     : qsTr("No open tasks. Create one with New task.")
    }
}

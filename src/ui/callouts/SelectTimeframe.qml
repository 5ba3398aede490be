import QtQuick
import Kestrow

Panel {
    id: panel
    readonly property bool low: Window.height < Theme.low
    implicitWidth: low ? 520 : 360
    padding: 12
    title: view.title
    confirmText: "OK"
    canConfirm: view.names.includes(view.name)
    onConfirmed: view.ok()

    contentItem: Scroll {
        implicitHeight: options.height
        contentHeight: options.height

        Column {
            id: options
            width: parent.width
            Grid {
                id: names
                columns: panel.low ? 3 : 1
                Repeater {
                    model: panel.view.names
                    delegate: Tappable {
                        required property string modelData
                        width: options.width / names.columns
                        height: Theme.touch
                        focusPolicy: Qt.TabFocus
                        text: modelData
                        chosen: panel.view.name === modelData
                        onClicked: panel.view.choose(modelData)
                        Label {
                            anchors { left: parent.left; leftMargin: 12; verticalCenter: parent.verticalCenter }
                            text: parent.text
                            color: parent.chosen ? Theme.accent : Theme.ink
                            font.weight: parent.chosen ? Font.DemiBold : Font.Normal
                        }
                        Icon {
                            anchors { right: parent.right; rightMargin: 12; verticalCenter: parent.verticalCenter }
                            visible: parent.chosen
                            name: "check"
                            color: Theme.accent
                        }
                    }
                }
            }
            Row {
                width: parent.width
                topPadding: 8
                spacing: 8
                visible: panel.view.name === "Custom"
                onVisibleChanged: shell.taps.sceneChanged() // the names move on a phone
                component Day: Column {
                    id: day
                    property string label
                    property string text
                    signal pick
                    width: (parent.width - 8) / 2
                    spacing: 4
                    Label {
                        leftPadding: 12
                        text: day.label
                        color: Theme.soft
                        font.pixelSize: Theme.labelSize
                    }
                    Push {
                        width: parent.width
                        glyph: "event"
                        text: day.text
                        Accessible.name: day.label + " " + day.text
                        onClicked: day.pick()
                    }
                }
                Day { label: "First day"; text: panel.view.startText; onPick: panel.view.pickStart() }
                Day { label: "Last day"; text: panel.view.endText; onPick: panel.view.pickEnd() }
            }
        }
    }
}

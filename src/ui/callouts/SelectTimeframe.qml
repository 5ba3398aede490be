import QtQuick
import Kestrow

Panel {
    id: panel
    padding: 12
    title: view.title
    confirmText: qsTr("OK")
    canConfirm: view.names.includes(view.name)
    onConfirmed: view.ok()

    contentItem: Scroll {
        implicitHeight: options.height
        contentHeight: options.height

        Column {
            id: options
            width: parent.width
            Repeater {
                model: panel.view.names
                delegate: Tappable {
                    required property string modelData
                    width: options.width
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
            Row {
                width: parent.width
                topPadding: 8
                spacing: 8
                visible: panel.view.name === "Custom"
                Push {
                    width: (parent.width - 8) / 2
                    glyph: "event"
                    text: panel.view.startText
                    Accessible.name: qsTr("First day")
                    onClicked: panel.view.pickStart()
                }
                Push {
                    width: (parent.width - 8) / 2
                    glyph: "event"
                    text: panel.view.endText
                    Accessible.name: qsTr("Last day")
                    onClicked: panel.view.pickEnd()
                }
            }
        }
    }
}

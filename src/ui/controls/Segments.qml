import QtQuick
import Kestrow

// A few ways to see something, side by side; one of them holds.
Rectangle {
    id: segments

    property var model // texts
    property int currentIndex: 0
    signal picked(int index)

    implicitWidth: row.implicitWidth + 6
    implicitHeight: Theme.touch
    radius: 8
    color: Theme.hairline

    Row {
        id: row
        anchors { fill: parent; margins: 3 }
        Repeater {
            model: segments.model
            delegate: Tappable {
                required property string modelData
                required property int index
                readonly property bool current: index === segments.currentIndex
                width: Math.max(Theme.touch, name.implicitWidth + 24, segments.width > row.implicitWidth + 6 ? (segments.width - 6) / segments.model.length : 0)
                height: row.height
                radius: 6
                focusPolicy: Qt.TabFocus
                text: modelData
                Accessible.role: Accessible.RadioButton
                Accessible.checked: current
                onClicked: segments.picked(index)
                Rectangle {
                    anchors.fill: parent
                    radius: 6
                    visible: parent.current
                    color: Theme.paper
                }
                Label {
                    id: name
                    anchors.centerIn: parent
                    text: parent.text
                    color: parent.current ? Theme.accent : Theme.soft
                    font.weight: Font.DemiBold
                }
            }
        }
    }
}

import QtQuick
import Kestrow

// A row of buttons of which one is chosen, such as day, week and month.
Rectangle {
    id: segments

    property var model // texts
    property int currentIndex: 0
    signal picked(int index)
    onPicked: shell.edited()

    // The width that the texts need. Width that is left over or missing is shared equally.
    readonly property real needed: {
        let sum = 0;
        for (let i = 0; i < parts.count; ++i)
            sum += parts.itemAt(i)?.needed ?? 0;
        return sum;
    }

    implicitWidth: needed + 6
    implicitHeight: Theme.touch
    radius: 8
    color: Theme.hairline

    Row {
        id: row
        anchors { fill: parent; margins: 3 }
        Repeater {
            id: parts
            model: segments.model
            delegate: Tappable {
                required property string modelData
                required property int index
                readonly property bool current: index === segments.currentIndex
                readonly property real needed: Math.max(Theme.touch, name.implicitWidth + 24)
                width: needed + (segments.width - segments.implicitWidth) / parts.count
                height: row.height
                radius: 6
                focusPolicy: Qt.TabFocus
                text: modelData
                Accessible.role: Accessible.RadioButton
                Accessible.checked: current
                onClicked: segments.picked(index)
                Rectangle {
                    anchors { fill: parent; margins: parent.framed ? 2 : 0 } // inside the keyboard's frame
                    radius: 6
                    visible: parent.current
                    color: Theme.paper
                }
                Label {
                    id: name
                    anchors.centerIn: parent
                    width: Math.min(implicitWidth, parent.width - 8)
                    elide: Text.ElideRight
                    text: parent.text
                    color: parent.current ? Theme.accent : Theme.soft
                    font.weight: Font.DemiBold
                }
            }
        }
    }
}

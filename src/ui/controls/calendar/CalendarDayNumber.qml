import QtQuick
import Kestrow

// The number of a day; today's stands in a circle.
Label {
    id: number

    required property var modelData

    width: Math.max(implicitHeight, implicitWidth) + 10
    height: width
    horizontalAlignment: Text.AlignHCenter
    verticalAlignment: Text.AlignVCenter
    text: modelData.number
    color: modelData.isToday ? Theme.paper : Theme.ink

    Rectangle {
        anchors.fill: parent
        z: -1
        radius: width / 2
        visible: number.modelData.isToday
        color: Theme.accent
    }
}

import QtQuick
import Kestrow

// Turns while something runs that takes longer than a moment.
Item {
    id: waiting

    property bool running: false

    implicitWidth: 28
    implicitHeight: 28
    visible: false

    Timer {
        running: waiting.running
        interval: 300
        onTriggered: waiting.visible = true
    }
    onRunningChanged: if (!running) visible = false

    Icon {
        anchors.centerIn: parent
        name: "autorenew"
        size: 26
        color: Theme.accent
        RotationAnimation on rotation {
            running: waiting.visible
            loops: Animation.Infinite
            from: 0
            to: 360
            duration: 1200
        }
    }
}

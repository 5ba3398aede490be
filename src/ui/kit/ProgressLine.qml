import QtQuick
import Kestrow

// A bar that fills from 0 to 1.
Rectangle {
    id: bar

    property real share: 0

    implicitHeight: 6
    radius: 3
    color: Theme.hairline

    Rectangle {
        width: parent.width * Math.max(0, Math.min(1, bar.share))
        height: parent.height
        radius: parent.radius
        color: Theme.accent
        Behavior on width { NumberAnimation { duration: 120 } }
    }
}

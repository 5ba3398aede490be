import QtQuick
import Kestrow

// The box of a ColorPicker, with its name above it.
Column {
    id: box

    property string label
    property var picker

    spacing: 6

    Label {
        visible: text !== ""
        text: box.label
        color: Theme.soft
        font.pixelSize: Theme.labelSize
    }
    Tappable {
        width: 96
        height: 48
        focusPolicy: Qt.TabFocus
        Accessible.name: box.label
        text: box.label
        onClicked: box.picker.open()
        Rectangle {
            anchors { fill: parent; margins: 3 }
            radius: 6
            color: "#" + box.picker.currentColor.toString(16).padStart(6, "0")
            border { width: 1; color: Theme.outline }
        }
    }
}

import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 12 * 32 + 2 * padding
    title: view.title

    contentItem: Column {
        spacing: 12
        Row {
            spacing: 12
            Rectangle {
                width: 48
                height: 48
                radius: 8
                color: "#" + panel.view.picker.previewColor.toString(16).padStart(6, "0")
                border { width: 1; color: Theme.outline }
            }
            Field {
                width: 160
                hints: Qt.ImhNoPredictiveText
                text: panel.view.picker.entry
                onTextChanged: if (text !== panel.view.picker.entry) panel.view.picker.entry = text
                onAccepted: panel.view.choose()
            }
        }
        Grid {
            id: swatches
            readonly property real side: Math.min(32, (panel.width - 2 * panel.padding) / 12)
            columns: 12
            Repeater {
                model: 216
                delegate: Rectangle {
                    id: swatch
                    required property int index
                    // Six blocks of green by blue, one for each red.
                    readonly property int red: Math.floor(index / 72) * 2 + Math.floor(index % 12 / 6)
                    readonly property int green: Math.floor(index % 72 / 12)
                    readonly property int blue: index % 6
                    readonly property int value: 0x33 * (red * 65536 + green * 256 + blue)
                    width: swatches.side
                    height: 30
                    color: "#" + value.toString(16).padStart(6, "0")
                    border { width: touch.containsPress ? 2 : 0; color: Theme.paper }
                    Accessible.role: Accessible.Button
                    Accessible.name: value.toString(16)
                    MouseArea {
                        id: touch
                        anchors.fill: parent
                        onPressed: panel.view.picker.entry = swatch.value.toString(16)
                        onClicked: panel.view.choose()
                    }
                }
            }
        }
    }
}

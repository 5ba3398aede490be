import QtQuick
import Kestrow

Panel {
    id: panel
    readonly property bool low: room < Theme.low
    implicitWidth: (low ? 36 * 20 : 12 * Theme.touch) + 2 * padding
    title: view.title
    isQuiet: true

    function shade(color) { return "#" + color.toString(16).padStart(6, "0"); }

    contentItem: Column {
        spacing: 12
        Row {
            id: entry
            spacing: 12
            Rectangle {
                width: 48
                height: 48
                radius: 8
                color: panel.shade(panel.view.picker.previewColor)
                border { width: 1; color: Theme.outline }
            }
            Label {
                anchors.verticalCenter: parent.verticalCenter
                text: "#"
                color: Theme.soft
            }
            Field {
                width: 160
                hints: Qt.ImhNoPredictiveText
                text: panel.view.picker.entry
                onTextChanged: if (text !== panel.view.picker.entry) panel.view.picker.entry = text
                onAccepted: panel.view.choose()
            }
        }
        Item {
            width: swatches.width
            height: swatches.height

            Grid {
                id: swatches
                // Blocks of green by blue, one for each red.
                columns: panel.low ? 36 : 12
                readonly property real side: (panel.width - 2 * panel.padding) / columns
                // All of them are seen, above the buttons.
                readonly property real free: panel.room - 24 - panel.implicitHeaderHeight - entry.height - 12 - panel.implicitFooterHeight - panel.topPadding - panel.bottomPadding
                readonly property real high: Math.min(panel.low ? 28 : 32, Math.floor(free * columns / 216))

                Repeater {
                    model: 216
                    delegate: Rectangle {
                        required property int index
                        readonly property int row: Math.floor(index / swatches.columns)
                        readonly property int column: index % swatches.columns
                        readonly property int red: Math.floor(row / 6) * swatches.columns / 6 + Math.floor(column / 6)
                        readonly property int value: 0x33 * (red * 65536 + row % 6 * 256 + column % 6)
                        width: Math.round((column + 1) * swatches.side) - Math.round(column * swatches.side) // no gaps
                        height: swatches.high
                        color: panel.shade(value)
                        border { width: touch.swatch === this ? 3 : 0; color: Theme.paper }
                        Accessible.role: Accessible.Button
                        Accessible.name: value.toString(16)
                        Accessible.onPressAction: {
                            panel.view.picker.entry = value.toString(16);
                            panel.view.choose();
                        }
                    }
                }
            }

            // The swatches are small: a finger slides to the right one, which the box above shows, and lets go there.
            MouseArea {
                id: touch
                readonly property Item swatch: containsPress ? swatches.childAt(mouseX, mouseY) : null
                anchors.fill: parent
                preventStealing: true
                onSwatchChanged: if (swatch) panel.view.picker.entry = swatch.value.toString(16)
                onClicked: panel.view.choose()
            }
        }
    }
}

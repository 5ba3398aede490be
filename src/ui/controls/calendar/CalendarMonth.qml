import QtQuick
import Kestrow

// The weeks of a month, with the items of each day in lines.
Item {
    id: month

    property var control

    readonly property bool narrow: width < Theme.narrow
    readonly property int weeks: control.days.length / 7
    readonly property real cellWidth: width / 7
    readonly property real cellHeight: page.height / weeks
    readonly property real numberHeight: Theme.labelSize + 22 // of a cell, above its lines
    readonly property real lineHeight: Theme.labelSize + 9

    Binding { target: month.control; property: "lineCount"; value: Math.max(1, Math.floor((month.cellHeight - month.numberHeight) / month.lineHeight)) }

    Row {
        id: names
        Repeater {
            model: month.control.days.slice(0, 7)
            delegate: Label {
                required property var modelData
                width: month.cellWidth
                height: Theme.labelSize + 20
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
                text: modelData.name
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
        }
    }

    Flickable {
        id: page
        anchors { top: names.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentWidth: width
        flickableDirection: Flickable.HorizontalFlick
        boundsBehavior: Flickable.DragOverBounds
        clip: true

        Repeater {
            model: month.control.days
            delegate: Rectangle {
                required property int index
                required property var modelData
                x: index % 7 * month.cellWidth
                y: Math.floor(index / 7) * month.cellHeight
                width: month.cellWidth + 1
                height: month.cellHeight + 1
                color: modelData.inMonth ? Theme.paper : Theme.ground
                border { width: 1; color: Theme.hairline }
                CalendarDayNumber {
                    anchors { top: parent.top; topMargin: 2; horizontalCenter: parent.horizontalCenter }
                    modelData: parent.modelData
                    opacity: parent.modelData.inMonth ? 1 : 0.6
                    font.pixelSize: Theme.labelSize + 1
                }
            }
        }
        CalendarTimeChooser {
            width: page.width
            height: page.height
            pane: page
            cellAt: (x, y) => Math.floor(y / month.cellHeight) * 7 + Math.floor(x / month.cellWidth)
            // From the first day to the last one, as a band over the weeks between.
            placeOf: (first, last) => {
                const oneWeek = Math.floor(first / 7) === Math.floor(last / 7);
                return Qt.rect(oneWeek ? first % 7 * month.cellWidth : 0, Math.floor(first / 7) * month.cellHeight,
                               oneWeek ? (last - first + 1) * month.cellWidth : width,
                               (Math.floor(last / 7) - Math.floor(first / 7) + 1) * month.cellHeight);
            }
            onChosen: (from, to) => month.control.chooseDays(from, to)
        }
        Repeater {
            model: month.control.lines
            delegate: CalendarBlock {
                required property int column
                required property int span
                required property int lane
                x: column % 7 * month.cellWidth + 2
                y: Math.floor(column / 7) * month.cellHeight + month.numberHeight + lane * month.lineHeight
                width: span * month.cellWidth - 4
                height: month.lineHeight - 2
                flat: true
                timed: !month.narrow && span === 1
                sign: month.narrow ? "+%1" : "%1 more"
                onClicked: month.control.lines.tap(index)
                onPressAndHold: month.control.lines.hold(index)
            }
        }
    }
    PageTurner { pages: page; control: month.control }
}

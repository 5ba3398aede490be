import QtQuick
import Kestrow

// The weeks of a month, with the items of each day in lines.
Item {
    id: month

    property var control

    readonly property bool narrow: width < Theme.narrow
    readonly property int weeks: control.days.length / 7
    readonly property real cellWidth: width / 7
    readonly property real numberHeight: Theme.labelSize + 22 // of a cell, above its lines
    readonly property real lineHeight: Theme.labelSize + 9
    // With room for two lines at least; a phone on its side scrolls.
    readonly property real cellHeight: Math.max(page.height / weeks, numberHeight + 2 * lineHeight + 2)

    Binding { target: month.control; property: "lineCount"; value: Math.floor((month.cellHeight - month.numberHeight) / month.lineHeight) }

    // Begins with the chosen day's week, once it is laid out.
    Timer {
        id: changed
        running: true
        interval: 0
        onTriggered: page.contentY = Math.min(Math.floor(month.control.currentColumn() / 7) * month.cellHeight, page.contentHeight - page.height)
    }
    onHeightChanged: changed.start()
    Connections {
        target: month.control
        function onDateChosen() { changed.start(); }
    }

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

    Scroll {
        id: page
        anchors { top: names.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentHeight: month.weeks * month.cellHeight

        Flickable {
            id: columns
            width: page.width
            height: page.contentHeight
            contentWidth: width
            flickableDirection: Flickable.HorizontalFlick
            boundsBehavior: Flickable.DragOverBounds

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
                width: columns.width
                height: columns.height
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
                    onClicked: {
                        if (isSign)
                            shell.taps.sceneChanged(); // its day opens
                        month.control.lines.tap(index);
                    }
                    onPressAndHold: month.control.lines.hold(index)
                }
            }
        }
    }
    Rectangle {
        y: page.y
        width: parent.width
        height: 1
        color: Theme.hairline
    }
    PageTurner { pages: columns; control: month.control }
}

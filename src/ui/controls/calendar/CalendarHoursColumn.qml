import QtQuick
import Kestrow

// A column of the day and week views: its items, and the time that is being chosen.
Rectangle {
    id: column

    required property int index
    required property var modelData
    property var control
    property real hour
    property Flickable pane // scrolls through the hours
    property bool scrolling
    property real upperEdge // of what is in sight, once the scrolling rests

    readonly property bool isFirst: index % control.columnsPerDay === 0 // of its day

    // The last press only stopped the scrolling; a tap means nothing else then.
    property bool stopped

    color: Theme.paper

    Repeater {
        model: 23
        delegate: Rectangle {
            required property int index
            y: (index + 1) * column.hour
            width: column.width
            height: 1
            color: Theme.hairline
        }
    }
    Rectangle {
        width: 1
        height: parent.height
        color: column.isFirst ? Theme.outline : Theme.hairline
    }
    // Now, behind the items.
    Rectangle {
        y: column.control.minute * column.hour / 60 - 1
        width: parent.width
        height: 2
        visible: column.control.days[Math.floor(column.index / column.control.columnsPerDay)]?.isToday ?? false
        color: Theme.danger
        Rectangle {
            y: -4
            width: 10
            height: 10
            radius: 5
            visible: column.isFirst
            color: Theme.danger
        }
    }

    CalendarTimeChooser {
        anchors.fill: parent
        pane: column.pane
        onPressed: column.stopped = column.scrolling
        onPressAndHold: column.stopped = false
        cellAt: (x, y) => Math.floor(y / column.hour * 2)
        placeOf: (first, last) => Qt.rect(1, first * column.hour / 2, width - 1, (last - first + 1) * column.hour / 2)
        onChosen: (from, to) => {
            if (!column.stopped)
                column.control.chooseTime(column.index, from * 30, to * 30);
        }
    }

    Repeater {
        model: column.modelData
        delegate: CalendarBlock {
            required property int lane
            required property int lanes
            required property int from
            required property int to
            readonly property real laneWidth: (column.width - 6) / lanes
            x: 2 + lane * laneWidth
            y: from * column.hour / 60 + 1
            width: laneWidth - 1
            height: Math.max(to - from, 20) * column.hour / 60 - 2
            hidden: Math.max(0, column.upperEdge - y)
            onPressed: column.stopped = column.scrolling
            onClicked: if (!column.stopped) column.modelData.tap(index)
            onPressAndHold: column.modelData.hold(index)
        }
    }
}

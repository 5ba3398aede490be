import QtQuick
import Kestrow

// The hours of one or more days in columns. Hours and headers stay where they are while the columns scroll.
Item {
    id: hours

    property var control

    readonly property bool narrow: width < Theme.narrow
    readonly property real hour: 60 * Theme.scale
    readonly property real edge: total > inSight ? names : width - total * columnWidth // of the hours' names
    readonly property int total: control.columns.length
    readonly property real names: 56 * Theme.scale
    readonly property int inSight: narrow ? 3 : Math.min(12, Math.floor((width - names) / 90))
    // A narrow screen shows a piece of the next column, too.
    readonly property int columnWidth: Math.floor((width - names) / (total > inSight && narrow ? inSight + 0.1 : Math.min(total, inSight)))
    readonly property bool hasDays: control.isWeek
    readonly property real lineHeight: Theme.labelSize + 11

    Binding { target: hours.control; property: "laneCount"; value: Math.floor((hours.columnWidth - 6) / 42) }

    function sees(column) {
        return (column + 1) * columnWidth > columns.contentX && column * columnWidth < columns.contentX + columns.width;
    }
    function showNow() {
        page.contentY = Math.max(0, Math.min(page.contentHeight - page.height, control.minute / 60 * hour - page.height / 3));
        showDay();
    }
    function showDay() {
        const start = control.currentColumn() * columnWidth, end = start + columnWidth;
        const place = control.divided ? start : Math.min(start, Math.max(columns.contentX, end - columns.width));
        columns.contentX = Math.max(0, Math.min(place, columns.contentWidth - columns.width));
    }
    // Once it is laid out.
    property bool isNew: true
    Timer {
        id: changed
        running: true
        interval: 0
        onTriggered: {
            hours.isNew ? hours.showNow() : hours.showDay();
            hours.isNew = false;
        }
    }
    onColumnWidthChanged: changed.start()
    Connections {
        target: hours.control
        function onViewChanged() { changed.start(); }
        function onDateChosen() { changed.start(); }
    }

    // Above the hours: the days, the columns of a divided day, and what lasts whole days.
    Column {
        id: head
        x: hours.edge
        width: hours.width - hours.edge

        Item {
            width: parent.width
            height: visible ? Theme.titleSize + 20 : 0
            visible: hours.hasDays
            clip: true
            Repeater {
                model: hours.control.days
                delegate: CalendarDayName {
                    required property int index
                    readonly property real dayWidth: hours.columnWidth * hours.control.columnsPerDay
                    // The name of a wide day stays in sight.
                    readonly property real from: Math.max(0, index * dayWidth - columns.contentX)
                    readonly property real until: (index + 1) * dayWidth - columns.contentX
                    x: Math.min(from, until - width)
                    width: hours.control.divided ? Math.min(implicitWidth, dayWidth) : dayWidth
                }
            }
        }
        Item {
            width: parent.width
            height: visible ? Theme.labelSize + 23 : 0
            visible: hours.control.divided
            clip: true
            Repeater {
                model: parent.visible ? hours.control.columns : []
                delegate: Item {
                    id: header
                    required property int index
                    required property var modelData
                    x: index * hours.columnWidth - columns.contentX
                    width: hours.columnWidth
                    height: parent.height
                    visible: hours.sees(index)
                    Rectangle {
                        anchors { fill: parent; leftMargin: 2; rightMargin: 2; bottomMargin: 2 }
                        radius: 3
                        color: Qt.tint(Theme.paper, Qt.rgba(header.modelData.color.r, header.modelData.color.g, header.modelData.color.b, 0.08))
                        Rectangle {
                            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                            height: 2
                            opacity: 0.6
                            color: header.modelData.color
                        }
                    }
                    Label {
                        anchors { fill: parent; margins: 4 }
                        horizontalAlignment: Text.AlignHCenter
                        verticalAlignment: Text.AlignVCenter
                        elide: Text.ElideRight
                        text: header.modelData.label
                        font { pixelSize: Theme.labelSize; weight: Font.DemiBold }
                    }
                }
            }
        }
        Item {
            width: parent.width
            height: hours.control.lines.depth * hours.lineHeight + 4
            clip: true
            Repeater {
                model: hours.control.lines
                delegate: CalendarBlock {
                    required property int column
                    required property int span
                    required property int lane
                    // Only as much as is in sight, and its edges where it goes on, so that its name can be read.
                    readonly property real from: Math.max(-5, column * hours.columnWidth - columns.contentX)
                    readonly property real until: Math.min(head.width + 5, (column + span) * hours.columnWidth - columns.contentX)
                    x: from + 2
                    y: 2 + lane * hours.lineHeight
                    width: until - from - 5
                    visible: until > 0 && from < head.width
                    height: hours.lineHeight - 2
                    flat: true
                    timed: false
                    onClicked: hours.control.lines.tap(index)
                    onPressAndHold: hours.control.lines.hold(index)
                }
            }
        }
    }
    Rectangle {
        y: head.height
        width: parent.width
        height: 1
        color: Theme.hairline
    }

    Scroll {
        id: page
        anchors { top: head.bottom; topMargin: 1; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentHeight: 24 * hours.hour
        property real upperEdge
        Binding on upperEdge {
            when: !page.moving
            value: page.contentY
            restoreMode: Binding.RestoreNone
        }
        // The hours keep their place when the strip above them grows or goes.
        property real before: 0
        onYChanged: {
            contentY = Math.max(0, Math.min(contentY + y - before, contentHeight - height));
            before = y;
        }

        Repeater {
            model: 23
            delegate: Label {
                required property int index
                y: (index + 1) * hours.hour - height / 2
                width: hours.edge - 8
                horizontalAlignment: Text.AlignRight
                text: (index % 12 + 1) + (index < 11 ? " AM" : " PM")
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
        }

        Scroll {
            id: columns
            x: hours.edge
            width: page.width - x
            height: page.contentHeight
            contentWidth: hours.total * hours.columnWidth
            flickableDirection: Flickable.HorizontalFlick
            boundsBehavior: Flickable.DragOverBounds
            clip: hours.total > hours.inSight
            Repeater {
                model: hours.control.columns
                delegate: Loader {
                    id: place
                    required property int index
                    required property var modelData
                    property int changes: 0
                    x: index * hours.columnWidth
                    width: hours.columnWidth
                    height: columns.height + changes % 2
                    active: hours.sees(index)
                    // Without a graphics processor, drawing each column anew for each frame would take ten times as long.
                    // Such a layer shows what has gone from it until something else changes, unless it gets another size.
                    layer.enabled: GraphicsInfo.api === GraphicsInfo.Software
                    Connections {
                        target: place.modelData
                        function onShown() { ++place.changes; }
                    }
                    sourceComponent: CalendarHoursColumn {
                        index: place.index
                        modelData: place.modelData
                        control: hours.control
                        hour: hours.hour
                        pane: page
                        scrolling: page.moving || columns.moving
                        upperEdge: page.upperEdge
                    }
                }
            }
        }
        PageTurner { pages: columns; control: hours.control }
    }
}

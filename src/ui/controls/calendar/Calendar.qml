import QtQuick
import Kestrow

// A calendar with its header bar: the period that it shows, and the ways to the ones before and after.
Rectangle {
    id: calendar

    property var control
    signal titleTapped

    color: Theme.paper

    PeriodBar {
        id: bar
        width: parent.width
        title: calendar.control.title
        onPrevious: calendar.control.previous()
        onNext: calendar.control.next()
        onTitleTapped: calendar.titleTapped()
    }

    Loader {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        sourceComponent: calendar.control.isMonth ? month : hours
    }
    // Shows the items behind the "+3" sign that was tapped.
    Sheet {
        id: behind
        anchors.centerIn: parent
        width: Math.min(360, parent.width - 32)
        height: Math.min(contentItem.contentHeight + 2 * padding, parent.height - 32)
        padding: 12
        contentItem: ListView {
            cacheBuffer: 0
            clip: true
            focus: true
            spacing: 4
            boundsBehavior: Flickable.StopAtBounds
            model: calendar.control.behindSign
            delegate: CalendarBlock {
                width: ListView.view.width
                height: Theme.row
                onClicked: {
                    behind.close();
                    calendar.control.behindSign.tap(index);
                }
                onPressAndHold: {
                    behind.close();
                    calendar.control.behindSign.hold(index);
                }
            }
        }
        Connections {
            target: calendar.control
            function onSignOpened() { behind.open(); }
        }
    }

    Component {
        id: hours
        CalendarHours { control: calendar.control }
    }
    Component {
        id: month
        CalendarMonth { control: calendar.control }
    }
}

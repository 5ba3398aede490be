import QtQuick
import Kestrow

// The sessions in a calendar, with the ways to look at them in the section's top bar.
Calendar {
    id: screen

    required property var view
    property Component extra // one more tool

    control: view.calendar
    onTitleTapped: view.chooseDate()
    Binding { target: screen.view; property: "shown"; value: screen.visible }

    readonly property Component tools: Item {
        id: bar
        readonly property bool narrow: screen.width < Theme.narrow + 300

        // Unseen, it tells how much room the full names of the views need.
        Segments {
            id: named
            visible: false
            model: screen.view.segments
        }
        Segments {
            anchors.verticalCenter: parent.verticalCenter
            model: named.implicitWidth + buttons.width + 8 > bar.width ? screen.view.shortSegments : screen.view.segments
            currentIndex: screen.view.segment
            onPicked: index => screen.view.selectSegment(index)
        }
        Row {
            id: buttons
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            spacing: 4
            Loader { sourceComponent: screen.extra }
            FilterButton { view: screen.view; iconOnly: bar.narrow }
        }
    }
}

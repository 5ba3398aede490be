import QtQuick
import QtQuick.Templates as T
import Kestrow

// Chooses the time of day of a DateChoice with two wheels.
Row {
    id: panel

    property var choice
    // Five minutes from one to the next, and the one that it starts with.
    property var minutes: []
    onChoiceChanged: minutes = Array.from({ length: 60 }, (_, minute) => minute).filter(minute => minute % 5 === 0 || minute === choice.minute)

    height: 5 * 40
    spacing: 4

    component Wheel: T.Tumbler {
        id: wheel
        property int at // what the choice holds
        signal turned(int index)

        width: (panel.width - panel.spacing) / 2
        height: panel.height
        wrap: false
        visibleItemCount: 5
        currentIndex: at
        onAtChanged: currentIndex = at
        onCurrentIndexChanged: if (currentIndex !== at) turned(currentIndex) // also while it still rolls out

        Rectangle {
            anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
            z: -1
            height: 40
            radius: 8
            color: Theme.accentPale
            border { width: wheel.visualFocus ? 2 : 0; color: Theme.accent }
        }
        contentItem: ListView {
            cacheBuffer: 0
            model: wheel.model
            delegate: wheel.delegate
            clip: true
            snapMode: ListView.SnapToItem
            highlightRangeMode: ListView.StrictlyEnforceRange
            preferredHighlightBegin: (height - 40) / 2
            preferredHighlightEnd: (height + 40) / 2
            highlightMoveDuration: 150
        }
        delegate: Component {
            Label {
                required property var modelData
                required property int index
                width: wheel.width
                height: 40
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
                text: modelData
                color: index === wheel.currentIndex ? Theme.accent : Theme.soft
                font.weight: index === wheel.currentIndex ? Font.DemiBold : Font.Normal
                TapHandler { onTapped: wheel.currentIndex = index }
            }
        }
    }

    Wheel {
        model: Array.from({ length: 24 }, (_, hour) => (hour % 12 || 12) + (hour < 12 ? " AM" : " PM"))
        at: panel.choice.hour
        onTurned: index => panel.choice.setTime(index, panel.choice.minute)
    }
    Wheel {
        model: panel.minutes.map(minute => String(minute).padStart(2, "0"))
        at: panel.minutes.indexOf(panel.choice.minute)
        onTurned: index => panel.choice.setTime(panel.choice.hour, panel.minutes[index])
    }
}

import QtQuick
import Kestrow

// "Wed 14" above a day; today stands out.
Item {
    id: day

    required property var modelData

    implicitWidth: names.implicitWidth + 12
    implicitHeight: names.implicitHeight + 4

    Row {
        id: names
        anchors.centerIn: parent
        spacing: 6
        Label {
            anchors.verticalCenter: parent.verticalCenter
            text: day.modelData.name
            color: day.modelData.isToday ? Theme.accent : Theme.soft
            font.pixelSize: Theme.labelSize
        }
        CalendarDayNumber {
            modelData: day.modelData
            font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
        }
    }
}

import QtQuick
import Kestrow

// A calendar with its header bar: the period that it shows, and the ways to the ones before and after.
Rectangle {
    id: calendar

    property var control
    signal titleTapped

    color: Theme.paper

    Row {
        id: bar
        x: 8
        height: Math.max(52, title.implicitHeight + 16)
        Push {
            id: before
            anchors.verticalCenter: parent.verticalCenter
            look: Push.Bare
            iconOnly: true
            glyph: "chevron_left"
            text: qsTr("Previous")
            onClicked: calendar.control.previous()
        }
        Push {
            anchors.verticalCenter: parent.verticalCenter
            look: Push.Bare
            iconOnly: true
            glyph: "chevron_right"
            text: qsTr("Next")
            onClicked: calendar.control.next()
        }
        Tappable {
            anchors.verticalCenter: parent.verticalCenter
            width: Math.min(title.implicitWidth + 16, calendar.width - 2 * before.width - 16)
            height: Theme.touch
            focusPolicy: Qt.TabFocus
            Accessible.name: title.text
            onClicked: calendar.titleTapped()
            Label {
                id: title
                anchors { fill: parent; margins: 8 }
                verticalAlignment: Text.AlignVCenter
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: Theme.labelSize
                elide: Text.ElideRight
                text: calendar.control.title
                font { pixelSize: Theme.titleSize + 4; weight: Font.DemiBold }
            }
        }
    }

    Loader {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        sourceComponent: calendar.control.isMonth ? month : hours
    }
    // What stands behind a sign.
    Sheet {
        id: behind
        anchors.centerIn: parent
        width: Math.min(360, parent.width - 32)
        height: Math.min(contentItem.contentHeight + 2 * padding, parent.height - 32)
        padding: 12
        contentItem: ListView {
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

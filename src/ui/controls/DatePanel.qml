import QtQuick
import QtQuick.Templates as T
import Kestrow

// Chooses the day of a DateChoice. The day goes along to another month or year, so that it is always seen. A tap on the
// month leads to the years, so that a birthday long ago takes a few taps.
Item {
    id: panel

    property var choice

    enum Level { Days, Months, Years }
    property int level: DatePanel.Days
    onLevelChanged: shell.taps.sceneChanged()

    // As in the calendar, whatever the device speaks: English, with weeks from Monday on.
    readonly property var english: Qt.locale("en_GB")
    readonly property int cell: Math.max(Theme.touch, Math.round(40 * Theme.scale))

    implicitWidth: 7 * cell
    implicitHeight: head.height + 8 + names.height + 6 * cell

    Connections {
        target: panel.choice
        function onChanged() { shell.edited(); }
    }

    component Cell: Tappable {
        property bool strong: false
        property bool pale: false
        focusPolicy: Qt.TabFocus
        Accessible.name: text
        Rectangle {
            anchors { fill: parent; margins: parent.framed ? 4 : 0 } // inside the keyboard's frame
            radius: parent.radius - anchors.margins
            color: Theme.accent
            visible: parent.strong
        }
        Label {
            anchors.centerIn: parent
            text: parent.text
            color: parent.strong ? Theme.paper : parent.pale ? Theme.faint : Theme.ink
            font.weight: parent.strong ? Font.DemiBold : Font.Normal
        }
    }

    Item {
        id: head
        width: parent.width
        height: Theme.touch
        Push {
            look: Push.Bare
            iconOnly: true
            glyph: "chevron_left"
            text: "Month before"
            visible: panel.level === DatePanel.Days
            onClicked: panel.choice.turn(-1)
        }
        Push {
            anchors.horizontalCenter: parent.horizontalCenter
            look: Push.Bare
            opensMenu: panel.level === DatePanel.Days
            text: panel.level === DatePanel.Years ? "Year"
                : panel.level === DatePanel.Months ? panel.choice.year
                : panel.english.standaloneMonthName(panel.choice.month) + " " + panel.choice.year
            onClicked: {
                panel.level = panel.level === DatePanel.Days ? DatePanel.Years : DatePanel.Days;
                years.positionViewAtIndex(panel.choice.year - years.first, GridView.Center);
            }
        }
        Push {
            anchors.right: parent.right
            look: Push.Bare
            iconOnly: true
            glyph: "chevron_right"
            text: "Month after"
            visible: panel.level === DatePanel.Days
            onClicked: panel.choice.turn(1)
        }
    }

    T.AbstractDayOfWeekRow {
        id: names
        y: head.height + 8
        width: parent.width
        height: 24
        visible: panel.level === DatePanel.Days
        locale: panel.english
        delegate: Label {
            required property string shortName
            width: panel.width / 7
            horizontalAlignment: Text.AlignHCenter
            text: shortName
            color: Theme.soft
            font.pixelSize: Theme.labelSize
        }
        contentItem: Row {
            Repeater { model: names.source; delegate: names.delegate }
        }
    }
    T.AbstractMonthGrid {
        id: days
        anchors { top: names.bottom; bottom: parent.bottom }
        width: parent.width
        visible: panel.level === DatePanel.Days
        locale: panel.english
        month: panel.choice.month
        year: panel.choice.year
        activeFocusOnTab: false // its days are
        delegate: Cell {
            required property var model
            width: panel.width / 7
            height: panel.cell
            text: model.day
            pale: model.month !== panel.choice.month
            chosen: model.today
            strong: model.day === panel.choice.day && model.month === panel.choice.month && model.year === panel.choice.year
            onClicked: {
                if (pale)
                    shell.taps.sceneChanged(); // the month turns
                panel.choice.setDay(model.year, model.month, model.day);
            }
        }
        contentItem: Grid {
            rows: 6
            columns: 7
            Repeater { model: days.source; delegate: days.delegate }
        }
    }

    Grid {
        id: months
        y: head.height + 8
        columns: 3
        visible: panel.level === DatePanel.Months
        Repeater {
            model: 12
            delegate: Cell {
                required property int index
                width: panel.width / 3
                height: (panel.height - months.y) / 4
                text: panel.english.standaloneMonthName(index, Locale.ShortFormat)
                strong: index === panel.choice.month
                onClicked: {
                    panel.choice.turn(index - panel.choice.month);
                    panel.level = DatePanel.Days;
                }
            }
        }
    }
    GridView {
        id: years
        cacheBuffer: 0
        readonly property int first: 1900
        anchors { top: head.bottom; topMargin: 8; bottom: parent.bottom }
        width: parent.width
        visible: panel.level === DatePanel.Years
        clip: true
        cellWidth: width / 5
        cellHeight: panel.cell
        model: 201
        delegate: Cell {
            required property int index
            width: years.cellWidth
            height: years.cellHeight
            text: years.first + index
            strong: years.first + index === panel.choice.year
            onClicked: {
                panel.choice.turn(12 * (years.first + index - panel.choice.year));
                panel.level = DatePanel.Months;
            }
        }
    }
}

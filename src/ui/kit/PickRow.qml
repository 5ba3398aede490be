import QtQuick
import Kestrow

// A line of a form that leads to a picker, with what was chosen there.
Tappable {
    id: row

    property string label
    property string value

    width: parent.width
    height: Math.max(Theme.row, chosen.implicitHeight + 20)
    focusPolicy: Qt.TabFocus
    text: label
    Accessible.name: label + " " + value

    Label {
        id: what
        anchors.verticalCenter: parent.verticalCenter
        width: 110 * Theme.scale
        text: row.label
        color: Theme.soft
    }
    Label {
        id: chosen
        anchors { left: what.right; right: arrow.left; verticalCenter: parent.verticalCenter }
        elide: Text.ElideRight
        wrapMode: Text.Wrap
        maximumLineCount: 2
        text: row.value
    }
    Icon {
        id: arrow
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        name: "chevron_right"
        color: Theme.soft
    }
    Rectangle {
        anchors.bottom: parent.bottom
        width: parent.width
        height: 1
        color: Theme.hairline
    }
}

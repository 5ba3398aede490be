import QtQuick
import Kestrow

// A row of a menu: a picture and what it does.
Tappable {
    id: row

    property string glyph

    height: Math.max(Theme.row, label.implicitHeight + 20)
    focusPolicy: Qt.TabFocus
    Accessible.name: text

    Icon {
        id: picture
        anchors { left: parent.left; leftMargin: 12; verticalCenter: parent.verticalCenter }
        name: row.glyph
        size: 22
        color: Theme.soft
    }
    Label {
        id: label
        anchors { left: picture.right; leftMargin: 14; right: parent.right; rightMargin: 12; verticalCenter: parent.verticalCenter }
        wrapMode: Text.Wrap
        text: row.text
    }
}

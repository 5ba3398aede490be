import QtQuick
import Kestrow

// Names the period that is shown; leads to the ones before and after, and from its name to any other.
Item {
    id: bar

    property string title
    signal previous
    signal next
    signal titleTapped

    implicitHeight: Math.max(52, name.implicitHeight + 16)

    Push {
        id: before
        anchors { left: parent.left; leftMargin: 8; verticalCenter: parent.verticalCenter }
        look: Push.Bare
        iconOnly: true
        glyph: "chevron_left"
        text: "Previous"
        onClicked: bar.previous()
    }
    Push {
        id: after
        anchors { left: before.right; verticalCenter: parent.verticalCenter }
        look: Push.Bare
        iconOnly: true
        glyph: "chevron_right"
        text: "Next"
        onClicked: bar.next()
    }
    Tappable {
        anchors { left: after.right; verticalCenter: parent.verticalCenter }
        width: Math.min(name.implicitWidth + 16, bar.width - x - 8)
        height: Theme.touch
        focusPolicy: Qt.TabFocus
        Accessible.name: bar.title
        onClicked: bar.titleTapped()
        Label {
            id: name
            anchors { fill: parent; margins: 8 }
            verticalAlignment: Text.AlignVCenter
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: Theme.labelSize
            elide: Text.ElideRight
            text: bar.title
            font { pixelSize: Theme.titleSize + 4; weight: Font.DemiBold }
        }
    }
}

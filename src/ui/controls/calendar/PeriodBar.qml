import QtQuick
import Kestrow

// Names the period that is shown; its arrows lead to the ones before and after, and the rest of it to any other.
Item {
    id: bar

    property string title
    signal previous
    signal next
    signal titleTapped

    implicitHeight: Math.max(52, name.implicitHeight + 16)

    Item {
        anchors.fill: parent
        DragHandler { target: null; dragThreshold: Theme.touch } // a swipe is no tap
        Tappable {
            anchors.fill: parent
            verticalPadding: (height - Theme.touch) / 2
            leftPadding: after.x + after.width
            rightPadding: 8
            focusPolicy: Qt.TabFocus
            Accessible.name: bar.title
            onClicked: bar.titleTapped()
            Label {
                id: name
                anchors { fill: parent; leftMargin: parent.leftPadding + 8; rightMargin: 16 }
                verticalAlignment: Text.AlignVCenter
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: Theme.labelSize
                elide: Text.ElideRight
                text: bar.title
                font { pixelSize: Theme.titleSize + 4; weight: Font.DemiBold }
            }
        }
    }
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
}

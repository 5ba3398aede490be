import QtQuick
import Kestrow

// The bar on top of a screen: the way back, the title and the screen's buttons.
Rectangle {
    id: bar

    property string title
    property Component tools: null // stand between the two sides, in place of the title
    property alias leading: leftSide.data
    property alias trailing: rightSide.data

    // On a phone, tools need all the room there is.
    readonly property int margin: tools && width < Theme.narrow ? 4 : 12

    implicitHeight: Math.max(64, label.implicitHeight + 24)
    color: Theme.paper

    // The title stands in the middle of the bar while both sides leave it room, and else between them.
    readonly property real side: Math.max(leftSide.width, rightSide.width) + 20
    readonly property bool centred: width - 2 * side >= label.implicitWidth

    Label {
        id: label
        anchors {
            left: parent.left
            leftMargin: bar.centred ? bar.side : leftSide.width + 20
            right: parent.right
            rightMargin: bar.centred ? bar.side : rightSide.width + 20
            verticalCenter: parent.verticalCenter
        }
        horizontalAlignment: Text.AlignHCenter
        elide: Text.ElideRight
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        verticalAlignment: Text.AlignVCenter
        text: bar.title
        visible: !bar.tools
        font.pixelSize: Theme.titleSize
        font.weight: Font.DemiBold
        Accessible.role: Accessible.Heading
    }
    Loader {
        anchors {
            left: leftSide.right
            leftMargin: bar.margin / 2
            right: rightSide.left
            rightMargin: bar.margin / 2
            top: parent.top
            bottom: parent.bottom
        }
        sourceComponent: bar.tools
    }
    // Before the left side, so that the Tab key comes to Save before Back.
    Row {
        id: rightSide
        anchors { right: parent.right; rightMargin: bar.margin + (bar.tools ? 0 : 4); verticalCenter: parent.verticalCenter }
        spacing: 10
    }
    Row {
        id: leftSide
        anchors { left: parent.left; leftMargin: bar.margin; verticalCenter: parent.verticalCenter }
        spacing: 4
    }
    Rectangle {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: 1
        color: Theme.hairline
    }
}

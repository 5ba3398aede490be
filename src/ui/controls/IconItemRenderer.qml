import QtQuick
import Kestrow

// A row with a picture, a text and a chevron, or a header on a band. The kinds derived from this say which records are
// headers, and what colour their band has.
Item {
    id: renderer

    property var record: null // an empty one changes nothing
    property string label
    property bool isHeader: false
    property color band
    signal clicked

    width: ListView.view?.width ?? implicitWidth
    implicitHeight: isHeader ? 28 : 50

    Rectangle {
        anchors.fill: parent
        color: renderer.isHeader ? renderer.band : Theme.paper
    }
    Avatar {
        id: picture
        x: 3
        anchors.verticalCenter: parent.verticalCenter
        width: 45
        height: 45
        visible: !renderer.isHeader
        person: renderer.record ?? ({})
    }
    Label {
        anchors { left: picture.visible ? picture.right : parent.left; right: chevron.left; margins: 12; verticalCenter: parent.verticalCenter }
        elide: Text.ElideRight
        text: renderer.label
        color: renderer.isHeader ? "white" : "black"
        font.weight: renderer.isHeader ? Font.Bold : Font.Normal
    }
    Icon {
        id: chevron
        anchors { right: parent.right; rightMargin: 8; verticalCenter: parent.verticalCenter }
        visible: !renderer.isHeader
        name: "chevron_right"
        color: Theme.soft
    }
    TapHandler {
        enabled: !renderer.isHeader
        onTapped: renderer.clicked()
    }
}

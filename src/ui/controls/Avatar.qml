import QtQuick
import Kestrow

// A person's picture in a disc; the initials until it has come, and where there is none.
Rectangle {
    id: disc

    property var person: ({}) // a client's fields
    property color ground: Theme.paper // what the disc lies on

    function letter(name) { return name ? Array.from(name.trim())[0] ?? "" : ""; }

    implicitWidth: 40
    implicitHeight: 40
    radius: width / 2
    color: Theme.accentPale

    Label {
        anchors.centerIn: parent
        text: (disc.letter(disc.person.firstName) + disc.letter(disc.person.lastName)).toUpperCase() || disc.letter(disc.person.businessName).toUpperCase()
        color: Theme.accent
        font { pixelSize: disc.width * 0.35; weight: Font.DemiBold }
        Accessible.ignored: true
    }
    NetworkImage {
        id: picture
        anchors.fill: parent
        visible: status === Image.Ready
        address: disc.person.image ?? ""
        sourceSize: Qt.size(width * 2, height * 2)
        fillMode: Image.PreserveAspectCrop
    }
    // Makes the picture round, on every renderer.
    Item {
        anchors.fill: parent
        clip: true
        visible: picture.visible
        Rectangle {
            readonly property real rim: disc.width * 0.21
            anchors { fill: parent; margins: -rim }
            radius: width / 2
            color: "transparent"
            border { width: rim; color: disc.ground }
        }
    }
}

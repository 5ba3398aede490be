import QtQuick
import Kestrow

// Turns the pages of a calendar when its content is pulled sideways beyond an edge where it already stood. The next
// page comes in at the other edge.
Item {
    id: turner

    property Flickable pages
    property var control

    property bool atStart
    property bool atEnd

    function slide(from, to) {
        arrival.from = from;
        arrival.to = to;
        turned.start();
    }

    Connections {
        target: turner.pages
        function onDragStarted() {
            const margin = Theme.touch / 2;
            const place = arrival.running ? arrival.to : target.contentX; // the last page may still be coming in
            arrival.stop();
            turner.atStart = place < margin;
            turner.atEnd = place > target.contentWidth - target.width - margin;
        }
        function onDragEnded() {
            const end = target.contentWidth - target.width;
            if (turner.atStart && target.horizontalOvershoot < -20) {
                turner.control.previous();
                turner.slide(end + 60, end);
            } else if (turner.atEnd && target.horizontalOvershoot > 20) {
                turner.control.next();
                turner.slide(-60, 0);
            }
        }
    }
    Timer {
        id: turned // and laid out
        interval: 0
        onTriggered: arrival.restart()
    }
    NumberAnimation {
        id: arrival
        target: turner.pages
        property: "contentX"
        duration: 160
        easing.type: Easing.OutCubic
    }
}

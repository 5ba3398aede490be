import QtQuick
import Kestrow

// The empty cells of a calendar: a tap chooses one of them, holding and dragging several.
MouseArea {
    id: chooser

    property var cellAt  // from x and y to the number of a cell
    property var placeOf // from the first and the last cell to their rectangle
    property Flickable pane // moves on while a choice is dragged to its upper or lower edge
    signal chosen(int from, int to)

    property int from: -1
    property int to: -1
    property point held   // where the choice began, on the pane
    property point finger // and where it is now

    onClicked: mouse => {
        const cell = cellAt(mouse.x, mouse.y);
        chosen(cell, cell);
    }
    onPressAndHold: mouse => {
        from = to = cellAt(mouse.x, mouse.y);
        held = finger = mapToItem(pane, mouse.x, mouse.y);
        preventStealing = true;
    }
    onPositionChanged: mouse => {
        if (from >= 0)
            follow(mapToItem(pane, mouse.x, mouse.y));
    }
    onReleased: {
        if (from >= 0)
            chosen(from, to);
        end();
    }
    onCanceled: end()

    function follow(place) {
        finger = place;
        const {x, y} = mapFromItem(pane, place);
        to = cellAt(Math.max(0, Math.min(width - 1, x)), Math.max(0, Math.min(height - 1, y)));
    }
    function end() {
        from = to = -1;
        preventStealing = false;
    }

    FrameAnimation {
        readonly property int direction: {
            const {finger, held, pane} = chooser;
            if (chooser.from < 0 || Math.abs(finger.y - held.y) < 8)
                return 0;
            return finger.y < Math.min(Theme.touch, held.y) ? -1 : finger.y > Math.max(pane.height - Theme.touch, held.y) ? 1 : 0;
        }
        running: direction !== 0
        onTriggered: {
            const {contentHeight, height, contentY} = chooser.pane;
            chooser.pane.contentY = Math.max(0, Math.min(contentHeight - height, contentY + direction * 400 * Math.min(frameTime, 0.1)));
            chooser.follow(chooser.finger);
        }
    }

    Rectangle {
        readonly property rect place: chooser.from < 0 ? Qt.rect(0, 0, 0, 0)
                                                       : chooser.placeOf(Math.min(chooser.from, chooser.to), Math.max(chooser.from, chooser.to))
        x: place.x
        y: place.y
        width: place.width
        height: place.height
        visible: chooser.from >= 0
        radius: 3
        color: Theme.accentPale
        border { width: 2; color: Theme.accent }
    }
}

import QtQuick
import Kestrow

// The empty cells of a calendar: a tap chooses one of them, holding and dragging several.
MouseArea {
    id: chooser

    property var cellAt  // from x and y to the number of a cell
    property var placeOf // from the first and the last cell to their rectangle
    signal chosen(int from, int to)

    property int from: -1
    property int to: -1

    onClicked: mouse => {
        const cell = cellAt(mouse.x, mouse.y);
        chosen(cell, cell);
    }
    onPressAndHold: mouse => {
        from = to = cellAt(mouse.x, mouse.y);
        preventStealing = true;
    }
    onPositionChanged: mouse => {
        if (from >= 0)
            to = cellAt(Math.max(0, Math.min(width - 1, mouse.x)), Math.max(0, Math.min(height - 1, mouse.y)));
    }
    onReleased: {
        if (from >= 0)
            chosen(from, to);
        end();
    }
    onCanceled: end()

    function end() {
        from = to = -1;
        preventStealing = false;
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

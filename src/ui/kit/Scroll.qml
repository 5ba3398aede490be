import QtQuick
import Kestrow

// Scrolls what is larger than its place, and keeps in sight what is being typed, or was reached with the Tab key.
Flickable {
    id: page

    property real edge: 0 // left free around that
    readonly property Item typed: Window.activeFocusItem
    property Item answer: null // to what is typed: is kept in sight below it

    function reveal(from = contentY) {
        let inside = typed;
        while (inside && inside !== contentItem)
            inside = inside.parent;
        if (!inside || height <= 0) // not laid out yet
            return;
        const caret = typed.cursorRectangle ?? Qt.rect(0, 0, typed.width, typed.height);
        const place = typed.mapToItem(contentItem, caret.x, caret.y, caret.width, caret.height);
        const end = answer?.visible ? answer.mapToItem(contentItem, 0, answer.height).y : 0;
        contentY = showing(place.y, Math.max(place.height, end - place.y), from, height, contentHeight);
        if (contentWidth > width)
            contentX = showing(place.x, place.width, contentX, width, contentWidth);
    }
    // Where to scroll to from a place, with so much room, to see a stretch, or as much as there is room for.
    function showing(start, length, from, room, whole) {
        return Math.max(0, Math.min(Math.max(from, start + length + edge - room), start - edge, whole - room));
    }

    boundsBehavior: Flickable.StopAtBounds
    clip: true
    onTypedChanged: reveal()
    // What the keyboard on the screen had pushed out of sight comes back when that has gone.
    property real heightBefore: 0
    onHeightChanged: {
        reveal(height > heightBefore && !Qt.inputMethod.visible ? 0 : contentY);
        heightBefore = height;
    }
    onContentHeightChanged: if (answer) reveal()
    Connections {
        target: page.typed
        ignoreUnknownSignals: true
        function onCursorRectangleChanged() { page.reveal(); }
    }
}

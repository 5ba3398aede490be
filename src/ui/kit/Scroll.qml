import QtQuick
import Kestrow

// Scrolls what is larger than its place, and keeps in sight what is being typed, or was reached with the Tab key.
Flickable {
    id: page

    property real edge: 0 // left free around that
    readonly property Item typed: Window.activeFocusItem

    function reveal() {
        let inside = typed;
        while (inside && inside !== contentItem)
            inside = inside.parent;
        if (!inside || height <= 0) // not laid out yet
            return;
        const caret = typed.cursorRectangle ?? Qt.rect(0, 0, typed.width, typed.height);
        const place = typed.mapToItem(contentItem, caret.x, caret.y, caret.width, caret.height);
        contentY = showing(place.y, place.height, contentY, height, contentHeight);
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
    onHeightChanged: reveal()
    Connections {
        target: page.typed
        ignoreUnknownSignals: true
        function onCursorRectangleChanged() { page.reveal(); }
    }
}

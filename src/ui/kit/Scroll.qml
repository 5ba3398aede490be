import QtQuick
import Kestrow

// Scrolls what is taller than its place, and keeps in sight what is being typed.
Flickable {
    id: page

    property real edge: 0 // left free around what is typed
    readonly property Item typed: Window.activeFocusItem

    function reveal() {
        let inside = typed;
        while (inside && inside !== contentItem)
            inside = inside.parent;
        if (!inside)
            return;
        const caret = typed.cursorRectangle ?? Qt.rect(0, 0, typed.width, typed.height);
        const place = typed.mapToItem(contentItem, caret.x, caret.y, caret.width, caret.height);
        const lowest = Math.max(contentY, place.y + place.height + edge - height);
        contentY = Math.max(0, Math.min(lowest, place.y - edge));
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

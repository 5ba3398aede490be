import QtQuick
import Kestrow

// Scrolls what is larger than its place, and keeps in sight what is being typed, or was reached with the Tab key.
Flickable {
    id: page

    property real edge: 0 // left free around that
    readonly property Item typed: Window.activeFocusItem
    property Item answer: null // to what is typed: is kept in sight below it

    property real chosen: 0 // the user's own place: it comes back when the keyboard on the screen has gone
    property bool reveals: false
    onContentYChanged: if (!reveals) chosen = contentY

    // A field that the user has scrolled out of sight stays there until something is typed, and where its cursor was.
    property Item away: null
    property rect cursor
    onMovementEnded: lookAway()
    function lookAway() {
        const place = isInside(typed) ? placeOf(typed) : null;
        away = place && (place.y + place.height <= contentY || place.y >= contentY + height) ? typed : null;
        cursor = caretOf(typed);
    }

    function isInside(item) {
        while (item && item !== contentItem)
            item = item.parent;
        return item !== null;
    }
    function caretOf(item) { return item?.cursorRectangle ?? Qt.rect(0, 0, item?.width ?? 0, item?.height ?? 0); }
    function placeOf(item) {
        const caret = caretOf(item);
        return item.mapToItem(contentItem, caret.x, caret.y, caret.width, caret.height);
    }
    function reveal(from = contentY) {
        if (height <= 0) // not laid out yet
            return;
        reveals = true;
        if (typed !== away && isInside(typed)) {
            const place = placeOf(typed);
            const end = answer?.visible ? answer.mapToItem(contentItem, 0, answer.height).y : 0;
            contentY = showing(place.y, Math.max(place.height, end - place.y), from, height, contentHeight);
            if (contentWidth > width)
                contentX = showing(place.x, place.width, contentX, width, contentWidth);
        } else if (from !== contentY) {
            contentY = Math.max(0, Math.min(from, contentHeight - height));
        }
        reveals = false;
    }
    // Where to scroll to from a place, with so much room, to see a stretch, or as much as there is room for.
    function showing(start, length, from, room, whole) {
        return Math.max(0, Math.min(Math.max(from, start + length + edge - room), start - edge, whole - room));
    }

    boundsBehavior: Flickable.StopAtBounds
    clip: true
    onTypedChanged: {
        if (typed?.focusReason === Qt.TabFocusReason || typed?.focusReason === Qt.BacktabFocusReason)
            away = null;
        reveal();
    }
    property real heightBefore: 0
    onHeightChanged: {
        reveal(height > heightBefore && !Qt.inputMethod.visible ? chosen : contentY);
        heightBefore = height;
        if (typed === away)
            lookAway(); // it may be in sight again
    }
    onContentHeightChanged: if (answer) reveal()
    Connections {
        target: page.typed
        ignoreUnknownSignals: true
        function onCursorRectangleChanged() {
            if (page.typed === page.away && page.caretOf(page.typed) !== page.cursor && (Qt.inputMethod.visible || shell.taps.wasKey()))
                page.away = null;
            page.reveal();
        }
    }
}

import QtQuick
import Kestrow

// The rows of a PagedAlphaGroupedList. The next page is asked for before the last row comes into view, so that a
// flick isn't cut short.
RecordList {
    id: rows

    function askForMore() {
        forceLayout();
        // Only the rows in view have items, the height of the others is a guess.
        const scrolled = contentY - originY;
        if (itemAtIndex(count - 1) || scrolled > 0 && scrolled + 3 * height > contentHeight)
            model.lastRowShown();
    }
    onContentYChanged: moved.start()
    onHeightChanged: moved.start()
    onCountChanged: moved.start()
    Timer {
        id: moved
        interval: 0
        onTriggered: rows.askForMore()
    }

    footer: Item {
        width: rows.width
        height: more.text === "" ? 0 : Theme.row
        clip: true
        Label {
            id: more
            anchors.centerIn: parent
            text: rows.model.isLoadingData ? "Loading more…"
                : rows.model.hasFailed ? "More couldn't be read. Scroll to try again." : ""
            color: Theme.soft
        }
    }
}

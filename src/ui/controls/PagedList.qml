import QtQuick
import Kestrow

// The rows of a PagedAlphaGroupedList. The next page is asked for when the last row has come into view.
RecordList {
    id: rows

    // Only the rows in view have items.
    function askForMore() {
        forceLayout();
        if (itemAtIndex(count - 1))
            model?.lastRowShown(); // the screen may have gone
    }
    onContentYChanged: Qt.callLater(askForMore)
    onHeightChanged: Qt.callLater(askForMore)
    onCountChanged: Qt.callLater(askForMore)

    footer: Item {
        width: rows.width
        height: more.text === "" ? 0 : Theme.row
        clip: true
        Label {
            id: more
            anchors.centerIn: parent
            text: rows.model.isLoadingData ? qsTr("Loading more…")
                : rows.model.hasFailed ? qsTr("More couldn't be read. Scroll to try again.") : ""
            color: Theme.soft
        }
    }
}

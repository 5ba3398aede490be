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
        height: rows.model.isLoadingData ? Theme.row : 0
        clip: true
        Label {
            anchors.centerIn: parent
            text: qsTr("Loading more…")
            color: Theme.soft
        }
    }
}

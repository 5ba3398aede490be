import QtQuick
import Kestrow

// Records under their letters. The next page is asked for when the last row has come into view.
ListView {
    id: rows

    property int chosenID: 0

    clip: true
    boundsBehavior: Flickable.DragOverBounds
    reuseItems: true
    cacheBuffer: 0

    // The arrow keys go from record to record; letters are no stops.
    activeFocusOnTab: true
    highlightMoveDuration: 0
    onActiveFocusChanged: if (activeFocus && currentItem?.isHeader) incrementCurrentIndex()
    Keys.onDownPressed: {
        incrementCurrentIndex();
        if (currentItem?.isHeader)
            incrementCurrentIndex();
    }
    Keys.onUpPressed: {
        if (currentIndex > 1)
            decrementCurrentIndex();
        if (currentItem?.isHeader)
            decrementCurrentIndex();
    }

    // Only the rows in view have items.
    function askForMore() {
        forceLayout();
        if (itemAtIndex(count - 1))
            model.lastRowShown();
    }
    onContentYChanged: Qt.callLater(askForMore)
    onHeightChanged: Qt.callLater(askForMore)
    onCountChanged: Qt.callLater(askForMore)

    delegate: Tappable {
        id: row
        required property int index
        required property string label
        required property bool isHeader
        required property int recordID

        width: ListView.view.width
        height: isHeader ? Math.max(20, text.implicitHeight + 4) : Math.max(Theme.row, text.implicitHeight + 24)
        radius: 0
        enabled: !isHeader
        chosen: !isHeader && recordID !== 0 && recordID === rows.chosenID
        Accessible.name: label
        onClicked: rows.model.tap(index)

        Rectangle {
            anchors.fill: parent
            visible: row.isHeader
            color: Theme.band
        }
        Rectangle {
            width: 3
            height: parent.height
            visible: row.chosen
            color: Theme.accent
        }
        Rectangle {
            anchors { left: parent.left; leftMargin: 25; right: parent.right; bottom: parent.bottom }
            height: 1
            visible: !row.isHeader && !row.chosen
            color: Theme.hairline
        }
        Label {
            id: text
            anchors { left: parent.left; leftMargin: 25; right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
            elide: Text.ElideRight
            text: row.label
            color: row.isHeader ? Theme.paper : row.chosen ? Theme.accent : Theme.ink
            font.pixelSize: row.isHeader ? Theme.labelSize : Theme.rowSize
            font.weight: row.isHeader ? Font.Bold : row.chosen ? Font.DemiBold : Font.Normal
        }
    }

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

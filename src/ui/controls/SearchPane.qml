import QtQuick
import Kestrow

// The search field of a PagedSearch over its list.
Rectangle {
    id: pane

    required property var search
    property alias list: rows
    property alias more: beside.data // stands beside the field

    color: Theme.paper

    SearchField {
        id: field
        anchors { left: parent.left; right: beside.left; top: parent.top; margins: 16; rightMargin: beside.width > 0 ? 8 : 16 }
        text: pane.search.text
        prompt: pane.search.prompt
        onEdited: text => pane.search.text = text
        onAccepted: pane.search.search()
    }
    Row {
        id: beside
        anchors { right: parent.right; rightMargin: width > 0 ? 16 : 0; verticalCenter: field.verticalCenter }
    }
    PagedList {
        id: rows
        anchors { left: parent.left; right: parent.right; top: field.bottom; topMargin: 12; bottom: parent.bottom }
        model: pane.search.list
        onChosenIDChanged: field.leave()
    }
    Connections {
        target: pane.search
        property int first // row in view
        property real hidden // part of it
        property int current // under the keyboard
        function onAboutToRefresh() {
            first = rows.indexAt(1, rows.contentY + 30);
            hidden = rows.contentY - (rows.itemAtIndex(first)?.y ?? 0);
            current = rows.currentIndex;
        }
        function onRefreshed() {
            rows.currentIndex = current;
            if (first <= 1)
                return;
            const row = Math.min(first, rows.count - 1);
            rows.positionViewAtIndex(row, ListView.Beginning);
            rows.contentY = rows.itemAtIndex(row).y + hidden;
            rows.returnToBounds();
        }
    }
    Label {
        anchors { left: parent.left; right: parent.right; top: field.bottom; margins: 24 }
        visible: rows.count === 0 && !pane.search.searching
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        text: pane.search.emptyText
        color: Theme.soft
        lineHeight: 1.3
    }
    Waiting {
        anchors { horizontalCenter: parent.horizontalCenter; top: field.bottom; topMargin: 32 }
        running: pane.search.searching && rows.count === 0
    }
}

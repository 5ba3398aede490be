import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view

    color: Theme.paper

    SearchField {
        id: search
        anchors { left: parent.left; right: parent.right; top: parent.top; margins: 16 }
        text: pane.view.searchText
        prompt: pane.view.prompt
        onEdited: text => pane.view.searchText = text
        onAccepted: pane.view.searchDataGrid()
    }
    PagedList {
        id: rows
        anchors { left: parent.left; right: parent.right; top: search.bottom; topMargin: 12; bottom: parent.bottom }
        model: pane.view.list
        chosenID: pane.view.chosenID
        onChosenIDChanged: search.leave()
    }
    Label {
        anchors { left: parent.left; right: parent.right; top: search.bottom; margins: 24 }
        visible: rows.count === 0 && !pane.view.searching
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        text: pane.view.emptyText
        color: Theme.soft
        lineHeight: 1.3
    }
    Waiting {
        anchors { horizontalCenter: parent.horizontalCenter; top: search.bottom; topMargin: 32 }
        running: pane.view.searching && rows.count === 0
    }
}

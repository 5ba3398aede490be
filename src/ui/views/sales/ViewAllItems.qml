import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view
    // Lies over the sale, or in its place.
    readonly property bool covers: Theme.covers(Window)

    color: Theme.paper

    Column {
        id: head
        anchors { left: parent.left; right: parent.right; top: parent.top; margins: 16 }
        spacing: 8
        SearchField {
            width: parent.width
            prompt: "Search items"
            text: pane.view.text
            onEdited: text => {
                pane.view.text = text;
                pane.view.search();
            }
            onAccepted: pane.view.search()
        }
        Choice {
            id: priceList
            width: parent.width
            model: pane.view.priceLists
            onCurrentIndexChanged: pane.view.priceList = currentIndex
            Connections {
                target: pane.view
                function onPriceListsChanged() { priceList.currentIndex = pane.view.priceList; }
            }
        }
    }
    RecordList {
        anchors { left: parent.left; right: parent.right; top: head.bottom; topMargin: 12; bottom: foot.top }
        model: pane.view.items
        body: Column {
            readonly property var fields: parent.fields
            spacing: 2
            Label {
                width: parent.width
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
                text: parent.fields.name
            }
            Label {
                text: parent.fields.kind
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
        }
        trailing: Row {
            readonly property var fields: parent.fields
            spacing: 12
            rightPadding: 8
            Label {
                anchors.verticalCenter: parent.verticalCenter
                text: parent.fields.price
                color: Theme.soft
            }
            Icon {
                anchors.verticalCenter: parent.verticalCenter
                name: "add_circle_outline"
                size: 24
                color: Theme.accent
            }
        }
    }
    Item {
        id: foot
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: covers ? 76 : 0
        visible: covers
        readonly property bool covers: pane.covers && pane.height > head.height + 2 * 76 // not over the search, above a phone's keyboard
        Rectangle { width: parent.width; height: 1; color: Theme.hairline }
        Column {
            anchors { left: parent.left; leftMargin: 25; verticalCenter: parent.verticalCenter }
            Label {
                text: "Total: "
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
            Label {
                text: pane.view.sale.total
                font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
            }
        }
        Push {
            anchors { right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
            text: "Done"
            onClicked: pane.view.done()
        }
    }
}

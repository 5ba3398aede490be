import QtQuick
import QtQuick.Templates as T
import Kestrow

// The rows of a RecordRows. A record's row shows its label, or what `body` draws in its place, between two slots. What
// stands in a slot finds the record's fields in `parent.fields`, its row in `parent.place`, and whether it is
// `parent.chosen` or `parent.ticked`.
ListView {
    id: rows

    property int chosenID: 0
    property Component leading
    property Component body
    property Component trailing
    property bool pinsHeaders: true
    property int headerHeight: 20
    property bool inCard: false // the card's edge stands for the last row's line

    implicitHeight: contentHeight
    clip: true
    boundsBehavior: Flickable.DragOverBounds
    reuseItems: true
    cacheBuffer: 0

    header: Item {
        width: rows.width
        height: note.text !== "" ? note.height : waiting.visible ? 76 : 0
        Label {
            id: note
            width: parent.width
            padding: 24
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            lineHeight: 1.3
            color: Theme.soft
            text: rows.model?.note ?? ""
        }
        Waiting {
            id: waiting
            anchors.centerIn: parent
            running: rows.count === 0 && (rows.model?.reading ?? false)
        }
    }

    // The arrow keys go from record to record, from the one that was used last; headers are no stops.
    activeFocusOnTab: true
    highlightFollowsCurrentItem: false // a tap moves nothing
    // A list that was scrolled comes back to the current row with the next key that leads on.
    readonly property Item focused: Window.activeFocusItem
    onFocusedChanged: if (activeFocus && shell.taps.byKeyboard) showCurrent()
    onActiveFocusChanged: {
        if (!activeFocus)
            return;
        if (currentItem && Window.activeFocusItem.focusReason === Qt.TabFocusReason)
            currentItem.focus = true; // not one of its buttons, which only another screen gives back
        step(currentIndex < 0 || currentItem?.isHeader ? 1 : 0);
    }
    Keys.onDownPressed: step(1)
    Keys.onUpPressed: step(-1)
    Connections {
        target: rows.model || null
        function onModelReset() { rows.currentIndex = -1; }
    }
    function step(by) {
        const from = currentIndex;
        currentIndex = Math.max(0, Math.min(count - 1, from + by));
        if (currentItem?.isHeader)
            currentIndex = currentIndex + by < 0 ? from : currentIndex + by;
        showCurrent();
    }
    function showCurrent() {
        positionViewAtIndex(currentIndex, ListView.Contain);
        if (currentItem && pinned.visible)
            contentY = Math.min(contentY, currentItem.y - pinned.height);
    }

    // The row that was touched, or in which a button was.
    function touched() {
        let item = shell.taps.control();
        while (item && item.parent !== contentItem)
            item = item.parent;
        return item?.isHeader === false ? item : null;
    }
    Connections {
        target: shell.taps
        enabled: rows.visible
        function onTouched() {
            const row = rows.touched();
            if (row)
                rows.currentIndex = row.index;
        }
        // Also when the list has begun to follow the finger.
        function onHeld() {
            const row = rows.model?.hasMenu() ? rows.touched() : null;
            if (row) {
                row.held = true;
                row.held = false;
                rows.model.hold(row.index);
            }
        }
    }

    component Slot: Loader {
        property var fields // a header that turns into a record has none yet
        property int place
        property bool ticked
        property bool chosen
        anchors.verticalCenter: parent.verticalCenter
        onLoaded: parent.letStop(item)
    }
    component Band: Rectangle {
        property alias text: letter.text
        property int least
        implicitHeight: Math.max(least, letter.implicitHeight + 4)
        color: Theme.band
        Label {
            id: letter
            anchors { left: parent.left; leftMargin: 25; right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
            elide: Text.ElideRight
            color: Theme.paper
            font { pixelSize: Theme.labelSize; weight: Font.Bold }
        }
    }

    delegate: Tappable {
        id: row
        required property int index
        required property string label
        required property bool isHeader
        required property int recordID
        required property bool ticked
        required property var fields
        property bool held: false // true for a moment, to end the press

        width: ListView.view.width
        height: isHeader ? band.implicitHeight : Math.max(Theme.row, middle.height + 20, left.height + 12, right.height + 8)
        radius: 0
        enabled: !isHeader && !held
        chosen: !isHeader && (recordID !== 0 && recordID === rows.chosenID || index === rows.model.heldRow)
        Accessible.name: label
        onClicked: rows.model.tap(index)
        // The Tab key stops in the current row alone: at the row and at its buttons.
        readonly property bool isCurrent: ListView.isCurrentItem
        onIsCurrentChanged: letStop()
        function letStop(item = row) {
            if (item instanceof T.AbstractButton) {
                if (!isCurrent)
                    item.focus = false; // what has the focus can't be told
                item.activeFocusOnTab = isCurrent;
            }
            for (let i = 0; i < item.children.length; ++i)
                letStop(item.children[i]);
        }
        ListView.onPooled: visible = false // nobody finds a row that has gone
        ListView.onReused: visible = true

        Band {
            id: band
            anchors.fill: parent
            least: rows.headerHeight
            visible: row.isHeader
            text: row.label
        }
        Rectangle {
            width: 3
            height: parent.height
            visible: row.chosen
            color: Theme.accent
        }
        Rectangle {
            anchors { left: parent.left; leftMargin: middle.x; right: parent.right; bottom: parent.bottom }
            height: 1
            visible: !row.isHeader && !row.chosen && !(rows.inCard && row.index === rows.count - 1)
            color: Theme.hairline
        }
        Slot {
            id: left
            x: 16
            sourceComponent: row.isHeader || !fields ? null : rows.leading
            fields: row.fields
            place: row.index
            ticked: row.ticked
            chosen: row.chosen
        }
        Slot {
            id: middle
            x: rows.leading ? left.x + left.width + 12 : 25
            width: right.x - x - 12
            sourceComponent: row.isHeader || !fields ? null : rows.body ?? plain
            fields: row.fields
            place: row.index
            ticked: row.ticked
            chosen: row.chosen
        }
        Slot {
            id: right
            x: parent.width - width - (rows.trailing ? 8 : 4)
            sourceComponent: row.isHeader || !fields ? null : rows.trailing
            fields: row.fields
            place: row.index
            ticked: row.ticked
            chosen: row.chosen
        }
        Component {
            id: plain
            Label {
                elide: Text.ElideRight
                text: row.label
                color: row.chosen ? Theme.accent : Theme.ink
                font.weight: row.chosen ? Font.DemiBold : Font.Normal
            }
        }
    }

    // The header of the first row in view stays where it is while the list scrolls.
    Band {
        id: pinned
        parent: rows
        width: parent.width
        least: rows.headerHeight
        readonly property int firstRow: rows.count > 0 ? rows.indexAt(1, rows.contentY + height - 1) : -1
        visible: rows.pinsHeaders && rows.contentY > rows.originY && text !== ""
        text: firstRow >= 0 ? rows.model.headerAbove(firstRow) : ""
    }
}

import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view
    readonly property var sale: view.sale
    readonly property bool phone: Theme.isPhone(Window)
    readonly property bool low: Window.height < Theme.low
    readonly property bool itemsBeside: Window.width > Window.height && !phone
    readonly property real edge: phone ? 0 : 32

    color: phone ? Theme.paper : Theme.ground

    Tappable {
        id: client
        anchors { left: parent.left; right: parent.right; top: parent.top; margins: pane.edge; topMargin: pane.phone ? 0 : 24 }
        height: pane.low ? 56 : 72
        isCard: !pane.phone
        radius: pane.phone ? 0 : Theme.radius
        focusPolicy: Qt.TabFocus
        text: pane.sale.clientName || "Choose a client"
        onClicked: pane.view.selectClient()
        Rectangle {
            id: disc
            anchors { left: parent.left; leftMargin: 16; verticalCenter: parent.verticalCenter }
            width: 40
            height: 40
            radius: 20
            color: Theme.accentPale
            Icon {
                anchors.centerIn: parent
                name: pane.sale.clientName ? "person" : "person_add"
                color: Theme.accent
            }
        }
        Label {
            anchors { left: disc.right; leftMargin: 16; right: more.left; rightMargin: 8; verticalCenter: parent.verticalCenter }
            elide: Text.ElideRight
            text: parent.text
            color: pane.sale.clientName ? Theme.ink : Theme.accent
            font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
        }
        Icon {
            id: more
            anchors { right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
            name: "chevron_right"
            size: 24
            color: Theme.soft
        }
    }
    Rectangle {
        anchors { left: parent.left; right: parent.right; bottom: client.bottom }
        height: 1
        visible: pane.phone
        color: Theme.hairline
    }

    Card {
        id: card
        readonly property real room: foot.y - y - (pane.phone ? 0 : 20)
        x: pane.edge // no anchors: they would move it while its height is being found
        y: client.y + client.height + (pane.phone ? 0 : 20)
        width: parent.width - 2 * x
        height: pane.phone ? room : Math.min(list.contentHeight + 2 * list.y, room)
        radius: pane.phone ? 0 : Theme.radius
        border.width: pane.phone ? 0 : 1
        visible: list.count > 0
        clip: true
        RecordList {
            id: list
            property int before: 0
            property bool grew: false
            x: 1
            y: pane.phone ? 0 : 6
            width: parent.width - 2
            height: card.room - 2 * y // the rows in view decide how high the card is, not the other way round
            model: pane.view.lines
            inCard: !pane.phone
            body: InvoiceProductRenderer { view: pane.view }
            // Shows the new lines; on a phone again when the items no longer cover them.
            onCountChanged: {
                if (before > 0 && count > before) {
                    grew = !visible;
                    Qt.callLater(positionViewAtEnd);
                }
                before = count;
            }
            onVisibleChanged: {
                if (visible && grew)
                    Qt.callLater(positionViewAtEnd);
                grew = grew && !visible;
            }
        }
    }
    Label {
        anchors { left: parent.left; right: parent.right; top: client.bottom; margins: 24; topMargin: 56 }
        visible: list.count === 0
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        lineHeight: 1.3
        text: pane.view.emptyText + " " + (pane.itemsBeside ? "Tap an item to add it." : "Begin with Add items.")
        color: Theme.soft
    }

    Rectangle {
        id: foot
        readonly property bool stacked: amounts.width + buttons.width + 3 * 32 > width
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: stacked ? amounts.height + buttons.height + 36 : pane.low ? 68 : 92
        color: Theme.paper
        Rectangle { width: parent.width; height: 1; color: Theme.hairline }

        component Amount: Column {
            property alias name: label.text
            property alias amount: value.text
            property alias ink: value.color
            spacing: 2
            Label {
                id: label
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
            Label {
                id: value
                width: Math.min(implicitWidth, foot.width / 2 - 30)
                font { pixelSize: Theme.mainSize; weight: Font.DemiBold }
                fontSizeMode: Text.HorizontalFit // a long amount on a phone
                minimumPixelSize: Theme.labelSize
            }
        }
        Row {
            id: amounts
            x: pane.phone ? 16 : 32
            y: foot.stacked ? 12 : (parent.height - height) / 2
            spacing: pane.phone ? 28 : 44
            opacity: pane.view.showsDetails ? 0 : 1 // the details round in their own way
            Amount { name: "Total: "; amount: pane.sale.total }
            Amount { name: "Balance Due: "; amount: pane.sale.balance; ink: Theme.accent }
        }
        Row {
            id: buttons
            x: foot.stacked ? amounts.x : parent.width - width - 24
            y: foot.stacked ? amounts.y + amounts.height + 12 : (parent.height - height) / 2
            spacing: 12
            Push {
                glyph: "add"
                ink: Theme.accent
                text: "Add items"
                visible: !pane.itemsBeside
                onClicked: pane.view.addItems()
            }
            Push {
                glyph: "percent"
                text: "Discounts and taxes"
                iconOnly: pane.phone
                onClicked: pane.view.showDetails()
            }
            Push {
                glyph: "payments"
                text: "Payments"
                visible: pane.view.takesPayments
                onClicked: pane.view.showPayments()
            }
        }
    }
}

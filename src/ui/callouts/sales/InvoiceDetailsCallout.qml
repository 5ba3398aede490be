import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    title: view.title
    keeps: true

    component Line: Item {
        property string name
        property string amount
        property bool strong: false
        width: parent.width
        height: Math.max(36, name_.implicitHeight + 12)
        Label {
            id: name_
            anchors { left: parent.left; right: amount_.left; rightMargin: 12; verticalCenter: parent.verticalCenter }
            elide: Text.ElideRight
            text: parent.name
            color: parent.strong ? Theme.ink : Theme.soft
            font.weight: parent.strong ? Font.DemiBold : Font.Normal
        }
        Label {
            id: amount_
            anchors { right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
            text: parent.amount
            font { pixelSize: parent.strong ? Theme.titleSize : Theme.rowSize; weight: parent.strong ? Font.DemiBold : Font.Normal }
        }
    }
    component Entry: Line {
        id: entry
        signal clicked
        height: Theme.touch + 4
        Push {
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            width: Math.max(implicitWidth, 96)
            text: entry.amount
            Accessible.name: entry.name
            onClicked: entry.clicked()
        }
    }

    contentItem: Scroll {
        implicitHeight: lines.height
        contentHeight: lines.height
        Column {
            id: lines
            width: parent.width
            Line { name: "Subtotal"; amount: panel.view.details.subtotal }
            Line { name: "Line discounts"; amount: panel.view.details.lineDiscount }
            Entry { name: "Invoice discount"; amount: panel.view.details.discount; onClicked: panel.view.editDiscount() }
            Entry { name: "Shipping & handling"; amount: panel.view.details.shipping; onClicked: panel.view.editShipping() }
            Entry { name: "Taxes"; amount: panel.view.details.taxes; onClicked: panel.view.editTaxes() }
            Rectangle { width: parent.width; height: 1; color: Theme.hairline }
            Line { name: "Total"; amount: panel.view.details.total; strong: true }
            Line { name: "Balance due"; amount: panel.view.details.balance; strong: true }
        }
    }
}

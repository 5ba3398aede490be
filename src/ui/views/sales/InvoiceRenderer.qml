import QtQuick
import Kestrow

// An invoice in the list: whose it is and what it comes to, and below, its number, its date and what is still open.
Item {
    id: row

    readonly property var fields: parent.fields

    height: client.height + 4 + number.height

    Label {
        id: client
        anchors { left: parent.left; right: total.left; rightMargin: 12 }
        elide: Text.ElideRight
        text: row.fields.client
        font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
    }
    Label {
        id: total
        anchors.right: parent.right
        text: row.fields.total
        font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
    }
    Label {
        id: number
        anchors { left: parent.left; right: balance.left; rightMargin: 12; bottom: parent.bottom }
        elide: Text.ElideRight
        text: row.fields.number + " · " + row.fields.date
        color: Theme.soft
        font.pixelSize: Theme.labelSize
    }
    Label {
        id: balance
        anchors { right: parent.right; bottom: parent.bottom }
        text: row.fields.isOpen ? "%1 open".arg(row.fields.balance) : row.fields.isPaid ? "Paid" : ""
        color: row.fields.isOpen ? Theme.accent : Theme.soft
        font { pixelSize: Theme.labelSize; weight: row.fields.isOpen ? Font.DemiBold : Font.Normal }
    }
}

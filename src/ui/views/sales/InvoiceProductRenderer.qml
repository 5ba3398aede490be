import QtQuick
import Kestrow

// A line of a sale, with a button for its quantity, its price and its discount. On a phone, the buttons stand below the
// name.
Item {
    id: line

    required property var view
    readonly property var fields: parent.fields
    readonly property int place: parent.place
    readonly property bool phone: Window.width < Theme.narrow
    readonly property real indent: fields.isPart ? 24 : 0
    readonly property real bleed: 12 // so far the last button reaches into the edge, to have its text end there

    height: phone ? names.height + Theme.touch : Math.max(Theme.touch, names.height)

    Push {
        id: quantity
        x: line.indent
        y: line.phone ? names.height : (parent.height - height) / 2
        width: Math.max(56, implicitWidth) // so that the names stand below each other
        text: line.fields.quantity
        Accessible.name: "Quantity %1".arg(text)
        onClicked: line.view.editQuantity(line.place)
    }
    // Not a column, which would know its height too late for the list to scroll to the new line.
    Item {
        id: names
        anchors {
            left: line.phone ? parent.left : quantity.right
            leftMargin: line.phone ? line.indent : 14
            right: line.phone ? parent.right : price.left
            rightMargin: 8
        }
        y: line.phone ? 0 : (parent.height - height) / 2
        height: name.height + (notes.text === "" ? 0 : notes.height + 2) + (line.phone ? 6 : 0)
        Label {
            id: name
            width: parent.width
            wrapMode: Text.Wrap
            maximumLineCount: 2
            elide: Text.ElideRight
            text: line.fields.name
            color: line.fields.isPart ? Theme.soft : Theme.ink
        }
        Label {
            id: notes
            y: name.height + 2
            width: parent.width
            visible: text !== ""
            elide: Text.ElideRight
            text: line.fields.notes
            color: Theme.soft
            font.pixelSize: Theme.labelSize
        }
    }
    Push {
        id: price
        x: line.phone ? quantity.x + quantity.width + 4 : line.width + line.bleed - Math.max(120, total.width) - width
        anchors.verticalCenter: quantity.verticalCenter
        look: Push.Bare
        ink: Theme.soft
        text: line.phone ? "× " + line.fields.price : line.fields.price
        Accessible.name: "Price %1".arg(line.fields.price)
        onClicked: line.view.editPrice(line.place)
    }
    Push {
        id: total
        anchors { right: parent.right; rightMargin: -line.bleed; verticalCenter: quantity.verticalCenter }
        look: Push.Bare
        text: line.fields.total
        Accessible.name: "Total %1".arg(text)
        onClicked: line.view.editDiscount(line.place)
    }
}

import QtQuick
import Kestrow

Panel {
    id: panel
    readonly property bool taxed: view.applied >= 0
    readonly property bool beside: taxed && Window.height < Theme.low // both choices stand above the keys
    implicitWidth: beside ? 660 : 420
    title: view.title
    confirmText: "Save"
    onConfirmed: view.save(amount.text, method.currentIndex, taxed ? applied.currentIndex : -1)

    contentItem: Item {
        implicitHeight: panel.taxed && !panel.beside ? applied.y + applied.height : amount.y + amount.height
        Segments {
            id: method
            model: ["By Percentage", "By Value"]
            currentIndex: panel.view.method
            onPicked: index => {
                currentIndex = index;
                amount.forceActiveFocus(); // the number comes next
            }
        }
        Keypad {
            id: amount
            y: method.height + (panel.beside ? 8 : 12)
            width: parent.width
            label: panel.title
            text: panel.view.amount
            onAccepted: panel.confirmed()
            // An amount without a method is one of money.
            onTextChanged: if (text !== panel.view.amount && method.currentIndex < 0) method.currentIndex = 1
        }
        Segments {
            id: applied
            x: panel.beside ? method.width + 12 : 0
            y: panel.beside ? 0 : amount.y + amount.height + 12
            visible: panel.taxed
            model: ["Reduce Tax", "Increase Tax", "Ignore Tax"]
            currentIndex: panel.view.applied
            onPicked: index => currentIndex = index
        }
    }
}

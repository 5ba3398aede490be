import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    title: view.title
    confirmText: "Save"
    onConfirmed: view.save(amount.text, method.currentIndex, view.applied < 0 ? -1 : applied.currentIndex)

    contentItem: Column {
        spacing: 12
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
            width: parent.width
            label: panel.title
            text: panel.view.amount
            onAccepted: panel.confirmed()
            // An amount without a method is one of money.
            onTextChanged: if (text !== panel.view.amount && method.currentIndex < 0) method.currentIndex = 1
        }
        Segments {
            id: applied
            visible: panel.view.applied >= 0
            model: ["Reduce Tax", "Increase Tax", "Ignore Tax"]
            currentIndex: panel.view.applied
            onPicked: index => currentIndex = index
        }
    }
}

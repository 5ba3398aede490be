import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: qsTr("Save")
    onConfirmed: view.save(amount.text)

    contentItem: Keypad {
        id: amount
        label: panel.title
        text: panel.view.amount
        onAccepted: panel.confirmed()
    }
}

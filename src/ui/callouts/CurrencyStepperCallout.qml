import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: "Save"
    onConfirmed: view.save(amount.text)

    contentItem: Keypad {
        id: amount
        label: panel.title
        text: panel.view.amount
        mayBeNegative: panel.view.mayBeNegative
        onAccepted: panel.confirmed()
    }
}

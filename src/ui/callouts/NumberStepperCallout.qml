import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: "Save"
    onConfirmed: view.save(number.text)

    contentItem: Keypad {
        id: number
        steps: true
        to: panel.view.max
        label: panel.title
        note: panel.view.explained(value)
        text: panel.view.amount
        onAccepted: panel.confirmed()
    }
}

import QtQuick
import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: "OK"
    onConfirmed: view.save(amount.text, method.currentIndex)
    more: Push {
        look: Push.Bare
        text: "Today"
        onClicked: panel.view.date.setToday()
    }

    contentItem: Scroll {
        implicitHeight: column.height
        contentHeight: column.height
        Column {
            id: column
            width: parent.width
            spacing: 12
            Field {
                id: amount
                width: parent.width
                label: "Amount"
                hints: Qt.ImhFormattedNumbersOnly
                text: panel.view.amount
                onAccepted: panel.confirmed()
            }
            Choice {
                id: method
                width: parent.width
                label: "Method"
                prompt: "Choose a method"
                model: panel.view.methods
                currentIndex: panel.view.method
            }
            DatePanel { choice: panel.view.date; width: parent.width }
        }
    }
}

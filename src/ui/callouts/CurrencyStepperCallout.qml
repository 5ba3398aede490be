import QtQuick
import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: qsTr("Save")
    onConfirmed: view.save(amount.text)

    contentItem: Field {
        id: amount
        hints: Qt.ImhFormattedNumbersOnly
        text: panel.view.amount
        onAccepted: panel.confirmed()
        Component.onCompleted: take(true)
    }
}

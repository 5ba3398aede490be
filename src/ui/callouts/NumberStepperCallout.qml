import QtQuick
import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: qsTr("Save")
    onConfirmed: view.save(stepper.value)

    contentItem: Stepper {
        id: stepper
        to: panel.view.max
        label: panel.title
        onAccepted: panel.confirmed()
        Component.onCompleted: {
            change(Number(panel.view.amount) || 0);
            take();
        }
    }
}

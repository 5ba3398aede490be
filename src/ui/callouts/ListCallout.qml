import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    horizontalPadding: 1
    title: view.title
    confirmText: qsTr("OK")
    onConfirmed: view.ok()

    contentItem: RecordList {
        model: panel.view.rows
        leading: TickBox {
            width: 64 - 16
            ticked: parent.ticked
            onClicked: panel.view.rows.tick(parent.place)
        }
    }
}

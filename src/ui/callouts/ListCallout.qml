import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    isList: true
    title: view.title
    confirmText: qsTr("OK")
    onConfirmed: view.ok()

    contentItem: RecordList {
        model: panel.view.rows
        inCard: true
        leading: TickBox {
            width: 64 - 16
            ticked: parent.ticked
            onClicked: panel.view.rows.tick(parent.place)
        }
    }
}

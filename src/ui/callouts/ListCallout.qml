import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    isList: true
    title: view.title
    confirmText: "OK"
    onConfirmed: view.ok()

    contentItem: RecordList {
        model: panel.view.rows
        inCard: true
        leading: CheckboxItemRenderer {
            width: 64 - 16
            record: parent
            checkBoxField: "ticked"
            onCheckBoxIconItemRendererChanged: panel.view.rows.tick(parent.place)
        }
    }
}

import QtQuick
import Kestrow

Panel {
    id: panel
    horizontalPadding: 1
    title: view.title
    confirmText: qsTr("OK")
    onConfirmed: view.ok()

    contentItem: Item {
        implicitHeight: Math.max(list.contentHeight, none.implicitHeight)
        RecordList {
            id: list
            anchors.fill: parent
            model: panel.view.rows
            leading: TickBox {
                width: 64 - 16
                ticked: parent.ticked
                onClicked: panel.view.rows.tick(parent.place)
            }
        }
        Label {
            id: none
            width: parent.width
            padding: 20
            visible: list.count === 0
            wrapMode: Text.Wrap
            color: Theme.soft
            text: qsTr("There is nothing to choose from yet.")
        }
    }
}

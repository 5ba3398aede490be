import QtQuick
import Kestrow

Panel {
    id: panel
    horizontalPadding: 1
    title: view.title
    more: Push {
        look: Push.Bare
        text: qsTr("Clear")
        enabled: panel.view.canClear
        onClicked: panel.view.clear()
    }

    contentItem: Item {
        implicitHeight: Math.max(list.contentHeight, none.visible ? none.implicitHeight : 0)
        RecordList {
            id: list
            anchors.fill: parent
            model: panel.view.rows
            chosenID: panel.view.chosenID
        }
        Label {
            id: none
            width: parent.width
            padding: 20
            visible: list.count === 0
            wrapMode: Text.Wrap
            color: Theme.soft
            text: qsTr("No filters yet. Create them under Setup.")
        }
    }
}

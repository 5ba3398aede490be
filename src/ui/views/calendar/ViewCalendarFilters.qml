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

    contentItem: RecordList {
        model: panel.view.rows
        chosenID: panel.view.chosenID
    }
}

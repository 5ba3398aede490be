import QtQuick
import Kestrow

Panel {
    id: panel
    isList: true
    title: view.title
    more: Push {
        look: Push.Bare
        text: "Clear"
        enabled: panel.view.canClear
        onClicked: panel.view.clear()
    }

    contentItem: RecordList {
        model: panel.view.rows
        chosenID: panel.view.chosenID
        inCard: true
    }
}

import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    isList: true
    title: view.title
    more: Push {
        look: Push.Bare
        text: "Clear"
        onClicked: panel.view.clear()
    }

    contentItem: RecordList {
        model: panel.view.rows
        chosenID: panel.view.chosenID
        inCard: true
    }
}

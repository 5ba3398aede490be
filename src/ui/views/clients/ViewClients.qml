import QtQuick
import Kestrow

ClientPane {
    id: pane

    required property var view

    search: view.search
    list.chosenID: view.chosenID
    // A phone shows the list alone, without the buttons of the details.
    more: Push {
        look: Push.Main
        iconOnly: true
        glyph: "add"
        text: qsTr("New client")
        visible: pane.Window.width < Theme.narrow
        onClicked: pane.view.createNew()
    }
}

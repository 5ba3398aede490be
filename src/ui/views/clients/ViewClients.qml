import QtQuick
import Kestrow

ClientPane {
    id: pane

    required property var view

    search: view.search
    list.chosenID: view.chosenID
    // For where the buttons of the details aren't in reach.
    more: Push {
        look: Push.Main
        iconOnly: true
        glyph: "add"
        text: "New client"
        visible: Theme.covers(pane.Window)
        onClicked: pane.view.createNew()
    }
}

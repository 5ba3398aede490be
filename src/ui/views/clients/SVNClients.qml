import QtQuick
import Kestrow

SplitPanes {
    id: panes
    // On a phone, the details bring the way back to the list.
    Binding {
        target: panes.view
        property: "bringsBar"
        value: panes.formAlone || panes.onePane && !panes.listAlone
    }
}

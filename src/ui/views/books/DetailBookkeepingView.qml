import QtQuick
import Kestrow

SplitPanes {
    id: panes
    listWidth: 200
    besideUpright: true
    // On a phone, the entries bring the way back to the accounts.
    Binding {
        target: panes.view
        property: "bringsBar"
        value: panes.onePane && !panes.listAlone
    }
}

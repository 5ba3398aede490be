import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    isList: true
    title: view.title

    contentItem: ClientPane {
        implicitHeight: 360
        search: panel.view.search
    }
}

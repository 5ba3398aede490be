import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    horizontalPadding: 1
    title: view.title

    contentItem: ClientPane {
        implicitHeight: 360
        search: panel.view.search
    }
}

import QtQuick
import Kestrow

Panel {
    id: panel

    // On a phone, the time stands below the days.
    readonly property bool narrow: Window.width < Theme.narrow

    implicitWidth: row.width + 40
    title: view.title
    confirmText: "OK"
    onConfirmed: view.ok()

    contentItem: Scroll {
        id: page
        implicitHeight: panel.narrow ? row.height : days.implicitHeight
        contentHeight: row.height
        Grid {
            id: row
            columns: panel.narrow ? 1 : 2
            spacing: panel.narrow ? 8 : 24
            verticalItemAlignment: Grid.AlignVCenter
            DatePanel {
                id: days
                width: panel.narrow ? page.width : implicitWidth
                height: panel.narrow ? implicitHeight : Math.min(implicitHeight, page.height)
                choice: panel.view.choice
            }
            TimePanel {
                width: panel.narrow ? days.width : 160
                choice: panel.view.choice
            }
        }
    }
}

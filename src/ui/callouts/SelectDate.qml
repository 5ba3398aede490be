import QtQuick
import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: qsTr("OK")
    onConfirmed: view.ok()
    more: Push {
        look: Push.Bare
        text: qsTr("Today")
        onClicked: panel.view.choice.setToday()
    }

    contentItem: DatePanel { choice: panel.view.choice }
}

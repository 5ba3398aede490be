import QtQuick
import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: "OK"
    onConfirmed: view.ok()
    more: Push {
        look: Push.Bare
        text: "Today"
        onClicked: panel.view.choice.setToday()
    }

    contentItem: DatePanel { choice: panel.view.choice }
}

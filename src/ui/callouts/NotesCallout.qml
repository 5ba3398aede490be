import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 480
    title: view.title
    confirmText: "OK"
    onConfirmed: view.save(notes.text)

    contentItem: Scroll {
        id: page
        edge: 12
        implicitHeight: notes.height
        contentHeight: notes.height
        Field {
            id: notes
            width: page.width
            isLong: true
            text: panel.view.text
            Component.onCompleted: take()
        }
    }
}

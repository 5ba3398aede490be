import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 480
    title: view.title
    confirmText: qsTr("OK")
    onConfirmed: view.save(notes.text)

    contentItem: Flickable {
        id: page
        implicitHeight: notes.height
        contentHeight: notes.height
        clip: true
        boundsBehavior: Flickable.StopAtBounds
        Field {
            id: notes
            width: page.width
            isLong: true
            text: panel.view.text
            onCaretMoved: place => page.contentY = Math.max(0, Math.min(place.y - 12, Math.max(page.contentY, place.y + place.height + 12 - page.height)))
            Component.onCompleted: take()
        }
    }
}

import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 300
    padding: 8
    title: view.title

    contentItem: Column {
        Repeater {
            model: panel.view.items
            delegate: Tappable {
                required property string modelData
                width: parent.width
                height: Math.max(Theme.row, label.implicitHeight + 24)
                focusPolicy: Qt.TabFocus
                text: modelData
                onClicked: panel.view.choose(modelData)
                Label {
                    id: label
                    anchors { left: parent.left; right: parent.right; margins: 12; verticalCenter: parent.verticalCenter }
                    wrapMode: Text.Wrap
                    text: parent.text
                    color: text.startsWith("Delete") || text.startsWith("Remove") ? Theme.danger : Theme.ink
                }
            }
        }
    }
}

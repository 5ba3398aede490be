import QtQuick
import Kestrow

FormPage {
    id: form

    canSave: view.canSave
    onSave: view.save()

    Card {
        width: parent.width
        height: rows.height + 16
        visible: rows.height > 0

        Column {
            id: rows
            y: 8
            width: parent.width
            Repeater {
                model: form.view.rows
                delegate: Item {
                    required property var modelData
                    required property int index
                    width: rows.width
                    height: 60
                    TickBox {
                        anchors { left: parent.left; leftMargin: 6; right: date.left; rightMargin: 8; verticalCenter: parent.verticalCenter }
                        text: modelData.name
                        ticked: modelData.ticked
                        onClicked: form.view.tick(index)
                    }
                    Push {
                        id: date
                        anchors { right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
                        glyph: "event"
                        text: modelData.date
                        Accessible.name: modelData.name + ", " + modelData.date
                        onClicked: form.view.pickDate(index)
                    }
                }
            }
        }
    }
    Label {
        width: parent.width
        visible: form.view.rows.length === 0
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        text: form.view.emptyText
        color: Theme.soft
    }
}

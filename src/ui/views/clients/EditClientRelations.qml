import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        title: screen.view.title
        leading: BackButton { onClicked: screen.view.leave() }
        trailing: Push {
            look: Push.Main
            glyph: "add"
            text: "New"
            Accessible.name: "New relationship"
            enabled: !screen.view.saving.busy
            busy: screen.view.saving.busy
            onClicked: screen.view.createNew()
        }
    }
    Label {
        id: trouble
        anchors { top: bar.bottom; left: parent.left; right: parent.right; margins: 16 }
        height: visible ? implicitHeight : 0
        visible: text !== ""
        wrapMode: Text.Wrap
        text: screen.view.saving.trouble
        color: Theme.danger
    }
    ListCard {
        anchors { top: trouble.bottom; topMargin: 16 }
        width: parent.width - 32
        list.model: screen.view.rows
        list.enabled: !screen.view.saving.busy
        list.body: Column {
            readonly property var fields: parent.fields
            spacing: 2
            Label {
                width: parent.width
                elide: Text.ElideRight
                text: parent.fields.clientName
            }
            Label {
                width: parent.width
                elide: Text.ElideRight
                text: parent.fields.relationshipTypeName
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
        }
        list.trailing: Icon {
            name: "chevron_right"
            color: Theme.soft
        }
    }
    Label {
        anchors { top: trouble.bottom; left: parent.left; right: parent.right; margins: 32 }
        visible: screen.view.rows.count === 0
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        lineHeight: 1.3
        text: "No relationships yet. Add the first one with New."
        color: Theme.soft
    }
}

import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    padding: 8
    title: view.title
    keeps: true
    leaveText: "OK"

    component Option: Tappable {
        id: option
        property string glyph
        property string name
        property string value
        property string none
        width: parent.width
        height: Math.max(64, words.height + 20)
        focusPolicy: Qt.TabFocus
        text: name
        Icon {
            id: picture
            anchors { left: parent.left; leftMargin: 12; verticalCenter: parent.verticalCenter }
            name: option.glyph
            size: 22
            color: Theme.soft
        }
        Column {
            id: words
            anchors { left: picture.right; leftMargin: 14; right: parent.right; rightMargin: 12; verticalCenter: parent.verticalCenter }
            Label {
                text: option.name
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
            Label {
                width: parent.width
                elide: Text.ElideRight
                wrapMode: Text.Wrap
                maximumLineCount: 3
                text: option.value || option.none
                color: option.value ? Theme.ink : Theme.accent
            }
        }
    }

    contentItem: Column {
        Option {
            glyph: "person"
            name: "Client"
            value: panel.view.options.client
            none: "Choose a client"
            onClicked: panel.view.selectClient()
        }
        Option {
            glyph: "badge"
            name: "Employees"
            value: panel.view.options.employees
            none: "Choose who worked on this"
            onClicked: panel.view.selectEmployees()
        }
        Option {
            glyph: "notes"
            name: "Note"
            value: panel.view.options.note
            none: "Write a note"
            onClicked: panel.view.editNote()
        }
    }
}

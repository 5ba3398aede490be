import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 600
    title: view.title
    confirmText: "Save"
    onConfirmed: {
        view.name = name.text;
        view.save();
    }

    contentItem: Scroll {
        id: page
        implicitHeight: panel.Window.width < Theme.narrow ? panel.Window.height : form.height + 8 // a phone's whole screen
        contentHeight: form.height + 8

        Column {
            id: form
            width: page.width
            spacing: 16

            Label {
                width: parent.width
                visible: text !== ""
                wrapMode: Text.Wrap
                text: panel.view.trouble
                color: Theme.danger
            }
            Field {
                id: name
                width: parent.width
                label: "Name"
                text: panel.view.name
                onTextChanged: panel.view.name = text
                onAccepted: Qt.inputMethod.hide()
            }
            Connections {
                target: panel.view
                function onNameChanged() { name.text = panel.view.name; }
                function onTypeChanged() {
                    type.currentIndex = panel.view.primaryType;
                    subType.currentIndex = panel.view.subType;
                }
            }
            Row {
                width: parent.width
                spacing: 12
                Choice {
                    id: type
                    width: (parent.width - 12) / 2
                    label: "Type"
                    model: panel.view.primaryTypes
                    currentIndex: panel.view.primaryType
                    onCurrentIndexChanged: panel.view.selectPrimaryType(currentIndex)
                }
                Choice {
                    id: subType
                    width: (parent.width - 12) / 2
                    label: "Sub-type"
                    emptyText: "None"
                    model: panel.view.subTypes
                    currentIndex: panel.view.subType
                    onCurrentIndexChanged: panel.view.selectSubType(currentIndex)
                }
            }
            Column {
                width: parent.width
                PickRow { label: "Start"; value: panel.view.start; onClicked: panel.view.chooseStart() }
                PickRow { label: "End"; value: panel.view.end; onClicked: panel.view.chooseEnd() }
                PickRow { label: "Client"; value: panel.view.client; onClicked: panel.view.chooseClient() }
                PickRow { label: "Employees"; value: panel.view.employees; onClicked: panel.view.chooseEmployees() }
                PickRow { label: "Equipment"; value: panel.view.equipment; onClicked: panel.view.chooseEquipment() }
                PickRow { label: "Locations"; value: panel.view.locations; onClicked: panel.view.chooseLocations() }
                PickRow { label: "Notes"; value: panel.view.notes; onClicked: panel.view.writeNotes() }
            }
        }
    }
}

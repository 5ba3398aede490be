import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 480
    title: view.title
    confirmText: "Save"
    canConfirm: !view.saving.busy
    onConfirmed: view.save(name.text)

    contentItem: Scroll {
        id: page
        edge: 12
        implicitHeight: form.height
        contentHeight: form.height

        Column {
            id: form
            width: page.width
            spacing: 12
            Label {
                width: parent.width
                visible: text !== ""
                wrapMode: Text.Wrap
                text: panel.view.saving.trouble
                color: Theme.danger
            }
            Field {
                id: name
                width: parent.width
                label: "Name"
                text: panel.view.name
                onAccepted: panel.view.save(text)
                Component.onCompleted: take()
            }
            Column {
                width: parent.width
                PickRow { label: "Priority"; value: panel.view.priority; onClicked: panel.view.choosePriority() }
                PickRow { label: "Employee"; value: panel.view.employee; onClicked: panel.view.chooseEmployee() }
                PickRow { label: "Deadline"; value: panel.view.deadline; onClicked: panel.view.chooseDeadline() }
                PickRow {
                    visible: panel.view.ofProject
                    label: "Pipeline"
                    value: panel.view.pipeline
                    onClicked: panel.view.choosePipeline()
                }
            }
        }
    }
}

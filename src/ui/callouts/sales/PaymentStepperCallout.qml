import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 480
    isList: true
    title: view.title
    keeps: true
    confirmText: "Add payment %1".arg(view.sale.balance)
    canConfirm: !view.saving.busy
    onConfirmed: view.addPayment()

    contentItem: Item {
        readonly property real below: trouble.text === "" ? 0 : trouble.implicitHeight
        implicitHeight: below + Math.max(list.contentHeight, none.visible ? none.implicitHeight : 0)
        Label {
            id: trouble
            width: parent.width
            leftPadding: 20
            rightPadding: 20
            bottomPadding: 8
            wrapMode: Text.Wrap
            text: panel.view.saving.trouble
            color: Theme.danger
        }
        RecordList {
            id: list
            anchors { fill: parent; topMargin: parent.below }
            enabled: !panel.view.saving.busy
            model: panel.view.payments
            inCard: true
            body: Item {
                id: payment
                readonly property var fields: parent.fields
                readonly property int place: parent.place
                readonly property color ink: fields.isPlanned ? Theme.soft : Theme.ink // an instalment isn't paid yet
                height: Theme.touch
                Push {
                    id: amount
                    x: -22 // below the title
                    look: Push.Bare
                    ink: payment.ink
                    text: payment.fields.amount
                    Accessible.name: "Amount %1".arg(text)
                    onClicked: panel.view.editAmount(payment.place)
                }
                TextMetrics {
                    id: name
                    font { family: Theme.family; pixelSize: Theme.rowSize; weight: Font.DemiBold }
                    text: payment.fields.method || (payment.fields.isPlanned ? "Due" : "No method")
                    elide: Qt.ElideRight
                    elideWidth: date.x - method.x - 32
                }
                Push {
                    id: method
                    x: Math.max(96, amount.x + amount.width)
                    look: Push.Bare
                    ink: payment.ink
                    text: name.elidedText
                    Accessible.name: name.text
                    onClicked: panel.view.editMethod(payment.place)
                }
                Push {
                    id: date
                    anchors { right: parent.right; rightMargin: -12 }
                    look: Push.Bare
                    ink: payment.ink
                    text: payment.fields.date
                    onClicked: panel.view.editDate(payment.place)
                }
            }
        }
        Label {
            id: none
            anchors { left: parent.left; right: parent.right; top: parent.top; topMargin: parent.below; leftMargin: 20; rightMargin: 20 }
            bottomPadding: 16
            visible: list.count === 0
            wrapMode: Text.Wrap
            text: "No payments yet."
            color: Theme.soft
        }
    }
}

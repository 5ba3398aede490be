import QtQuick
import Kestrow

Panel {
    id: panel
    implicitWidth: 420
    title: view.title
    confirmText: "Save"
    onConfirmed: view.save([0, 1, 2].map(i => taxes.itemAt(i).rate))

    contentItem: Scroll {
        implicitHeight: column.height
        contentHeight: column.height
        Column {
            id: column
            width: parent.width
            spacing: 16
            Choice {
                width: parent.width
                prompt: "Choose a tax profile"
                currentIndex: -1
                model: panel.view.profiles
                onChosen: index => panel.view.choose(index)
            }
            Repeater {
                id: taxes
                model: panel.view.taxes
                delegate: Column {
                    required property var modelData
                    required property int index
                    property alias rate: stepper.value
                    width: column.width
                    spacing: 6
                    Label {
                        width: parent.width
                        elide: Text.ElideRight
                        text: (parent.modelData.name || "Tax %1".arg(parent.index + 1)) + " %"
                        color: Theme.soft
                        font.pixelSize: Theme.labelSize
                    }
                    Stepper {
                        id: stepper
                        width: parent.width
                        to: 100
                        label: parent.modelData.name
                        value: parent.modelData.rate
                        onAccepted: panel.confirmed()
                    }
                    Connections { // for a profile with the rates that stood here before others were typed
                        target: panel.view
                        function onTaxesChanged() { stepper.value = modelData.rate; }
                    }
                }
            }
        }
    }
}

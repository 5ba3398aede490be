import QtQuick
import Kestrow

TextForm {
    id: form

    Choice {
        width: parent.width
        visible: form.view.hasParent
        label: "Calendar Type"
        prompt: "One that was deleted"
        model: form.view.parents
        currentIndex: form.view.parentIndex
        onCurrentIndexChanged: form.view.parentIndex = currentIndex
    }
    Loader {
        active: form.view.color !== null
        visible: active
        sourceComponent: ColorBox {
            label: "Color"
            picker: form.view.color
        }
    }
}

import Kestrow

TextForm {
    id: form

    canSave: view.canSave

    Choice {
        width: parent.width
        label: qsTr("Relationship")
        model: form.view.types
        currentIndex: form.view.typeIndex
        onCurrentIndexChanged: form.view.typeIndex = currentIndex
    }
}

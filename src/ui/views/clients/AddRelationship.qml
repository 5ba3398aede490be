import Kestrow

TextForm {
    id: form

    canSave: view.canSave

    Choice {
        width: parent.width
        label: "Relationship"
        model: form.view.types
        emptyText: form.view.noTypes
        currentIndex: form.view.typeIndex
        onCurrentIndexChanged: form.view.typeIndex = currentIndex
    }
}

import QtQuick
import Kestrow

// A form of texts. Its view lists the `fields`, each with its label and text, and takes what was typed, in the same
// order. Where there is room, fields with a `share` of the width stand side by side.
FormPage {
    id: form

    onSave: {
        const texts = [];
        for (let i = 0; i < fields.count; ++i)
            texts.push(fields.itemAt(i).text);
        view.save(texts);
    }

    Flow {
        id: flow
        width: parent.width
        spacing: 20

        Repeater {
            id: fields
            model: form.view.fields
            delegate: Field {
                required property int index
                required property var modelData
                readonly property real share: form.width < Theme.narrow ? 1 : modelData.share ?? 1
                width: Math.floor((flow.width + flow.spacing) * share) - flow.spacing
                label: modelData.label
                text: modelData.text
                isLong: modelData.isLong ?? false
                hints: modelData.hints ?? Qt.ImhNone
                leadsOn: modelData.leadsOn ?? false
                onAccepted: form.submit()
                Component.onCompleted: if (index === 0) take()
            }
        }
    }
}

import QtQuick
import Kestrow

Rectangle {
    id: form

    required property var view

    color: Theme.ground

    function save() {
        Qt.inputMethod.commit(); // the word that is still being put together
        const texts = [];
        for (let i = 0; i < fields.count; ++i)
            texts.push(fields.itemAt(i).text);
        view.save(texts);
    }

    Flickable {
        id: page
        readonly property real edge: width < Theme.narrow ? 16 : 32
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentHeight: content.height + 2 * edge
        boundsBehavior: Flickable.StopAtBounds
        clip: true

        // Keeps the line that is being typed in sight.
        function reveal(place) {
            const lowest = Math.max(contentY, place.y + place.height + edge - height);
            contentY = Math.max(0, Math.min(lowest, place.y - edge));
        }

        Column {
            id: content
            x: page.edge
            y: page.edge
            width: Math.min(parent.width - 2 * page.edge, 720)
            spacing: 20

            Label {
                width: parent.width
                visible: text !== ""
                wrapMode: Text.Wrap
                text: form.view.saving.trouble
                color: Theme.danger
                onTextChanged: if (text !== "") page.contentY = 0
            }
            Repeater {
                id: fields
                model: form.view.fields
                delegate: Field {
                    required property int index
                    required property var modelData
                    width: content.width
                    label: modelData.label
                    text: modelData.text
                    isLong: modelData.isLong
                    onAccepted: form.save()
                    onCaretMoved: place => page.reveal(mapToItem(page.contentItem, place))
                    Component.onCompleted: if (index === 0) take()
                }
            }
        }
    }

    // After the fields, so that the Tab key goes from the last one to Save.
    TopBar {
        id: bar
        width: parent.width
        title: form.view.title
        leading: Push {
            look: Push.Bare
            iconOnly: true
            glyph: "arrow_back"
            text: qsTr("Back without saving")
            onClicked: form.view.back()
        }
        trailing: Push {
            look: Push.Main
            glyph: "check"
            text: qsTr("Save")
            enabled: !form.view.saving.busy
            busy: form.view.saving.busy
            onClicked: form.save()
        }
    }
}

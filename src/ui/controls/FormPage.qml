import QtQuick
import Kestrow

// A form: what can be changed, between a way out and Save. Its view has a title and a Saving.
Rectangle {
    id: form

    required property var view
    default property alias content: column.data
    property alias column: column
    property bool canSave: true
    signal save

    function submit() {
        Qt.inputMethod.commit(); // the word that is still being put together
        save();
    }

    color: Theme.ground

    Scroll {
        id: page
        edge: width < Theme.narrow ? 16 : 32
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentHeight: column.height + 2 * edge

        Column {
            id: column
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
            text: "Back without saving"
            onClicked: form.view.back()
        }
        trailing: Push {
            look: Push.Main
            glyph: "check"
            text: "Save"
            enabled: form.canSave && !form.view.saving.busy
            busy: form.view.saving.busy
            onClicked: form.submit()
        }
    }
}

import QtQuick
import QtQuick.Dialogs
import Kestrow

Rectangle {
    id: screen

    required property var view
    readonly property bool isBusy: view.flow !== null && view.flow.isRunning

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        title: screen.view.title
        leading: BackButton { onClicked: screen.view.back() }
    }
    CardPage {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }

        Label {
            width: parent.width
            wrapMode: Text.Wrap
            lineHeight: 1.4
            text: qsTr("Choose a picture of %1. Everybody in your studio will see it.").arg(screen.view.name)
        }
        Push {
            width: parent.width
            look: Push.Main
            glyph: "photo_library"
            text: qsTr("Choose A Photo")
            enabled: !screen.isBusy
            onClicked: if (screen.view.mayChoose()) pictures.open()
        }
        FlowProgress {
            width: parent.width
            flow: screen.view.flow
        }
    }
    FileDialog {
        id: pictures
        currentFolder: screen.view.pictures
        nameFilters: [qsTr("Pictures (*.jpg *.jpeg *.png *.gif *.bmp *.webp)")]
        onAccepted: screen.view.choose(selectedFile)
    }
}

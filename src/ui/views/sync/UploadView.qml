import QtQuick
import QtQuick.Dialogs
import Kestrow

Rectangle {
    id: screen

    required property var view
    readonly property bool isBusy: view.flow !== null && view.flow.isRunning
    property string note // until a picture is on its way

    // The camera is looked for when it is wanted: that takes a moment.
    function takePicture() {
        note = "Select Image";
        camera.active = true;
        if (!camera.item?.isThere)
            view.lacksCamera();
        else if (view.mayChoose())
            camera.item.visible = true;
    }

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
            text: "Choose a picture of %1. Everybody in your studio will see it.".arg(screen.view.name)
        }
        Push {
            width: parent.width
            look: Push.Main
            glyph: "photo_library"
            text: "Choose A Photo"
            enabled: !screen.isBusy
            onClicked: {
                screen.note = "Select Image";
                if (screen.view.mayChoose())
                    pictures.open();
            }
        }
        Push {
            width: parent.width
            glyph: "photo_camera"
            text: "Take A Photo"
            enabled: !screen.isBusy
            onClicked: screen.takePicture()
        }
        Label {
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            visible: text !== "" && screen.view.flow === null
            text: screen.note
        }
        FlowProgress {
            width: parent.width
            flow: screen.view.flow
        }
    }
    FileDialog {
        id: pictures
        currentFolder: screen.view.pictures
        nameFilters: ["Pictures (*.jpg *.jpeg *.png *.gif *.bmp *.webp)"]
        onAccepted: screen.view.choose(selectedFile)
        onRejected: screen.note = "Image Browse Canceled"
    }
    Loader {
        id: camera
        anchors.fill: parent
        active: false
        source: "CameraPane.qml"
        onLoaded: item.file = screen.view.tempFile
    }
    Connections {
        target: camera.item
        function onTaken(picture) { screen.view.choose(picture); }
        function onCanceled() { screen.note = "Image Browse Canceled"; }
        function onFailed() { screen.view.cameraFailed(); }
    }
}

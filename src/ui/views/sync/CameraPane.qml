import QtQuick
import QtMultimedia
import Kestrow

// The live picture of the device's camera, and the button that takes a photo.
Rectangle {
    id: pane

    property string file // where the picture goes
    readonly property bool isThere: devices.videoInputs.length > 0
    signal taken(url picture)
    signal canceled
    signal failed

    function fail() {
        if (visible) {
            visible = false;
            failed();
        }
    }

    color: "black"
    visible: false

    MediaDevices { id: devices }
    CaptureSession {
        camera: Camera {
            cameraDevice: devices.defaultVideoInput
            active: pane.visible
            onErrorOccurred: pane.fail()
        }
        imageCapture: ImageCapture {
            id: capture
            onImageSaved: (id, path) => {
                pane.visible = false;
                pane.taken("file://" + path);
            }
            onErrorOccurred: pane.fail()
        }
        videoOutput: sight
    }
    VideoOutput {
        id: sight
        anchors.fill: parent
    }
    TapHandler {} // what lies below isn't tapped
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 24 }
        spacing: 12
        Push {
            text: "Cancel"
            onClicked: {
                pane.visible = false;
                pane.canceled();
            }
        }
        Push {
            look: Push.Main
            glyph: "photo_camera"
            text: "Take Photo"
            enabled: capture.readyForCapture
            onClicked: capture.captureToFile(pane.file)
        }
    }
}

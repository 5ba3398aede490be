import QtQuick
import Kestrow

Window {
    id: window

    // The state of the application object.
    readonly property bool failed: shell.application.state === 2

    width: 1180
    height: 820
    minimumWidth: 360
    minimumHeight: 320
    visible: true
    title: "Kestrow"
    color: Theme.ground
    // The height that the keyboard on a tablet's screen leaves free. Its place stays known when it has gone.
    readonly property rect keyboard: Qt.inputMethod.keyboardRectangle
    readonly property real free: Qt.inputMethod.visible && keyboard.height > 0 && keyboard.y > 0 ? Math.min(height, Math.floor(keyboard.y)) : height
    // Whatever closes, the screen that is seen gets the keyboard, and the device's Back key.
    onActiveFocusItemChanged: {
        if (activeFocusItem === contentItem) {
            (shell.popUps.current ? popUps : shell.callouts.depth > 0 ? callouts : screens).forceActiveFocus();
            Qt.callLater(tellFocus);
        }
    }
    // For the keyboard on the screen, which hears of the first of the two changes last.
    function tellFocus() { focusObjectChanged(activeFocusItem); }

    NavigatorView {
        id: screens
        // Behind a callout, in which something is typed, they stay as they are.
        readonly property bool typedIn: !callouts.visible && window.activeFocusItem?.inputMethodHints !== undefined
        width: parent.width
        height: typedIn ? window.free : parent.height
        navigator: shell.navigator
        focus: true
        visible: !window.failed
    }

    // Until there is a screen, and in place of the screens when the app can't go on.
    Column {
        anchors.centerIn: parent
        width: Math.min(440, parent.width - 48)
        spacing: 16
        visible: window.failed || shell.navigator.depth === 0

        Label {
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            text: "Kestrow"
            color: Theme.accent
            font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
        }
        Label {
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            lineHeight: 1.3
            visible: window.failed
            text: shell.application.trouble
        }
        Waiting {
            anchors.horizontalCenter: parent.horizontalCenter
            running: !window.failed && shell.navigator.depth === 0
        }
        Push {
            anchors.horizontalCenter: parent.horizontalCenter
            look: Push.Main
            visible: window.failed
            text: "Try again"
            onClicked: shell.application.start()
        }
        Push {
            anchors.horizontalCenter: parent.horizontalCenter
            visible: window.failed && shell.application.isDamaged
            text: "Start with an empty database"
            onClicked: shell.offerEmptyDatabase()
        }
    }

    Rectangle {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: window.height - window.free + 24 }
        width: Math.min(hint.implicitWidth + 40, parent.width - 32)
        height: hint.height + 24
        radius: 8
        color: Theme.band
        opacity: shell.hint === "" ? 0 : 1
        visible: opacity > 0
        Behavior on opacity { NumberAnimation { duration: 150 } }
        Label {
            id: hint
            // The text stays while the line fades.
            property string last
            readonly property string now: shell.hint
            onNowChanged: if (now !== "") last = now
            anchors.centerIn: parent
            width: Math.min(implicitWidth, window.width - 72)
            wrapMode: Text.Wrap
            text: last
            color: Theme.paper
        }
    }

    CalloutWindow {
        id: callouts
        callouts: shell.callouts
        room: window.free
    }
    PopUpWindow {
        id: popUps
        popUps: shell.popUps
    }
}

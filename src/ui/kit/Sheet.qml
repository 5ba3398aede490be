import QtQuick
import QtQuick.Templates as T
import Kestrow

// What opens over a screen and keeps the taps to itself.
T.Popup {
    modal: true
    focus: true
    background: Card {}

    // What has the focus gets it back, unless another screen has come.
    property Item before
    onAboutToShow: {
        before = parent.Window.activeFocusItem;
        shell.taps.sceneChanged();
    }
    onAboutToHide: shell.taps.sceneChanged()
    onClosed: if (before && before.visible) before.forceActiveFocus(Qt.ShortcutFocusReason)

    enter: Transition { NumberAnimation { property: "opacity"; from: 0; to: 1; duration: 120 } }
    exit: Transition { NumberAnimation { property: "opacity"; from: 1; to: 0; duration: 120 } }
    T.Overlay.modal: Rectangle {
        color: Theme.shade
        Behavior on opacity { NumberAnimation { duration: 120 } }
    }
}

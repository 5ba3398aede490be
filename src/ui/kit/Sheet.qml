import QtQuick
import QtQuick.Templates as T
import Kestrow

// A pop-up over a screen, which gets no taps meanwhile.
T.Popup {
    modal: true
    focus: true
    background: Card {}

    // Had the focus before and gets it back, unless another screen has come. The keyboard on the screen stays away then
    // until a field is tapped: only a message has interrupted the typing.
    property Item before
    property bool isMessage: false
    property bool hadKeyboard
    onAboutToShow: {
        Qt.inputMethod.commit(); // the word that is still being put together, which a drop-down would drop
        hadKeyboard = Qt.inputMethod.visible;
        before = parent.Window.activeFocusItem;
        shell.taps.sceneChanged();
    }
    onAboutToHide: shell.taps.sceneChanged()
    onClosed: {
        if (!before || !before.visible)
            return;
        before.forceActiveFocus(Qt.ShortcutFocusReason);
        if (shell.taps.byKeyboard && before.focusReason !== undefined)
            before.focusReason = Qt.ShortcutFocusReason; // for the frame, if it has come back already
        if (!isMessage || !hadKeyboard)
            Qt.inputMethod.hide();
    }

    enter: Transition { NumberAnimation { property: "opacity"; from: 0; to: 1; duration: 120 } }
    exit: fade
    readonly property Transition fade: Transition { NumberAnimation { property: "opacity"; from: 1; to: 0; duration: 120 } }
    T.Overlay.modal: Rectangle {
        color: Theme.shade
        Behavior on opacity { NumberAnimation { duration: 120 } }
    }
}

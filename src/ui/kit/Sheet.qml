import QtQuick
import QtQuick.Templates as T
import Kestrow

// A pop-up over a screen, which gets no taps meanwhile.
T.Popup {
    modal: true
    focus: true
    background: Card {}

    // Had the focus before and gets it back at once, for the next key. The keyboard on the screen stays away then until a
    // field is tapped: only a message has interrupted the typing.
    property Item before
    property bool givesBack: true
    property bool isMessage: false
    property bool hadKeyboard
    onAboutToShow: {
        Qt.inputMethod.commit(); // the word that is still being put together, which a drop-down would drop
        hadKeyboard = Qt.inputMethod.visible;
        before = parent.Window.activeFocusItem;
        shell.taps.sceneChanged();
    }
    onAboutToHide: {
        shell.taps.sceneChanged();
        if (givesBack && before?.visible)
            before.forceActiveFocus();
        if (!before || before !== parent.Window.activeFocusItem)
            return;
        if (shell.taps.byKeyboard && before.focusReason !== undefined)
            before.focusReason = Qt.ShortcutFocusReason; // for the frame
        if (!isMessage || !hadKeyboard)
            Qt.inputMethod.hide();
    }

    enter: Transition { NumberAnimation { property: "opacity"; from: 0; to: 1; duration: 120 } }
    exit: Transition { NumberAnimation { property: "opacity"; from: 1; to: 0; duration: 120 } }
    T.Overlay.modal: Rectangle {
        color: Theme.shade
        Behavior on opacity { NumberAnimation { duration: 120 } }
    }
}

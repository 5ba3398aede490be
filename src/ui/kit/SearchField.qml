import QtQuick
import QtQuick.Templates as T
import Kestrow

Rectangle {
    id: search

    property alias text: input.text
    property string prompt
    signal edited(string text)
    signal accepted

    // Puts the tablet's keyboard away.
    function leave() { input.focus = false; }

    implicitHeight: Math.max(Theme.touch, input.contentHeight + 20)
    radius: 8
    color: Theme.ground
    border { width: input.activeFocus ? 2 : 0; color: Theme.accent }

    Icon {
        id: glass
        anchors { left: parent.left; leftMargin: 12; verticalCenter: parent.verticalCenter }
        name: "search"
        color: Theme.soft
    }
    MouseArea {
        anchors { left: parent.left; right: input.left; top: parent.top; bottom: parent.bottom }
        onClicked: input.forceActiveFocus()
    }
    T.TextField {
        id: input
        anchors { left: glass.right; leftMargin: 8; right: clear.left; top: parent.top; bottom: parent.bottom }
        verticalAlignment: TextInput.AlignVCenter
        color: Theme.ink
        selectionColor: Theme.accent
        selectedTextColor: Theme.paper
        font { family: Theme.family; pixelSize: Theme.rowSize }
        selectByMouse: true
        inputMethodHints: Qt.ImhNoPredictiveText // each letter searches, not each word
        onTextEdited: search.edited(text)
        onActiveFocusChanged: if (activeFocus && (focusReason === Qt.TabFocusReason || focusReason === Qt.BacktabFocusReason)) selectAll()
        onAccepted: {
            search.accepted();
            Qt.inputMethod.hide(); // from before what was found
        }
        Accessible.name: search.prompt

        Label {
            anchors.verticalCenter: parent.verticalCenter
            width: parent.width
            elide: Text.ElideRight
            visible: input.length === 0 && input.preeditText === ""
            text: search.prompt
            color: Theme.soft
        }
    }
    Push {
        id: clear
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        look: Push.Bare
        iconOnly: true
        glyph: "close"
        text: "Clear the search"
        visible: input.length > 0
        onClicked: {
            input.clear();
            input.forceActiveFocus();
            search.edited("");
        }
    }
}

import QtQuick

// Lies over a text field. Where that takes a number, the focus and the first tap select it, so that the next digit
// replaces it; a second tap places the cursor. Who comes back from another app or a message goes on typing.
MouseArea {
    id: cover

    readonly property Item field: parent
    readonly property bool isNumber: (field.inputMethodHints & Qt.ImhFormattedNumbersOnly) !== 0
    property bool isEntered: false // by a tap or a digit, since the focus came
    property bool isInterrupted: false // the focus went to a message or another app, and comes back
    signal ended // the focus went elsewhere

    anchors.fill: parent
    enabled: isNumber && !(field.activeFocus && isEntered)
    onClicked: {
        field.forceActiveFocus(Qt.MouseFocusReason);
        field.selectAll();
        again.restart();
        Qt.inputMethod.show();
    }

    // A double tap selects, too.
    Timer {
        id: again
        interval: Qt.styleHints.mouseDoubleClickInterval
        onTriggered: cover.isEntered = true
    }

    Connections {
        target: cover.field
        enabled: cover.isNumber
        function onActiveFocusChanged() {
            const isAway = cover.field.focusReason === Qt.ActiveWindowFocusReason;
            if (!cover.field.activeFocus) {
                cover.isInterrupted = isAway || shell.popUps.current !== null;
                if (!cover.isInterrupted)
                    cover.ended();
            } else if (!isAway) {
                cover.isEntered = cover.isEntered && cover.isInterrupted;
                if (!cover.isEntered)
                    cover.field.selectAll();
            }
        }
        function onTextEdited() {
            cover.isEntered = true;
        }
    }
}

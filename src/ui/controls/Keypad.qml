import QtQuick
import Kestrow

// A number to type on large keys, or on a keyboard. The first key replaces what stands there.
FocusScope {
    id: pad

    property string text
    property string label
    property string note // stands under the number
    // Shows two buttons that change the number by one. Then only numbers up to `to` can be typed.
    property bool steps: false
    property real to: 99999
    readonly property real value: Math.min(to, shell.typed(text) || 0)
    property bool mayBeNegative: false // then there is a key for the minus
    property bool fresh: true
    property bool turned: false // the minus was put before what is typed next
    signal accepted

    function enter(typed, isWhole = false) {
        text = typed;
        fresh = isWhole;
        turned = false;
        shell.edited();
    }
    function press(key) {
        const typed = (!fresh ? text : turned ? "-" : "") + key;
        if (!steps || /^[\d,]*\.?[\d,]*$/.test(typed))
            enter(steps && shell.typed(typed) > to ? to : typed);
    }
    function rub() { enter(fresh ? "" : text.slice(0, -1)); }
    function step(by) { enter(Math.max(0, Math.min(to, value + by)), true); }
    function turn() {
        enter(text.startsWith("-") ? text.slice(1) : "-" + (text === "0" ? "" : text), fresh);
        turned = text.startsWith("-");
    }

    activeFocusOnTab: true
    // Whoever comes back begins anew, but for a message or another app.
    onActiveFocusChanged: if (!activeFocus && Window.active && !shell.popUps.current) fresh = true
    implicitWidth: 320
    implicitHeight: column.height
    Component.onCompleted: forceActiveFocus()

    Keys.onPressed: event => {
        event.accepted = true;
        if (event.key === Qt.Key_Return || event.key === Qt.Key_Enter)
            accepted();
        else if (event.key === Qt.Key_Backspace)
            rub();
        else if (event.key === Qt.Key_Delete)
            enter("");
        else if (event.matches(StandardKey.SelectAll))
            fresh = true;
        else if (event.text > " " && !(event.modifiers & Qt.ControlModifier))
            press(event.text);
        else
            event.accepted = false;
    }

    Column {
        id: column
        width: parent.width
        spacing: 8

        Row {
            width: parent.width
            spacing: 8
            Push {
                iconOnly: true
                height: 56
                width: 56
                glyph: "remove"
                text: pad.steps ? "Less" : "Minus"
                autoRepeat: pad.steps
                focusPolicy: Qt.NoFocus
                visible: pad.steps || pad.mayBeNegative
                enabled: !pad.steps || pad.value > 0
                onClicked: pad.steps ? pad.step(-1) : pad.turn()
            }
            Rectangle {
                width: parent.width - (pad.steps ? 2 * 64 : pad.mayBeNegative ? 64 : 0)
                height: 56
                radius: 8
                color: Theme.paper
                border { width: pad.activeFocus ? 2 : 1; color: pad.activeFocus ? Theme.accent : Theme.outline }
                Rectangle {
                    anchors.centerIn: parent
                    width: number.width + 12
                    height: number.height + 4
                    radius: 4
                    visible: pad.fresh && pad.text !== ""
                    color: Theme.accentPale
                }
                Label {
                    id: number
                    anchors.centerIn: parent
                    width: Math.min(implicitWidth, parent.width - 28)
                    elide: Text.ElideLeft
                    text: pad.steps && pad.value === pad.to ? pad.to : pad.text
                    font { pixelSize: Theme.mainSize; weight: Font.DemiBold }
                    Accessible.role: Accessible.EditableText
                    Accessible.name: pad.label
                }
            }
            Push {
                iconOnly: true
                height: 56
                width: 56
                glyph: "add"
                text: "More"
                autoRepeat: true
                focusPolicy: Qt.NoFocus
                visible: pad.steps
                enabled: pad.value < pad.to
                onClicked: pad.step(1)
            }
        }
        Label {
            width: parent.width
            visible: text !== ""
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            text: pad.note
            color: Theme.soft
        }
        Grid {
            id: keys
            columns: pad.Window.height < Theme.low ? 6 : 3
            spacing: 8
            Repeater {
                model: ["1", "2", "3", "4", "5", "6", "7", "8", "9", ".", "0", ""]
                delegate: Push {
                    required property string modelData
                    width: (column.width + 8) / keys.columns - 8
                    height: 56
                    focusPolicy: Qt.NoFocus
                    glyph: modelData === "" ? "backspace" : ""
                    iconOnly: modelData === ""
                    text: modelData === "" ? "Delete the last digit" : modelData
                    autoRepeat: modelData === ""
                    onClicked: modelData === "" ? pad.rub() : pad.press(modelData)
                }
            }
        }
    }
}

import QtQuick
import QtQuick.Templates as T
import Kestrow

// A number between two buttons that change it by one; it can be typed, too. A text that isn't a number is
// ignored.
Row {
    id: stepper

    property real value: 0
    property real from: 0
    property real to: 99999
    property string label
    signal accepted

    function take() {
        number.forceActiveFocus();
        number.selectAll();
    }
    function read(text) { return shell.typed(text.replace(",", ".")); } // no rate goes into the thousands
    function change(to) {
        value = Math.max(from, Math.min(this.to, Number(to.toPrecision(12)))); // 8.3 - 1 is 7.3
        shell.edited();
    }
    // What is being typed stays as it is: ".25" may become "9.25".
    onValueChanged: if (read(number.text) !== value) number.text = value

    spacing: 8

    Push {
        iconOnly: true
        glyph: "remove"
        text: "Less"
        autoRepeat: true
        focusPolicy: Qt.NoFocus // the Tab key leads from number to number
        enabled: stepper.value > stepper.from
        onClicked: stepper.change(stepper.value - 1)
    }
    Rectangle {
        width: Math.max(96, stepper.width - 2 * (Theme.touch + stepper.spacing))
        height: Theme.touch
        radius: 8
        color: Theme.paper
        border { width: number.activeFocus ? 2 : 1; color: number.activeFocus ? Theme.accent : Theme.outline }
        T.TextField {
            id: number
            anchors.fill: parent
            horizontalAlignment: TextInput.AlignHCenter
            verticalAlignment: TextInput.AlignVCenter
            text: "0"
            onTextEdited: {
                shell.edited();
                const typed = stepper.read(text);
                if (typed >= 0)
                    stepper.value = Math.max(stepper.from, Math.min(stepper.to, typed));
            }
            onAccepted: stepper.accepted()
            inputMethodHints: Qt.ImhFormattedNumbersOnly
            color: Theme.ink
            selectionColor: Theme.accent
            selectedTextColor: Theme.paper
            font { family: Theme.family; pixelSize: Theme.titleSize; weight: Font.DemiBold }
            selectByMouse: true
            Accessible.name: stepper.label

            NumberTap { onEnded: number.text = stepper.value }
        }
    }
    Push {
        iconOnly: true
        glyph: "add"
        text: "More"
        autoRepeat: true
        focusPolicy: Qt.NoFocus // the Tab key leads from number to number
        enabled: stepper.value < stepper.to
        onClicked: stepper.change(stepper.value + 1)
    }
}

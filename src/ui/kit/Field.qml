import QtQuick
import QtQuick.Templates as T
import Kestrow

// A text to type, of one line or several, with its name above it.
Column {
    id: field

    property string label
    property bool isLong: false
    property bool isSecret: false // hides what is typed
    property string text
    property int hints: Qt.ImhNone // which keyboard the tablet shows
    property bool leadsOn: false // the Enter key leads to the next field
    readonly property bool hasCursor: input.focus // also behind another window
    signal accepted

    // Puts the cursor here; with everything selected, typing replaces it.
    function take(all) {
        input.item.cursorPosition = input.item.length;
        input.item.forceActiveFocus();
        if (all)
            input.item.selectAll();
    }

    spacing: 6

    Label {
        visible: text !== ""
        text: field.label
        color: Theme.soft
        font.pixelSize: Theme.labelSize
    }

    Rectangle {
        width: parent.width
        height: input.height
        radius: 8
        color: Theme.paper
        border {
            width: input.activeFocus ? 2 : 1
            color: input.activeFocus ? Theme.accent : Theme.outline
        }

        Loader {
            id: input
            width: parent.width
            sourceComponent: field.isLong ? area : line
        }
    }

    Component {
        id: line
        T.TextField {
            text: field.text
            // Selects the text when the Tab key led here, so that typing replaces it.
            onActiveFocusChanged: if (activeFocus && (focusReason === Qt.TabFocusReason || focusReason === Qt.BacktabFocusReason)) selectAll()
            onTextEdited: {
                if (/[\r\n]/.test(text)) // pasted
                    text = text.trim().replace(/\s*[\r\n]+\s*/g, " ");
                field.text = text;
                shell.edited();
            }
            onPreeditTextChanged: shell.edited() // a word is being put together
            inputMethodHints: field.isSecret ? Qt.ImhSensitiveData | Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase : field.hints
            echoMode: field.isSecret ? TextInput.Password : TextInput.Normal
            onAccepted: {
                if (field.leadsOn)
                    nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason);
                else
                    field.accepted();
            }
            implicitHeight: Math.max(48, contentHeight + 24)
            leftPadding: 14
            rightPadding: 14
            verticalAlignment: TextInput.AlignVCenter
            color: Theme.ink
            selectionColor: Theme.accent
            selectedTextColor: Theme.paper
            font { family: Theme.family; pixelSize: Theme.rowSize }
            selectByMouse: true
            Accessible.name: field.label

            NumberTap {}
        }
    }
    Component {
        id: area
        T.TextArea {
            text: field.text
            onTextChanged: {
                if (activeFocus && field.text !== text) {
                    field.text = text;
                    shell.edited();
                }
            }
            onPreeditTextChanged: shell.edited()
            implicitHeight: Math.max(120, contentHeight + 28)
            leftPadding: 14
            rightPadding: 14
            topPadding: 14
            wrapMode: TextEdit.Wrap
            textFormat: TextEdit.PlainText
            color: Theme.ink
            selectionColor: Theme.accent
            selectedTextColor: Theme.paper
            font { family: Theme.family; pixelSize: Theme.rowSize }
            selectByMouse: true
            Keys.onTabPressed: nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
            Accessible.name: field.label
        }
    }
}

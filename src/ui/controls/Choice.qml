import QtQuick
import QtQuick.Templates as T
import Kestrow

// A drop-down to choose one of a few texts, with its name above it. It starts with the first one, also after
// the texts were replaced.
Column {
    id: choice

    property string label
    property var model // texts
    property int currentIndex: 0
    property string prompt // shown while nothing is chosen, at -1
    property string emptyText: "There are none yet"
    signal chosen(int index) // by the user, also once more

    spacing: 6

    Label {
        visible: text !== ""
        text: choice.label
        color: Theme.soft
        font.pixelSize: Theme.labelSize
    }
    T.ComboBox {
        id: box
        width: choice.width
        height: 48
        model: choice.model
        currentIndex: choice.currentIndex
        onActivated: index => {
            if (index < 0)
                return; // the Enter key, when nothing is marked
            choice.currentIndex = index;
            choice.chosen(index);
            shell.edited();
        }
        // The Tab key takes what was marked, and leads on the next time.
        function take(event) {
            event.accepted = !activeFocus; // the open list has it
            if (activeFocus)
                return;
            if (highlightedIndex !== currentIndex)
                activated(highlightedIndex);
            popup.close();
        }
        Keys.onTabPressed: event => take(event)
        Keys.onBacktabPressed: event => take(event)
        onModelChanged: currentIndex = Qt.binding(() => Math.min(choice.currentIndex, count - 1))
        focusPolicy: Qt.TabFocus
        Accessible.name: choice.label

        background: Rectangle {
            radius: 8
            color: box.down ? Theme.hairline : Theme.paper
            border { width: box.visualFocus ? 2 : 1; color: box.visualFocus ? Theme.accent : Theme.outline }
        }
        contentItem: Label {
            leftPadding: 14
            rightPadding: 40
            verticalAlignment: Text.AlignVCenter
            elide: Text.ElideRight
            text: box.count === 0 ? choice.emptyText : box.currentIndex < 0 ? choice.prompt : box.displayText
            color: box.count > 0 ? Theme.ink : Theme.soft
        }
        indicator: Icon {
            x: box.width - width - 12
            anchors.verticalCenter: parent.verticalCenter
            name: "expand_more"
            color: Theme.soft
        }
        delegate: T.ItemDelegate {
            id: option
            required property var modelData
            required property int index
            width: ListView.view.width
            height: Math.max(Theme.touch, name.implicitHeight + 20)
            text: modelData
            highlighted: box.highlightedIndex === index
            hoverEnabled: !shell.taps.byKeyboard // or a mouse that rests there would mark it
            background: Rectangle { radius: 8; color: option.down || option.highlighted ? Theme.accentPale : "transparent" }
            contentItem: Label {
                id: name
                leftPadding: 12
                rightPadding: 12
                verticalAlignment: Text.AlignVCenter
                elide: Text.ElideRight
                text: option.text
                font.weight: option.index === box.currentIndex ? Font.DemiBold : Font.Normal
            }
        }
        popup: Sheet {
            y: box.height + 4
            width: box.width
            height: Math.min(contentItem.contentHeight + 16, 400, box.Window.height - 16)
            padding: 8
            margins: 8
            onAboutToShow: closePolicy = T.Popup.CloseOnEscape | T.Popup.CloseOnPressOutside // the box has set its own
            contentItem: ListView {
                cacheBuffer: 0
                clip: true
                focus: true
                Keys.forwardTo: box
                model: box.delegateModel
                currentIndex: box.highlightedIndex
                boundsBehavior: Flickable.StopAtBounds
            }
        }
    }
}

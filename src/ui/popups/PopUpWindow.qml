import QtQuick
import QtQuick.Templates as T
import Kestrow

// The pop-up that is open: a title, a message and up to two buttons.
Sheet {
    id: box

    property var popUps
    readonly property var current: popUps.current

    onCurrentChanged: {
        if (current) {
            open();
            (current.noText !== "" ? no : yes).forceActiveFocus();
        } else {
            close();
        }
    }

    anchors.centerIn: T.Overlay.overlay
    z: 1 // above a list that opens later
    // Wider on a phone on its side, which has no room for a high box, and where the text is larger.
    width: Math.min((parent.height < Theme.low ? 400 : 300) * Theme.scale, parent.width - 32)
    height: contentItem.implicitHeight + 2 * padding
    padding: 24
    closePolicy: T.Popup.NoAutoClose
    isMessage: true
    exit: null // or the next letter would go astray

    contentItem: Column {
        spacing: 12
        Keys.onEscapePressed: if (box.current) box.popUps.press(false)
        Keys.onBackPressed: if (box.current) box.popUps.press(false)

        Label {
            id: title
            width: parent.width
            wrapMode: Text.Wrap
            text: box.current?.title ?? ""
            font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
        }
        Label {
            id: message
            width: parent.width
            wrapMode: Text.Wrap
            text: box.current?.message ?? ""
            color: Theme.soft
            lineHeight: 1.3
        }
        Item { // fills a question to a height of 300
            readonly property real others: title.height + message.height + buttons.height + 3 * parent.spacing
            width: 1
            height: Math.max(4, box.current?.noText ? 300 - 2 * box.padding - others : 0)
        }
        Row {
            id: buttons
            anchors.right: parent.right
            spacing: 10
            Push {
                id: no
                text: box.current?.noText ?? ""
                visible: text !== ""
                onClicked: box.popUps.press(false)
            }
            Push {
                id: yes
                text: box.current?.yesText ?? ""
                visible: text !== ""
                look: box.current?.destructive ? Push.Danger : Push.Main
                onClicked: box.popUps.press(true)
            }
        }
    }
}

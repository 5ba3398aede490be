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
    height: Math.max(current?.noText ? 300 : 0, contentItem.implicitHeight + 2 * padding)
    padding: 24
    closePolicy: T.Popup.NoAutoClose
    isMessage: true
    exit: null // or the next letter would go astray

    contentItem: Item {
        implicitHeight: texts.height + 28 + buttons.height
        Keys.onEscapePressed: if (box.current) box.popUps.press(false)
        Keys.onBackPressed: if (box.current) box.popUps.press(false)

        Column {
            id: texts
            width: parent.width
            spacing: 12
            Label {
                width: parent.width
                wrapMode: Text.Wrap
                text: box.current?.title ?? ""
                font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
            }
            Label {
                width: parent.width
                wrapMode: Text.Wrap
                text: box.current?.message ?? ""
                color: Theme.soft
                lineHeight: 1.3
            }
        }
        Row {
            id: buttons
            anchors { right: parent.right; bottom: parent.bottom }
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

import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view
    // The states of the view.
    readonly property int clockIn: 1
    readonly property int clockOut: 2
    readonly property int trouble: 3

    color: Theme.ground

    Scroll {
        id: page
        anchors.fill: parent
        contentHeight: card.height + 64

        Card {
            id: card
            x: (page.width - width) / 2
            y: 32
            width: Math.min(480, page.width - 32)
            height: form.height + 48

            Column {
                id: form
                x: 24
                y: 24
                width: parent.width - 48
                spacing: 20

                Label {
                    width: parent.width
                    wrapMode: Text.Wrap
                    text: screen.view.title
                    font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
                }
                Label {
                    width: parent.width
                    visible: text !== ""
                    wrapMode: Text.Wrap
                    lineHeight: 1.3
                    text: screen.view.message
                    color: screen.view.state === 0 ? Theme.soft : Theme.danger
                }
                Label {
                    width: parent.width
                    visible: screen.view.state === screen.clockIn
                    wrapMode: Text.Wrap
                    text: "You are clocked out."
                }
                Label {
                    width: parent.width
                    visible: screen.view.state === screen.clockOut
                    wrapMode: Text.Wrap
                    text: "At work since %1".arg(screen.view.timeIn)
                }
                Field {
                    id: notes
                    width: parent.width
                    visible: screen.view.state === screen.clockOut
                    enabled: visible && !screen.view.busy // what is typed now wouldn't be sent
                    isLong: true
                    label: "Notes"
                    text: screen.view.notes
                    onTextChanged: screen.view.notes = text
                }
                Connections {
                    target: screen.view
                    function onChanged() { notes.text = screen.view.notes; }
                }
                Push {
                    look: Push.Main
                    visible: screen.view.state !== 0
                    busy: screen.view.busy
                    enabled: !screen.view.busy
                    text: screen.view.state === screen.clockIn ? "Clock In"
                        : screen.view.state === screen.clockOut ? "Clock Out" : "Try again"
                    onTextChanged: if (screen.visible) shell.taps.sceneChanged()
                    onClicked: {
                        Qt.inputMethod.commit(); // the word that is still being put together
                        if (screen.view.state === screen.clockIn)
                            screen.view.clockIn();
                        else if (screen.view.state === screen.clockOut)
                            screen.view.clockOut();
                        else
                            screen.view.ask();
                    }
                }
            }
        }
    }
}

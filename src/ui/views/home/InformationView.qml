import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        title: screen.view.title
        leading: BackButton { onClicked: screen.view.back() }
    }
    Flickable {
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentHeight: card.height + 2 * card.y
        boundsBehavior: Flickable.StopAtBounds
        clip: true

        Card {
            id: card
            y: screen.width < Theme.narrow ? 16 : 32
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(parent.width - 2 * y, 640)
            height: column.height + 48

            Column {
                id: column
                x: 24
                y: 24
                width: parent.width - 48
                spacing: 24
                Label {
                    width: parent.width
                    wrapMode: Text.Wrap
                    lineHeight: 1.4
                    text: screen.view.messageText
                }
                Push {
                    visible: screen.view.link !== ""
                    look: Push.Main
                    glyph: "open_in_new"
                    text: qsTr("Visit Kestrow")
                    onClicked: Qt.openUrlExternally(screen.view.link)
                }
            }
        }
    }
}

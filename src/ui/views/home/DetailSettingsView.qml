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
    Card {
        anchors { top: bar.bottom; topMargin: screen.width < Theme.narrow ? 16 : 32; horizontalCenter: parent.horizontalCenter }
        width: Math.min(parent.width - 32, 640)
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
                text: qsTr("This removes the studio's data and your login from this device, and Kestrow starts as on its first day. What the online service holds isn't touched: log in again to bring it back.")
            }
            Push {
                look: Push.Danger
                glyph: "restart_alt"
                text: qsTr("Reset this device")
                onClicked: screen.view.reset()
            }
        }
    }
}

import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view

    color: Theme.paper

    Tappable {
        id: all
        width: parent.width
        height: Theme.row
        radius: 0
        focusPolicy: Qt.TabFocus
        text: "All accounts"
        chosen: pane.view.choosesAll
        onClicked: pane.view.chooseAll()
        Label {
            anchors { left: parent.left; leftMargin: 25; verticalCenter: parent.verticalCenter }
            text: all.text
            color: all.chosen ? Theme.accent : Theme.ink
            font.weight: all.chosen ? Font.DemiBold : Font.Normal
        }
        Rectangle {
            width: all.chosen ? 3 : 0
            height: parent.height
            color: Theme.accent
        }
        Rectangle {
            anchors.bottom: parent.bottom
            width: parent.width
            height: 1
            color: Theme.hairline
        }
    }
    RecordList {
        anchors { left: parent.left; right: parent.right; top: all.bottom; bottom: parent.bottom }
        model: pane.view.rows
        chosenID: pane.view.chosenID
    }
}

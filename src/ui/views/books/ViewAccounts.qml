import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view

    color: Theme.paper

    RecordList {
        id: list
        anchors.fill: parent
        model: pane.view.rows
        chosenID: pane.view.chosenID
    }
    Label {
        width: parent.width
        padding: 24
        visible: list.count === 0
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        color: Theme.soft
        text: qsTr("No accounts yet. Create the first one in Setup.")
    }
}

import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view

    color: Theme.paper

    RecordList {
        anchors.fill: parent
        model: pane.view.rows
        chosenID: pane.view.chosenID
    }
}

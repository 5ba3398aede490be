import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view
    readonly property bool phone: Window.width < Theme.narrow

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        height: visible ? implicitHeight : 0
        visible: pane.phone
        title: qsTr("Details")
        leading: Push {
            look: Push.Bare
            iconOnly: true
            glyph: "arrow_back"
            text: qsTr("Back to the accounts")
            onClicked: pane.view.showList()
        }
    }
    Item {
        id: frame
        anchors { left: parent.left; right: parent.right; top: bar.bottom }
        height: button.height + 24
        Push {
            id: button
            anchors { right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
            glyph: "date_range"
            opensMenu: true
            text: pane.view.timeframe
            onClicked: pane.view.chooseTimeframe()
        }
    }
    RecordList {
        id: list
        anchors { left: parent.left; right: parent.right; top: frame.bottom; bottom: parent.bottom }
        model: pane.view.rows
        body: Column {
            readonly property int place: parent.place
            Label {
                width: parent.width
                elide: Text.ElideRight
                text: pane.view.payee(parent.place) || qsTr("Nobody named")
            }
            Label {
                width: parent.width
                elide: Text.ElideRight
                text: pane.view.details(parent.place)
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
        }
        trailing: Label {
            rightPadding: 8
            text: pane.view.amount(parent.place)
            font.weight: Font.DemiBold
        }
    }
    Label {
        anchors { left: parent.left; right: parent.right; top: frame.bottom }
        padding: 24
        visible: text !== ""
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        color: Theme.soft
        text: pane.view.emptyText
    }
}

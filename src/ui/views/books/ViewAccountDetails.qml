import QtQuick
import Kestrow

Rectangle {
    id: pane

    required property var view

    color: Theme.ground

    TopBar {
        id: bar
        width: parent.width
        height: visible ? implicitHeight : 0
        visible: pane.Window.width < Theme.narrow
        title: "Details"
        leading: Push {
            look: Push.Bare
            iconOnly: true
            glyph: "arrow_back"
            text: "Back to the accounts"
            onClicked: pane.view.showList()
        }
    }
    Push {
        id: frame
        anchors { right: card.right; top: bar.bottom; topMargin: 16 }
        glyph: "date_range"
        opensMenu: true
        text: pane.view.timeframe
        onClicked: pane.view.chooseTimeframe()
    }
    Label {
        anchors { left: card.left; right: frame.left; rightMargin: 12; verticalCenter: frame.verticalCenter }
        elide: Text.ElideRight
        text: pane.view.account
        font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
    }
    Label {
        anchors { left: card.left; right: card.right; top: frame.bottom }
        padding: 32
        visible: pane.view.account === ""
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        color: Theme.soft
        text: "Choose an account to see what came in and went out."
    }
    ListCard {
        id: card
        y: frame.y + frame.height + 16
        list.model: pane.view.rows
        list.body: Column {
            readonly property var fields: parent.fields
            spacing: 2
            Label {
                width: parent.width
                elide: Text.ElideRight
                text: parent.fields.payee
            }
            Label {
                width: parent.width
                elide: Text.ElideRight
                text: parent.fields.details
                color: Theme.soft
                font.pixelSize: Theme.labelSize
            }
        }
        list.trailing: Label {
            rightPadding: 8
            text: parent.fields.amount
            font.weight: Font.DemiBold
        }
    }
}

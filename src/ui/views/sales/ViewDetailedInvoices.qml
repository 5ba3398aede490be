import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view
    readonly property real edge: width < Theme.narrow ? 16 : 32

    color: Theme.ground

    Item {
        id: bar
        anchors { top: parent.top; topMargin: 16; horizontalCenter: parent.horizontalCenter }
        width: Math.min(parent.width - 2 * screen.edge, 960)
        height: Theme.touch
        Push {
            glyph: "event"
            opensMenu: true
            text: screen.view.currentTimeFrame
            enabled: !screen.view.loading
            onClicked: screen.view.selectTimeframe()
        }
        Push {
            anchors.right: parent.right
            look: Push.Main
            glyph: "add"
            text: screen.view.newText
            enabled: !screen.view.loading
            onClicked: screen.view.createNew()
        }
    }
    Label {
        id: trouble
        anchors { left: bar.left; right: bar.right; top: bar.bottom }
        visible: text !== ""
        topPadding: 12
        wrapMode: Text.Wrap
        text: screen.view.saving.trouble
        color: Theme.danger
    }
    ListCard {
        anchors { top: trouble.visible ? trouble.bottom : bar.bottom; topMargin: 16 }
        list.enabled: !screen.view.saving.busy
        list.model: screen.view.invoices
        list.body: InvoiceRenderer {}
    }
    Label {
        anchors { left: bar.left; right: bar.right; top: trouble.visible ? trouble.bottom : bar.bottom; topMargin: 48 }
        visible: screen.view.invoices.count === 0
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        lineHeight: 1.3
        text: screen.view.loading ? screen.view.loadingText : screen.view.emptyText
        color: Theme.soft
    }
}

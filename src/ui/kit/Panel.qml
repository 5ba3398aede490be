import QtQuick
import QtQuick.Templates as T
import Kestrow

// The frame of a callout: its title, its controls, and the buttons that end it. It grows with its content as
// far as the window lets it.
T.Page {
    id: panel

    property var view
    property string confirmText // without it, there is only the button to leave
    property bool keeps: false // changes hold at once, also when it is left
    property string leaveText: keeps ? "Done" : "Cancel"
    property bool canConfirm: true
    property bool isQuiet: false // begins without the keyboard on the screen, for there is more than its field
    property bool isList: false // its rows reach from edge to edge
    property real room: Infinity // the height that it may have
    readonly property bool isTight: room < 240 // as over the keyboard of a phone on its side: only what is typed counts
    property alias more: others.data // buttons at the left
    signal confirmed

    // The keyboard begins with the first control, such as the field of a search.
    function begin() {
        const first = contentItem.activeFocusOnTab ? contentItem : contentItem.nextItemInFocusChain();
        if (!focus) // a control has taken it already
            first.forceActiveFocus(Qt.PopupFocusReason);
        if (isQuiet)
            Qt.inputMethod.hide();
    }

    implicitWidth: 360
    implicitHeight: implicitHeaderHeight + implicitContentHeight + implicitFooterHeight + topPadding + bottomPadding
    padding: 20
    horizontalPadding: isList ? 1 : padding
    topPadding: isList && isTight ? 10 : 4 // keeps a list out of the round corners
    bottomPadding: isList ? 0 : 4

    header: Label {
        topPadding: 20
        bottomPadding: 8
        leftPadding: 20
        rightPadding: 20
        elide: Text.ElideRight
        text: panel.title
        font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
        visible: !panel.isTight
    }
    footer: Item {
        implicitHeight: Theme.touch + (panel.isTight ? 8 : 28)
        Rectangle {
            width: parent.width
            height: 1
            visible: panel.isList
            color: Theme.hairline
        }
        Row {
            id: others
            anchors { left: parent.left; leftMargin: 16; verticalCenter: parent.verticalCenter }
            spacing: 10
        }
        Row {
            anchors { right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
            spacing: 10
            layoutDirection: Qt.RightToLeft // the Tab key comes to the main button first
            Push {
                look: Push.Main
                visible: panel.confirmText !== ""
                enabled: panel.canConfirm
                text: panel.confirmText
                onClicked: {
                    Qt.inputMethod.commit(); // the word that is still being put together
                    shell.taps.sceneChanged(); // a double tap confirms once
                    panel.confirmed();
                }
            }
            Push {
                text: panel.leaveText
                onClicked: panel.view.back()
            }
        }
    }
}

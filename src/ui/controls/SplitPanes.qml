import QtQuick
import Kestrow

// The panes of a SplitView: side by side, or upright with the list in a sheet over the details. A phone shows one of
// them at a time, the list first.
Item {
    id: panes

    required property var view
    property real listWidth: 400
    property bool besideUpright: false // a narrow list stands beside the details however the tablet is held
    property bool detailsFirst: false // on a phone, the list opens from the details
    readonly property bool onePane: besideUpright ? width < Theme.narrow : Theme.isPhone(Window)
    readonly property bool upright: !besideUpright && !Theme.isPhone(Window) && Window.width <= Window.height
    readonly property bool sideBySide: !onePane && !upright
    // Another screen may cover these panes. Then their list doesn't open over that.
    readonly property bool isEmpty: visible && upright && !view.hasDetails
    // On a phone: only the list is seen.
    readonly property bool listAlone: onePane && (view.listOpen || !view.hasDetails)
    onListAloneChanged: if (visible) shell.taps.sceneChanged()
    // A form brings its own way out and has the whole screen, unless the list stands beside it.
    readonly property bool formAlone: !sideBySide && !listAlone && view.detailsNavigator.top.title !== ""

    // On a phone, the device's Back key leads to the pane that came first; pressed twice, it doesn't lead on from what is
    // being entered there. Else it leaves a form in the details, also from the list.
    Keys.onPressed: event => {
        const back = event.key === Qt.Key_Back || event.key === Qt.Key_Left && event.modifiers === Qt.AltModifier;
        const turns = listAlone === detailsFirst || turned.running && view.isEdited();
        event.accepted = back && (onePane ? turns : view.detailsNavigator.depth > 1);
        if (event.accepted && onePane) {
            view.listOpen = !detailsFirst;
            turned.start();
        } else if (event.accepted) {
            view.detailsNavigator.top.back();
        }
    }
    Timer {
        id: turned
        interval: Qt.styleHints.mouseDoubleClickInterval
    }

    Item {
        id: side
        width: panes.sideBySide ? panes.listWidth : panes.width
        height: parent.height
        visible: panes.sideBySide || panes.listAlone

        NavigatorView {
            id: list
            parent: side.visible ? side : popUp.contentItem
            anchors.fill: parent
            navigator: panes.view.listNavigator
        }
    }
    NavigatorView {
        anchors { fill: parent; leftMargin: panes.sideBySide ? side.width + 1 : 0 }
        visible: !panes.listAlone
        navigator: panes.view.detailsNavigator
        focus: true
    }
    Rectangle {
        x: side.width
        width: 1
        height: parent.height
        visible: panes.sideBySide
        color: Theme.hairline
    }

    Sheet {
        id: popUp
        x: 12
        y: 4
        width: Math.min(400, panes.width - 24)
        height: panes.height - y - 16
        padding: 1
        verticalPadding: 8 // keeps the list out of the round corners
        background: Card { visible: !side.visible } // without the list, nothing is left to fade out
        givesBack: false // a form that opens below keeps the focus
        onClosed: if (!panes.onePane) panes.view.listOpen = false
        contentItem: FocusScope {
            focus: true
            clip: true
            // Behind a list in which nothing is chosen, there is nothing to go back to.
            Keys.onBackPressed: event => {
                event.accepted = panes.isEmpty;
                if (event.accepted)
                    shell.navigator.top.back();
            }
        }
    }
    readonly property bool listAbove: visible && upright && view.listOpen
    onListAboveChanged: listAbove ? popUp.open() : popUp.close()
    // While nothing is chosen, the list is what there is to see.
    onIsEmptyChanged: if (isEmpty) view.listOpen = true
}

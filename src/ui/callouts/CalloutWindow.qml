import QtQuick
import QtQuick.Templates as T
import Kestrow

// Shows the callouts that are open: each beside the control that was tapped, on a phone from the bottom. A tap
// beside the upper one leaves it, unless something that was changed in it would be lost. The keyboard belongs to
// the upper one, too.
Sheet {
    id: sheet

    property var callouts
    property real room // the height that they may have
    readonly property int depth: callouts.depth
    onDepthChanged: if (depth === 0) close()
    Connections {
        target: sheet.callouts
        function onRowsAboutToBeInserted() { sheet.open(); }
    }

    width: parent.width
    height: parent.height
    background: null
    exit: null // the callout has gone already
    closePolicy: T.Popup.NoAutoClose

    contentItem: FocusScope {
        focus: true
        Keys.onEscapePressed: sheet.callouts.top.back()
        Keys.onBackPressed: sheet.callouts.top.back()

        Repeater {
            model: sheet.callouts
            delegate: FocusScope {
                id: callout
                required property int index
                required property var view
                readonly property bool low: width < Theme.narrow
                readonly property bool upper: index === sheet.depth - 1

                anchors.fill: parent
                enabled: upper // the Tab key goes round in it
                focus: upper
                onEnabledChanged: if (enabled) content.item.begin()

                Rectangle {
                    anchors.fill: parent
                    visible: callout.index > 0
                    color: Theme.shade
                }
                MouseArea {
                    anchors.fill: parent
                    onClicked: if (!callout.view.edited || content.item.keeps) callout.view.back()
                }
                Card {
                    id: card
                    readonly property int edge: callout.low ? 0 : 12
                    property Item control
                    property rect spot // the control's place in the window
                    function findSpot() {
                        if (control)
                            spot = control.mapToItem(null, 0, 0, control.width, control.height);
                    }
                    readonly property real below: spot.y + spot.height + 4
                    readonly property real above: spot.y - 4 - height
                    readonly property real lowest: sheet.room - edge - height

                    width: callout.low ? callout.width : Math.min(content.implicitWidth, callout.width - 2 * edge)
                    height: Math.min(content.implicitHeight, sheet.room - 24)
                    x: Math.round(Math.max(edge, Math.min(spot.x + (spot.width - width) / 2, callout.width - edge - width)))
                    y: Math.round(callout.low ? lowest : Math.max(edge, Math.min(lowest, below <= lowest || above < edge ? below : above)))

                    Component.onCompleted: {
                        const place = shell.taps.place();
                        spot = Qt.rect(place.x, place.y, 0, 0);
                        control = shell.taps.control();
                        findSpot();
                    }
                    Connections {
                        target: callout
                        function onWidthChanged() { turned.start(); }
                    }
                    Timer {
                        id: turned // and laid out
                        interval: 0
                        onTriggered: card.findSpot()
                    }

                    MouseArea { anchors.fill: parent } // a tap on it isn't one beside it
                    Rectangle {
                        // Without its lower corners where it stands on the edge of the window.
                        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 1 }
                        height: Theme.radius
                        visible: callout.low
                        color: Theme.paper
                    }
                    Loader {
                        id: content
                        width: card.width
                        height: card.height
                        focus: true
                        Component.onCompleted: setSource("qrc:/Kestrow/" + callout.view.qml, { view: callout.view })
                        Binding { target: content.item; property: "room"; value: sheet.room }
                    }
                }
            }
        }
    }
}

import QtQuick
import Kestrow

// Shows a stack of views: the last one is seen, the ones below keep what they show.
FocusScope {
    id: stack

    property var navigator

    Repeater {
        model: stack.navigator
        delegate: Loader {
            id: page
            required property int index
            required property var view

            anchors.fill: stack
            visible: index === stack.navigator.depth - 1
            focus: visible
            Component.onCompleted: setSource("qrc:/Kestrow/" + view.qml, { view: view })

            NumberAnimation on opacity {
                from: 0.4
                to: 1
                duration: page.index > 0 ? 140 : 0
                easing.type: Easing.OutCubic
            }
        }
    }

    // The second tap of a double tap isn't meant for the view that the first one has brought.
    MouseArea {
        property point last
        anchors.fill: parent
        onPressed: mouse => {
            const near = Math.abs(mouse.x - last.x) + Math.abs(mouse.y - last.y) < Theme.touch;
            last = Qt.point(mouse.x, mouse.y);
            mouse.accepted = near && changed.running;
        }
        Timer { id: changed; interval: Qt.styleHints.mouseDoubleClickInterval }
        Connections {
            target: stack.navigator
            function onTopChanged() { changed.restart(); }
        }
    }
}

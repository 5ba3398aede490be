import QtQuick

// Shows a stack of views: the last one is seen, the ones below keep what they show.
Item {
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
}

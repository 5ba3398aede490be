import QtQuick
import Kestrow

// Shows a stack of views: the last one is seen. The ones right below keep what they show, and all forms what was typed;
// the pictures of the others further down are made anew, since a day's work leaves hundreds of them.
FocusScope {
    id: stack

    property var navigator
    property Item page: null // the view that is seen

    // The device's Back key leaves the innermost view.
    Keys.onPressed: event => {
        const back = event.key === Qt.Key_Back || event.key === Qt.Key_Left && event.modifiers === Qt.AltModifier;
        event.accepted = back && navigator.depth > 1;
        if (event.accepted)
            navigator.top.back();
    }

    Repeater {
        model: stack.navigator
        delegate: Loader {
            id: page
            required property int index
            required property var view

            readonly property bool seen: index === stack.navigator.depth - 1
            readonly property bool near: index > stack.navigator.depth - 6 || view.isEdited()

            anchors.fill: stack
            visible: seen
            focus: visible
            onSeenChanged: if (seen && item) stack.page = item
            onLoaded: if (seen) stack.page = item
            function show() {
                if (near)
                    setSource("qrc:/Kestrow/" + view.qml, { view: view });
                else
                    source = "";
            }
            onNearChanged: show()
            Component.onCompleted: show()

            Binding {
                target: page.view
                property: "isSeen"
                value: page.visible
            }

            NumberAnimation on opacity {
                from: 0.4
                to: 1
                duration: page.index > 0 ? 140 : 0
                easing.type: Easing.OutCubic
            }
        }
    }

    Connections {
        target: stack.navigator
        function onTopChanged() { if (stack.visible) shell.taps.sceneChanged(); }
    }
}

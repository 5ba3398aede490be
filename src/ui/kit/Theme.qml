pragma Singleton
import QtQuick

// The look of the app; no screen names a colour or a size of type.
QtObject {
    readonly property color ink: "#1f2328"
    readonly property color soft: "#5b636d"
    readonly property color faint: "#6f7680"
    readonly property color paper: "#ffffff"
    readonly property color ground: "#f6f5f2"
    readonly property color hairline: "#e4e2dd"
    readonly property color outline: "#c9c7c1"
    readonly property color shade: "#4d1f2328" // behind a pop-up
    readonly property color band: "#2a2929"
    readonly property color accent: "#0f6e66"
    readonly property color accentPale: "#e3f0ee"
    readonly property color accentDeep: "#0b544e"
    readonly property color danger: "#b3261e"
    readonly property color dangerPale: "#fbeceb"

    // Type grows with the system's font.
    readonly property real scale: Math.max(1, Qt.application.font.pointSize / 12)
    readonly property int rowSize: Math.round(16 * scale)
    readonly property int labelSize: Math.round(13 * scale)
    readonly property int titleSize: Math.round(18 * scale)
    readonly property int mainSize: Math.round(25 * scale)

    readonly property int touch: 44
    readonly property int row: 52
    readonly property int radius: 14
    // Below this width, a screen shows one pane at a time and buttons lose their texts.
    readonly property int narrow: 600
    // Below this height, as on a phone that lies on its side, rows of controls become columns.
    readonly property int low: 480
    // Whether a window is that of a phone, upright or on its side.
    function isPhone(window) { return window.width < narrow || window.height < low; }
    // Whether a list lies over the details of what is chosen in it, or in their place, instead of beside them.
    function covers(window) { return window.width <= window.height || isPhone(window); }

    readonly property string family: "Inter"
    readonly property string icons: "Material Icons"
}

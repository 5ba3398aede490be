import QtQuick
import QtQuick.Templates as T
import Kestrow

// A piece of a calendar: an item in its colour, with its name and time, or the sign for those without room.
T.AbstractButton {
    id: block

    required property int index
    required property string label
    required property string start
    required property string end
    required property color color
    required property int items // more than one behind a sign

    property bool flat: false // one line high, with the time before the name
    property bool timed: true
    property string sign: "+%1"
    property real hidden: 0 // the height that is scrolled out of sight at its top

    readonly property bool isSign: items > 1
    readonly property color edge: color.a === 0 ? Theme.soft : color
    readonly property int line: Math.ceil(Theme.labelSize * 1.3)
    // The text follows what is in sight, as long as there is room for two lines.
    readonly property real lowered: Math.max(0, Math.min(hidden, height - 2 * line - 5))
    // As many lines of the name as there is room for, and the times if they fit below.
    readonly property int lines: Math.max(1, Math.floor((height - lowered - 4) / line))
    readonly property string clock: start.replace(":00", "").replace(" ", "").toLowerCase() // as in "9am"
    readonly property bool hasTimes: !flat && !isSign && start !== "" && lines > 1 && width > 80 * Theme.scale

    text: isSign ? sign.arg(items) : label
    focusPolicy: Qt.TabFocus
    Keys.onReturnPressed: clicked()
    Keys.onEnterPressed: clicked()
    Accessible.name: isSign ? "%1 more".arg(items) : (start === "" ? "" : start + " – " + end + " ") + label

    background: Rectangle {
        radius: 3
        color: {
            if (block.isSign)
                return block.down ? Theme.hairline : block.flat ? "transparent" : Theme.ground;
            return Qt.tint(Theme.paper, Qt.rgba(block.edge.r, block.edge.g, block.edge.b, block.down ? 0.35 : 0.17));
        }
        border {
            width: block.visualFocus ? 2 : block.isSign && !block.flat ? 1 : 0
            color: block.visualFocus ? Theme.accent : Theme.outline
        }
        Rectangle {
            width: 3
            height: parent.height
            visible: !block.isSign
            color: block.edge
        }
    }

    contentItem: Item {
        Label {
            id: name
            x: 8
            y: block.flat || block.lines === 1 ? (parent.height - height) / 2 : 3 + block.lowered
            width: parent.width - 10
            text: (block.flat && block.timed && !block.isSign && block.clock !== "" ? block.clock + "  " : "") + block.text
            elide: Text.ElideRight
            wrapMode: block.flat || block.lines === 1 ? Text.NoWrap : Text.Wrap
            maximumLineCount: Math.max(1, Math.min(3, block.lines - (block.hasTimes ? 1 : 0)))
            color: block.isSign && block.flat ? Theme.soft : Theme.ink
            font { pixelSize: Theme.labelSize; weight: Font.DemiBold }
        }
        Label {
            x: 8
            y: name.y + name.height
            width: parent.width - 10
            visible: block.hasTimes
            // Among the hours, AM and PM are plain.
            text: block.start.split(" ")[0] + " – " + block.end.split(" ")[0]
            elide: Text.ElideRight
            color: Theme.soft
            font.pixelSize: Theme.labelSize
        }
    }
}

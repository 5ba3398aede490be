import QtQuick
import Kestrow

// A picture by its name in the icon font.
Text {
    property string name
    property int size: 20

    text: name
    textFormat: Text.PlainText
    color: Theme.ink
    font.family: Theme.icons
    font.pixelSize: size
    width: size
    height: size
    clip: true
    Accessible.ignored: true
}

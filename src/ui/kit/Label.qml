import QtQuick
import Kestrow

// A text. What people and the service have written is shown as it is, never as markup.
Text {
    textFormat: Text.PlainText
    color: Theme.ink
    horizontalAlignment: Text.AlignLeft // names in right-to-left scripts too
    font.family: Theme.family
    font.pixelSize: Theme.rowSize
}

import QtQuick
import Kestrow

// A text. What people and the service have written is shown as it is, never as markup.
Text {
    textFormat: Text.PlainText
    color: Theme.ink
    font.family: Theme.family
    font.pixelSize: Theme.rowSize
}

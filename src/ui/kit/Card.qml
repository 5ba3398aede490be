import QtQuick
import Kestrow

Rectangle {
    radius: Theme.radius
    color: Theme.paper
    border { width: 1; color: Theme.hairline }
}

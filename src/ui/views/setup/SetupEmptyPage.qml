import QtQuick
import Kestrow

Rectangle {
    id: page

    required property var view

    color: Theme.ground

    TopBar {
        width: parent.width
        title: page.view.title
        leading: BackButton { onClicked: page.view.back() }
    }
}

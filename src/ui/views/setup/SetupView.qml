import QtQuick
import Kestrow

SearchPane {
    id: pane

    required property var view

    search: view.search
    list.chosenID: view.chosenID
    list.headerHeight: view.hasPictures ? 57 : 20
    list.leading: view.hasPictures ? picture : null
    list.trailing: view.hasPictures ? chevron : null
    // For where the buttons of the details aren't in reach.
    more: Push {
        look: Push.Main
        iconOnly: true
        glyph: "add"
        text: "New %1".arg(pane.view.kindName)
        visible: Theme.covers(pane.Window)
        onClicked: pane.view.createNew()
    }

    Component {
        id: picture
        Item {
            id: frame
            readonly property string url: parent.fields?.imageUrl ?? ""
            width: url === "" ? 0 : 150
            height: 178
            Rectangle {
                anchors { fill: parent; topMargin: 8; bottomMargin: 8 }
                visible: frame.url !== ""
                radius: 6
                color: Theme.ground
                Icon {
                    anchors.centerIn: parent
                    visible: image.status !== Image.Ready
                    name: "photo"
                    color: Theme.faint
                }
                NetworkImage {
                    id: image
                    anchors.fill: parent
                    address: frame.url
                    sourceSize { width: 300; height: 0 }
                    fillMode: Image.PreserveAspectFit
                }
            }
        }
    }
    Component {
        id: chevron
        Icon {
            name: "chevron_right"
            color: Theme.faint
        }
    }
}

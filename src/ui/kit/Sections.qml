import QtQuick
import Kestrow

// The drop-down that leads to the other sections of the app.
Push {
    id: sections

    property var application
    property string here // the section that this screen belongs to

    look: Push.Bare
    ink: Theme.accent
    opensMenu: true
    glyph: "apps"
    text: "Sections"
    onClicked: menu.open()

    Sheet {
        id: menu
        y: sections.height + 4
        width: 300
        height: Math.min(contentItem.implicitHeight + 16, sections.Window.height - 88)
        padding: 8
        margins: 8
        contentItem: ListView {
            cacheBuffer: 0
            implicitHeight: Math.max(contentHeight, none.implicitHeight)
            clip: true
            focus: true
            model: sections.application.acListData
            delegate: Tappable {
                required property var modelData
                width: ListView.view.width
                height: Theme.row
                Accessible.name: modelData.Name
                onClicked: {
                    menu.close();
                    if (modelData.Name !== sections.here)
                        sections.application.switchViews(modelData.Name);
                }
                Icon {
                    id: picture
                    anchors { left: parent.left; leftMargin: 12; verticalCenter: parent.verticalCenter }
                    name: modelData.Icon
                    size: 40
                    color: Theme.soft
                }
                Label {
                    anchors { left: picture.right; leftMargin: 12; verticalCenter: parent.verticalCenter }
                    text: modelData.Name
                }
            }
            Label {
                id: none
                anchors { left: parent.left; right: parent.right; margins: 12 }
                padding: 12
                visible: parent.count === 0
                wrapMode: Text.Wrap
                color: Theme.soft
                text: "There are no other sections yet."
            }
        }
    }
}

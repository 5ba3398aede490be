import QtQuick
import Kestrow

// A ClientSearch: people with their pictures, under the letters of their last names.
SearchPane {
    id: pane

    list.leading: Avatar {
        person: parent.fields
        ground: parent.chosen ? Theme.accentPale : Theme.paper
    }
    list.body: Column {
        id: names
        readonly property var person: parent.fields
        readonly property bool named: person.firstName.trim() !== "" || person.lastName.trim() !== ""
        spacing: 2
        Row {
            width: parent.width
            spacing: 4
            Label {
                id: first
                width: Math.min(implicitWidth, names.width)
                visible: text !== ""
                elide: Text.ElideRight
                text: names.named ? names.person.firstName : names.person.businessName
            }
            Label {
                width: Math.min(implicitWidth, names.width - (first.visible ? first.width + 4 : 0))
                elide: Text.ElideRight
                text: names.person.lastName
                font.weight: Font.DemiBold
            }
        }
        Label {
            width: parent.width
            visible: names.named && text !== ""
            elide: Text.ElideRight
            text: names.person.businessName
            color: Theme.soft
            font.pixelSize: Theme.labelSize
        }
    }
}

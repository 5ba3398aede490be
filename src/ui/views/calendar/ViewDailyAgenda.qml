import QtQuick
import Kestrow

Rectangle {
    id: screen

    required property var view

    color: Theme.paper
    Binding { target: screen.view; property: "shown"; value: screen.visible }

    readonly property Component tools: Item {
        Label {
            anchors { left: parent.left; right: buttons.left; margins: 8; verticalCenter: parent.verticalCenter }
            visible: screen.view.filtered && screen.width < Theme.narrow // else the filter's button bears the name
            elide: Text.ElideRight
            text: screen.view.filterName
            font { pixelSize: Theme.titleSize; weight: Font.DemiBold }
        }
        Row {
            id: buttons
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            spacing: 4
            FilterButton { view: screen.view; iconOnly: screen.width < Theme.narrow }
            Push {
                look: Push.Main
                glyph: "add"
                text: "New session"
                iconOnly: screen.width < Theme.narrow
                onClicked: screen.view.create()
            }
        }
    }

    PeriodBar {
        id: bar
        width: parent.width
        title: screen.view.day
        onPrevious: screen.view.previous()
        onNext: screen.view.next()
        onTitleTapped: screen.view.chooseDate()
    }

    // A day's rows can be pulled sideways to the next day.
    Flickable {
        id: page
        anchors { top: bar.bottom; left: parent.left; right: parent.right; bottom: parent.bottom }
        contentWidth: width
        flickableDirection: Flickable.HorizontalFlick
        boundsBehavior: Flickable.DragOverBounds
        clip: true

        RecordList {
            width: page.width
            height: page.height
            model: screen.view.rows
        }
    }
    PageTurner { pages: page; control: screen.view }
}

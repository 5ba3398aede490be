import Kestrow

// Names the calendar filter that holds, and leads to the others.
Push {
    id: button

    property var view

    glyph: "filter_list"
    text: view.filterName.length > 25 ? view.filterName.slice(0, 24) + "…" : view.filterName
    look: iconOnly && view.filtered ? Push.Main : Push.Plain
    ink: look === Push.Main ? Theme.paper : view.filtered ? Theme.accent : Theme.ink
    onClicked: view.chooseFilter()
}

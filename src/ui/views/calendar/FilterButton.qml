import Kestrow

// Names the calendar filter that holds, and leads to the others.
Push {
    id: button

    property var view

    glyph: "filter_list"
    text: view.filterName.length > 25 ? view.filterName.slice(0, 24) + "…" : view.filterName
    on: view.filtered
    onClicked: view.chooseFilter()
}

import Kestrow

CalendarScreen {
    id: screen
    extra: Push {
        glyph: "people"
        iconOnly: screen.width < Theme.narrow + 300
        text: "Employees"
        onClicked: screen.view.chooseEmployees()
    }
}

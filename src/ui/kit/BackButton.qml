import Kestrow

// The way out of a screen, first in its top bar.
Push {
    look: Push.Bare
    iconOnly: true
    glyph: "arrow_back"
    text: "Back"
}

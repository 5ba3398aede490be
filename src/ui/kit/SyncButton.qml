import Kestrow

// Brings the device's data in step with the service.
Push {
    look: Push.Bare
    iconOnly: true
    glyph: "sync"
    text: "Sync"
}

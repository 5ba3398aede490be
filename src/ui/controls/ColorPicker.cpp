/*
 * Takes the palette's answer as currentColor, while a typed text changes only the preview.
 */
#include "ui/controls/ColorPicker.h"

#include "ui/Shell.h"
#include "ui/callouts/ColorPickerCallout.h"

void ColorPicker::open() {
    const auto chosen = [this](int color) {
        currentColor = color;
        emit change();
    };
    m_shell.callouts.push(std::make_unique<ColorPickerCallout>(*this, SelectCallback<int>{this, chosen}));
}

void ColorPicker::setEntry(const QString &entry) {
    m_entry = entry;
    bool isNumber = false;
    const uint color = entry.trimmed().toUInt(&isNumber, 16);
    // The mask keeps the lowest 24 bits: “ff336699” previews as 336699.
    m_previewColor = isNumber ? static_cast<int>(color & 0xffffff) : 0;
    emit previewed();
}

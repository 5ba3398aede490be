#pragma once

#include "ui/callouts/Callout.h"
#include "ui/controls/ColorPicker.h"

// The palette of a colour box: the 216 colours that every screen shows alike, and a field for any other.
class ColorPickerCallout : public CalloutFor<int> {
    Q_OBJECT
    Q_PROPERTY(ColorPicker *picker READ picker CONSTANT)

public:
    ColorPickerCallout(ColorPicker &picker, SelectCallback<int> committed)
        : CalloutFor(std::move(committed))
        , m_picker(picker) {}

    QString qml() const override { return QStringLiteral("callouts/ColorPickerCallout.qml"); }
    QString title() const override { return QStringLiteral("Select Color"); }
    ColorPicker *picker() const { return &m_picker; }

    Q_INVOKABLE void choose() { commit(m_picker.previewColor()); }

private:
    ColorPicker &m_picker;
};

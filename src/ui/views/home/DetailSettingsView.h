#pragma once

#include "platform/async/WorkLine.h"
#include "ui/navigation/View.h"

class Shell;

// Puts the app back into its first-start state on this device.
class DetailSettingsView : public View {
    Q_OBJECT

public:
    explicit DetailSettingsView(Shell &shell)
        : m_shell(shell) {}

    QString qml() const override { return QStringLiteral("views/home/DetailSettingsView.qml"); }
    QString title() const override { return QStringLiteral("Reset Kestrow Database"); }

    // Resets the app, after asking the user and naming the data that only this device has.
    Q_INVOKABLE void reset();

private:
    Async<> steps();

    Shell &m_shell;
    WorkLine m_work;
};

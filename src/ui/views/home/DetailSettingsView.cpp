#include "ui/views/home/DetailSettingsView.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/LocalChanges.h"
#include "ui/Shell.h"

void DetailSettingsView::reset() {
    if (!m_work.isBusy())
        m_work.add([this] { return steps(); });
}

Async<> DetailSettingsView::steps() {
    const QString changes = co_await localChanges::describe(m_shell.application.dbConn);
    const QString lost =
        QStringLiteral(" These changes haven't been synced and will be lost: %1. To keep them, sync first.")
            .arg(changes);
    m_shell.ask({
        .title = QStringLiteral("Reset This Device"),
        .text = QStringLiteral("The studio's data will be removed from this device.") +
                (changes.isEmpty() ? QString() : lost),
        .yes = QStringLiteral("Reset"),
        .no = QStringLiteral("Cancel"),
        .destructive = true,
        .answer =
            [&shell = m_shell](bool yes) {
                if (!yes)
                    return;
                shell.flows.stopAll();
                shell.application.resetApp();
                shell.showLogin();
            },
    });
}

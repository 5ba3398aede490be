/*
 * Asks the user to confirm a reset and then clears the app and returns to the login. reset()
 * queues steps() on the work line, which first waits for the description of the local changes,
 * because the question has to name them.
 */
#include "ui/views/home/DetailSettingsView.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/LocalChanges.h"
#include "ui/Shell.h"

void DetailSettingsView::reset() {
    if (m_shell.application.state() != KestrowMobilePOS::Ready)
        m_shell.showHint(QStringLiteral("Please wait until the studio's backup is restored."));
    else if (!m_work.isBusy())
        m_work.add([this] { return steps(); });
}

Async<> DetailSettingsView::steps() {
    const QString changes = co_await localChanges::describe(m_shell.application.dbConn);
    const QString lost =
        QStringLiteral(" What only this device has will be lost: %1. Sync first to keep what "
                       "your account can take.")
            .arg(changes);
    const QString damaged = QStringLiteral(" So will the damaged database that was set aside: changes that "
                                           "are only in it can't be saved afterwards.");
    m_shell.ask({
        .title = QStringLiteral("Reset This Device"),
        .text = QStringLiteral("The studio's data will be removed from this device.") +
                (KestrowMobilePOS::hasDamaged() ? damaged : QString()) +
                (changes.isEmpty() ? QString() : lost),
        .yes = QStringLiteral("Reset"),
        .no = QStringLiteral("Cancel"),
        .destructive = true,
        .answer =
            [&shell = m_shell](bool yes) {
                if (!yes)
                    return;
                // The flows stop before the data goes, so that none of them works on it during the
                // reset. The login comes last, when the app is already reset.
                shell.flows.stopAll();
                shell.application.resetApp();
                shell.showLogin();
            },
    });
}

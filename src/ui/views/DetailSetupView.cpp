/*
 * Builds the setup menu from the list of setup kinds and opens the kind whose row was chosen. The
 * type string in each row is the key that comes back to open(), so it has to be unique for each
 * row to reach its own kind.
 */
#include "ui/views/DetailSetupView.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupEmptyPage.h"
#include "ui/views/setup/SetupSVN.h"

#include <algorithm>

QVariantList DetailSetupView::actions() const {
    QVariantList actions;
    for (const SetupKind &kind : setupKinds())
        actions.append(QVariantMap{{"type", kind.menu.type},
                                   {"name", kind.menu.area},
                                   {"details", kind.menu.details},
                                   {"icon", kind.menu.icon}});
    return actions;
}

void DetailSetupView::open(const QString &type) {
    const auto kind =
        std::ranges::find(setupKinds(), type, [](const SetupKind &kind) { return kind.menu.type; });
    // qFatal() ends the app, so the code below can rely on having found a kind.
    if (kind == setupKinds().end())
        qFatal("The setup menu has no row %s", qPrintable(type));
    // The role is checked before any screen is made. A kind without records.make gets an empty
    // page with its name.
    if (!m_shell.application.homeMenu.opens(kind->menu.section))
        m_shell.showHint(QStringLiteral("Your role doesn't open %1.").arg(kind->menu.section));
    else if (kind->records.make)
        navigator()->push(std::make_unique<SetupSVN>(m_shell, *kind));
    else
        navigator()->push(std::make_unique<SetupEmptyPage>(kind->name));
}

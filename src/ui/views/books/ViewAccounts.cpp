/*
 * Lists the accounts and remembers which one is chosen, with null for all of them. A tap on a row
 * and chooseAll() both end in choose(), which tells the container.
 */
#include "ui/views/books/ViewAccounts.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/financial/AccountDbCache.h"
#include "ui/Shell.h"
#include "ui/views/books/DetailBookkeepingView.h"

ViewAccounts::ViewAccounts(Shell &shell, DetailBookkeepingView &container)
    : m_shell(shell)
    , m_container(container) {
    connect(&m_rows, &RecordRows::chosen, this, &ViewAccounts::choose);
    // The rows and the chosen record both have to follow a changed ID, and chosenID is read from
    // that record, so it is announced again.
    connect(shell.application.dbConn.get(), &SqlConnection::rekeyed, this,
            [this](const QByteArray &kind, int localID, int id) {
                m_rows.follow(kind, localID, id);
                if (m_chosen)
                    m_chosen->follow(kind, localID, id);
                emit chosenChanged();
            });
}

void ViewAccounts::choose(const RecordPtr &account) {
    // Has to be set before selectAccount(), which reads it back through getSelectedAccounts().
    m_chosen = account;
    m_hasChoice = true;
    emit chosenChanged();
    m_container.selectAccount();
}

void ViewAccounts::read() {
    m_shell.application.accountDbCache->getData(
        m_shell.application.studio,
        m_rows.shownByName<Account>(QStringLiteral("accounts"),
                                    QStringLiteral("No accounts yet. Create the first one in Setup.")));
}

#include "ui/views/books/ViewAccounts.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/financial/AccountDbCache.h"
#include "ui/Shell.h"
#include "ui/views/books/DetailBookkeepingView.h"

#include <algorithm>

ViewAccounts::ViewAccounts(Shell &shell, DetailBookkeepingView &container)
    : m_shell(shell) {
    connect(&m_rows, &RecordRows::chosen, &container, [this, &container](const RecordPtr &account) {
        m_chosenID = account->getID();
        emit chosenIDChanged();
        container.selectAccount();
    });
    read();
}

void ViewAccounts::read() {
    const auto show = [this](AccountDbCache::Records accounts) {
        std::ranges::stable_sort(accounts, [](const AccountPtr &a, const AccountPtr &b) {
            return a->name.compare(b->name, Qt::CaseInsensitive) < 0;
        });
        m_rows.setRecords({accounts.begin(), accounts.end()});
    };
    m_shell.application.accountDbCache->getData(m_shell.application.studio, {this, show});
}

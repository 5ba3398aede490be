/*
 * Joins the list of accounts with the page of their entries: a choice in the list comes back
 * through selectAccount(), which hands the chosen IDs to the entries and closes the list.
 */
#include "ui/views/books/DetailBookkeepingView.h"

#include "ui/views/books/ViewAccountDetails.h"
#include "ui/views/books/ViewAccounts.h"

DetailBookkeepingView::DetailBookkeepingView(Shell &shell) {
    auto entries = std::make_unique<ViewAccountDetails>(shell, *this);
    // The plain pointer has to be taken before the move, which leaves `entries` null.
    m_entries = entries.get();
    detailsNavigator.push(std::move(entries));
    auto accounts = std::make_unique<ViewAccounts>(shell, *this);
    m_accounts = accounts.get();
    listNavigator.push(std::move(accounts));
}

bool DetailBookkeepingView::hasDetails() const {
    return m_accounts->hasChoice();
}

QString DetailBookkeepingView::accountName() const {
    return m_accounts->chosenName();
}

void DetailBookkeepingView::selectAll() {
    m_accounts->chooseAll();
}

void DetailBookkeepingView::selectAccount() {
    m_entries->getAccountData(m_accounts->getSelectedAccounts());
    setListOpen(false);
    emit shownChanged();
}

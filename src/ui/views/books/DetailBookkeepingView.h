#pragma once

#include "ui/views/SplitView.h"

class Shell;
class ViewAccountDetails;
class ViewAccounts;

// The studio's books: its accounts beside the entries of the chosen one.
class DetailBookkeepingView : public SplitView {
    Q_OBJECT

public:
    explicit DetailBookkeepingView(Shell &shell);

    QString qml() const override { return QStringLiteral("views/books/DetailBookkeepingView.qml"); }
    bool hasDetails() const override;

    // The name of the account that is chosen in the list.
    QString accountName() const;
    // Chooses all accounts there.
    void selectAll();
    // Shows the entries of the account that is chosen in the list.
    void selectAccount();

private:
    ViewAccounts *m_accounts;
    ViewAccountDetails *m_entries;
};

#pragma once

#include "dbCache/financial/LedgerEntryDbCache.h"
#include "ui/callouts/SelectTimeframe.h"
#include "ui/controls/RecordRows.h"
#include "ui/navigation/View.h"

class DetailBookkeepingView;
class Shell;

// The entries of an account in a time frame; of all accounts until one is chosen.
class ViewAccountDetails : public View {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)
    Q_PROPERTY(QString timeframe READ timeframe NOTIFY changed)
    Q_PROPERTY(QString emptyText READ emptyText NOTIFY changed)

public:
    ViewAccountDetails(Shell &shell, DetailBookkeepingView &container);

    QString qml() const override { return QStringLiteral("views/books/ViewAccountDetails.qml"); }

    // Shows the entries of these accounts.
    void getAccountData(const QList<int> &accountIDs);

    const QString &timeframe() const { return m_frame.name; }
    QString emptyText() const;
    Q_INVOKABLE void chooseTimeframe();
    Q_INVOKABLE void showList();

    // What a row says.
    Q_INVOKABLE QString amount(int row) const; // money out has a minus
    Q_INVOKABLE QString payee(int row) const;
    Q_INVOKABLE QString details(int row) const;

signals:
    void changed();

private:
    RecordRows *rowsObject() { return &m_rows; }
    LedgerEntryPtr entry(int row) const { return std::static_pointer_cast<LedgerEntry>(m_rows.record(row)); }
    void read();

    Shell &m_shell;
    DetailBookkeepingView &m_container;
    LedgerEntryDbCache m_cache;
    RecordRows m_rows;
    ChosenTimeframe m_frame{.name = QStringLiteral("Today")};
    QList<int> m_accounts;
    QString m_emptyText;
};

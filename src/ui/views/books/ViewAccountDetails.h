#pragma once

#include "dbCache/financial/LedgerEntryDbCache.h"
#include "ui/callouts/SelectTimeframe.h"
#include "ui/controls/RecordRows.h"
#include "ui/navigation/View.h"

class DetailBookkeepingView;
class Shell;

// The entries of an account in a time frame; of all accounts when a time frame is chosen first.
class ViewAccountDetails : public View {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)
    Q_PROPERTY(QString account READ account NOTIFY changed)
    Q_PROPERTY(QString timeframe READ timeframe NOTIFY changed)

public:
    ViewAccountDetails(Shell &shell, DetailBookkeepingView &container);

    QString qml() const override { return QStringLiteral("views/books/ViewAccountDetails.qml"); }

    // Shows the entries of these accounts.
    void getAccountData(const QList<int> &accountIDs);

    // Whose entries are shown; "" before anything was chosen.
    QString account() const;
    const QString &timeframe() const { return m_frame.name; }
    Q_INVOKABLE void chooseTimeframe();
    Q_INVOKABLE void showList();

signals:
    void changed();

protected:
    void read() override;

private:
    RecordRows *rowsObject() { return &m_rows; }
    QVariantMap fieldsOf(const LedgerEntry &entry) const;
    void choose();

    Shell &m_shell;
    DetailBookkeepingView &m_container;
    LedgerEntryDbCache m_cache;
    RecordRows m_rows;
    ChosenTimeframe m_frame{.name = QStringLiteral("Today")};
    QList<int> m_accounts;
    bool m_hasChoice = false; // of an account or a time frame
};

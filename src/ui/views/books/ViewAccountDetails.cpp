/*
 * Shows the ledger entries for a set of account IDs and a time frame. A change of either goes
 * through choose(), which empties the rows and reads again. read() gives the cache the span and
 * the accounts, and the rows take what it delivers, with fieldsOf() making the texts of a row.
 */
#include "ui/views/books/ViewAccountDetails.h"

#include "app/KestrowMobilePOS.h"
#include "records/RecordTable.h"
#include "records/financial/Account.h"
#include "records/financial/LedgerCategory.h"
#include "ui/Shell.h"
#include "ui/views/books/DetailBookkeepingView.h"

ViewAccountDetails::ViewAccountDetails(Shell &shell, DetailBookkeepingView &container)
    : m_shell(shell)
    , m_container(container)
    , m_cache(shell.application.dbConn, shell.application.studio, nullptr, nullptr,
              shell.application.isDebug) {
    m_rows.fieldsFunction = [this](const Record &record) {
        return fieldsOf(static_cast<const LedgerEntry &>(record));
    };
    // m_accounts holds bare IDs, so they have to follow when an account's ID changes: after
    // rekeyed(-3, 41), a list of {-3} becomes {41}. Otherwise later reads would ask for the old
    // ID.
    connect(shell.application.dbConn.get(), &SqlConnection::rekeyed, this,
            [this](const QByteArray &kind, int localID, int id) {
                if (kind == Account::describe().name)
                    std::ranges::replace(m_accounts, localID, id);
            });
}

void ViewAccountDetails::getAccountData(const QList<int> &accountIDs) {
    m_accounts = accountIDs;
    choose();
}

void ViewAccountDetails::choose() {
    m_hasChoice = true;
    // Entries of the former choice must not stand under the new account and time frame until the
    // read delivers.
    m_rows.setRecords({});
    emit changed();
    read();
}

void ViewAccountDetails::read() {
    // Before any choice m_accounts is empty, which would be read as all accounts.
    if (!m_hasChoice)
        return;
    const Timeframe span = m_frame.span();
    m_cache.getDataInTimeframeForAccounts(
        m_shell.application.studio, span.startDate.toMSecsSinceEpoch(), span.endDate.toMSecsSinceEpoch(),
        m_accounts,
        m_rows.shown<LedgerEntry>(QStringLiteral("entries"),
                                  QStringLiteral("Nothing came in or went out in this time frame.")));
}

QString ViewAccountDetails::account() const {
    return m_hasChoice ? m_container.accountName() : QString();
}

void ViewAccountDetails::chooseTimeframe() {
    const auto take = [this](const ChosenTimeframe &frame) {
        m_frame = frame;
        // With nothing chosen yet, the container chooses all accounts in its list, and that
        // returns through getAccountData() to choose(). m_frame must be set before, as the read on
        // that way uses it.
        m_hasChoice ? choose() : m_container.selectAll();
    };
    auto picker = std::make_unique<SelectTimeframe>(m_shell, SelectCallback<ChosenTimeframe>{this, take});
    picker->initApp(m_frame.name, m_frame.startDate, m_frame.endDate);
    m_shell.callouts.push(std::move(picker));
}

void ViewAccountDetails::showList() {
    m_container.setListOpen(true);
}

QVariantMap ViewAccountDetails::fieldsOf(const LedgerEntry &entry) const {
    const StudioSettings &settings = m_shell.application.settings;
    QStringList details{settings.intFormatter(entry.dateOccurred.toLongLong())};
    if (!entry.category->name.isEmpty())
        details.append(entry.category->name);
    if (entry.paymentPlan) // no money has moved yet
        details.append(QStringLiteral("due"));
    const QString payee = entry.payerName();
    return {{"payee", payee.isEmpty() ? QStringLiteral("Nobody named") : payee},
            {"details", details.join(QStringLiteral(" · "))},
            {"amount", settings.currencyFormatter(entry.signedAmount())}}; // money out has a minus
}

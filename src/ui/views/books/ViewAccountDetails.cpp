#include "ui/views/books/ViewAccountDetails.h"

#include "app/KestrowMobilePOS.h"
#include "records/financial/LedgerCategory.h"
#include "records/financial/LedgerPerson.h"
#include "ui/Shell.h"
#include "ui/views/books/DetailBookkeepingView.h"

ViewAccountDetails::ViewAccountDetails(Shell &shell, DetailBookkeepingView &container)
    : m_shell(shell)
    , m_container(container)
    , m_cache(shell.application.dbConn, shell.application.studio, nullptr, nullptr, shell.application.isDebug)
    , m_emptyText(QStringLiteral("Choose an account to see what came in and went out.")) {}

void ViewAccountDetails::getAccountData(const QList<int> &accountIDs) {
    m_accounts = accountIDs;
    read();
}

void ViewAccountDetails::read() {
    const Timeframe span =
        m_frame.name == SelectTimeframe::Custom ? m_frame.span() : Timeframe::named(m_frame.name);
    const auto show = [this](const LedgerEntryDbCache::Records &entries) {
        m_emptyText = QStringLiteral("Nothing came in or went out in this time frame.");
        m_rows.setRecords({entries.begin(), entries.end()});
        emit changed();
    };
    const auto fail = [this](const SqlError &error) {
        m_shell.showHint(QStringLiteral("The entries couldn't be read. ") + error.advice());
    };
    m_cache.getDataInTimeframeForAccounts(m_shell.application.studio, span.startDate.toMSecsSinceEpoch(),
                                          span.endDate.toMSecsSinceEpoch(), m_accounts, {this, show, fail});
}

void ViewAccountDetails::chooseTimeframe() {
    const auto take = [this](const ChosenTimeframe &frame) {
        m_frame = frame;
        emit changed();
        read();
    };
    auto picker = std::make_unique<SelectTimeframe>(m_shell, SelectCallback<ChosenTimeframe>{this, take});
    picker->initApp(m_frame.name, m_frame.startDate, m_frame.endDate);
    m_shell.callouts.push(std::move(picker));
}

void ViewAccountDetails::showList() {
    m_container.setListOpen(true);
}

QString ViewAccountDetails::emptyText() const {
    return m_rows.rowCount() == 0 ? m_emptyText : QString();
}

QString ViewAccountDetails::amount(int row) const {
    const LedgerEntryPtr shown = entry(row);
    return shown ? m_shell.application.settings.currencyFormatter(shown->signedAmount()) : QString();
}

QString ViewAccountDetails::payee(int row) const {
    const LedgerEntryPtr shown = entry(row);
    if (!shown)
        return {};
    return shown->person->name.isEmpty() ? shown->personOther : shown->person->name;
}

QString ViewAccountDetails::details(int row) const {
    const LedgerEntryPtr shown = entry(row);
    if (!shown)
        return {};
    QStringList parts{m_shell.application.settings.intFormatter(shown->dateOccurred.toLongLong())};
    if (!shown->category->name.isEmpty())
        parts.append(shown->category->name);
    if (shown->paymentPlan) // no money has moved yet
        parts.append(QStringLiteral("due"));
    return parts.join(QStringLiteral(" · "));
}

/*
 * Lists the invoices or estimates of a time frame, newest first, and opens or deletes the one the
 * user picks. getData() starts a read, readPages() asks for two pages at once, and receivePages()
 * puts them into the list and calls readPages() again until a round comes back short. m_rowsRead
 * counts the rows that the current read has placed. Callbacks of the page reads are tied to
 * m_reader, so replacing it ends the read in progress.
 */
#include "ui/views/sales/ViewDetailedInvoices.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "records/addressbook/User.h"
#include "records/calendar/Session.h"
#include "ui/Shell.h"
#include "ui/views/sales/ViewOverallNewInvoice.h"

#include <algorithm>

namespace {

// A round is two pages, so fewer than 200 records mark the end.
constexpr int PageSize = 100;

// Copies only what a row shows of an invoice: whole invoices of a long time frame would fill the memory.
InvoicePtr rowOf(Invoice &invoice, bool shippingTaxed) {
    auto row = std::make_shared<Invoice>();
    row->dueDateSession = Lazy<Session>();
    row->invoiceID = invoice.invoiceID;
    row->invoiceNumber = invoice.invoiceNumber;
    row->orderDate = invoice.orderDate;
    const User &client = *invoice.customer;
    row->customerName = client.userID == 0 ? QStringLiteral("Guest") : OpenInvoice::clientName(client);
    // Comes before repTotal is read, the same order as in OpenInvoice, where calculateTotal()
    // precedes total().
    row->balance = invoice.calcBalance(shippingTaxed);
    row->total = invoice.repTotal;
    return row;
}

} // namespace

ViewDetailedInvoices::ViewDetailedInvoices(Shell &shell, const SaleKind &kind)
    : m_shell(shell)
    , m_kind(kind)
    , m_invoices(shell) {
    m_invoices.labelFunction = [](const Record &record) {
        return QStringLiteral("Invoice #%1").arg(static_cast<const Invoice &>(record).invoiceNumber);
    };
    m_invoices.fieldsFunction = [this](const Record &record) {
        return fieldsOf(static_cast<const Invoice &>(record));
    };
    m_invoices.contextMenuItems = {kind.editItem, kind.deleteItem};
    // Rows are partial copies from rowOf(), so only the ID is passed on and the full invoice is
    // read where it is needed.
    connect(&m_invoices, &RecordRows::chosen, this, [this](const RecordPtr &row) { edit(row->getID()); });
    connect(&m_invoices, &ContextableList::contextMenuItemClick, this,
            [this](const QString &item, const RecordPtr &row) {
                // Whatever isn't the edit item deletes, so a third menu item needs its own branch
                // here.
                item == m_kind.editItem ? edit(row->getID()) : remove(row->getID());
            });
}

// An invoice with a balance of 50 is open, and one with a balance of 0 and a total of 100 is paid.
// An invoice with both at 0 is neither. An overpaid one, at -20, still counts as open.
QVariantMap ViewDetailedInvoices::fieldsOf(const Invoice &invoice) const {
    const StudioSettings &settings = m_shell.application.settings;
    return {{"client", invoice.customerName},
            {"number", invoice.invoiceNumber == 0 ? QStringLiteral("No number yet")
                                                  : QStringLiteral("# %1").arg(invoice.invoiceNumber)},
            {"date", settings.intFormatter(invoice.orderDate.toLongLong())},
            {"total", settings.currencyFormatter(invoice.total)},
            {"balance", settings.currencyFormatter(invoice.balance)},
            // Nobody owes an estimate.
            {"isOpen", !m_kind.isEstimate && invoice.balance != 0},
            {"isPaid", !m_kind.isEstimate && invoice.balance == 0 && invoice.total != 0}};
}

void ViewDetailedInvoices::read() {
    if (m_frame.name != SelectTimeframe::Custom) // today may be another day by now
        m_frame = SelectTimeframe::remembered(m_shell.application, m_kind.timeframeFile);
    getData();
}

void ViewDetailedInvoices::getData() {
    // Only an empty list shows as loading. Otherwise the old rows stay visible until
    // receivePages() overwrites them.
    m_loading = m_invoices.rowCount() == 0;
    m_emptyText.clear();
    // Drops the previous reader, so that late pages of an earlier read don't mix with this one's.
    m_reader = std::make_unique<QObject>();
    m_rowsRead = 0;
    emit changed();
    readPages(m_frame.span().endDate.toMSecsSinceEpoch(), 0);
}

// Reads the sales up to a time, except those that are listed already, so that each page costs the same. Two
// pages are read side by side: the database works on one while the main loop works on the other.
void ViewDetailedInvoices::readPages(qint64 to, int offset) {
    const KestrowMobilePOS &application = m_shell.application;
    const auto failed = [this](const SqlError &error) {
        m_invoices.setRecords({}); // half a list would pass for a whole one
        ended(error.notRead(m_kind.many));
    };
    // Clears a page that may be left from a read that was ended halfway.
    m_pages = {};
    for (size_t i = 0; i < m_pages.size(); ++i) {
        // The pages may arrive in either order, so the first one waits for the other, and they are
        // joined by position. Both slots are emptied before receivePages() runs, since that may
        // start the next round.
        const auto received = [i, this](const QList<InvoicePtr> &page) {
            m_pages[i] = page;
            if (m_pages[0] && m_pages[1])
                receivePages(*std::exchange(m_pages[0], {}) + *std::exchange(m_pages[1], {}));
        };
        // With an offset of 3, the two pages begin at 3 and 103.
        application.invoiceDbCache->getPageInTimeframe(
            application.studio, m_frame.span().startDate.toMSecsSinceEpoch(), to,
            offset + static_cast<int>(i) * PageSize, PageSize, !m_kind.isEstimate, m_kind.isEstimate,
            {m_reader.get(), received, failed});
    }
}

void ViewDetailedInvoices::receivePages(const QList<InvoicePtr> &page) {
    const bool shippingTaxed = m_shell.application.settings.loginSettings->includeSHWithSalesTax;
    std::vector<RecordRows::Row> rows;
    for (const InvoicePtr &invoice : page)
        rows.emplace_back(rowOf(*invoice, shippingTaxed));
    // Writes over the rows of the previous read from m_rowsRead on, and whatever is left behind
    // the last round is cut off. For 450 invoices the rounds bring 200, 200 and 50. For exactly
    // 400, a third, empty round ends the read.
    m_invoices.overwrite(m_rowsRead, std::move(rows));
    m_rowsRead += static_cast<int>(page.size());
    const bool isLast = page.size() < 2 * PageSize;
    if (isLast)
        m_invoices.cut(m_rowsRead);
    // Called after each round, so the first rows can be used while later ones are still being
    // read.
    ended(QStringLiteral("No %1 in this time frame. Create one with %2.").arg(m_kind.many, m_kind.newTitle));
    if (isLast)
        return;
    // The next round reads up to and including the time of the last row, so the rows with that
    // time would come again. If the last three rows share it, the offset is 3. The count runs back
    // over all rows read and not just this round, as 250 sales of the same time would span two
    // rounds.
    int sameTime = 0;
    const qint64 last = page.last()->orderDate.toLongLong();
    const auto at = [this](int row) {
        return static_cast<const Invoice &>(*m_invoices.record(row)).orderDate.toLongLong();
    };
    while (sameTime < m_rowsRead && at(m_rowsRead - 1 - sameTime) == last)
        ++sameTime;
    readPages(last, sameTime);
}

void ViewDetailedInvoices::ended(const QString &emptyText) {
    m_loading = false;
    m_emptyText = emptyText;
    emit changed();
}

void ViewDetailedInvoices::selectTimeframe() {
    const auto chosen = [this](const ChosenTimeframe &frame) {
        m_frame = frame;
        // Rows of the old time frame must not stay under the new one. The empty list also makes
        // getData() show that it is loading.
        m_invoices.setRecords({});
        getData();
    };
    auto callout = std::make_unique<SelectTimeframe>(m_shell, SelectCallback<ChosenTimeframe>{this, chosen});
    // The same file that read() gets the remembered time frame from.
    callout->saveToFile = m_kind.timeframeFile;
    callout->initApp(m_frame.name, m_frame.startDate, m_frame.endDate);
    m_shell.callouts.push(std::move(callout));
}

// Dropping the reader can leave the list partly read, and the next getData() starts again from the
// first page.
void ViewDetailedInvoices::edit(int invoiceID) {
    m_reader.reset(); // the editor's reads come first
    navigator()->push(std::make_unique<ViewOverallNewInvoice>(m_shell, m_kind, invoiceID));
}

void ViewDetailedInvoices::remove(int invoiceID) {
    const KestrowMobilePOS &application = m_shell.application;
    // Reads the whole invoice first, since its lines and payments are deleted with it.
    const auto found = [this, &application](const QList<InvoicePtr> &records) {
        if (records.isEmpty())
            getData(); // somebody else deleted it
        else
            m_saving.remove(*application.invoiceDbCache, records.first(), m_kind.one,
                            {this, [this](const RecordPtr &) { getData(); }}, application.user->username);
    };
    const auto failed = [this](const SqlError &) {
        m_shell.popUps.open(std::make_unique<PopUpError>(
            QStringLiteral("Not Deleted"),
            QStringLiteral("This %1 couldn't be read, so it wasn't deleted. Try again.").arg(m_kind.one)));
    };
    // Tied to the view and not to m_reader, so a refresh of the list in the meantime doesn't
    // cancel the deletion.
    application.invoiceDbCache->getItemByID(application.studio, invoiceID, {this, found, failed});
}

/*
 * Edits one invoice or estimate, with the item list and the sale's lines in two navigators over
 * one shared OpenInvoice. An ID makes the constructor call load(); the answer goes to
 * getCompletedInvoice(), which gives the record to the sale and keeps a copy in m_read. save()
 * stamps a copy of the edited sale and hands it to m_saving together with m_read. While m_read is
 * null the sale is either new or not read yet, and m_invoiceID tells which: it is 0 for a new one.
 */
#include "ui/views/sales/ViewOverallNewInvoice.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "platform/device/Device.h"
#include "records/addressbook/User.h"
#include "records/financial/LedgerPerson.h"
#include "ui/Shell.h"
#include "ui/callouts/sales/InvoiceOptionsCallout.h"
#include "ui/views/sales/ViewAllItems.h"
#include "ui/views/sales/ViewNewInvoice.h"
#include "ui/views/sync/FlowView.h"

#include <QPointer>

#include <algorithm>

namespace {

constexpr int MadeOnTablet = 3; // in an invoice's pointOfSaleSource

// The contact's ID decides when there is one. Otherwise the name does, in either of its two forms,
// and a payment without a name counts as the client's: ID 0 with an empty name gives true.
bool isPaidBy(const User &client, const LedgerEntry &payment) {
    if (const int contact = payment.person->user->userID; contact != 0)
        return contact == client.userID;
    const QString name = payment.payerName(); // the service may know no more of the payer
    return name.isEmpty() || name == client.nameForSorting() || name == client.listName();
}

} // namespace

ViewOverallNewInvoice::ViewOverallNewInvoice(Shell &shell, const SaleKind &kind, int invoiceID)
    : m_shell(shell)
    , m_kind(kind)
    , m_sale(std::make_shared<OpenInvoice>(shell.application))
    , m_invoiceID(invoiceID) {
    m_saving.popUps = &shell.popUps;
    auto items = std::make_unique<ViewAllItems>(m_sale);
    connect(items.get(), &ViewAllItems::done, this, [this] { setListOpen(false); });
    listNavigator.push(std::move(items));
    auto body = std::make_unique<ViewNewInvoice>(shell, kind, m_sale);
    connect(body.get(), &ViewNewInvoice::addItems, this, [this] { setListOpen(true); });
    detailsNavigator.push(std::move(body));
    connect(shell.application.dbConn.get(), &SqlConnection::rekeyed, this,
            [this](const QByteArray &record, int localID, int id) {
                // Both the kind of record and the local ID have to match. A sale opened as 12 that
                // is given the ID 900 is read as 900 by a later load().
                if (m_invoiceID == localID && record == Invoice::describe().name)
                    m_invoiceID = id;
                if (m_read)
                    m_read->follow(record, localID, id);
            });
    if (m_invoiceID != 0)
        load();
}

QString ViewOverallNewInvoice::title() const {
    return m_read ? m_kind.numberTitle.arg(m_read->invoiceNumber) : m_kind.newTitle;
}

void ViewOverallNewInvoice::load() {
    m_loading = true;
    m_trouble.clear();
    emit loaded();
    const KestrowMobilePOS &application = m_shell.application;
    const auto failed = [this](const SqlError &) {
        loadFailed(QStringLiteral("This %1 couldn't be read.").arg(m_kind.one));
    };
    application.invoiceDbCache->getItemByID(
        application.studio, m_invoiceID,
        {this, [this](const QList<InvoicePtr> &records) { getCompletedInvoice(records); }, failed});
}

void ViewOverallNewInvoice::getCompletedInvoice(const QList<InvoicePtr> &records) {
    // value(0) is null for an empty answer, so a sale that isn't found is reported like a deleted
    // one.
    const InvoicePtr found = records.value(0);
    if (!found || found->isDeleted()) {
        loadFailed(QStringLiteral("This %1 has been deleted.").arg(m_kind.one));
        return;
    }
    m_sale->loadInvoice(found);
    // A separate copy, since isEdited() and save() need the state as it was read to compare the
    // edited sale with.
    m_read = found->copy();
    loadFailed({});
    emit titleChanged();
}

// Ends a read either way: getCompletedInvoice() calls it with an empty text when the sale was
// read.
void ViewOverallNewInvoice::loadFailed(const QString &trouble) {
    m_loading = false;
    m_trouble = trouble;
    emit loaded();
}

void ViewOverallNewInvoice::save() {
    KestrowMobilePOS &application = m_shell.application;
    if (m_sale->invoice->customer->userID == 0) {
        m_shell.popUps.open(
            std::make_unique<PopUpError>(QStringLiteral("Missing Client"), m_kind.missingClient));
        return;
    }
    // A sale that was opened but couldn't be read must not be saved: it would become a second one.
    if (m_invoiceID != 0 && !m_read)
        return;

    const InvoicePtr edited = m_sale->invoice->copy();
    edited->studio = application.studio;
    edited->orderDate = QString::number(device().now());
    edited->pointOfSaleSource = MadeOnTablet;
    edited->syncedWithServer = 0;
    edited->localModifiedBy = application.user->username;
    // Keeps the stored total unless the sale's own sums have changed, since the service may include taxes in
    // it.
    const auto sums = [this](Invoice &sale) {
        return std::pair(sale.calcProductsSubtotal(), sale.calcTotal(m_sale->shippingTaxed()));
    };
    // With a stored total of 108 and both sums unchanged since the read, 108 stays. If a line of
    // 20 joins products worth 100, the new subtotal of 120 is stored. A new sale takes its
    // subtotal in any case.
    edited->total = m_read && sums(*edited) == sums(*m_read) ? m_read->total : edited->calcProductsSubtotal();
    // This can set the flag but not clear it, so a sale that already is an estimate remains one.
    edited->estimate |= m_kind.isEstimate;
    // A client's payments become the next client's. What somebody else has paid stays hers.
    if (m_read && m_read->customer->userID != edited->customer->userID)
        for (const LedgerEntryPtr &payment : std::as_const(edited->payments))
            if (isPaidBy(*m_read->customer, *payment)) {
                payment->person = edited->customer->toLedgerPerson();
                payment->personOther.clear();
            }
    // Only a new sale gets a sync ID here; one that was read keeps what its copy carries.
    if (!m_read)
        edited->syncID = application.getSyncID();
    const auto stored = [this](const RecordPtr &) {
        m_shell.application.recordPageView(m_kind.pageView);
        View::back();
    };
    m_saving.save(*application.invoiceDbCache, edited, m_read, {this, stored},
                  QStringLiteral("What you entered is still here."));
}

QString ViewOverallNewInvoice::unsaved() const {
    // A new payment counts unless it belongs to a payment plan. While a save is running, no
    // question is asked.
    const bool isPaid = std::ranges::any_of(m_sale->invoice->payments, [](const LedgerEntryPtr &payment) {
        return payment->isNew() && !payment->paymentPlan;
    });
    return isPaid && !m_saving.busy()
               ? QStringLiteral("The open %1 has a payment that isn't saved yet.").arg(m_kind.one)
               : QString();
}

void ViewOverallNewInvoice::back() {
    // The answer may come after the editor is gone, hence the QPointer. View::back() is named
    // outright, since this class's back() would ask again.
    m_shell.leave(unsaved(), [editor = QPointer(this)](bool leaves) {
        if (leaves && editor)
            editor->View::back();
    });
}

void ViewOverallNewInvoice::showOptions() {
    m_shell.callouts.push(std::make_unique<InvoiceOptionsCallout>(m_shell, m_sale));
}

void ViewOverallNewInvoice::sync() {
    m_shell.navigator.push(FlowView::quickSync(m_shell));
}

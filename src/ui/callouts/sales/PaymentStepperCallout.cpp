/*
 * Lists the payments of an open sale and changes them in place, through callouts for the amount,
 * the method, the date or the payment as a whole. Each of these edits ends in calculateTotal() on
 * the sale, and the rows are filled anew whenever the sale emits changed(). A deletion takes
 * another way: a new payment just leaves the sale, while a stored one goes through m_saving and
 * the cache.
 */
#include "ui/callouts/sales/PaymentStepperCallout.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/financial/LedgerEntryDbCache.h"
#include "platform/text/Numbers.h"
#include "records/financial/LedgerEntryType.h"
#include "ui/Shell.h"
#include "ui/callouts/CurrencyStepperCallout.h"
#include "ui/callouts/SelectDate.h"
#include "ui/callouts/sales/NewPaymentCallout.h"
#include "ui/callouts/sales/SelectPaymentType.h"

namespace {

const QString EditPayment = QStringLiteral("Edit Payment");
const QString DeletePayment = QStringLiteral("Delete Payment");

} // namespace

PaymentStepperCallout::PaymentStepperCallout(Shell &shell, OpenInvoicePtr sale)
    : m_shell(shell)
    , m_sale(std::move(sale))
    , m_payments(shell) {
    // Both functions cast without a check, which holds because show() fills the list with the
    // sale's ledger entries.
    m_payments.labelFunction = [this](const Record &record) {
        const auto &payment = static_cast<const LedgerEntry &>(record);
        return QStringLiteral("Payment ") + m_sale->money(payment.signedAmount());
    };
    m_payments.fieldsFunction = [this](const Record &record) {
        const auto &payment = static_cast<const LedgerEntry &>(record);
        return QVariantMap{
            {"amount", m_sale->money(payment.signedAmount())},
            {"method", payment.entryTypeName},
            {"isPlanned", payment.paymentPlan},
            {"date", m_shell.application.settings.intFormatter(payment.dateOccurred.toLongLong())}};
    };
    m_payments.contextMenuItems = {EditPayment, DeletePayment};
    connect(&m_payments, &RecordRows::chosen, this,
            [this](const RecordPtr &tapped) { edit(std::static_pointer_cast<LedgerEntry>(tapped)); });
    connect(&m_payments, &ContextableList::contextMenuItemClick, this,
            [this](const QString &item, const RecordPtr &record) {
                const auto payment = std::static_pointer_cast<LedgerEntry>(record);
                // What isn't EditPayment deletes, so a third menu item would need a branch of its
                // own here.
                item == EditPayment ? edit(payment) : remove(payment);
            });
    const auto show = [this] {
        const auto &payments = m_sale->invoice->payments;
        m_payments.updateRecords({payments.begin(), payments.end()});
    };
    connect(m_sale.get(), &OpenInvoice::changed, this, show);
    // The first filling is done by hand, since changed() tells only of later changes.
    show();
}

LedgerEntryPtr PaymentStepperCallout::payment(int row) const {
    return std::static_pointer_cast<LedgerEntry>(m_payments.record(row));
}

void PaymentStepperCallout::edit(const LedgerEntryPtr &payment) {
    // The callout has written to the payment before it answers, so only the total is left to do.
    const auto edited = [this](bool) { m_sale->calculateTotal(); };
    m_shell.callouts.push(
        std::make_unique<NewPaymentCallout>(m_shell, payment, SelectCallback<bool>{this, edited}));
}

void PaymentStepperCallout::editAmount(int row) {
    // The record is looked up before the callout opens and captured by the lambda. A row number
    // could stand for another payment by the time the answer comes.
    const LedgerEntryPtr edited = payment(row);
    const auto chosen = [this, edited](double amount) {
        edited->setTypedAmount(amount);
        m_sale->calculateTotal();
    };
    auto callout = std::make_unique<CurrencyStepperCallout>(m_shell, SelectCallback<double>{this, chosen});
    callout->amount = numbers::toText(edited->signedAmount());
    callout->mayBeNegative = !edited->isRefund(); // a refund stays a refund
    m_shell.callouts.push(std::move(callout));
}

void PaymentStepperCallout::editMethod(int row) {
    const LedgerEntryPtr edited = payment(row);
    const auto chosen = [this, edited](const QList<RecordPtr> &methods) {
        // An empty choice gives the payment a blank LedgerEntryType instead of a null pointer, so
        // entryType can still be dereferenced afterwards.
        SelectPaymentType::setMethod(*edited, methods);
        m_sale->calculateTotal();
    };
    // The constructor sets the selected marks on the shared method objects themselves, so they are
    // set afresh for this payment at each opening.
    m_shell.callouts.push(std::make_unique<SelectPaymentType>(
        m_shell.application.lists.paymentsA, *edited, SelectCallback<QList<RecordPtr>>{this, chosen}));
}

void PaymentStepperCallout::editDate(int row) {
    const LedgerEntryPtr edited = payment(row);
    const auto chosen = [this, edited](const QDateTime &date) {
        edited->setPickedDay(date.toMSecsSinceEpoch());
        m_sale->calculateTotal();
    };
    m_shell.callouts.push(
        std::make_unique<SelectDate>(SelectCallback<QDateTime>{this, chosen},
                                     QDateTime::fromMSecsSinceEpoch(edited->dateOccurred.toLongLong())));
}

void PaymentStepperCallout::remove(const LedgerEntryPtr &payment) {
    // A new payment leaves the sale without a call to the cache.
    if (payment->isNew()) {
        m_sale->removePayment(payment);
        return;
    }
    // Goes on when this callout has been left.
    const auto removed = [sale = m_sale, payment](const RecordPtr &) { sale->removePayment(payment); };
    // The callback hangs on the sale and its lambda shares ownership of it. The other callbacks
    // here hang on `this`, which would tie the removal to the life of the callout.
    m_saving.remove(*m_shell.application.ledgerEntryDbCache, payment, QStringLiteral("payment"),
                    {m_sale.get(), removed}, m_shell.application.user->username);
}

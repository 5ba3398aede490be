/*
 * Shows one payment's amount, day and method for editing and writes them to the record together in
 * save(). Until then the day waits in m_date, while the amount and the method come back from the
 * view as arguments. commit(true) comes last, so the caller's callback finds the payment already
 * changed.
 */
#include "ui/callouts/sales/NewPaymentCallout.h"

#include "app/KestrowMobilePOS.h"
#include "platform/text/Numbers.h"
#include "ui/Shell.h"
#include "ui/callouts/TypedAmount.h"
#include "ui/callouts/sales/SelectPaymentType.h"

NewPaymentCallout::NewPaymentCallout(Shell &shell, const LedgerEntryPtr &payment,
                                     SelectCallback<bool> committed)
    : CalloutFor(std::move(committed))
    , m_shell(shell)
    , m_payment(payment)
    , m_methods(shell.application.lists.paymentsA) {
    m_date.setValue(QDateTime::fromMSecsSinceEpoch(payment->dateOccurred.toLongLong()));
}

QString NewPaymentCallout::amount() const {
    return numbers::toText(m_payment->signedAmount());
}

QStringList NewPaymentCallout::methods() const {
    QStringList names;
    for (const LedgerEntryTypePtr &method : m_methods)
        names.append(method->name);
    return names;
}

int NewPaymentCallout::method() const {
    // IDs are compared, not pointers, so the method is found even when the list holds another
    // object for it.
    const auto found = std::ranges::find(m_methods, m_payment->entryType->ledgerEntryTypeID,
                                         &LedgerEntryType::ledgerEntryTypeID);
    return found == m_methods.end() ? -1 : static_cast<int>(found - m_methods.begin());
}

void NewPaymentCallout::save(const QString &amount, int method) {
    const auto typed = typedAmount(m_shell, amount);
    // Without a typed amount nothing is written and nothing is committed.
    if (!typed)
        return;
    m_payment->setTypedAmount(*typed);
    m_payment->setPickedDay(m_date.value().toMSecsSinceEpoch());
    if (method >= 0)
        SelectPaymentType::setMethod(*m_payment, {m_methods.at(method)});
    commit(true);
}

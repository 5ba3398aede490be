#pragma once

#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"
#include "ui/callouts/SingleListCallout.h"

// Asks for the method of a payment. The methods stand in the studio's own order.
class SelectPaymentType : public SingleListCallout {
    Q_OBJECT

public:
    SelectPaymentType(const QList<LedgerEntryTypePtr> &methods, const LedgerEntry &payment,
                      SelectCallback<QList<RecordPtr>> committed)
        : SingleListCallout(QStringLiteral("Payment Method"), std::move(committed)) {
        for (const LedgerEntryTypePtr &method : methods)
            method->selected = method->ledgerEntryTypeID == payment.entryType->ledgerEntryTypeID;
        rows.setRecords({methods.begin(), methods.end()});
    }

    // Gives the payment the chosen method, or none.
    static void setMethod(LedgerEntry &payment, const QList<RecordPtr> &chosen) {
        payment.entryType = chosen.isEmpty() ? std::make_shared<LedgerEntryType>()
                                             : std::static_pointer_cast<LedgerEntryType>(chosen.first());
        payment.entryTypeName = payment.entryType->name;
    }
};

#include "records/financial/Account.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &Account::describe() {
    static const RecordTable table{
        .name = "Account",
        .fields =
            {
                {&Account::accountID, "accountID", "AccountID"},
                {&Account::name, "name", "AccountName"},
                {&Account::description, "description", "AccountDescription"},
                {&Account::type, "type", "AccountType"},
                {&Account::paymentDefault, "paymentDefault", "AccountIsDefaultPayment"},
                {&Account::startingBalance, "startingBalance", "AccountStartingBalance"},
                {&Account::balance, "balance"},
                {&Account::localModifiedBy, "localModifiedBy", "AccountLocalLastModifiedBy", Xml::No},
                {&Account::localModifiedOn, "localModifiedOn", "AccountLocalLastModifiedOn", Xml::No},
                {&Account::localDeletedOn, "localDeletedOn", "AccountLocalDeletedOn", Xml::No},
                {&Account::lastSentSynch, "lastSentSynch", "AccountLastSentSynch", Xml::No},
                {&Account::lastReceivedSynch, "lastReceivedSynch", "AccountLastReceivedSynch", Xml::No},
                {&Account::modifiedBy, "modifiedBy", "AccountLastModifiedBy", Xml::No},
                {&Account::modifiedOn, "modifiedOn", "AccountLastModifiedOn", Xml::No},
                {&Account::deletedOn, "deletedOn", "AccountDeletedOn", Xml::No},
                {&Account::errorCode, "errorCode", nullptr, Xml::No},
                {&Account::studio, "studio", nullptr, Xml::No},
            },
        .text = {"accountID", "name", "description", "type", "paymentDefault", "modifiedBy", "modifiedOn",
                 "errorCode"},
        .few = {"accountID", "name", "description", "type", "paymentDefault", "startingBalance", "balance"},
        .id = &Account::accountID,
        .localID = &Account::localID,
        .knownBy = {"type", "name"},
        .idPrefix = "A_",
        .textBrackets = "()",
    };
    return table;
}

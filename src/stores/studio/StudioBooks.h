/*
 * Keeps the ledger's lists, the rows of the reports and two sets of totals. Much of the surface
 * consists of operation objects, each built on one collection and used like a method; matching
 * ledger entries, payment defaults and amounts have code of their own. Members are built in the
 * order of their declaration, so the collections have to stay above the operations that are given
 * them. Notifier is a virtual base, so a class that joins this struct with others like it still
 * has a single Notifier.
 */
#pragma once

#include "records/financial/Account.h"
#include "records/financial/CreditCardType.h"
#include "records/financial/LedgerCategory.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"
#include "records/financial/LedgerPerson.h"
#include "records/financial/MetaLedgerCategory.h"
#include "records/financial/TaxProfile.h"
#include "records/reports/BLTotals.h"
#include "records/reports/CustomerFinancial.h"
#include "stores/lists/Operations.h"

#include <QStringList>

// Makes the name the key of these rows, so RecordCollection's Key is QString for them and hasKey
// compares names. It has to be declared before the collection is first used with this type; being
// no template, it is preferred to the general keyOf.
inline QString keyOf(const CustomerFinancial &row) {
    return row.name;
}

// The studio's bookkeeping, and the rows of its reports.
struct StudioBooks : virtual Notifier {
    using TotalsPtr = std::shared_ptr<BLTotals>;
    using CustomerFinancialPtr = std::shared_ptr<CustomerFinancial>;

    RecordCollection<LedgerEntry> ledgerEntries{*this, "ledgerEntries"};
    RecordCollection<LedgerEntryType> ledgerEntryTypes{*this, "ledgerEntryTypes"};
    RecordCollection<Account> ledgerAccounts{*this, "ledgerAccounts"};
    RecordCollection<LedgerCategory> ledgerCategories{*this, "ledgerCategories"};
    RecordCollection<MetaLedgerCategory> metaLedgerCategories{*this, "metaLedgerCategories"};
    RecordCollection<LedgerPerson> ledgerPeople{*this, "ledgerPeople"};
    RecordCollection<TaxProfile> taxProfiles{*this, "taxProfiles"};
    RecordCollection<CreditCardType> creditCardTypes{*this, "creditCardTypes"};
    Observable<QStringList> creditCards{
        *this, "creditCards", {"Visa", "Mastercard", "Discover", "American Express"}};

    // These rows are held as plain Record, so their key is the ID that the general keyOf reads.
    RecordCollection<Record> sessionReportInfo{*this, "sessionReportInfo"};
    RecordCollection<Record> sessionSalesReportInfo{*this, "sessionSalesReportInfo"};
    // Keyed by name through the overload above. Several rows may have the same name, and addAmount
    // changes them all.
    RecordCollection<CustomerFinancial> peopleWhoOwe{*this, "peopleWhoOwe"};
    RecordCollection<CustomerFinancial> peopleWhoSpend{*this, "peopleWhoSpend"};
    // Starts with an empty object instead of null, so readers can use the totals before a report
    // has been loaded.
    Observable<TotalsPtr> bottomLineReportInfo{*this, "bottomLineReportInfo", std::make_shared<BLTotals>()};
    // Kept apart from bottomLineReportInfo. Replace it through
    // updateCurrentBottomLineReportInfoColl, because a direct assignment doesn't call
    // updateOverviewGraph.
    Observable<TotalsPtr> currentBottomLineReportInfo{*this, "currentBottomLineReportInfo",
                                                      std::make_shared<BLTotals>()};
    // Called when the current totals were replaced.
    Observable<Hook> updateOverviewGraph{*this, "updateOverviewGraph"};

    ReplaceAll<LedgerEntry> updateLedgerEntryColl{ledgerEntries};
    LastIndex<LedgerEntry> getLedgerEntryIndex{ledgerEntries};
    LastIndexByID<LedgerEntry> getLedgerEntryIndexByID{ledgerEntries};
    RemovePage<LedgerEntry> removeLimitedLedgerEntry{ledgerEntries};
    // An entry that isn't there yet is appended.
    void updateLedgerEntry(const LedgerEntryPtr &entry);
    // Puts each entry in the place of the first match, or appends it. A positive localID decides
    // the match, otherwise the key does.
    void addLedgerEntry(QList<LedgerEntryPtr> entries);

    ReplaceAll<LedgerEntryType> updateLedgerEntryTypeColl{ledgerEntryTypes};
    LastIndex<LedgerEntryType> getLedgerEntryTypeIndex{ledgerEntryTypes};
    Update<LedgerEntryType> updateLedgerEntryType{ledgerEntryTypes};
    LastByName<LedgerEntryType> getLedgerEntryTypeByName{ledgerEntryTypes};
    // The names in the order of the list, with repeated names kept, so a place in the result is
    // also the place of the type in ledgerEntryTypes.
    QStringList getLedgerEntryTypeCBValues() const;

    ReplaceAll<Account> updateLedgerAccountColl{ledgerAccounts};
    LastIndex<Account> getLedgerAccountIndex{ledgerAccounts};
    // Looks from the front, where getLedgerAccountIndex looks from the back. The two differ only
    // if the list holds an ID more than once.
    FirstIndex<Account> getAccountIndex{ledgerAccounts};
    Update<Account> updateAccount{ledgerAccounts};
    FirstByName<Account> getAccountByName{ledgerAccounts};

    ReplaceAll<LedgerCategory> updateLedgerCategoryColl{ledgerCategories};
    LastIndex<LedgerCategory> getLedgerCategoryIndex{ledgerCategories};
    Update<LedgerCategory> updateLedgerCategory{ledgerCategories};

    // One account and one category are the default for payments. An update takes the mark from all others.
    void updateAccountPaymentDefault(int accountID) { clearPaymentDefault(ledgerAccounts, accountID); }
    // The first marked account, or null when none is marked, so callers have to check the result.
    AccountPtr getPaymentDefaultAccount() const {
        return ledgerAccounts.firstWhere(ledgerAccounts.has(&Account::paymentDefault, true));
    }
    // Only takes marks away. The category with this ID keeps the mark it has, so whoever makes it
    // the default must also set paymentDefault on it.
    void updateLedgerCategoryPaymentDefault(int ledgerCategoryID) {
        clearPaymentDefault(ledgerCategories, ledgerCategoryID);
    }
    // Null when no category is marked; if several are, the first in the list counts.
    LedgerCategoryPtr getPaymentDefaultLedgerCategory() const {
        return ledgerCategories.firstWhere(ledgerCategories.has(&LedgerCategory::paymentDefault, true));
    }

    ReplaceAll<MetaLedgerCategory> updateMetaLedgerCategoryColl{metaLedgerCategories};
    LastIndex<MetaLedgerCategory> getMetaLedgerCategoryIndex{metaLedgerCategories};
    Update<MetaLedgerCategory> updateMetaLedgerCategory{metaLedgerCategories};

    ReplaceAll<LedgerPerson> updateLedgerPersonColl{ledgerPeople};
    LastIndex<LedgerPerson> getLedgerPersonIndex{ledgerPeople};
    Update<LedgerPerson> updateLedgerPerson{ledgerPeople};
    // Leaves the list alone when a person with the same ID is already there, unlike the plain
    // Append that tax profiles use.
    AppendNew<LedgerPerson> addLedgerPerson{ledgerPeople};

    ReplaceAll<TaxProfile> updateTaxProfilesColl{taxProfiles};
    LastIndex<TaxProfile> getTaxProfileIndex{taxProfiles};
    LastIndexByID<TaxProfile> getTaxProfileIndexByID{taxProfiles};
    Update<TaxProfile> updateTaxProfile{taxProfiles};
    Append<TaxProfile> addTaxProfile{taxProfiles};

    ReplaceAll<CreditCardType> updateCreditCardTypeColl{creditCardTypes};
    FirstIndex<CreditCardType> getCreditCardTypeIndex{creditCardTypes};
    FirstIndexByName<CreditCardType> getCreditCardTypeByName{creditCardTypes}; // its place

    ReplaceAll<Record> updateSessionReportInfoColl{sessionReportInfo};
    ReplaceAll<Record> updateSessionSalesReportInfoColl{sessionSalesReportInfo};
    ReplaceAll<CustomerFinancial> updatePeopleWhoOweColl{peopleWhoOwe};
    ReplaceAll<CustomerFinancial> updatePeopleWhoSpendColl{peopleWhoSpend};
    // Add the row's amount to the rows of that name, or take it off.
    void updateIndividualPeopleWhoOwe(const CustomerFinancialPtr &row, bool subtract = false) {
        // The row is dereferenced here and must not be null. Its name selects the rows to change,
        // and the row itself isn't added to the list.
        addAmount(peopleWhoOwe, *row, subtract);
    }
    void updateIndividualPeopleWhoSpend(const CustomerFinancialPtr &row, bool subtract = false) {
        addAmount(peopleWhoSpend, *row, subtract);
    }
    // Only stores the totals; the graph's hook belongs to the current totals.
    void updateBottomLineReportInfoColl(const TotalsPtr &totals) { bottomLineReportInfo = totals; }
    void updateCurrentBottomLineReportInfoColl(const TotalsPtr &totals);

private:
    // Changes the records in place, so others who hold the same records see it too. With 2 marked
    // among the IDs 1, 2 and 3, a call for 3 leaves none marked until 3 gets its mark. An ID that
    // isn't in the list clears them all.
    static void clearPaymentDefault(const auto &list, int otherThan) {
        for (const auto &entry : *list)
            if (entry->getID() != otherThan)
                entry->paymentDefault = false;
    }
    // The rows can be const because only the records behind the pointers change, not the list.
    static void addAmount(const RecordCollection<CustomerFinancial> &rows, const CustomerFinancial &row,
                          bool subtract);
};

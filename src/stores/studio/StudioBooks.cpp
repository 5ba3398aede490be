/*
 * Changes ledger entries and report amounts where a single call to a collection isn't enough.
 * Ledger entries are matched first and appended when nothing matches, while amounts are written
 * into the records that the lists already hold.
 */
#include "stores/studio/StudioBooks.h"

#include "records/tools/Decimal.h"

void StudioBooks::updateLedgerEntry(const LedgerEntryPtr &entry) {
    if (entry && !ledgerEntries.update(entry))
        ledgerEntries.append(entry);
}

// Each entry is placed before the next one is looked up, so of two new entries with localID 5 the
// first is appended and the second takes its place. Entries must not be null.
void StudioBooks::addLedgerEntry(QList<LedgerEntryPtr> entries) {
    for (const LedgerEntryPtr &entry : std::as_const(entries))
        ledgerEntries.putAt(entry->localID > 0 ? ledgerEntries.firstIndexWhere(
                                                     ledgerEntries.has(&LedgerEntry::localID, entry->localID))
                                               : ledgerEntries.firstIndex(entry),
                            entry);
}

QStringList StudioBooks::getLedgerEntryTypeCBValues() const {
    QStringList names;
    for (const LedgerEntryTypePtr &type : *ledgerEntryTypes)
        names.append(type->name);
    return names;
}

void StudioBooks::updateCurrentBottomLineReportInfoColl(const TotalsPtr &totals) {
    // The totals go in first, so that the hook finds the new ones.
    currentBottomLineReportInfo = totals;
    updateOverviewGraph.get()();
}

void StudioBooks::addAmount(const RecordCollection<CustomerFinancial> &rows, const CustomerFinancial &row,
                            bool subtract) {
    const Decimal amount(subtract ? -row.amount : row.amount);
    // Rows share the name as their key, so each of them changes: 100.10 less 20.05 becomes 80.05.
    // A name that isn't listed changes nothing.
    for (const CustomerFinancialPtr &known : rows.where(rows.hasKey(row.name)))
        known->amount = Decimal(known->amount).add(amount).numberValue();
}

/*
 * Hands the ten financial records to the shared round-trip checks, each with its element name and
 * a factory. A record that is missing from this list isn't covered by them, so a new one needs a
 * row here.
 */
#include "records/RoundTrip.h"
#include "records/financial/Account.h"
#include "records/financial/CreditCard.h"
#include "records/financial/CreditCardType.h"
#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerCategory.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"
#include "records/financial/LedgerPerson.h"
#include "records/financial/MetaLedgerCategory.h"
#include "records/financial/TaxProfile.h"

// CreditCard and CreditCardType are given without a table, the other eight with theirs. Invoice
// lines belong to jtblinvoiceproduct, whose prefix differs from the rest.
ROUND_TRIPS(Financial, {"Account", makeRecord<Account>, "tblaccounts"},
            {"CreditCard", makeRecord<CreditCard>}, {"CreditCardType", makeRecord<CreditCardType>},
            {"Invoice", makeRecord<Invoice>, "tblinvoices"},
            {"InvoiceProduct", makeRecord<InvoiceProduct>, "jtblinvoiceproduct"},
            {"LedgerCategory", makeRecord<LedgerCategory>, "tblledgercategories"},
            {"LedgerEntry", makeRecord<LedgerEntry>, "tblledgerentries"},
            {"LedgerEntryType", makeRecord<LedgerEntryType>, "tblledgerentrytypes"},
            {"LedgerPerson", makeRecord<LedgerPerson>, "tblledgerpersons"},
            {"MetaLedgerCategory", makeRecord<MetaLedgerCategory>, "tblmetaledgercategories"},
            {"TaxProfile", makeRecord<TaxProfile>, "tbltaxprofiles"});

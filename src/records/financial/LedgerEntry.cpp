/*
 * Turns one movement of money into the forms the rest of the program needs: a database and XML
 * record, lines for four kinds of export file, and rows for two reports. The exports share small
 * helpers that choose the name, category, type and memo and fill in for missing values. Money
 * leaves through signedAmount in every export, so the sign follows from amount and forRevenue
 * together, and setTypedAmount is the way back from a signed figure to the stored one. Payer names
 * come from the person or from the free text personOther, and keepUnedited looks after both when a
 * stored version is merged in.
 */
#include "records/financial/LedgerEntry.h"

#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/financial/Account.h"
#include "records/financial/CreditCard.h"
#include "records/financial/ExportText.h"
#include "records/financial/Invoice.h"
#include "records/financial/LedgerCategory.h"
#include "records/financial/LedgerEntryType.h"
#include "records/financial/LedgerPerson.h"
#include "records/financial/TaxProfile.h"
#include "records/global/Studio.h"
#include "records/reports/DepositReport.h"
#include "records/reports/PaymentSalesTaxReport.h"

using Entry = LedgerEntry;

const RecordTable &Entry::describe() {
    // Rules shared by the five fields that hold a whole record: its type name serves as the
    // element name in place of the field's own.
    static const auto element = [](const char *name) {
        return FieldRules{.element = name, .replaces = true, .around = "[]"};
    };
    // The member forRevenue goes by the field name "isRevenue" but by the element name
    // "forRevenue", so the lists below must say "isRevenue". Those lists refer to fields by
    // string, and a misspelt name gets past the compiler. Column names have to match the database
    // letter by letter, including the small l in "LedgerEntrylastModifiedOn". creditCardObj has an
    // element but no column.
    static const RecordTable table{
        .name = "LedgerEntry",
        .fields =
            {
                {&Entry::localID, "localID"},
                {&Entry::localModifiedBy, "localModifiedBy", "LedgerEntryLocalLastModifiedBy"},
                {&Entry::localModifiedOn, "localModifiedOn", "LedgerEntryLocalLastModifiedOn"},
                {&Entry::localDeletedOn, "localDeletedOn", "LedgerEntryLocalDeletedOn"},
                {&Entry::lastSentSynch, "lastSentSynch", "LedgerEntryLastSentSynch"},
                {&Entry::lastReceivedSynch, "lastReceivedSynch", "LedgerEntryLastReceivedSynch"},
                {&Entry::syncedWithServer, "syncedWithServer"},
                {&Entry::deletedOn, "deletedOn", "LedgerEntryDeletedOn"},
                {&Entry::entryID, "entryID", "LedgerEntryID"},
                {&Entry::dateOccurred, "dateOccurred", "LedgerEntryDateOccurred"},
                {&Entry::forRevenue,
                 "isRevenue",
                 "LedgerEntryIsRevenue",
                 Xml::InOut,
                 {.element = "forRevenue"}},
                {&Entry::amount, "amount", "LedgerEntryAmount"},
                {&Entry::checkNumber, "checkNumber", "LedgerEntryCheckNumber"},
                {&Entry::creditCard, "creditCard", "LedgerEntryCreditCardType"},
                {&Entry::note, "note", "LedgerEntryNote"},
                {&Entry::quantity, "quantity", "LedgerEntryQuantity"},
                {&Entry::forInvoice, "forInvoice", "LedgerEntryForInvoice"},
                {&Entry::uncollectable,
                 "uncollectable",
                 "LedgerEntryUncollectable",
                 Xml::InOut,
                 {.keepUnlessSaid = true}},
                {&Entry::personOther, "personOther", "PersonOther", Xml::InOut, {.around = "[]"}},
                {&Entry::modifiedBy, "modifiedBy", "LedgerEntryLastModifiedBy"},
                {&Entry::modifiedOn, "modifiedOn", "LedgerEntrylastModifiedOn"},
                {&Entry::alertFired, "alertFired"},
                {&Entry::reconciled, "reconciled", "LedgerEntryReconciled"},
                {&Entry::entryIsSplit,
                 "entryIsSplit",
                 "LedgerEntryIsSplit",
                 Xml::InOut,
                 {.anyNonZero = true}},
                {&Entry::splitParentID,
                 "splitParentID",
                 "LedgerEntryParentID",
                 Xml::InOut,
                 {.refersTo = "LedgerEntry"}},
                {&Entry::entryReceived, "entryReceived", "LedgerEntryReceived"},
                {&Entry::entryTypeName, "entryTypeName", "LedgerEntryType"},
                {&Entry::entryType, "entryType", "LedgerEntryTypeID", Xml::InOut, element("LedgerEntryType")},
                {&Entry::category, "category", "LedgerCategoryID", Xml::InOut, element("LedgerCategory")},
                {&Entry::account, "account", "AccountID", Xml::InOut, element("Account")},
                {&Entry::person, "person", "PersonID", Xml::InOut, element("LedgerPerson")},
                {&Entry::creditCardObj, "creditCardObj", nullptr, Xml::InOut, element("CreditCard")},
                {&Entry::invoice, "invoice", "InvoiceID", Xml::No, {.around = "[]"}},
                {&Entry::paymentTransfered, "paymentTransfered", "LedgerEntryStatus", Xml::No},
                {&Entry::paymentPlan, "paymentPlan", "IsPaymentPlan", Xml::No},
                {&Entry::paymentPlanDeadline, "paymentPlanDeadline", "PaymentPlanDeadline", Xml::No},
                {&Entry::paymentPlanNotifiedOn, "paymentPlanNotifiedOn", "PaymentPlanNotifiedOn", Xml::No},
                {&Entry::creditCardProcessed, "creditCardProcessed", nullptr, Xml::No},
                {&Entry::balance, "balance", nullptr, Xml::No},
                {&Entry::fees, "fees", nullptr, Xml::No},
                {&Entry::errorCode, "errorCode", nullptr, Xml::No},
                {&Entry::studio, "studio", nullptr, Xml::No},
            },
        .text = {"entryID",       "dateOccurred",  "isRevenue",     "entryType",
                 "entryTypeName", "category",      "account",       "amount",
                 "checkNumber",   "creditCard",    "creditCardObj", "creditCardProcessed",
                 "note",          "person",        "personOther",   "quantity",
                 "forInvoice",    "uncollectable", "invoice",       "modifiedBy",
                 "modifiedOn",    "errorCode"},
        .few = {"entryID",    "dateOccurred", "isRevenue",  "amount",        "checkNumber",   "creditCard",
                "note",       "quantity",     "forInvoice", "uncollectable", "personOther",   "modifiedBy",
                "modifiedOn", "alertFired",   "reconciled", "entryIsSplit",  "splitParentID", "entryReceived",
                "entryType",  "category",     "account",    "person"},
        .id = &Entry::entryID,
        .localID = &Entry::localID,
        .knownBy = {"dateOccurred", "amount", "isRevenue", "checkNumber"},
        .knownInBackupBy = {"dateOccurred", "isRevenue"}, // its amount may have been corrected
        .isPart = true,
        .idAttribute = false,
        .textBrackets = "()",
    };
    return table;
}

void Entry::fromDB(const SqlRow &row, const std::shared_ptr<Studio> &owner) {
    // The row is read first, because the studio is then given to the parts joined from it.
    fromDB(row);
    // Without an owner the studios stay as the read left them. The credit card is not given one.
    if (owner)
        studio = account->studio = category->studio = entryType->studio = person->studio = owner;
}

// Lets the base class merge the stored record into this one, then puts back a payer who was chosen
// here. Both records must be ledger entries, since the casts do not check.
bool Entry::keepUnedited(const Record &read, const Record &stored, const Record *sent) {
    const auto &before = static_cast<const Entry &>(read), &theirs = static_cast<const Entry &>(stored);
    // Copied before the base class runs, as it may replace both the person and the text.
    const LedgerPersonPtr payer = person;
    const QString other = personOther;
    const bool keepsSum = Record::keepUnedited(read, stored, sent);
    // The service may send the one before once more, as a mere name.
    const bool isChosenHere = !payer->name.isEmpty() && payer->name != before.payerName();
    // The choice wins if the merge left the person alone or if the stored payer is still the
    // earlier one. Read "Ann", chosen "Bob", stored "Ann": Bob stays. If the stored record says
    // "Carl" and the merge took him, Carl stays. The text is put back along with the person, so
    // that the two belong together.
    if (isChosenHere && (person.get() == payer || theirs.payerName() == before.payerName())) {
        person = payer;
        personOther = other;
    }
    return keepsSum;
}

// Empty when neither the person nor the text names anyone.
QString Entry::payerName() const {
    return person->name.isEmpty() ? personOther : person->name;
}

void Entry::setTypedAmount(double typed) {
    // isRefund looks at the old amount, so this must come before amount is set. For a revenue
    // entry of -50, typing 50 or -50 both give -50. A typed minus is kept in any case, so it turns
    // a payment into a refund.
    const double received = isRefund() && typed > 0 ? -typed : typed;
    // For money out the sign is turned round: an entry of 30 typed as 30 becomes -30 received and
    // is stored as 30. Subtracting from 0 keeps a typed 0 from becoming a negative zero, as a
    // plain minus would make it.
    amount = forRevenue ? received : 0 - received;
}

void Entry::setPickedDay(qint64 day) {
    constexpr qint64 Minute = 60000;
    // Only what is below a full minute comes from the old time; the hour and minute come from day.
    // With day 180500 and an old time of 65250 the result is 180000 + 5250 = 185250. Text that is
    // no number counts as 0.
    dateOccurred = QString::number(day - day % Minute + dateOccurred.toLongLong() % Minute);
}

QString Entry::toSimpleString() const {
    // A copy, so the shared table keeps its own list.
    QByteArrayList names = table().text;
    names.removeOne("invoice");
    // alertFired is not in the table's text list and is added here, right behind the date.
    names.insert(names.indexOf("dateOccurred") + 1, "alertFired");
    return textWith(names);
}

namespace {

QString shortDate(const Entry &entry) {
    return exportText::localTime(entry.dateOccurred).toString(QStringLiteral("M/d/yyyy"));
}

QString getFlatDateString(const Entry &entry) {
    return exportText::localTime(entry.dateOccurred).toString(QStringLiteral("yyyyMMddHHmmss"));
}

// The person counts only with an ID above zero; otherwise the free text is used. The literal words
// "null" and "null null" are taken for a missing name and give a single space, while an empty name
// is passed on as it is.
QString getTrxName(const Entry &entry) {
    const QString name = entry.person->ledgerPersonID > 0 ? entry.person->name : entry.personOther;
    const bool isMissing = name == QLatin1String("null") || name == QLatin1String("null null");
    return isMissing ? QStringLiteral(" ") : name;
}

QString getTrxCategory(const Entry &entry) {
    const QString &name = entry.category->name;
    const bool isMissing = name.isEmpty() || name == QLatin1String(" ") || name == QLatin1String("null");
    return isMissing ? QStringLiteral("Unspecified") : name;
}

// An account without an ID above zero has no type here and so ends as a general journal entry, as
// does any type not named below. For the others forRevenue decides, not the sign of the amount, so
// a refunded deposit is still "DEP".
QString getTrxType(const Entry &entry) {
    const QString type = entry.account->accountID > 0 ? entry.account->type : QString();
    if (type == QLatin1String("Bank") || type == QLatin1String("Cash"))
        return entry.forRevenue ? QStringLiteral("DEP") : QStringLiteral("CHK");
    if (type == QLatin1String("CCard"))
        return entry.forRevenue ? QStringLiteral("CC") : QStringLiteral("CC CRED");
    return QStringLiteral("GENERAL JOURNAL");
}

// The user's own text: the whole note, or a part of it when the note is a document.
QString memo(const Entry &entry) {
    const XmlDocument document = XmlDocument::parse(entry.note);
    const XmlElement notes = document.root().child("notes");
    // Exactly one "notes" element under the root makes the note a document. With none or several,
    // the note is exported whole.
    const bool isDocument = notes && !notes.next_sibling("notes");
    return exportText::oneLine(isDocument ? xml::text(notes) : entry.note);
}

QString lines(const QStringList &texts) {
    // The last line gets its line end too, so that entries can be written one after another.
    return texts.join(QLatin1String("\r\n")) + QLatin1String("\r\n");
}

} // namespace

QString Entry::toOFX() const {
    // Serves as both the posting date and the FITID. It goes down to the second, so the seconds
    // kept by setPickedDay also keep the IDs of one minute's entries apart.
    const QString date = getFlatDateString(*this);
    return lines({QStringLiteral("<STMTTRN>"),
                  QLatin1String("<TRNTYPE>") + (forRevenue ? QLatin1String("DEP") : QLatin1String("POS")),
                  QLatin1String("<DTPOSTED>") + date,
                  QLatin1String("<TRNAMT>") + numbers::toText(signedAmount()),
                  QLatin1String("<FITID>") + date, QLatin1String("<NAME>") + getTrxName(*this),
                  QStringLiteral("</STMTTRN>")});
}

// Writes a transaction row and a split row, with tabs between the cells, and a closing ENDTRNS.
// The split carries the opposite amount, so the two cancel out: 25 on the account stands against
// -25 on the category.
QString Entry::toIIF() const {
    const QString type = getTrxType(*this), date = shortDate(*this);
    const double amount = signedAmount();
    const QStringList entry{QStringLiteral("TRNS"),
                            QString::number(entryID),
                            type,
                            date,
                            account->accountID == 0 ? QStringLiteral(" ") : account->name,
                            getTrxName(*this),
                            numbers::toText(amount),
                            checkNumber,
                            memo(*this)};
    // The empty cells hold the places of name, check number and the rest, so that the columns stay
    // in step.
    const QStringList split{QStringLiteral("SPL"),
                            QStringLiteral("1"),
                            type,
                            date,
                            getTrxCategory(*this),
                            {},
                            numbers::toText(-amount),
                            {},
                            {},
                            {}};
    return lines({entry.join(u'\t'), split.join(u'\t'), QStringLiteral("ENDTRNS")});
}

// The payer comes from payerName, not from getTrxName, so a missing one leaves the last cell empty
// instead of a space.
QString Entry::toCSV() const {
    return lines(
        {QStringList{shortDate(*this), getTrxCategory(*this), numbers::toText(signedAmount()), payerName()}
             .join(u',')});
}

// The first letter of each line says what it holds, and "^" ends the record, so it must stay last.
QString Entry::toQIF() const {
    return lines({u'D' + shortDate(*this), u'T' + numbers::toText(signedAmount()), u'N' + checkNumber,
                  u'P' + getTrxName(*this), u'M' + getTrxCategory(*this), QStringLiteral("^")});
}

DepositReport Entry::toDepositReport() const {
    DepositReport row;
    row.amount = amount;
    // Held here so that the invoice is looked up once and stays alive while the row is filled.
    const InvoicePtr paid = invoice;
    row.customer = payerName();
    // With neither person nor text, the customer of the invoice stands in.
    if (row.customer.isEmpty())
        row.customer = paid->customer->nameForSorting();
    const qint64 date = numbers::toInt64(dateOccurred.toStdString());
    row.date = static_cast<double>(date);
    row.formatDate = exportText::localDate(date);
    row.invoiceNumber = paid->invoiceNumber;
    row.paymentType = entryType->name;
    // The kind of payment is told by the exact name of its type. Any other name leaves
    // paymentDetail as the row was created with it.
    if (row.paymentType == QLatin1String("Check"))
        row.paymentDetail = checkNumber;
    else if (row.paymentType == QLatin1String("Credit Card"))
        row.paymentDetail = creditCard;
    return row;
}

PaymentSalesTaxReport Entry::toPaymentSalesTaxReport() const {
    PaymentSalesTaxReport row;
    const InvoicePtr paid = invoice;
    row.invoice = paid;
    row.invoiceID = paid->invoiceID;
    row.invoiceNumber = paid->invoiceNumber;
    row.orderDate = numbers::toDouble(paid->orderDate.toStdString());
    row.paymentDate = numbers::toDouble(dateOccurred.toStdString());
    copyTaxes(*paid, row);
    row.forRevenue = forRevenue;
    // Negative for a refund.
    row.paymentAmount = signedAmount();
    // Persons without a name may have come as ", ".
    const bool isNamed =
        person->ledgerPersonID > 0 && !person->name.isEmpty() && person->name != QLatin1String(", ");
    // The fallback is the customer name on the invoice; unlike in payerName, personOther is not
    // asked.
    row.customerName = isNamed ? person->name : paid->customerName;
    row.dateReceived = static_cast<double>(entryReceived);
    return row;
}

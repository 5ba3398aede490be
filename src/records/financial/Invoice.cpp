#include "records/financial/Invoice.h"

#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/calendar/Session.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"
#include "records/global/Studio.h"

#include <algorithm>

const RecordTable &Invoice::describe() {
    static const FieldRules sum{.together = true};
    static const RecordTable table{
        .name = "Invoice",
        .fields =
            {
                {&Invoice::syncID, "syncID", "SyncUniqueID", Xml::No},
                {&Invoice::localID, "localID"},
                {&Invoice::localModifiedBy, "localModifiedBy", "InvoiceLocalLastModifiedBy"},
                {&Invoice::localModifiedOn, "localModifiedOn", "InvoiceLocalLastModifiedOn"},
                {&Invoice::localDeletedOn, "localDeletedOn", "InvoiceLocalDeletedOn"},
                {&Invoice::lastSentSynch, "lastSentSynch", "InvoiceLastSentSynch"},
                {&Invoice::lastReceivedSynch, "lastReceivedSynch", "InvoiceLastReceivedSynch"},
                {&Invoice::syncedWithServer, "syncedWithServer"},
                {&Invoice::deletedOn, "deletedOn", "InvoiceDeletedOn"},
                {&Invoice::invoiceNumber, "invoiceNumber", "InvoiceNumber", Xml::InOut, {.given = true}},
                {&Invoice::invoiceID, "invoiceID", "InvoiceID"},
                {&Invoice::orderDate, "orderDate", "OrderDate"},
                {&Invoice::dueDate, "dueDate", "DueDate"},
                {&Invoice::total, "total", "InvoiceTotal", Xml::InOut, sum},
                {&Invoice::onLocation, "onLocation"},
                {&Invoice::outstandingPayments, "outstandingPayments"},
                {&Invoice::discount, "discount", "InvoiceDiscount", Xml::InOut, sum},
                {&Invoice::discountType, "discountType", "InvoiceDiscountType", Xml::InOut, sum},
                {&Invoice::shipping, "shipping", "InvoiceShipping", Xml::InOut, sum},
                {&Invoice::salesTax, "salesTax", "InvoiceSalesTax", Xml::InOut, sum},
                {&Invoice::balance, "balance", nullptr, Xml::Out},
                {&Invoice::note, "note", "InvoiceNote"},
                {&Invoice::albumName, "albumName", "InvoiceAlbumName"},
                {&Invoice::salesGallery, "salesGallery", "InvoiceSalesGallery"},
                {&Invoice::includeDueDate,
                 "includeDueDate",
                 "InvoiceIncludeDueDate",
                 Xml::InOut,
                 {.numberFlag = true}},
                {&Invoice::dueDateText, "dueDateText"},
                {&Invoice::pointOfSaleSource, "pointOfSaleSource", "InvoiceFromOnlineGallery"},
                {&Invoice::customer,
                 "customer",
                 "CustomerID",
                 Xml::InOut,
                 {.element = "User", .replaces = true, .around = "()", .onlyID = true}},
                {&Invoice::dueDateSession,
                 "dueDateSession",
                 "InvoiceDueDateSessionID",
                 Xml::In,
                 {.replaces = true, .around = "()", .onlyID = true}},
                {&Invoice::firstTaxName, "firstTaxName", "FirstTaxName", Xml::InOut, sum},
                {&Invoice::firstTaxValue, "firstTaxValue", "FirstTaxValue", Xml::InOut, sum},
                {&Invoice::secondTaxName, "secondTaxName", "SecondTaxName", Xml::InOut, sum},
                {&Invoice::secondTaxValue, "secondTaxValue", "SecondTaxValue", Xml::InOut, sum},
                {&Invoice::thirdTaxName, "thirdTaxName", "ThirdTaxName", Xml::InOut, sum},
                {&Invoice::thirdTaxValue, "thirdTaxValue", "ThirdTaxValue", Xml::InOut, sum},
                {&Invoice::piggyFirstSecond, "piggyFirstSecond", "PiggyFirstSecond", Xml::InOut, sum},
                {&Invoice::piggySecondThird, "piggySecondThird", "PiggySecondThird", Xml::InOut, sum},
                {&Invoice::completed, "completed", "InvoiceCompleted"},
                {&Invoice::internalNote, "internalNote", "InvoiceInternalNote"},
                {&Invoice::estimate, "estimate", "InvoiceIsEstimate"},
                {&Invoice::studio, "studio", nullptr, Xml::InOut, {.element = "Studio"}},
                {&Invoice::modifiedBy, "modifiedBy", "InvoiceLastModifiedBy"},
                {&Invoice::modifiedOn, "modifiedOn", "InvoiceLastModifiedOn"},
                {&Invoice::products,
                 "products",
                 nullptr,
                 Xml::InOut,
                 {.element = "InvoiceProducts", .replaces = true, .together = true}},
                {&Invoice::payments,
                 "payments",
                 nullptr,
                 Xml::InOut,
                 {.element = "LedgerEntries", .replaces = true}},
                {&Invoice::sessions, "sessions", nullptr, Xml::In, {.element = "Sessions", .replaces = true}},
                {"Sessions", nullptr,
                 [](const Record &record, XmlElement element) {
                     for (const auto &session : static_cast<const Invoice &>(record).sessions)
                         if (session->sessionID != 0)
                             session->addXML(element);
                 }},
                {&Invoice::employees,
                 "employees",
                 nullptr,
                 Xml::InOut,
                 {.element = "Employees", .replaces = true, .entry = "employeeID", .refersTo = "User"}},
                {&Invoice::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"invoiceID",         "invoiceNumber",  "customer",
                 "orderDate",         "dueDate",        "total",
                 "discount",          "shipping",       "salesTax",
                 "balance",           "note",           "internalNote",
                 "sessions",          "products",       "payments",
                 "pointOfSaleSource", "dueDateSession", "outstandingPayments",
                 "modifiedBy",        "modifiedOn",     "errorCode"},
        .id = &Invoice::invoiceID,
        .localID = &Invoice::localID,
        .knownBy = {"orderDate"},
    };
    return table;
}

Invoice::Invoice() {
    dueDateSession->sessionID = Session::None;
}

// Its lines keep the time at which they were added.
bool Invoice::sharesPart(const Record &other) const {
    const auto &lines = static_cast<const Invoice &>(other).products;
    return std::ranges::any_of(products, [&](const InvoiceProductPtr &line) {
        const int added = line->invoiceProductParentID;
        return added != 0 &&
               std::ranges::find(lines, added, &InvoiceProduct::invoiceProductParentID) != lines.end();
    });
}

void Invoice::setCustomer(const std::shared_ptr<User> &client) {
    customer = client;
    customerName = customer->nameForSorting();
}

void Invoice::readXMLData(XmlElement element) {
    if (!element)
        return;
    Record::readXMLData(element);
    setCustomer(customer);
    if (xml::text(element.child("includeDueDate")) == QLatin1String("true"))
        includeDueDate = true;
    dueDateSession->readXMLData(element.child("pickupDateSession").child("Session"));

    dueDateSession->setStudio(studio);
    for (const auto &session : sessions)
        session->setStudio(studio);
    for (const auto &line : products)
        line->studio = studio;
    for (const auto &payment : payments) {
        payment->studio = payment->entryType->studio = studio;
        payment->invoice = weak_from_this();
    }
    balance = calcBalance();
}

XmlElement Invoice::addXML(XmlElement parent) const {
    XmlElement element = Record::addXML(parent);
    element.insert_move_after(dueDateSession->addDueDateXML(element), element.child("User"));
    return element;
}

XmlDocument Invoice::toXML(bool withCustomerNotes) const {
    XmlDocument document = Record::toXML();
    if (!withCustomerNotes)
        document.root().child("User").child("notes").remove_children();
    return document;
}

namespace {

template <class R>
QStringList textsOf(const QList<std::shared_ptr<R>> &records) {
    QStringList texts;
    for (const auto &record : records)
        texts.append(record->toString());
    return texts;
}

} // namespace

QString Invoice::toString() const {
    QString text = Record::toString() + textsOf(products).join(QString()) + textsOf(sessions).join(QString());
    for (const auto &payment : payments)
        text += payment->toSimpleString();
    return text;
}

QString Invoice::getProductsString() const {
    return textsOf(products).join(QLatin1String(", "));
}

QString Invoice::getSessionsString() const {
    return textsOf(sessions).join(QLatin1String(", "));
}

#pragma once

#include "records/Lazy.h"
#include "records/Record.h"
#include "records/Reference.h"

struct Account;
struct CreditCard;
struct DepositReport;
struct Invoice;
struct LedgerCategory;
struct LedgerEntryType;
struct LedgerPerson;
struct PaymentSalesTaxReport;
struct Studio;

// One movement of money in the studio's books: a payment or refund of an invoice, an income or an expense.
struct LedgerEntry : RecordOf<LedgerEntry> {
    static const RecordTable &describe();

    using Record::fromDB;
    // Also gives the studio to the entry and to what the row joins to it.
    void fromDB(const SqlRow &row, const std::shared_ptr<Studio> &owner);

    // Who paid or was paid, whether he is a person or only a text.
    QString payerName() const;
    // Whoever was chosen here stays, without the name of the one before.
    bool keepUnedited(const Record &read, const Record &stored, const Record *sent = nullptr) override;

    // The text form without the invoice, whose own text form shows its payments.
    QString toSimpleString() const;

    // Above zero for money in, below for money out.
    double signedAmount() const { return forRevenue ? amount : -amount; }
    bool isRefund() const { return forRevenue ? amount < 0 : amount >= 0; }
    // Takes what a person makes of the signed amount: a refund stays one, with its minus and without.
    void setTypedAmount(double typed);
    // Takes another day, in milliseconds since 1970, and keeps the seconds: they tell payments of one day
    // apart.
    void setPickedDay(qint64 day);

    // The entry's part of an export file.
    QString toOFX() const;
    QString toIIF() const;
    QString toCSV() const;
    QString toQIF() const;

    DepositReport toDepositReport() const;
    PaymentSalesTaxReport toPaymentSalesTaxReport() const;

    int localID = 0;
    int entryID = 0;
    QString dateOccurred;    // the decimal text of milliseconds since 1970
    bool forRevenue = false; // money in; otherwise money out
    QString entryTypeName;   // the payment method's name as it was then
    double amount = 0;       // never negative
    QString checkNumber;
    QString creditCard; // the kind of card
    bool creditCardProcessed = false;
    QString note;
    QString personOther; // who paid or was paid, where there is no person; or a text beside that
    double quantity = -1;
    bool forInvoice = false;
    bool uncollectable = false;
    bool alertFired = false;
    bool reconciled = false;
    bool entryIsSplit = false;
    int splitParentID = 0;
    qint64 entryReceived = 0;
    bool paymentTransfered = false;
    bool paymentPlan = false; // an instalment that is due, not money received
    qint64 paymentPlanDeadline = 0;
    qint64 paymentPlanNotifiedOn = 0;
    QString balance; // of the account after the entry
    int fees = 0;
    Lazy<Studio> studio;
    Lazy<LedgerEntryType> entryType;
    Lazy<LedgerCategory> category;
    Lazy<Account> account;
    Lazy<CreditCard> creditCardObj;
    Lazy<LedgerPerson> person;
    Reference<Invoice> invoice; // the invoice paid; ID 0 for none
};

using LedgerEntryPtr = std::shared_ptr<LedgerEntry>;

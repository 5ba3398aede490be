/*
 * Follows sales through the device's database: an invoice is saved with its lines, sessions,
 * employees, payments and payers, read back, sent, and renumbered when the service answers. The
 * fixture makes one standard sale and prints the tables concerned as one text, so that a test can
 * compare a whole state at once. Three versions matter throughout: the record to be saved, the
 * previous one it was edited from, and what the database holds by then. Tests that depend on which
 * is newer move device.time on by hand between saves.
 */
#include "dbCache/financial/InvoiceDbCache.h"

#include "dbCache/financial/LedgerEntryDbCache.h"
#include "records/addressbook/User.h"
#include "records/calendar/Session.h"
#include "records/financial/Account.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntryType.h"
#include "records/financial/LedgerPerson.h"
#include "records/gallery/Photo.h"
#include "testing/Caches.h"
#include "testing/TestDevice.h"

#include <gtest/gtest.h>

#include <random>

namespace {

// Holds a clock that tests can set and the two caches that share the tables for ledger entries:
// invoices writes payments along with their sale, entries writes them alone. Both use the same
// connection, so each sees what the other has stored.
struct InvoiceDbCacheTest : CacheTest {
    TestDevice device;
    InvoiceDbCache invoices{database.connection, studio};
    LedgerEntryDbCache entries{database.connection, studio};

    InvoiceDbCacheTest() {
        database.run(
            "INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast) VALUES (4, 'north', 'Ann', "
            "'Lee')");
        database.run(
            "INSERT INTO tblsessions (SessionID, StudioID, SessionName) VALUES (8, 'north', 'Sitting')");
        // The power company belongs to no client, so its UserID is 0. It must come through each
        // test unchanged, and as its ID is 1, the first payer made on the device still gets -2.
        database.run("INSERT INTO tblledgerpersons (LedgerPersonID, StudioID, LedgerPersonName) VALUES "
                     "(1, 'north', 'Power Company')");
    }

    // A line without an ID, which counts as new. The quantity stays at its default, with which a
    // Print at 80 and a Frame at 20 add up to 100.
    static InvoiceProductPtr line(const QString &name, double price) {
        const auto line = std::make_shared<InvoiceProduct>();
        line->name = name;
        line->price = price;
        return line;
    }
    // A payment received, without an ID or payer: saving the sale it belongs to supplies both.
    // Type 2 has no row in the fixture's tables, so the name "Cash" has to be stored with the
    // entry.
    LedgerEntryPtr payment(double amount) {
        const auto payment = std::make_shared<LedgerEntry>();
        payment->amount = amount;
        payment->forRevenue = true;
        payment->dateOccurred = QString::number(device.time);
        payment->entryType->ledgerEntryTypeID = 2;
        payment->entryType->name = "Cash";
        return payment;
    }
    // Ann's invoice, as the editor makes it.
    InvoicePtr sale() {
        // Everything is new and has no ID, while customer 4 and session 8 exist in the tables.
        // Employee 9 has no row there, and the link is stored all the same. The balance is 80 + 20
        // - 30 = 70.
        const auto sale = std::make_shared<Invoice>();
        const auto ann = std::make_shared<User>();
        ann->userID = 4;
        ann->firstName = "Ann";
        ann->lastName = "Lee";
        sale->setCustomer(ann);
        sale->invoiceNumber = 1007;
        sale->orderDate = QString::number(device.time);
        sale->products = {line("Print", 80), line("Frame", 20)};
        sale->payments = {payment(30)};
        sale->employees = {9};
        sale->sessions = {std::make_shared<Session>()};
        sale->sessions[0]->sessionID = 8;
        sale->dueDateSession->sessionID = 8;
        return sale;
    }
    // All rows of the tables that hold sales, without the times at which the device changed them.
    QString rows() {
        // Each pair is a table and the columns shown of it. In SQL a single NULL makes the whole
        // joined text NULL, and group_concat leaves such a row out, so a missing value shows as a
        // missing row.
        const std::pair<const char *, const char *> tables[] = {
            {"tblinvoices",
             "InvoiceID || ' ' || CustomerID || ' ' || InvoiceDueDateSessionID || ' ' || DueDate"},
            {"jtblinvoiceproduct", "InvoiceProductID || ' ' || InvoiceID || ' ' || ProductName"},
            {"jtblinvoicesession", "InvoiceID || ' ' || SessionID"},
            {"jtblinvoiceuser", "InvoiceID || ' ' || UserID"},
            {"tblledgerentries",
             "LedgerEntryID || ' ' || InvoiceID || ' ' || PersonID || ' ' || LedgerEntryAmount"},
            {"tblledgerpersons", "LedgerPersonID || ' ' || UserID || ' ' || LedgerPersonName"},
        };
        QStringList texts;
        // Descending rowid shows device rows in the order they were made, -2 before -3, and rows
        // numbered by the service before both. IFNULL keeps the place of an empty table, so the
        // sections always line up.
        for (const auto &[table, row] : tables)
            texts.append(
                database.value(QStringLiteral("SELECT IFNULL(group_concat(%1, '; '), '') FROM (SELECT * "
                                              "FROM %2 ORDER BY rowid DESC)")
                                   .arg(row, table)));
        return texts.join(" | ");
    }
};

// What rows() gives after the standard sale was saved: invoice -2 for customer 4 with due session
// 8 and no due date, its two lines, the session, the employee, the payment of 30 from payer -2,
// and the payers, with Ann's new one last.
const QString Saved = "-2 4 8 0 | -2 -2 Print; -3 -2 Frame | -2 8 | -2 9 | -2 -2 -2 30.0 | "
                      "1 0 Power Company; -2 4 Lee, Ann";

} // namespace

TEST_F(InvoiceDbCacheTest, ASaleIsStoredWholeAndReopensAsItWas) {
    const InvoicePtr sale = this->sale();
    ASSERT_TRUE(save(invoices, sale, sale));
    EXPECT_EQ(rows(), Saved);
    EXPECT_EQ(database.value("SELECT LedgerEntryType FROM tblledgerentries"), "Cash");
    // Saving made a payer for the customer and wrote the new ID back into the record, so the
    // object in hand matches its rows.
    EXPECT_EQ(sale->payments[0]->person->ledgerPersonID, -2);

    const InvoicePtr read = stored<Invoice>(invoices, -2);
    EXPECT_EQ(read->customerName, "Lee, Ann");
    ASSERT_EQ(read->sessions.size(), 1);
    // The sale was saved with nothing but the session's ID, so the name must have been fetched
    // from the session's own row.
    EXPECT_EQ(read->sessions[0]->name, "Sitting");
    EXPECT_EQ(read->dueDateSession->name, "Sitting");
    EXPECT_EQ(read->employees, QList<int>{9});
    ASSERT_EQ(read->products.size(), 2);
    EXPECT_EQ(read->products[1]->name, "Frame");
    ASSERT_EQ(read->payments.size(), 1);
    // The payment points to the very object that was read, not to a second copy of the invoice.
    EXPECT_EQ(read->payments[0]->invoice.get(), read);
    EXPECT_EQ(read->payments[0]->entryTypeName, "Cash");
    EXPECT_EQ(read->calcBalance(), 70);

    // Fields that were never set must be stored as 0. If either were NULL, the sum in the query
    // would be NULL, too, and not "0".
    const auto empty = std::make_shared<Invoice>();
    ASSERT_TRUE(save(invoices, empty, empty));
    EXPECT_EQ(
        database.value("SELECT InvoiceDueDateSessionID + DueDate FROM tblinvoices WHERE InvoiceID = -3"),
        "0");
}

TEST_F(InvoiceDbCacheTest, SavingALoadedSaleUnchangedChangesOnlyTimes) {
    database.run(
        "INSERT INTO tblledgerentrytypes (LedgerEntryTypeID, StudioID, LedgerEntryTypeName) VALUES (2, "
        "'north', 'Cash')");
    const InvoicePtr sale = this->sale();
    ASSERT_TRUE(save(invoices, sale, sale));
    // Takes every column of each table but the local change times, so that a column added later is
    // compared as well. quote() turns NULL into a word; without it one NULL would swallow the
    // whole row.
    const auto everything = [&] {
        QStringList texts;
        for (const char *table : {"tblinvoices", "jtblinvoiceproduct", "jtblinvoicesession",
                                  "jtblinvoiceuser", "tblledgerentries", "tblledgerpersons", "tblusers"}) {
            const SqlAnswer names = database.run("SELECT name FROM pragma_table_info(?) WHERE name NOT LIKE "
                                                 "'%LocalLastModifiedOn'",
                                                 {table});
            QStringList columns;
            for (int i = 0; i < names.rows->count(); ++i)
                columns.append("quote(" + (*names.rows)[i].text(0) + ")");
            texts.append(database.value(
                QStringLiteral("SELECT group_concat(%1) FROM (SELECT * FROM %2 ORDER BY rowid)")
                    .arg(columns.join("||','||"), table)));
        }
        return texts;
    };
    const QStringList before = everything();
    // The clock moves before each save, so the times tell which save touched a row. With T as the
    // start, the sale is stored at T, saved again as itself at T + 1, and saved from a copy at T +
    // 2.
    ++device.time;
    const InvoicePtr loaded = stored<Invoice>(invoices, -2);
    ASSERT_TRUE(save(invoices, loaded, loaded));
    EXPECT_EQ(everything(), before);
    // This is how an editor saves: a copy is changed and the loaded record goes along as the
    // previous version. Here the two are equal, so the cache can see that the payment wasn't
    // touched.
    const InvoicePtr form = loaded->copy();
    ++device.time;
    ASSERT_TRUE(save(invoices, form, loaded));
    EXPECT_EQ(everything(), before);
    // The invoice carries the time of the last save, but the payment still has T + 1, from the
    // save in which one object was both new and previous.
    EXPECT_EQ(database.value("SELECT InvoiceLocalLastModifiedOn FROM tblinvoices"),
              QString::number(device.time));
    // Its payment would go up as an edit, and bring back what others have corrected or deleted.
    EXPECT_EQ(database.value("SELECT LedgerEntryLocalLastModifiedOn FROM tblledgerentries"),
              QString::number(device.time - 1));
}

TEST_F(InvoiceDbCacheTest, TheAnswerToAnUploadMovesEverythingToTheServicesIDs) {
    const InvoicePtr sale = this->sale();
    // The frame mark, the photo and the uncollectable mark are not in the answer below. They have
    // to survive it, as what the service leaves out is not thereby cleared.
    sale->products[0]->productIsFrame = true;
    sale->products[0]->photo = std::make_shared<Photo>();
    sale->products[0]->photo->photoID = 77;
    sale->payments[0]->uncollectable = true;
    ASSERT_TRUE(save(invoices, sale, sale));
    // The message refers to both the invoice and the payment by their device IDs, so it must be
    // renumbered together with them.
    database.run(
        "INSERT INTO tblemailmessages (EmailMessageID, InvoiceID, LedgerEntryID) VALUES (1, -2, -2)");
    const InvoicePtr sent = stored<Invoice>(invoices, -2);

    // The service names the payment's former ID, but no line's; sessions and employees don't come.
    const auto answer = fromXML<Invoice>(
        "<Invoice><localID>-2</localID><invoiceID>900</invoiceID><User><userID>4</userID></User>"
        "<modifiedOn>1900000000000</modifiedOn><pickupDateSession><Session><sessionID>8</sessionID></Session>"
        "</pickupDateSession><InvoiceProducts>"
        "<InvoiceProduct><invoiceProductID>31</invoiceProductID><name>Print</name></InvoiceProduct>"
        "<InvoiceProduct><invoiceProductID>32</invoiceProductID><name>Frame</name></InvoiceProduct>"
        "</InvoiceProducts><LedgerEntries><LedgerEntry><localID>-2</localID><entryID>130</entryID>"
        "<amount>30</amount><modifiedOn>1900000000000</modifiedOn><LedgerPerson>"
        "<ledgerPersonID>55</ledgerPersonID><name>Lee, "
        "Ann</name></LedgerPerson></LedgerEntry></LedgerEntries>"
        "</Invoice>");
    ASSERT_TRUE(save(invoices, answer, sent, true));
    // All references to -2 have moved: the lines are 31 and 32 of invoice 900, and the payer is 55
    // and still belongs to client 4. Session 8 and employee 9 are kept although the answer has
    // neither.
    EXPECT_EQ(rows(), "900 4 8 0 | 32 900 Frame; 31 900 Print | 900 8 | 900 9 | 130 900 55 30.0 | "
                      "55 4 Lee, Ann; 1 0 Power Company");
    EXPECT_EQ(database.value("SELECT InvoiceID || ' ' || LedgerEntryID FROM tblemailmessages"), "900 130");
    EXPECT_EQ(database.value("SELECT PhotoID || ' ' || ProductIsFrame FROM jtblinvoiceproduct"), "77 1");
    EXPECT_EQ(database.value("SELECT LedgerEntryUncollectable FROM tblledgerentries"), "1");
    // After the answer neither cache may have anything left to send, or the same sale would go up
    // again. The casts give both pointers one type, which a list in braces needs for the loop.
    for (BaseDbCache *cache : {static_cast<BaseDbCache *>(&invoices), static_cast<BaseDbCache *>(&entries)})
        EXPECT_TRUE(answerOf<RecordList>([&](auto callback) {
                        cache->getDataNotSynched(studio, callback);
                    }).isEmpty());
}

TEST_F(InvoiceDbCacheTest, WhatIsTypedWhileASaleIsSentStaysAndNoPaymentCountsTwice) {
    const InvoicePtr sale = this->sale();
    ASSERT_TRUE(save(invoices, sale, sale));
    // The version that was sent is kept apart from the one being typed, because the answer is
    // later compared with what was sent.
    const InvoicePtr sent = stored<Invoice>(invoices, -2), typed = sent->copy();
    typed->note = "by post";
    typed->payments.append(payment(12));
    // The edit has to be later than the upload, so that the answer can't pass for the newer state
    // of the note.
    ++device.time;
    ASSERT_TRUE(save(invoices, typed, sent));
    // The answer knows only the payment of 30 and has an empty list of lines. The local edit is
    // newer, so the two lines and the second payment must outlast it.
    const auto answer = fromXML<Invoice>(
        "<Invoice><localID>-2</localID><invoiceID>900</invoiceID><modifiedOn>1900000000000</modifiedOn>"
        "<InvoiceProducts/><LedgerEntries><LedgerEntry><localID>-2</localID><entryID>130</entryID>"
        "<forRevenue>true</forRevenue><amount>30</amount><modifiedOn>1900000000000</modifiedOn></LedgerEntry>"
        "</LedgerEntries></Invoice>");
    ASSERT_TRUE(save(invoices, answer, sent, true));
    const InvoicePtr read = stored<Invoice>(invoices, 900);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->note, "by post");
    EXPECT_EQ(read->customerName, "Lee, Ann");
    // 100 - 30 - 12 = 58. If the payment came in as 130 while its former row -2 stayed, 30 would
    // be taken off twice and 28 would be left.
    EXPECT_EQ(read->calcBalance(), 58);
    // The sent payment has its final number. The one typed meanwhile still waits under -3 but
    // already belongs to invoice 900.
    EXPECT_EQ(database.value("SELECT group_concat(LedgerEntryID || ' ' || InvoiceID) FROM tblledgerentries"),
              "-3 900,130 900");
}

TEST_F(InvoiceDbCacheTest, WhoseSaveReplacesAColleaguesLineIsTold) {
    // The length of the markup is added to the time, so a copy with two lines is always newer than
    // one with a single line, and the second download is taken as a change.
    const auto copy = [](const QString &lines) {
        return fromXML<Invoice>(
            "<Invoice><invoiceID>900</invoiceID><invoiceNumber>7</invoiceNumber><modifiedOn>" +
            QString::number(1900000000000 + lines.size()) + "</modifiedOn><InvoiceProducts>" + lines +
            "</InvoiceProducts></Invoice>");
    };
    const QString print = "<InvoiceProduct><invoiceProductID>31</invoiceProductID><name>Print</name>"
                          "</InvoiceProduct>",
                  frame = "<InvoiceProduct><invoiceProductID>32</invoiceProductID><name>Frame</name>"
                          "</InvoiceProduct>";
    QString advice;
    // Plays one round: download, open the form, download a colleague's version, save the form.
    // ASSERT_TRUE needs a function that returns nothing, so the result is left in the variable
    // outside.
    const auto adviceAfter = [&](const std::function<void(Invoice &)> &type) {
        ASSERT_TRUE(save(invoices, copy(print), {}, true));
        const InvoicePtr shown = stored<Invoice>(invoices, 900), edited = shown->copy();
        type(*edited);
        ASSERT_TRUE(save(invoices, copy(print + frame), {}, true)); // while the form is open
        // The previous version is the one with a single line, as the form showed it. The stored
        // invoice has two by now, and this difference is what the cache has to notice.
        const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, edited, shown);
        ASSERT_TRUE(write(invoices, &BaseDbCache::updateItem, item));
        advice = item->advice;
    };
    // Only the note was typed, so the lines weren't edited here: the colleague's Frame stays, and
    // there is nothing to tell.
    adviceAfter([](Invoice &sale) { sale.note = "by post"; });
    EXPECT_EQ(advice, "");
    EXPECT_EQ(stored<Invoice>(invoices, 900)->products.size(), 2);
    // The second round begins again with the older copy of one line. Both tables are emptied
    // first, so that nothing stored in the first round makes it look out of date.
    database.run("DELETE FROM tblinvoices");
    database.run("DELETE FROM serverversions");
    // Now the lines themselves were edited. This device's lines replace the colleague's, and the
    // user is told so, with the invoice's number.
    adviceAfter([&](Invoice &sale) { sale.products.append(line("Album", 5)); });
    EXPECT_EQ(advice,
              "Invoice 7 was changed on another device, too: please check its lines and total, which are "
              "now those of this device.");
}

TEST_F(InvoiceDbCacheTest, AFaultAtAnyStepLeavesEverythingAsItWas) {
    // Each text is put behind ON in the trigger: a table, and for the first two a condition as
    // well. The conditions meet the second line and the second payment, so the first one has
    // already been written when the fault comes.
    const char *const faults[] = {"jtblinvoiceproduct WHEN new.ProductName = 'Frame'",
                                  "tblledgerentries WHEN new.LedgerEntryAmount = 12", "tblledgerpersons",
                                  "jtblinvoicesession"};
    const InvoicePtr sale = this->sale();
    sale->payments.append(payment(12));
    const QString before = rows();
    for (const char *fault : faults) {
        database.run(
            QStringLiteral("CREATE TRIGGER broken BEFORE INSERT ON %1 BEGIN SELECT RAISE(ABORT, 'no'); END")
                .arg(fault));
        // The whole save is one unit: nothing may stay in the tables, and the record has to get
        // its IDs of 0 back. If it kept -2, the next attempt would take it for a stored invoice.
        EXPECT_FALSE(save(invoices, sale, sale)) << fault;
        EXPECT_EQ(rows(), before) << fault;
        EXPECT_EQ(sale->invoiceID, 0);
        EXPECT_EQ(sale->payments[0]->entryID, 0);
        EXPECT_TRUE(sale->dbError);
        database.run("DROP TRIGGER broken");
    }
    // The same object is saved once the trigger is gone, and it gets the same numbers as if the
    // four failures had never happened.
    ASSERT_TRUE(save(invoices, sale, sale));
    // replace() changes the text it is called on, so it works on a copy of the constant. The
    // second payment shares the payer -2 with the first.
    EXPECT_EQ(rows(), QString(Saved).replace("-2 -2 -2 30.0", "-2 -2 -2 30.0; -3 -2 -2 12.0"));
}

TEST_F(InvoiceDbCacheTest, OnlyADeletionTakesMoneyAway) {
    const InvoicePtr sale = this->sale();
    // With positive IDs the sale and its payments look as though the service had numbered them
    // before.
    sale->invoiceID = 900;
    sale->payments.append(payment(50)); // due, not received
    sale->payments[1]->paymentPlan = true;
    sale->payments[1]->paymentPlanDeadline = 5;
    sale->payments[0]->entryID = 130;
    sale->payments[1]->entryID = 131;
    ASSERT_TRUE(save(invoices, sale, sale));
    // The rows get a service time of their own, whereas the downloads below name none.
    database.run("UPDATE tblinvoices SET InvoiceLastModifiedOn = 1850000000000");
    database.run("UPDATE tblledgerentries SET LedgerEntryLastModifiedOn = 1850000000000");
    // Saves the invoice as the service might send it, with the given part for the payments, and
    // reads the balance. The one line of 100 equals the old two together, so a different balance
    // can only come from the payments.
    const auto balanceAfter = [&](const QString &ledgerEntries) {
        EXPECT_TRUE(
            save(invoices,
                 fromXML<Invoice>("<Invoice><invoiceID>900</invoiceID><InvoiceProducts><InvoiceProduct>"
                                  "<price>100</price><quantity>1</quantity></InvoiceProduct>"
                                  "</InvoiceProducts>" +
                                  ledgerEntries + "</Invoice>"),
                 {}, true));
        return stored<Invoice>(invoices, 900)->calcBalance();
    };
    const QString instalment = "<LedgerEntry><entryID>131</entryID><amount>50</amount>"
                               "<forRevenue>true</forRevenue></LedgerEntry>";
    // An empty list is no deletion: the payment of 30 stays, and the balance remains 70.
    EXPECT_EQ(balanceAfter("<LedgerEntries/>"), 70);
    // The entry comes without its mark as an instalment. If the mark were lost, the 50 would count
    // as received and the balance would fall to 20.
    EXPECT_EQ(balanceAfter("<LedgerEntries>" + instalment + "</LedgerEntries>"), 70);
    // The same entry as the books bring it.
    ASSERT_TRUE(save(entries, fromXML<LedgerEntry>(instalment), {}, true));
    EXPECT_EQ(balanceAfter(""), 70);
    // Only an entry that comes with deletedOn is taken away, and then the 30 is owed again.
    EXPECT_EQ(
        balanceAfter("<LedgerEntries><LedgerEntry><entryID>130</entryID><amount>30</amount><forRevenue>true"
                     "</forRevenue><deletedOn>9</deletedOn></LedgerEntry></LedgerEntries>"),
        100);
}

TEST_F(InvoiceDbCacheTest, AClientsPaymentsShareOnePayerAndAGuestHasOne) {
    const InvoicePtr first = sale(), second = sale(), guest = sale();
    // A user without an ID stands for a guest. Such a sale gets a payer of its own instead of
    // sharing Ann's.
    guest->setCustomer(std::make_shared<User>());
    for (const InvoicePtr &sale : {first, second, guest})
        ASSERT_TRUE(save(invoices, sale, sale));
    // The entries are -2, -3 and -4, and the lowest comes first here, so the guest's payer -3
    // stands before Ann's -2, which occurs twice.
    EXPECT_EQ(database.value("SELECT group_concat(PersonID) FROM tblledgerentries"), "-3,-2,-2");
    const InvoicePtr unknown = sale();
    unknown->setCustomer(std::make_shared<User>());
    unknown->customer->userID = 99; // isn't on this device yet
    // The sale is saved, but no payer is made in the name of a client whose row isn't there.
    ASSERT_TRUE(save(invoices, unknown, unknown));
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM tblledgerpersons WHERE UserID = 99"), "0");
    // What another device calls -2 is somebody else; whom the service names is known by that name.
    const auto entry = [](int id, const char *person) {
        return fromXML<LedgerEntry>(QStringLiteral("<LedgerEntry><entryID>%1</entryID><LedgerPerson>%2"
                                                   "</LedgerPerson></LedgerEntry>")
                                        .arg(id)
                                        .arg(person));
    };
    // On this device -2 is Ann's payer. The name that comes with it is therefore kept as a text,
    // and the entry refers to no payer.
    ASSERT_TRUE(
        save(entries, entry(5, "<ledgerPersonID>-2</ledgerPersonID><name>Landlord</name>"), {}, true));
    ASSERT_TRUE(save(entries, entry(6, "<ledgerPersonID>60</ledgerPersonID><name>Lab</name>"), {}, true));
    EXPECT_EQ(stored<LedgerEntry>(entries, 5)->personOther, "Landlord");
    EXPECT_EQ(stored<LedgerEntry>(entries, 5)->person->ledgerPersonID, 0);
    EXPECT_EQ(stored<LedgerEntry>(entries, 6)->person->name, "Lab");

    // A guest's sale may come from the service time and again.
    const QString persons = database.value("SELECT COUNT(*) FROM tblledgerpersons");
    // The payment names no payer, and downloading it must not make a new one, or the table would
    // grow with each download.
    ASSERT_TRUE(save(invoices,
                     fromXML<Invoice>("<Invoice><invoiceID>900</invoiceID><LedgerEntries><LedgerEntry>"
                                      "<entryID>130</entryID></LedgerEntry></LedgerEntries></Invoice>"),
                     {}, true));
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM tblledgerpersons"), persons);
}

TEST_F(InvoiceDbCacheTest, APayerWhoStandsAsATextStays) {
    // The entry has both a payer and a text of its own. Neither may replace the other.
    ASSERT_TRUE(save(entries,
                     fromXML<LedgerEntry>("<LedgerEntry><entryID>6</entryID><LedgerPerson><ledgerPersonID>60"
                                          "</ledgerPersonID><name>Paper</name></LedgerPerson><personOther>"
                                          "Paper shop, Main St</personOther></LedgerEntry>"),
                     {}, true));
    EXPECT_EQ(stored<LedgerEntry>(entries, 6)->person->name, "Paper");
    EXPECT_EQ(stored<LedgerEntry>(entries, 6)->personOther, "Paper shop, Main St");

    const InvoicePtr sale = this->sale();
    ASSERT_TRUE(save(invoices, sale, sale));
    // Makes the payment one whose payer is known just as a text, although the invoice still has
    // Ann as its customer.
    database.run("UPDATE tblledgerentries SET PersonID = 0, PersonOther = 'Grandpa' WHERE InvoiceID = -2");
    const InvoicePtr read = stored<Invoice>(invoices, -2), edited = read->copy();
    // Changing the amount alone must not put Ann's payer in the place of the text. The expected
    // value is 0, Grandpa and 35.0 without gaps.
    edited->payments[0]->amount = 35;
    ASSERT_TRUE(save(invoices, edited, read));
    EXPECT_EQ(database.value("SELECT PersonID || PersonOther || LedgerEntryAmount FROM tblledgerentries WHERE"
                             " InvoiceID = -2"),
              "0Grandpa35.0");
}

TEST_F(InvoiceDbCacheTest, DeletingASaleDeletesThePaymentsThatItBrings) {
    const InvoicePtr sale = this->sale();
    sale->payments.append(payment(12));
    ASSERT_TRUE(save(invoices, sale, sale));
    // The record to be deleted is nearly empty and names one of the two payments. What it doesn't
    // know, such as the amount, must not be written over the stored row.
    const auto deleted = std::make_shared<Invoice>();
    deleted->invoiceID = -2;
    deleted->localDeletedOn = device.time;
    deleted->payments = {std::make_shared<LedgerEntry>()}; // knows no more than its ID
    deleted->payments[0]->entryID = -2;
    ASSERT_TRUE(write(invoices, &BaseDbCache::deleteItem,
                      std::make_shared<QueueItem>(QueueItem::DeleteConst, deleted)));
    // The invoice and both payments keep their rows, with the amount of 30 untouched. The lines,
    // the session and the employee lose theirs.
    EXPECT_EQ(rows(), "-2 4 8 0 |  |  |  | -2 -2 -2 30.0; -3 -2 -2 12.0 | 1 0 Power Company; -2 4 Lee, Ann");
    const InvoicePtr read = stored<Invoice>(invoices, -2);
    // The payment that was brought along is marked as deleted and no longer read. The other one,
    // of 12, stays.
    ASSERT_EQ(read->payments.size(), 1);
    EXPECT_EQ(read->payments[0]->amount, 12);
}

TEST_F(InvoiceDbCacheTest, APaymentSavedAloneStaysWithItsInvoice) {
    InvoicePtr sale = this->sale();
    ASSERT_TRUE(save(invoices, sale, sale));
    const LedgerEntryPtr payment = sale->payments[0];
    const auto save = [&](const LedgerEntryPtr &previous) {
        std::optional<bool> saved;
        // Makes the two callbacks, one for success and one for a fault, so that waitFor ends
        // either way and a failed write shows at once.
        const auto end = [&](bool well) { return [&saved, well](const QueueItemPtr &) { saved = well; }; };
        const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, payment, previous, end(true));
        item->faultCallback = end(false);
        entries.updateItem(item);
        // The test gives up its own pointer to the invoice here, so the InvoiceID of -2 has to
        // reach the row without its help.
        sale.reset(); // its form closes before the write begins
        EXPECT_TRUE(waitFor([&] { return saved.has_value(); }));
        EXPECT_TRUE(saved.value_or(false));
    };
    // The copy must be taken before the note is typed: it is the previous version, and taken later
    // it would show no difference.
    const LedgerEntryPtr read = payment->copy();
    payment->note = "by post";
    save(read);
    EXPECT_EQ(database.value("SELECT InvoiceID || LedgerEntryNote FROM tblledgerentries"), "-2by post");
}

TEST_F(InvoiceDbCacheTest, ListsFindSalesByTimeAndKind) {
    // Invoices 1, 2 and 4 are ordinary sales and 3 is an estimate. 5 is deleted and 6 belongs to
    // another studio, and their high numbers, 40 and 50, are there for the next number below.
    database.run(
        "INSERT INTO tblinvoices (InvoiceID, StudioID, OrderDate, InvoiceIsEstimate, InvoiceNumber, "
        "InvoiceDeletedOn) VALUES (1, 'north', 999, 0, 5, 0), (2, 'north', 1000, 0, 9, 0), (3, 'north', "
        "2000, 1, 12, 0), (4, 'north', 2000, 0, 3, 0), (5, 'north', 1500, 0, 40, 7), (6, 'south', 1500, "
        "0, 50, 0)");
    // Both ends of the time count, and 0 as the end leaves it open. The newest come first. Asking
    // for neither invoices nor estimates gives both kinds, as the last case shows.
    const struct {
        qint64 from, to;
        int offset, limit;
        bool invoices, estimates;
        const char *found;
    } cases[] = {
        {1000, 2000, 0, 25, true, false, "4,2"}, {0, 0, 0, 25, true, false, "4,2,1"},
        {0, 999, 0, 25, true, false, "1"},       {0, 0, 1, 1, true, false, "2"},
        {0, 0, 0, 25, false, true, "3"},         {0, 0, 0, 25, false, false, "4,3,2,1"},
    };
    for (const auto &given : cases) {
        const auto found = answerOf<InvoiceDbCache::Records>([&](auto callback) {
            invoices.getPageInTimeframe(studio, given.from, given.to, given.offset, given.limit,
                                        given.invoices, given.estimates, callback);
        });
        QStringList ids;
        for (const InvoicePtr &invoice : found)
            ids.append(QString::number(invoice->invoiceID));
        EXPECT_EQ(ids.join(','), given.found) << given.from << ' ' << given.to;
    }
    // The highest number that counts is the estimate's 12, so the next is 13. Neither the deleted
    // 40 nor the other studio's 50 is taken into account.
    EXPECT_EQ(answerOf<int>([&](auto callback) { invoices.getNextInvoiceNumber(studio, callback); }), 13);
    // An empty list of IDs must find nothing, rather than fail or give all invoices.
    EXPECT_TRUE(answerOf<InvoiceDbCache::Records>([&](auto callback) {
                    invoices.getInvoicesByIDList(studio, {}, callback);
                }).isEmpty());

    // What waits to be sent, one after another, and one client's sales.
    database.run("UPDATE tblinvoices SET CustomerID = InvoiceID % 2, InvoiceLocalLastModifiedOn = "
                 "InvoiceID <> 2");
    // Gives the ID of the first record found, or 0 if there is none.
    const auto first = [&](std::function<void(SelectCallback<InvoiceDbCache::Records>)> read) {
        const auto found = answerOf<InvoiceDbCache::Records>(read);
        return found.isEmpty() ? 0 : found.first()->invoiceID;
    };
    // Walks through the waiting invoices by ID: after 1 comes 3, because 2 has no local change.
    // After 5 there is nothing more, as 6 is another studio's.
    for (const auto &[after, next] : {std::pair(0, 1), std::pair(1, 3), std::pair(5, 0)})
        EXPECT_EQ(first([&](auto callback) { invoices.getDataNotSynched(studio, after, callback); }), next);
    // The odd invoices are client 1's. Of these, 1 is too early with 999, and 5 is deleted, which
    // leaves 3.
    EXPECT_EQ(
        first([&](auto callback) { invoices.getDataByClientInTimeframe(studio, 1, 1000, 2000, callback); }),
        3);

    // A line with each payment, deleted ones included.
    database.run("INSERT INTO jtblinvoiceproduct (InvoiceID) VALUES (2), (2)");
    database.run(
        "INSERT INTO tblledgerentries (InvoiceID, LedgerEntryDeletedOn) VALUES (2, 0), (2, 0), (2, 7)");
    // Invoice 2 gives 2 lines times 3 payments, which is 6 rows, and invoice 4, which has neither,
    // still gives one: 7. The count below ends at 1000, so it has just the 6.
    const auto joined = answerOf<SqlAnswer>(
        [&](auto callback) { invoices.getDataInTimeframe(studio, 1000, 0, -1, 0, true, false, callback); });
    EXPECT_EQ(joined.rows->count(), 7);
    EXPECT_EQ(answerOf<int>([&](auto callback) {
                  invoices.getDataInTimeframeCount(studio, 1000, 1000, true, false, callback);
              }),
              6);
}

TEST_F(InvoiceDbCacheTest, ASaleFoundTwiceHasItsPaymentsEachTime) {
    const InvoicePtr sale = this->sale();
    ASSERT_TRUE(save(invoices, sale, sale));
    // The sale now belongs to sessions 8 and 9, both of which are asked for, so it is found once
    // for each. The payments must not all go to one of the two records.
    database.run("INSERT INTO jtblinvoicesession (InvoiceID, SessionID) VALUES (-2, 9)");
    const auto found = answerOf<InvoiceDbCache::Records>([&](auto callback) {
        invoices.getInvoicesBySessionIDList(studio, {8, 9}, callback);
    });
    ASSERT_EQ(found.size(), 2);
    for (const InvoicePtr &invoice : found)
        EXPECT_EQ(invoice->payments.size(), 1);
}

TEST_F(InvoiceDbCacheTest, TheBooksFindEntriesByTimeAccountAndClient) {
    // Account 1 was deleted on the device only, account 2 by the service. The caches treat the two
    // differently, as the cases below show.
    database.run(
        "INSERT INTO tblaccounts (AccountID, StudioID, AccountDeletedOn, AccountLocalDeletedOn) VALUES "
        "(1, 'north', 0, 7), (2, 'north', 7, 0)");
    database.run("UPDATE tblledgerpersons SET UserID = 4");
    // Entry 1 is no invoice payment, 2 is money received, 3 is money paid back, and 4 is an
    // instalment that is due at 1500 though dated 2001. Their accounts are 1, none, the deleted 2,
    // and 99, which has no row.
    database.run("INSERT INTO tblledgerentries (LedgerEntryID, StudioID, AccountID, LedgerEntryDateOccurred, "
                 "LedgerEntryForInvoice, IsPaymentPlan, PaymentPlanDeadline, PersonID, LedgerEntryIsRevenue, "
                 "LedgerEntryAmount) VALUES (1, 'north', 1, 999, 0, 0, 0, 0, 1, 5), "
                 "(2, 'north', 0, 1000, 1, 0, 0, 1, 1, 100), (3, 'north', 2, 2000, 1, 0, 0, 1, 0, 25.5), "
                 "(4, 'north', 99, 2001, 1, 1, 1500, 1, 1, 40)");
    using Callback = SelectCallback<LedgerEntryDbCache::Records>;
    // In getDataInTimeframe the number after the times is the account, and -1 means all. 0 finds
    // the entries without a usable account: 2 has none, the account of 3 was deleted by the
    // service, and that of 4 isn't there. Entry 1 stays with its account. Asked for directly,
    // account 2 still gives entry 3.
    const std::pair<std::function<void(Callback)>, const char *> cases[] = {
        {[&](Callback callback) { entries.getDataInTimeframe(studio, 0, 0, -1, callback); }, "1,2,3,4"},
        {[&](Callback callback) { entries.getDataInTimeframe(studio, 1000, 0, -1, callback); }, "2,3,4"},
        {[&](Callback callback) { entries.getDataInTimeframe(studio, 0, 0, 0, callback); }, "2,3,4"},
        {[&](Callback callback) { entries.getDataInTimeframe(studio, 0, 2000, 2, callback); }, "3"},
        {[&](Callback callback) { entries.getDataInTimeframeForAccounts(studio, 1000, 2000, {}, callback); },
         "2,3"},
        {[&](Callback callback) {
             // Naming accounts restricts the result to them, deleted or not. The empty list in the
             // case before restricts nothing.
             entries.getDataInTimeframeForAccounts(studio, 0, 2000, {1, 2}, callback);
         },
         "1,3"},
        {[&](Callback callback) { entries.getInvoicePaymentsInTimeframe(studio, 0, 9999, callback); }, "2,3"},
        {[&](Callback callback) {
             // The client is found through the payer: all three invoice entries have payer 1, who
             // was given UserID 4. Entry 4 is left out because an instalment isn't a payment yet.
             entries.getInvoicePaymentsByClientInTimeframe(studio, 0, 2000, 4, callback);
         },
         "2,3"},
        {[&](Callback callback) {
             entries.getInvoicePaymentsByClientInTimeframe(studio, 0, 9999, 0, callback);
         },
         ""},
        {[&](Callback callback) {
             // What is due is found by its deadline, not by its date. The last case shows it: from
             // 1500 to 1500 finds entry 4, which is dated 2001.
             entries.getInvoicePaymentsDueByClientInTimeframe(studio, 0, 9999, 4, callback);
         },
         "4"},
        {[&](Callback callback) { entries.getInvoicePaymentsDueInTimeframe(studio, 1500, 1500, callback); },
         "4"},
    };
    for (const auto &[read, found] : cases) {
        QStringList ids;
        for (const LedgerEntryPtr &entry : answerOf<LedgerEntryDbCache::Records>(read))
            ids.append(QString::number(entry->entryID));
        // The IDs are sorted first, so these cases check which entries are found and not in what
        // order.
        ids.sort();
        EXPECT_EQ(ids.join(','), found) << &read - &cases[0].first;
    }
    // The account's ID is kept although no such account is stored, so saving the entry again
    // needn't lose it.
    EXPECT_EQ(stored<LedgerEntry>(entries, 4)->account->accountID, 99);
    const auto totals = answerOf<SqlAnswer>(
        [&](auto callback) { entries.getTotalPaidByClientInTimeframe(studio, 0, 9999, callback); });
    // 100 received less 25.5 paid back is 74.5. The instalment of 40 isn't counted.
    EXPECT_EQ((*totals.rows)[0].real("Total"), 74.5);
}

TEST_F(InvoiceDbCacheTest, AnOldDatabaseLearnsOfPaymentPlans) {
    // Runs the upgrade and waits for one of its two callbacks. Both set the same variable, so a
    // fault ends the wait, too, and gives false.
    const auto upgrade = [&] {
        std::optional<bool> ended;
        entries.addPaymentPlanFields(
            {&entries, [&](bool) { ended = true; }, [&](const SqlError &) { ended = false; }});
        EXPECT_TRUE(waitFor([&] { return ended.has_value(); }));
        return ended == true;
    };
    database.run("INSERT INTO tblledgerentries (LedgerEntryID, StudioID) VALUES (1, 'north')");
    // Takes away two columns to get a table as it was before payment plans, with a row already in
    // it.
    for (const char *column : {"PaymentPlanDeadline", "PaymentPlanNotifiedOn"})
        database.run(QStringLiteral("ALTER TABLE tblledgerentries DROP COLUMN %1").arg(column));
    EXPECT_TRUE(upgrade());
    // The old row must get 0 in both new columns. A NULL in either would make the sum NULL.
    EXPECT_EQ(database.value("SELECT PaymentPlanDeadline + PaymentPlanNotifiedOn FROM tblledgerentries"),
              "0");
    database.run("DROP TABLE tblledgerentries");
    EXPECT_FALSE(upgrade());
}

TEST_F(InvoiceDbCacheTest, EveryTotalIsTheSameAfterItsJourney) {
    // The numbers depend on GoogleTest's seed alone, so a run with the same seed makes the same 40
    // sales again.
    std::mt19937 random(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    // The upper end is included: upTo(1) gives 0 or 1, and upTo(99999) / 100.0 an amount from 0 to
    // 999.99.
    const auto upTo = [&](int most) { return static_cast<int>(random() % static_cast<unsigned>(most + 1)); };
    const auto amount = [&] { return upTo(99999) / 100.0; };
    for (int i = 1; i <= 40; ++i) {
        const InvoicePtr sale = this->sale();
        sale->products.clear();
        // Counts down to 0 inclusive, so a sale has one to seven lines and never none.
        for (int lines = upTo(6); lines >= 0; --lines) {
            const InvoiceProductPtr line = this->line("Print", amount());
            line->quantity = upTo(5);
            line->taxStatus = upTo(1);
            line->discountAmount = upTo(3) * 2.5;
            line->discountType = upTo(1);
            line->discountApplied = upTo(2);
            sale->products.append(line);
        }
        sale->payments = {payment(amount()), payment(amount())};
        // The second payment is money given back in about half of the sales, so the balance is
        // tried in both directions.
        sale->payments[1]->forRevenue = upTo(1) == 1;
        sale->discountType = QStringList{"percentage", "percentageLine", "currency"}[upTo(2)];
        sale->discount = upTo(1500) / 100.0;
        sale->shipping = amount() / 50;
        sale->firstTaxValue = upTo(20000) / 1000.0;
        sale->secondTaxValue = upTo(9975) / 1000.0;
        sale->piggyFirstSecond = upTo(1) == 1;
        // The total is a stored field, so it has to be set before saving. The balance is kept here
        // to be compared after the journey.
        sale->total = sale->calcTotal();
        const double balance = sale->calcBalance();
        ASSERT_TRUE(save(invoices, sale, sale));
        const InvoicePtr sent = stored<Invoice>(invoices, sale->invoiceID);
        // Marks the payments as sent, each at a later time than any change so far. as_const keeps
        // the loop from detaching the list.
        for (const LedgerEntryPtr &payment : std::as_const(sent->payments))
            payment->lastSentSynch = ++device.time;

        // The service gives back what it got, under IDs of its own.
        QString xml = xml::markup(sent->toXML().root());
        // Replaces an ID only where it fills the whole element of that name, so equal numbers
        // elsewhere stay. The old IDs are negative and the new ones positive, so an element that
        // was already changed can't match again.
        const auto number = [&](const QString &element, int from, int to) {
            xml.replace(QStringLiteral("<%1>%2</%1>").arg(element).arg(from),
                        QStringLiteral("<%1>%2</%1>").arg(element).arg(to));
        };
        // Drops the former IDs that are 0, since they name no record. The invoice's own is set on
        // the record below.
        xml.replace("<localID>0</localID>", "");
        number("invoiceID", sale->invoiceID, i);
        // With at most seven lines, 100 * i + row never meets the numbers of another sale: the
        // third one gets 300 to 306.
        for (int row = 0; row < sent->products.size(); ++row)
            number("invoiceProductID", sent->products[row]->invoiceProductID, 100 * i + row);
        for (int row = 0; row < 2; ++row)
            number("entryID", sent->payments[row]->entryID, 100 * i + row);
        const InvoicePtr answer = fromXML<Invoice>(xml);
        // The former ID ties the answer to the stored sale, and a time beyond the device's clock
        // makes it the newest version.
        answer->localID = sale->invoiceID;
        answer->modifiedOn = device.time + 1;
        ASSERT_TRUE(save(invoices, answer, sent, true));

        const InvoicePtr read = stored<Invoice>(invoices, i);
        ASSERT_TRUE(read);
        // The totals are compared exactly, not nearly, so no amount or rate may be rounded on its
        // way through the tables and the markup.
        EXPECT_EQ(read->total, sale->total);
        EXPECT_EQ(read->calcTotal(), sale->total);
        EXPECT_EQ(read->calcBalance(), balance);
        EXPECT_EQ(read->products.size(), sale->products.size());
    }
    // 40 sales with two payments each make 80, so none was doubled or lost. The lowest InvoiceID
    // is 1, so no payment still refers to a device ID.
    EXPECT_EQ(database.value("SELECT COUNT(*) || ' ' || MIN(InvoiceID) FROM tblledgerentries"), "80 1");
}

/*
 * Runs the sales screens from the tap to the database: tests write rows with SQL, start the app on
 * them, work the screens by the texts they show, and read the result from the screen and from the
 * tables. The constructor opens the app and stores four products and the client Ann Lee. A test
 * that stores a sale calls open() afterwards, so that the app starts with it. Taps can have
 * effects that arrive later, which is why steps are mostly separated by sees, seesNot or waitFor.
 * The amounts in the tests follow from the prices and the tax rates set here.
 */
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "records/addressbook/User.h"
#include "records/financial/Account.h"
#include "records/financial/LedgerEntryType.h"
#include "records/products/PackageProduct.h"
#include "records/products/Product.h"
#include "ui/ScreenTest.h"
#include "ui/callouts/sales/DiscountCallout.h"
#include "ui/callouts/sales/PaymentStepperCallout.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/SplitView.h"
#include "ui/views/sales/OpenInvoice.h"
#include "ui/views/sales/ViewOverallNewInvoice.h"

#include <QStyleHints>
#include <QTest>

namespace {

class SalesScreensTest : public ScreenTest {
protected:
    SalesScreensTest()
        : ScreenTest("Invoices") {
        // The app has to run first, because the products below are stored through one of its
        // caches.
        open();
        const ProductPtr album = product("Album", "Photo", 240), print = product("Print", "Photo", 32);
        const ProductPtr family = product("Family package", "Package", 450);
        for (const ProductPtr &member : {album, print})
            family->packageChildren.emplaceBack(std::make_shared<PackageProduct>())
                ->importFromProduct(member);
        for (const ProductPtr &item : {album, print, family, product("Canvas", "Photo", 32)})
            store(*app->application.productDbCache, item);
        stored("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserType, "
               "UserShownInList) VALUES "
               "(4, 'kestrow', 'Ann', 'Lee', 'Customer', 1)");
    }

    // Starts the app with what a login brings.
    void open() {
        // Also called in the middle of tests: a fresh start with the same database shows what was
        // really stored. Pointers to screens and callouts have to be fetched again after it.
        start();
        TaxSettings &taxes = app->application.settings.taxSettings;
        taxes.firstTaxName = "State";
        // Both rates are added before they are applied: together they are 9.25 percent, so a new
        // sale of 32.00 comes to 34.96.
        taxes.firstTaxValue = 8.25;
        taxes.secondTaxName = "City";
        taxes.secondTaxValue = 1;
        for (const char *name : {"Cash", "Check"}) {
            const auto method = std::make_shared<LedgerEntryType>();
            // The IDs follow the place in the list: on an empty list Cash gets 1 and Check 2.
            method->ledgerEntryTypeID = static_cast<int>(app->application.lists.paymentsA.size()) + 1;
            method->name = name;
            app->application.lists.paymentsA.append(method);
        }
        for (const int id : {1, 2}) {
            const auto &account = app->application.lists.accountsA.emplaceBack(std::make_shared<Account>());
            account->accountID = id;
            // Account 2 is the default, which is the one that new payments must be stored with.
            account->paymentDefault = id == 2;
        }
    }
    void store(BaseDbCache &cache, const RecordPtr &record) {
        bool ended = false;
        const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, record);
        // The callback writes to a local variable, so the wait below also keeps that variable
        // alive until the cache has answered.
        item->callback = [&](const QueueItemPtr &) { ended = true; };
        cache.updateItem(item);
        ASSERT_TRUE(waitFor([&] { return ended; }));
    }
    static ProductPtr product(const QString &name, const QString &type, double price) {
        const auto product = std::make_shared<Product>();
        product->name = name;
        product->type = type;
        product->price = price;
        return product;
    }
    // An invoice of Ann's over 100.00, of which she has paid 30.00.
    void storeSale(int id) {
        // The row names no tax rates, so the sale counts without taxes although the settings have
        // some: 100.00 less 30.00 leaves 70.00 open.
        stored(QString("INSERT INTO tblinvoices (InvoiceID, StudioID, CustomerID, OrderDate, InvoiceNumber) "
                       "VALUES (%1, 'kestrow', 4, 1800000000000, 1041)")
                   .arg(id));
        stored(
            QString("INSERT INTO jtblinvoiceproduct (InvoiceID, ProductName, ProductPrice, Quantity) VALUES "
                    "(%1, 'Sitting', 100, 1)")
                .arg(id));
        stored(
            QString(
                "INSERT INTO tblledgerentries (StudioID, InvoiceID, LedgerEntryAmount, LedgerEntryIsRevenue, "
                "LedgerEntryForInvoice, LedgerEntryDateOccurred, PersonID) VALUES ('kestrow', %1, 30, 1, 1, "
                "1800000000000, 3)")
                .arg(id));
    }
    // Taps the button at the right end of the row with that text.
    void tapBeside(const QString &text) {
        ASSERT_TRUE(sees(text)) << text.toStdString();
        // Rendering first puts the items in their places; the position read below could be
        // outdated otherwise.
        window->grabWindow();
        const QQuickItem *label = find(text);
        const QQuickItem *row = label->parentItem();
        tap(row->mapToScene({row->width() - 40, row->height() / 2}).toPoint());
        QCoreApplication::processEvents();
    }
    // The lines of the sale in the editor.
    QString linesShown() const {
        // Goes from the section on top to the sale's editor, and from there to the list on its
        // details side. The casts aren't checked, so an invoice has to be open when this is
        // called. It doesn't wait for anything either.
        const auto *container = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
        const auto *editor = qobject_cast<SplitView *>(container->screens.top());
        const auto *lines = editor->detailsNavigator.top()->property("lines").value<RecordRows *>();
        QStringList names;
        for (int row = 0; row < lines->rowCount(); ++row)
            names.append(lines->record(row)->listName());
        return names.join(',');
    }
    // Presses the OK of the callout on top.
    void confirm() {
        // Callouts can lie on top of each other with an OK in each, so one OK fewer is the sign
        // that the top one has closed, not that there is none.
        const auto shown = texts().count("OK");
        tap("OK");
        ASSERT_TRUE(waitFor([&] { return texts().count("OK") < shown; }));
    }
    // Types a number into the keypad and saves it.
    void enter(const QString &number) {
        // Waits by depth for the same reason: the keypad opens over other callouts, which stay. If
        // the number isn't taken, the wait ends in a failure.
        const int depth = app->shell.callouts.depth();
        ASSERT_TRUE(sees("Delete the last digit"));
        type(number);
        tap("Save");
        ASSERT_TRUE(waitFor([&] { return app->shell.callouts.depth() < depth; }));
    }
};

} // namespace

TEST_F(SalesScreensTest, ASaleIsThereToTheCentWhenItIsOpenedAgain) {
    tap("New Invoice");
    tap("Choose a client");
    tap("Lee");
    ASSERT_TRUE(sees("Ann Lee"));
    tap("Family package");
    // 450.00 with 9.25 percent is 491.625, rounded up to the cent. The parts of the package add
    // nothing to its price.
    ASSERT_TRUE(sees("$491.63"));
    tap("Canvas");

    tap("Discounts and taxes");
    ASSERT_TRUE(sees("Invoice Details"));
    tapBeside("Invoice discount");
    tap("By Percentage");
    enter("10");
    // 450.00 and 32.00 make 482.00. Ten percent off leaves 433.80, and the taxes bring that to
    // 473.9265.
    ASSERT_TRUE(sees("$473.93"));
    tap("Done");

    tap("Payments");
    tap("Add payment $473.93");
    ASSERT_TRUE(sees("Add payment $0.00"));
    tap("Cash");
    tap("Check");
    ASSERT_TRUE(seesNot("Payment Method"));
    tap("$473.93");
    // Lowering the first payment to 200.00 leaves 273.93 open, which the next one takes up by
    // itself.
    enter("200");
    tap("Add payment $273.93");
    ASSERT_TRUE(sees("Add payment $0.00"));
    tap("Done");
    tap("Save");

    ASSERT_TRUE(sees("No number yet · Jan/15/2027"));
    EXPECT_TRUE(sees("Paid"));
    // From here on the sale comes from the database and no longer from the editor's memory.
    open();
    tap("Ann Lee");
    ASSERT_TRUE(sees("Invoice # 0"));
    EXPECT_TRUE(sees("$473.93"));
    tap("Payments");
    EXPECT_TRUE(sees("$200.00"));
    EXPECT_TRUE(sees("$273.93"));
    EXPECT_TRUE(sees("Check"));
    EXPECT_EQ(linesShown(), "Family package,Album,Print,Canvas");
    // The stored total is the sum of the lines before discount and taxes.
    EXPECT_EQ(stored("SELECT InvoiceTotal || ' ' || InvoiceDiscountType FROM tblinvoices"),
              "482.0 percentageLine");
    EXPECT_EQ(stored("SELECT group_concat(AccountID) FROM tblledgerentries"), "2,2");
}

TEST_F(SalesScreensTest, ANoteLeavesTheLinesThatCameMeanwhile) {
    storeSale(-5);
    stored("UPDATE tblinvoices SET InvoiceTotal = 109.25"); // as the service counts it, with the taxes
    open();
    tap("Ann Lee");
    tap("Options");
    tap("Write a note");
    type("Gift wrap");
    confirm();
    confirm();
    // This line arrives while the sale is open, so the editor doesn't know it. Saving the note
    // must not remove it: 100.00 and 32.00 less 30.00 leave 102.00 open. The stored total stays as
    // it was too, because the note doesn't touch the amounts.
    stored("INSERT INTO jtblinvoiceproduct (InvoiceID, ProductName, ProductPrice, Quantity) VALUES "
           "(-5, 'Frame', 32, 1)");
    tap("Save");
    ASSERT_TRUE(sees("$102.00 open"));
    EXPECT_EQ(stored("SELECT InvoiceTotal || ' ' || InvoiceNote FROM tblinvoices"), "109.25 Gift wrap");
}

TEST_F(SalesScreensTest, ASaleThatWasDeletedMeanwhileTakesNoPayments) {
    storeSale(-5);
    open();
    tap("Ann Lee");
    tap("Payments");
    tap("Add payment $70.00");
    tap("Done");
    // The sale goes while a payment of 70.00 is entered but not yet saved. The save has to notice
    // this and store nothing, so the payment of 30.00 remains the only one.
    stored("UPDATE tblinvoices SET InvoiceDeletedOn = 1");
    tap("Save");
    ASSERT_TRUE(
        sees("This couldn't be saved. It has been deleted elsewhere. What you entered is still here."));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tblledgerentries"), "1");
}

TEST_F(SalesScreensTest, APackageGoesWithItsPartsAndNothingElseDoes) {
    // A part carries its package's productID as packageID; a line that stands for itself has 0
    // there.
    struct Line {
        int productID, packageID;
    };
    struct Case {
        const char *name;
        std::vector<Line> lines;
        int removed;
        int left;
    };
    // Removing a package or one of its parts takes the whole package along. In the second case 7
    // and its parts 1 and 2 go, while product 1, sold on its own as well, stays. The first case
    // guards the zeros: a line without a product must not pass for the package of the lines whose
    // packageID is 0, or all three would go at once.
    const Case cases[] = {
        {"lines without a product", {{0, 0}, {0, 0}, {0, 0}}, 0, 2},
        {"a package", {{7, 0}, {1, 7}, {2, 7}, {1, 0}}, 0, 1},
        {"a part", {{7, 0}, {1, 7}, {2, 7}, {1, 0}}, 2, 1},
        {"one of two packages", {{7, 0}, {1, 7}, {7, 0}, {1, 7}}, 0, 1},
        {"a product that is also a part", {{7, 0}, {1, 7}, {1, 0}}, 2, 2},
    };
    for (const Case &expected : cases) {
        // The sale is built without a screen, since the rule about packages lies in OpenInvoice
        // itself.
        OpenInvoice sale(app->application);
        for (const Line &line : expected.lines) {
            const auto &added = sale.invoice->products.emplaceBack(std::make_shared<InvoiceProduct>());
            added->productID = line.productID;
            added->packageID = line.packageID;
        }
        sale.removeItem(sale.invoice->products.at(expected.removed));
        EXPECT_EQ(sale.invoice->products.size(), expected.left) << expected.name;
    }
}

TEST_F(SalesScreensTest, ASyncUnderAnOpenSaleLeavesItOneSale) {
    storeSale(-5);
    open();
    tap("Ann Lee");
    ASSERT_TRUE(sees("Invoice # 1041"));
    for (const char *table : {"tblinvoices", "jtblinvoiceproduct", "tblledgerentries"})
        stored(QString("UPDATE %1 SET InvoiceID = 900 WHERE InvoiceID = -5").arg(table));
    // The tables already have the new ID; this signal tells the open sale about it. If the sale
    // kept -5, the save would not go to invoice 900, and the checks below would find more than the
    // one sale or a line under another ID.
    emit app->application.dbConn->rekeyed("Invoice", -5, 900);
    tap("Canvas");
    tap("Save");
    ASSERT_TRUE(sees("$102.00 open"));
    EXPECT_EQ(stored("SELECT group_concat(InvoiceID) FROM tblinvoices"), "900");
    EXPECT_EQ(stored("SELECT group_concat(InvoiceID) FROM jtblinvoiceproduct"), "900,900");
}

TEST_F(SalesScreensTest, ASaleCountsAsUnsavedFromItsFirstChangeOn) {
    storeSale(-5);
    open();
    tap("Ann Lee");
    ASSERT_TRUE(sees("Invoice # 1041"));
    // Loading the sale into the editor must not count as a change in itself.
    EXPECT_FALSE(app->shell.navigator.isEdited());
    tap("Canvas");
    EXPECT_TRUE(app->shell.navigator.isEdited());
}

TEST_F(SalesScreensTest, APaymentCountsUntilItsDeletionIsStored) {
    storeSale(-5);
    open();
    tap("Ann Lee");
    tap("Payments");
    // A deletion is an update that sets a time in the row, so refusing updates makes it fail.
    stored("CREATE TRIGGER refuse BEFORE UPDATE ON tblledgerentries BEGIN SELECT RAISE(ABORT, 'no'); END");
    // Holds the payment by one of its texts, without moving, until the menu lies over the payments
    // as the second callout.
    const auto remove = [&](const char *held = "$30.00") {
        ASSERT_TRUE(sees(held));
        window->grabWindow();
        const QQuickItem *value = find(held);
        const QPoint place = value->mapToScene(value->boundingRect().center()).toPoint();
        drag(place, place, 0, [&] { return app->shell.callouts.depth() == 2; });
        tap("Delete Payment");
    };
    remove("No method");
    // The deletion was refused, so the 30.00 still counts and 70.00 stays open. Once the trigger
    // is gone the same steps raise it to 100.00.
    ASSERT_TRUE(sees("Add payment $70.00"));
    EXPECT_TRUE(sees("$30.00"));
    stored("DROP TRIGGER refuse");
    remove();
    ASSERT_TRUE(sees("Add payment $100.00"));
    // The row stays in the table and is only marked: it has a time of deletion, and its local
    // change is newer than its other time of change.
    EXPECT_EQ(stored("SELECT LedgerEntryLocalDeletedOn > 0 AND LedgerEntryLocalLastModifiedOn > "
                     "LedgerEntrylastModifiedOn FROM tblledgerentries"),
              "1");
}

TEST_F(SalesScreensTest, ARefundThatIsEditedStaysARefund) {
    storeSale(-5);
    // A refund is stored as a positive amount with LedgerEntryIsRevenue 0 and shown with a minus.
    // Its type, Voucher, isn't among the methods that open() sets up, and its date has odd
    // milliseconds, so a change to either would be noticed at the end.
    stored(
        "INSERT INTO tblledgerentries (StudioID, InvoiceID, LedgerEntryAmount, LedgerEntryIsRevenue, "
        "LedgerEntryForInvoice, LedgerEntryDateOccurred, LedgerEntryType) VALUES ('kestrow', -5, 10.5, 0, 1, "
        "1700000000123, 'Voucher')");
    open();
    tap("Ann Lee");
    tap("Payments");
    ASSERT_TRUE(sees("-$10.50"));
    // Row 0 is the payment of 30.00, row 1 the refund.
    app->shell.callouts.top()->property("payments").value<RecordRows *>()->hold(1);
    EXPECT_TRUE(sees("Payment -$10.50")); // the menu's heading
    tap("Edit Payment");
    tap("-10.5"); // the keyboard is there already
    type("15.5");
    tap("OK");
    ASSERT_TRUE(sees("-$15.50"));
    // The refund adds to what is owed: 100.00 less 30.00 plus 15.50.
    EXPECT_TRUE(sees("Add payment $85.50"));
    // Typed with or without a minus, the number stays a refund.
    for (const char *typed : {"-25", "25", "15.5"}) {
        // The label to tap depends on the round before: -$15.50 at first, then twice -$25.00.
        tap(find("-$25.00") ? "-$25.00" : "-$15.50");
        enter(typed);
        ASSERT_TRUE(sees(typed == QString("15.5") ? "-$15.50" : "-$25.00")) << typed;
    }
    tap("Done");
    tap("Save");
    ASSERT_TRUE(sees("$85.50 open"));
    EXPECT_EQ(
        stored("SELECT LedgerEntryIsRevenue || ' ' || LedgerEntryAmount || ' ' || LedgerEntryType || ' ' || "
               "LedgerEntryDateOccurred FROM tblledgerentries WHERE LedgerEntryAmount != 30"),
        "0 15.5 Voucher 1700000000123");
}

TEST_F(SalesScreensTest, APaymentGetsTheMethodThatIsSeen) {
    storeSale(-5);
    open();
    tap("Ann Lee");
    tap("Payments");
    auto *callout = qobject_cast<PaymentStepperCallout *>(app->shell.callouts.top());
    callout->property("payments").value<RecordRows *>()->tap(0);
    tap("Choose a method");
    tap("Check");
    ASSERT_TRUE(seesNot("Cash"));
    // Check vanishes from the list after it was chosen but before the OK. The payment has to get
    // the method that the callout shows, not what now stands at its place in the list.
    app->application.lists.paymentsA.removeLast(); // a sync ends
    tap("OK");
    ASSERT_TRUE(seesNot("OK"));
    EXPECT_TRUE(sees("Check"));
}

TEST_F(SalesScreensTest, PaymentsGoWithTheirClientAndOthersStay) {
    stored("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList) VALUES "
           "(5, 'kestrow', 'Bob', 'Moss', 'Customer', 1)");
    // Four payers: Lee belongs to Ann's user 4, Grandma to no user, "Lee, Ann" to user 9, who
    // merely has the same name, and "Moss, Bob" to user 5.
    stored("INSERT INTO tblledgerpersons (LedgerPersonID, StudioID, LedgerPersonName, UserID) VALUES "
           "(3, 'kestrow', 'Lee', 4), (6, 'kestrow', 'Grandma', 0), (7, 'kestrow', 'Lee, Ann', 9), "
           "(8, 'kestrow', 'Moss, Bob', 5)");
    storeSale(-5);
    // The amounts from 1 to 7 serve as names for the payments. Their payers are Grandma, Grandpa
    // as plain text, Ann's name as plain text in two spellings (3 and 5), nobody (4), the namesake
    // (6) and Bob (7). The 30.00 of the sale itself is Ann's.
    stored("INSERT INTO tblledgerentries (LedgerEntryID, StudioID, InvoiceID, LedgerEntryIsRevenue, "
           "LedgerEntryForInvoice, LedgerEntryAmount, PersonID, PersonOther) VALUES "
           "(70, 'kestrow', -5, 1, 1, 1, 6, ''), (71, 'kestrow', -5, 1, 1, 2, 0, 'Grandpa'), "
           "(72, 'kestrow', -5, 1, 1, 3, 0, 'Lee, Ann'), (73, 'kestrow', -5, 1, 1, 4, 0, ''), "
           "(74, 'kestrow', -5, 1, 1, 5, 0, 'Ann Lee'), (75, 'kestrow', -5, 1, 1, 6, 7, ''), "
           "(76, 'kestrow', -5, 1, 1, 7, 8, '')");
    open();
    const auto change = [&](const QString &client, const QString &next) {
        tap(client);
        tap(next);
        ASSERT_TRUE(seesNot(client));
    };
    const auto save = [&] {
        tap("Save");
        EXPECT_TRUE(sees("New Invoice"));
        // A payment with a known payer shows that name, others their plain text. Sorting by amount
        // keeps the result in a fixed order.
        return stored("SELECT group_concat(LedgerEntryAmount || ' ' || IFNULL(LedgerPersonName, PersonOther),"
                      " '; ') FROM (SELECT * FROM tblledgerentries LEFT JOIN tblledgerpersons ON PersonID = "
                      "LedgerPersonID ORDER BY LedgerEntryAmount)");
    };
    tap("Ann Lee");
    ASSERT_TRUE(sees("Options"));
    change("Ann Lee", "Moss"); // by mistake
    change("Bob Moss", "Lee");
    // Changing the client and changing back leaves no trace: payment 4 still has no payer, 5 keeps
    // its spelling, and 7 stays Bob's although Bob was the client for a while.
    EXPECT_EQ(save(), "1.0 Grandma; 2.0 Grandpa; 3.0 Lee, Ann; 4.0 ; 5.0 Ann Lee; 6.0 Lee, Ann; "
                      "7.0 Moss, Bob; 30.0 Lee");
    tap("Ann Lee");
    ASSERT_TRUE(sees("Options"));
    change("Ann Lee", "Moss");
    // Now Ann's own payments go to Bob: 3 and 5 by her name, 30 by her user, and 4, which named
    // nobody. Grandma, Grandpa and the namesake with user 9 stay.
    EXPECT_EQ(save(), "1.0 Grandma; 2.0 Grandpa; 3.0 Moss, Bob; 4.0 Moss, Bob; 5.0 Moss, Bob; 6.0 Lee, Ann; "
                      "7.0 Moss, Bob; 30.0 Moss, Bob");
}

TEST_F(SalesScreensTest, APaymentThatIsOpenedAndSavedUntouchedStaysWhatItWas) {
    storeSale(-5);
    // The four ways in which the two columns can combine, as a stored amount may itself be
    // negative.
    for (const auto &[isRevenue, amount] : {std::pair{1, 20}, {1, -20}, {0, 20}, {0, -20}}) {
        stored(QString("UPDATE tblledgerentries SET LedgerEntryIsRevenue = %1, LedgerEntryAmount = %2")
                   .arg(isRevenue)
                   .arg(amount));
        open();
        tap("Ann Lee");
        tap("Payments");
        auto *callout = qobject_cast<PaymentStepperCallout *>(app->shell.callouts.top());
        // Opens the whole payment and confirms it unchanged; editAmount below opens just the
        // amount. Neither way may turn the sign.
        callout->property("payments").value<RecordRows *>()->tap(0);
        tap("OK");
        ASSERT_TRUE(seesNot("OK"));
        callout->editAmount(0);
        ASSERT_TRUE(sees("Enter Amount"));
        tap("Save");
        ASSERT_TRUE(seesNot("Enter Amount"));
        // Money received with a positive amount and money paid out with a negative one both show
        // as $20.00; the two mixed cases show -$20.00.
        EXPECT_TRUE(sees((isRevenue == 1) == (amount > 0) ? "$20.00" : "-$20.00"));
    }
}

// They are told apart by it after a restore.
TEST_F(SalesScreensTest, APaymentThatMovesToAnotherDayKeepsItsSeconds) {
    storeSale(-5);
    // 9:08:07.006 has seconds and milliseconds other than zero, so losing them would show.
    const QDateTime taken(QDate(2023, 11, 14), QTime(9, 8, 7, 6));
    stored("UPDATE tblledgerentries SET LedgerEntryDateOccurred = " +
           QString::number(taken.toMSecsSinceEpoch()));
    open();
    tap("Ann Lee");
    tap("Payments");
    auto *callout = qobject_cast<PaymentStepperCallout *>(app->shell.callouts.top());
    const auto pick = [&](const char *day) {
        tap(day);
        tap("OK");
        ASSERT_TRUE(seesNot("OK"));
        const auto &payment =
            static_cast<const LedgerEntry &>(*callout->property("payments").value<RecordRows *>()->record(0));
        // The new day starts from noon but keeps the rest: 9:08:07.006 on the 14th becomes
        // 12:00:07.006 on the 16th, and the same on the 17th.
        EXPECT_EQ(payment.dateOccurred.toLongLong(),
                  QDateTime(QDate(2023, 11, QString(day).toInt()), QTime(12, 0, 7, 6)).toMSecsSinceEpoch());
    };
    // The date can be changed directly or from the opened payment, and the second pick takes the
    // other way.
    callout->editDate(0);
    pick("16");
    callout->property("payments").value<RecordRows *>()->tap(0);
    pick("17");
}

TEST_F(SalesScreensTest, ATaxProfileHoldsOnlyWhenItIsSaved) {
    storeSale(-5);
    stored("INSERT INTO tbltaxprofiles (TaxProfileID, StudioID, TaxProfileName, FirstTaxName, FirstTaxValue, "
           "SecondTaxName, SecondTaxValue) VALUES (1, 'kestrow', 'Abroad', 'VAT', 20, 'Duty', 2.5)");
    open();
    tap("Ann Lee");
    tap("Discounts and taxes");
    // Opens the taxes, picks a profile and leaves with the button named by thenTap. If retyped is
    // given, the rate that shows this text is first overwritten with 5, so the profile has to
    // replace a number that was just typed.
    const auto choose = [&](const char *profile, const char *thenTap, const char *retyped = nullptr) {
        tapBeside("Taxes");
        if (retyped) {
            tap(retyped);
            type("5");
        }
        tap("Choose a tax profile");
        tap(profile);
        // Waits for the name of the profile that was not chosen, because the chosen one may still
        // be shown after the list has closed.
        ASSERT_TRUE(
            seesNot(profile == QString("Abroad") ? "Default Tax Profile" : "Abroad")); // the list has gone
        tap(thenTap);
        ASSERT_TRUE(seesNot("Enter Tax Percentage"));
    };
    choose("Abroad", "Cancel");
    EXPECT_TRUE(sees("$100.00"));
    // The profile's 22.5 percent would give 122.50, but Cancel must leave the sale untaxed.
    EXPECT_FALSE(find("$122.50"));
    choose("Abroad", "Save");
    ASSERT_TRUE(sees("$122.50"));
    tapBeside("Taxes");
    tap("20");
    // A decimal comma is understood as well. 8.25 and the profile's second rate of 2.5 make 10.75
    // percent, hence 110.75, and 80.75 open after the payment.
    type("8,25"); // in the place of the 20
    tap("Save");
    ASSERT_TRUE(sees("$110.75"));
    tap("Done");
    tap("Save");
    ASSERT_TRUE(sees("$80.75 open"));
    EXPECT_EQ(
        stored("SELECT FirstTaxName || FirstTaxValue || SecondTaxName || SecondTaxValue FROM tblinvoices"),
        "VAT8.25Duty2.5");
    tap("Ann Lee");
    tap("Discounts and taxes");
    choose("Default Tax Profile", "Save");
    EXPECT_TRUE(sees("$109.25"));
    // The typed 5 is gone: both rates of the default profile are back, 8.25 and 1.
    choose("Default Tax Profile", "Save", "8.25");
    EXPECT_TRUE(sees("$109.25"));

    // Once more in the same callout.
    tapBeside("Taxes");
    // In the second round the button already carries the profile's name. Choosing the same profile
    // again must still bring back the rate that was typed over.
    for (const char *shown : {"Choose a tax profile", "Default Tax Profile"}) {
        tap("8.25");
        type("5");
        tap(shown);
        tap("Default Tax Profile");
        ASSERT_TRUE(seesNot("Abroad"));
    }
    tap("Save");
    EXPECT_TRUE(sees("$109.25"));
}

TEST_F(SalesScreensTest, ANumberIsWhatWasTypedWhereverTheCursorStood) {
    storeSale(-5);
    open();
    tap("Ann Lee");
    tap("Discounts and taxes");
    tapBeside("Taxes");
    ASSERT_TRUE(sees("Choose a tax profile"));
    // Tab leads into the first rate, and the number is left unfinished after its point.
    type("\t8.");
    // Another window takes the focus and gives it back. The unfinished "8." has to survive that,
    // so that typing 25 completes it to 8.25.
    QWindow other;
    other.show();
    other.requestActivate();
    ASSERT_TRUE(waitFor([&] { return !window->isActive(); }));
    window->requestActivate();
    ASSERT_TRUE(waitFor([&] { return window->isActive(); }));
    type("25");
    ASSERT_TRUE(sees("8.25"));
    tap(find("8.25")->mapToScene({10, 10}).toPoint()); // places the cursor before the 8
    // Deletes the 8, so the 9 typed next makes 9.25. The sale has no other tax, which gives
    // 109.25.
    QTest::keyClick(window, Qt::Key_Delete);
    type("9");
    tap("Save");
    EXPECT_TRUE(sees("$109.25"));
}

TEST_F(SalesScreensTest, OptionsAreKeptWithTheSale) {
    stored(
        "INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList, UserStatus) "
        "VALUES (8, 'kestrow', 'Priya', 'Nair', 'Employee', 1, 5)");
    storeSale(-5);
    // The app knows no employee 99. Choosing another one must not drop this entry, so the last
    // check expects both 8 and 99.
    stored("INSERT INTO jtblinvoiceuser (InvoiceID, UserID) VALUES (-5, 99)"); // has left the studio
    const auto showOptions = [&] {
        open();
        // The start alone doesn't bring the employees here, so they are loaded and waited for
        // before the sale opens.
        app->application.lists.load(app->application);
        ASSERT_TRUE(waitFor([&] { return !app->application.lists.employees.isEmpty(); }));
        tap("Ann Lee");
        tap("Options");
    };
    showOptions();
    tap("Write a note");
    type("Gift wrap & a card");
    confirm();
    tap("Choose who worked on this");
    ASSERT_TRUE(sees("Priya Nair"));
    window->grabWindow();
    tap(find("Priya Nair")->mapToScene({-30, 10}).toPoint()); // only its box ticks a row
    // The two confirmations close the choice of employees and then the options below it.
    confirm();
    confirm();
    tap("Save");
    ASSERT_TRUE(sees("$70.00 open"));
    showOptions();
    EXPECT_TRUE(sees("Gift wrap & a card"));
    EXPECT_TRUE(sees("Priya Nair"));
    EXPECT_EQ(stored("SELECT group_concat(UserID) FROM (SELECT UserID FROM jtblinvoiceuser ORDER BY UserID)"),
              "8,99");
}

TEST_F(SalesScreensTest, APackageIsSoldWithoutItsDeletedPart) {
    // The package still names Print as a part, but selling it must bring the remaining part only.
    stored("UPDATE tblproducts SET ProductDeletedOn = 1 WHERE ProductName = 'Print'");
    tap("New Invoice");
    tap("Family package");
    ASSERT_TRUE(sees("Album"));
    EXPECT_EQ(linesShown(), "Family package,Album");
}

TEST_F(SalesScreensTest, APriceListKeepsAProductThatIsNoLongerInTheCatalogue) {
    stored("INSERT INTO tblproductlists (ProductListID, StudioID, ProductListName) VALUES (7, 'kestrow', "
           "'Spring')");
    // The product got its ID when it was stored, so it is looked up by name. The list has its own
    // price of 5.00 instead of 32.00.
    stored("INSERT INTO jtblproductlistproduct (ProductListID, ProductID, ProductListPrice) SELECT 7, "
           "ProductID, 5 FROM tblproducts WHERE ProductName = 'Print'");
    stored("UPDATE tblproducts SET ProductLocalDeletedOn = 1 WHERE ProductName = 'Print'");
    tap("New Invoice");
    ASSERT_TRUE(sees("Canvas"));
    EXPECT_FALSE(find("Print"));
    tap("All Products, Services, and Packages");
    tap("Spring");
    ASSERT_TRUE(seesNot("All Products, Services, and Packages"));
    EXPECT_FALSE(find("Canvas"));
    // Print is deleted and missing from the full catalogue, yet the price list still offers it.
    EXPECT_TRUE(find("$5.00"));
    tap("Print");
    EXPECT_TRUE(waitFor([&] { return linesShown() == "Print"; }));
}

TEST_F(SalesScreensTest, ALongListHasEachSaleOnce) {
    // The first 350 are of the same moment.
    stored(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 450) INSERT INTO "
        "tblinvoices (InvoiceID, StudioID, OrderDate) SELECT i, 'kestrow', 1800000000450 - max(0, i - 350) "
        "FROM n");
    open();
    const auto *container = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
    const auto *invoices = container->screens.top()->property("invoices").value<RecordRows *>();
    ASSERT_TRUE(waitFor([&] { return invoices->rowCount() == 450; }));
    QSet<int> ids;
    for (int row = 0; row < invoices->rowCount(); ++row)
        ids.insert(invoices->record(row)->getID());
    // 450 rows would also come out if one sale were there twice and another missing, so the
    // different IDs are counted.
    EXPECT_EQ(ids.size(), 450);

    // It keeps its place when one comes back from a sale.
    ASSERT_TRUE(sees("Guest"));
    QQuickItem *list = find("Guest");
    // Climbs from the label to the nearest item that can scroll, which is the list itself.
    while (!list->property("contentY").isValid())
        list = list->parentItem();
    list->setProperty("contentY", 20000);
    tap(list->mapToScene({100, 100}).toPoint());
    ASSERT_TRUE(sees("Options"));
    tap("Back");
    ASSERT_TRUE(seesNot("Options"));
    EXPECT_EQ(list->property("contentY"), 20000);
}

TEST_F(SalesScreensTest, LeavingDuringASaveStoresTheSaleOnceAndClosesOnlyTheEditor) {
    storeSale(-5);
    open();
    tap("Ann Lee");
    tap("Canvas");
    auto *container = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
    auto *editor = qobject_cast<ViewOverallNewInvoice *>(container->screens.top());
    editor->save();
    // Follows without any events in between, so the save hasn't been able to report back when the
    // editor is told to leave.
    editor->back();
    ASSERT_TRUE(sees("$102.00 open"));
    EXPECT_EQ(app->shell.navigator.top(), container);
    // The sale has two lines, Sitting and Canvas. A second save would show as a second invoice or
    // as more lines.
    EXPECT_EQ(stored("SELECT COUNT(DISTINCT InvoiceID) || ' ' || COUNT(*) FROM jtblinvoiceproduct"), "1 2");
}

TEST_F(SalesScreensTest, ADoubleTapAddsOnePaymentAndLeavingWithItAsks) {
    tap("New Invoice");
    tap("Canvas");
    const View *editor = app->shell.navigator.top();
    tap("Payments");
    ASSERT_TRUE(sees("Add payment $34.96"));
    window->grabWindow();
    const QQuickItem *add = find("Add payment $34.96");
    const QPoint place = add->mapToScene(add->boundingRect().center()).toPoint();
    // The test program sets this interval to 0 so that quick taps count singly. Here the two taps
    // have to be a double tap, and the old value must return afterwards, since it holds for the
    // whole program.
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(60000);
    tap(place);
    tap(place);
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(0);
    ASSERT_TRUE(sees("Add payment $0.00"));
    EXPECT_EQ(app->shell.callouts.top()->property("payments").value<RecordRows *>()->rowCount(), 1);
    tap("Done");
    ASSERT_TRUE(seesNot("Done"));
    QTest::keyClick(window, Qt::Key_Back);
    ASSERT_TRUE(sees("Payment Not Saved"));
    answer("Stay");
    EXPECT_TRUE(sees("Canvas"));
    // The question came before anything closed, so Stay leaves the same editor in place and not a
    // new one.
    EXPECT_EQ(app->shell.navigator.top(), editor);
    app->application.switchViews("Home");
    // The sale waits behind another view with its unsaved payment, and logging out has to ask
    // about it too.
    tap("Logout");
    ASSERT_TRUE(sees("Payment Not Saved"));
    answer("Stay");
    QTest::keyClick(window, Qt::Key_Back);
    tap("Back");
    answer("Leave");
    EXPECT_TRUE(sees("New Invoice"));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tblledgerentries"), "0");
}

TEST_F(SalesScreensTest, AScreenGivesTheKeysBackToTheNumberThatHadThem) {
    tap("New Invoice");
    tap("Canvas");
    ASSERT_TRUE(sees("$34.96"));
    // Tabs on until the quantity 1 has the focus. The limit of 20 ends the loop if it can't be
    // reached.
    for (int stop = 0; stop < 20 && window->activeFocusItem()->property("text") != "1"; ++stop)
        QTest::keyClick(window, Qt::Key_Tab);
    app->application.switchViews("Setup");
    ASSERT_TRUE(sees("Setup Kestrow"));
    QTest::keyClick(window, Qt::Key_Back);
    ASSERT_TRUE(sees("Canvas"));
    // The first Enter opens the quantity, the second confirms it. Seven times 32.00 with taxes is
    // 224.00 × 1.0925 = 244.72, which comes out only if the keys went to the quantity.
    type("\n7\n");
    EXPECT_TRUE(sees("$244.72"));
}

TEST_F(SalesScreensTest, ItemsThatCantBeSearchedStayBelowTheTrouble) {
    tap("New Invoice");
    ASSERT_TRUE(sees("Canvas"));
    // Without its table the search fails, while the items read before stay on the screen.
    stored("ALTER TABLE tblproducts RENAME TO gone");
    tap("Search items");
    type("a");
    EXPECT_TRUE(sees("The items couldn't be read."));
    EXPECT_TRUE(sees("Canvas"));
    stored("ALTER TABLE gone RENAME TO tblproducts");
    // Typing on starts a new search, now with the table back, and its success takes the message
    // away.
    type("l");
    EXPECT_TRUE(seesNot("The items couldn't be read."));
}

TEST_F(SalesScreensTest, OnAPhoneTheBackKeyLeadsFromTheItemsToTheSale) {
    storeSale(-5);
    open();
    // At this width the items and the sale don't stand side by side; the items are a step of their
    // own on top of the sale.
    window->resize(390, 844);
    tap("Ann Lee");
    tap("Add items");
    tap("Canvas");
    ASSERT_TRUE(sees("$132.00"));
    QTest::keyClick(window, Qt::Key_Back);
    ASSERT_TRUE(sees("Add items"));
    EXPECT_TRUE(sees("$102.00"));
    QTest::keyClick(window, Qt::Key_Back);
    // Canvas was not saved, so the list still counts the sale without it.
    EXPECT_TRUE(sees("$70.00 open"));
}

TEST_F(SalesScreensTest, OnAPhoneGoingBackTwiceLeavesTheItemsAlone) {
    window->resize(390, 844);
    tap("New Invoice");
    tap("Add items");
    tap("Canvas");
    tap("Back");
    ASSERT_TRUE(sees("Add items"));
    // A second tap where Back was must not leave the sale, which is now under the finger.
    tapAgain();
    ASSERT_TRUE(find("Add items"));
    tap("Add items");
    // With this interval the two presses of the key count as one quick double press, which may go
    // back one step only.
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(60000);
    QTest::keyClick(window, Qt::Key_Back);
    QTest::keyClick(window, Qt::Key_Back);
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(0);
    ASSERT_TRUE(sees("Add items"));
    EXPECT_EQ(linesShown(), "Canvas");
}

TEST_F(SalesScreensTest, ADeletedInvoiceTakesItsPaymentsAlong) {
    storeSale(-5);
    open();
    ASSERT_TRUE(sees("Ann Lee"));
    const auto *container = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
    auto *invoices = container->screens.top()->property("invoices").value<RecordRows *>();
    // Without the table of lines the invoice can't be read completely. Its deletion then has to
    // fail as a whole rather than take a part.
    stored("ALTER TABLE jtblinvoiceproduct RENAME TO hidden");
    invoices->hold(0);
    tap("Delete Invoice");
    ASSERT_TRUE(sees("This invoice couldn't be read, so it wasn't deleted. Try again."));
    answer("OK");
    stored("ALTER TABLE hidden RENAME TO jtblinvoiceproduct");
    invoices->hold(0);
    tap("Delete Invoice");
    ASSERT_TRUE(sees("No invoices in this time frame. Create one with New Invoice."));
    // Invoice and payment both stay in their tables and are marked as deleted, and the payment
    // still names its payer.
    EXPECT_EQ(stored("SELECT InvoiceLocalDeletedOn > 0 AND LedgerEntryLocalDeletedOn > 0 AND PersonID != 0 "
                     "FROM tblinvoices JOIN tblledgerentries USING (InvoiceID)"),
              "1");
}

TEST_F(SalesScreensTest, AnEstimateNeedsAClientAndTakesNoPayments) {
    app->application.switchViews("Estimates/Quotes");
    ASSERT_TRUE(sees("No estimates in this time frame. Create one with New Estimate."));
    tap("New Estimate");
    tap("Canvas");
    EXPECT_FALSE(find("Payments"));
    tap("Save");
    ASSERT_TRUE(sees("Please select a client for this estimate."));
    answer("OK");
    tap("Choose a client");
    tap("Lee");
    ASSERT_TRUE(sees("Ann Lee"));
    tap("Save");
    ASSERT_TRUE(sees("$34.96"));
    EXPECT_FALSE(find("$34.96 open")); // nobody owes it
    EXPECT_EQ(stored("SELECT InvoiceIsEstimate FROM tblinvoices"), "1");
}

TEST_F(SalesScreensTest, AnUntouchedDiscountStaysWhatItWas) {
    QList<Discount> saved;
    QObject asker;
    // Opens a callout on a discount of 10 by value and saves it as if amount and method had been
    // entered; -1 stands for a method that wasn't chosen. The reference stays valid after the
    // move, because the callout itself doesn't change its place when its pointer passes to the
    // stack.
    const auto save = [&](const QString &amount, int method) {
        auto callout = std::make_unique<DiscountCallout>(
            app->shell, "Discount", Discount{.amount = 10},
            SelectCallback<Discount>{&asker, [&](const Discount &discount) { saved.append(discount); }});
        DiscountCallout &opened = *callout;
        app->shell.callouts.push(std::move(callout));
        opened.save(amount, method, -1);
    };
    // Neither call may report anything: the first changes nothing, and the second is not a number.
    // The two after them change just the amount or just the method.
    save("10", -1);
    save("ten", Discount::ByPercentage);
    EXPECT_TRUE(saved.isEmpty());
    save("15", -1);
    save("10", Discount::ByPercentage);
    ASSERT_EQ(saved.size(), 2);
    EXPECT_EQ(saved[0].method, Discount::ByValue);
    EXPECT_EQ(saved[1].method, Discount::ByPercentage);
}

TEST_F(SalesScreensTest, ASaleThatGrowsBeyondTheScreenBringsNoComplaint) {
    storeSale(-5);
    // Alternates names of five repetitions with single ones, so the lines differ in height. The
    // integer division gives the long ones a discount of 1 and the short ones 0.
    for (const int times : {5, 1, 5, 1, 5, 1})
        stored(QString("INSERT INTO jtblinvoiceproduct (InvoiceID, ProductName, ProductPrice, Quantity, "
                       "DiscountAmount) VALUES (-5, '%1', 4250.5, 2.5, %2)")
                   .arg(QString("Wedding, both days ").repeated(times))
                   .arg(times / 5));
    open();
    tap("Ann Lee");
    ASSERT_TRUE(sees("Album"));
    window->grabWindow();
    // The place is taken once and used for nine taps, so Album must not move while the sale grows
    // and the window shrinks.
    const QPoint album = find("Album")->mapToScene({}).toPoint();
    for (int line = 0; line < 9; ++line) {
        tap(album);
        QTest::qWait(1);
        // Eight heights from 820 down to 540, rendered one by one, so that the layout is worked
        // out at each of them.
        for (int height = 820; height > 500; height -= 40) {
            window->resize(1180, height);
            window->grabWindow();
        }
    }
    EXPECT_EQ(linesShown().count("Album"), 9); // and no test passes in which a screen complained
}

// Not a test: takes pictures of the screens to look at, in KESTROW_PICTURES.
TEST_F(SalesScreensTest, DISABLED_Pictures) {
    const std::pair<const char *, QSize> sizes[] = {
        {"landscape", {1180, 820}}, {"portrait", {820, 1180}}, {"phone", {390, 844}}, {"turned", {844, 390}}};
    // Takes a screen in the four sizes and then restores the size that the following taps expect.
    const auto pictures = [&](const char *name) {
        for (const auto &[way, size] : sizes)
            picture(QString("sale-%1-%2").arg(name, way), size);
        window->resize(1180, 820);
    };
    pictures("none");
    store(*app->application.productDbCache,
          product("A canvas with a name of sixty characters, as some studios do", "Photo", 64));
    storeSale(-5);
    stored("INSERT INTO jtblinvoiceproduct (InvoiceID, ProductName, ProductPrice, Quantity, DiscountAmount, "
           "DiscountType, ProductTaxStatus) VALUES (-5, 'Wedding, both days', 4250.5, 2.5, 10, 0, 1)");
    // A second sale without client and lines, to have such a row in the list as well.
    stored("INSERT INTO tblinvoices (InvoiceID, StudioID, OrderDate, InvoiceNumber) VALUES (7, 'kestrow', "
           "1800000000000, 1040)");
    open();
    ASSERT_TRUE(sees("Ann Lee"));
    pictures("list");
    tap("Ann Lee");
    tap("Family package");
    tap("A canvas with a name of sixty characters, as some studios do");
    pictures("editor");
    for (const char *button : {"Discounts and taxes", "Payments", "Options"}) {
        tap(button);
        pictures(button);
        app->shell.callouts.top()->back();
    }
    tap("1");
    pictures("quantity");
    tap("Cancel");
    // The callback has no function, which will do because the callout is left with back and saves
    // nothing.
    app->shell.callouts.push(std::make_unique<DiscountCallout>(
        app->shell, "Enter Line Item Discount", Discount{10, 0, 0}, SelectCallback<Discount>{window, {}}));
    pictures("discount");
    app->shell.callouts.top()->back();
    tap("Discounts and taxes");
    tapBeside("Taxes");
    pictures("taxes");
    // The taxes lie over the discounts, so two steps lead back to the sale.
    app->shell.callouts.top()->back();
    app->shell.callouts.top()->back();
    window->resize(390, 844);
    tap("Add items");
    picture("sale-items-phone");
    window->resize(820, 1180);
    picture("sale-items-portrait");
}

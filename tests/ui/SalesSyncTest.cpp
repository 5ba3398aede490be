/*
 * Drives the whole app by touch and checks two things: a sale keeps its amounts between two
 * devices, and an unsaved payment can still be reached after a sync with another login, a restore
 * or a declined logout. The helpers go by the texts on the screen and rely on where the step
 * before ended: leavePayment() ends at home, where syncAs() starts, and readSale() leaves the list
 * of sales and returns to it. syncAs() doesn't wait for the sync to end, so the tests do. A failed
 * ASSERT in a helper ends that helper, not the test.
 */
#include "testing/DemoStudio.h"
#include "ui/ScreenTest.h"

#include <QTest>

#include <gmock/gmock.h>

#include <optional>

namespace {

// A studio whose devices share its sales through the online service.
class SalesSyncTest : public DemoStudio, public ScreenTest {
protected:
    void TearDown() override { app.reset(); } // before the device that it runs on

    void logIn() {
        ASSERT_TRUE(sees("Login With A Kestrow Account"));
        fill({"Northlight", "ann", "demo"});
        tap("Login With A Kestrow Account");
        ASSERT_TRUE(sees("Welcome to Kestrow!"));
    }

    void sync() {
        // Read before the tap, as the sync may open a screen of its own. Idle flows at the old
        // depth mean that the test goes on where it was.
        const int depth = app->shell.navigator.depth();
        tap("Sync");
        ASSERT_TRUE(
            waitFor([&] { return !app->shell.flows.isBusy() && app->shell.navigator.depth() == depth; }));
    }
    // Taps what changes that amount of the sale.
    void change(const QString &name) {
        ASSERT_TRUE(sees(name));
        window->grabWindow();
        const QQuickItem *row = find(name)->parentItem();
        tap(row->mapToScene({row->width() - 40, row->height() / 2}).toPoint());
    }
    void enter(const QString &number) {
        ASSERT_TRUE(sees("Delete the last digit"));
        type(number);
        tap("Save");
        ASSERT_TRUE(seesNot("Delete the last digit"));
    }
    QStringList textsLaidOut() {
        window->grabWindow();
        return texts();
    }
    // All that can be read on the open sale and on its payments.
    std::string readSale(const QString &title = "Invoice # 1089") {
        tap("Ann Adams");
        // EXPECT, since ASSERT returns without a value and so compiles only in functions that
        // return void.
        EXPECT_TRUE(sees(title));
        EXPECT_TRUE(sees("All Products, Services, and Packages")); // comes after the items
        QStringList read = textsLaidOut();
        tap("Payments");
        EXPECT_TRUE(sees("Done"));
        read += textsLaidOut();
        tap("Done");
        EXPECT_TRUE(seesNot("Done"));
        tap("Back");
        EXPECT_TRUE(sees("New Invoice"));
        return read.join("\n").toStdString();
    }

    // Enters a sale that is paid and not saved, and goes on to the home screen.
    void leavePayment() {
        tap("Invoices");
        tap("New Invoice");
        tap("Choose a client");
        tap("Adams");
        ASSERT_TRUE(sees("Ann Adams"));
        tap("Canvas 24 x 36");
        tap("Payments");
        ASSERT_TRUE(sees("Done"));
        // The button's text ends with the amount due, so it is looked up by the part that stays
        // the same.
        tap(texts().filter("Add payment").value(0));
        ASSERT_TRUE(sees("Add payment $0.00"));
        tap("Done");
        ASSERT_TRUE(seesNot("Done"));
        tap("Sections");
        answer("Home");
        ASSERT_TRUE(sees("Welcome to Kestrow!"));
    }
    // The sale of leavePayment(), with nothing left to pay.
    bool seesPayment() { return sees("Balance Due: ") && find("Ann Adams") && find("$0.00"); }
    // Saves it, after which the app goes home by itself.
    void savePayment() {
        ASSERT_TRUE(seesPayment());
        tap("Save");
        ASSERT_TRUE(sees("Welcome to Kestrow!"));
        EXPECT_EQ(app->shell.navigator.depth(), 1);
        // The join drops payments without a stored invoice, so 1 means that the payment was saved
        // with its sale, and just once.
        EXPECT_EQ(stored("SELECT COUNT(*) FROM tblledgerentries JOIN tblinvoices USING (InvoiceID) WHERE "
                         "LedgerEntryID < 0"),
                  "1");
    }
    void syncAs(const QStringList &login) {
        tap("More");
        answer("Sync with login");
        ASSERT_TRUE(sees("Login And Sync"));
        window->grabWindow();
        const QQuickItem *label = find("Business ID"); // stands above its field
        // fill() types into whatever has the focus, so the field is tapped first, 30 pixels below
        // the label.
        tap(label->mapToScene({20, label->height() + 30}).toPoint());
        fill(login);
        tap("Login And Sync");
    }

    // While it exists, start() runs the app on this second device. As a member of the derived
    // class it is destroyed before the app, hence the reset in TearDown() and the same order in
    // the test.
    std::optional<TestDevice> other;
};

} // namespace

TEST_F(SalesSyncTest, ASaleIsTheSameToTheCentOnASecondDevice) {
    logIn();
    sync();
    tap("Invoices");
    tap("New Invoice");
    tap("Choose a client");
    tap("Adams");
    ASSERT_TRUE(sees("Ann Adams"));
    for (const char *item : {"Family package", "Canvas 24 x 36", "Newborn session"})
        tap(item);
    ASSERT_TRUE(sees("$1,122.44"));

    tap("Discounts and taxes");
    change("Invoice discount");
    tap("By Percentage");
    enter("10");
    ASSERT_TRUE(sees("$1,007.81"));
    change("Taxes");
    ASSERT_TRUE(sees("Tax 2 %"));
    tap("0");
    type("1.5");
    tap("Save");
    ASSERT_TRUE(sees("$1,017.75"));
    tap("Done");
    tap("Payments");
    // The first payment takes the whole amount and is then cut to $400, so the button offers the
    // rest for a second one: 1,017.75 - 400 = 617.75.
    tap("Add payment $1,017.75");
    tap("$1,017.75");
    enter("400");
    tap("Add payment $617.75");
    ASSERT_TRUE(sees("Add payment $0.00"));
    tap("Done");
    tap("Save");
    ASSERT_TRUE(sees("Paid"));

    const std::string sale = readSale("Invoice # 0"); // the service gives the numbers
    EXPECT_THAT(sale, testing::HasSubstr("$1,017.75"));

    // A sync while the sale is open makes no second sale of it.
    tap("Ann Adams");
    // The sale was paid in full, so what is open now is just what this item adds. It stays unsaved
    // during the sync and must still be there to save afterwards.
    tap("Digital files");
    ASSERT_TRUE(sees("$246.94"));
    sync();
    tap("Save");
    ASSERT_TRUE(sees("$246.94 open"));
    const std::string edited = readSale();
    sync();
    EXPECT_EQ(readSale(), edited);

    other.emplace();
    start();
    logIn();
    sync();
    tap("Invoices");
    EXPECT_EQ(readSale(), edited);

    tap("Ann Adams");
    // Adds 118.53 to the 246.94 still open, which makes 365.47 only if the payments have reached
    // this device too.
    tap("Frame, oak");
    ASSERT_TRUE(sees("$365.47"));
    tap("Save");
    ASSERT_TRUE(sees("$365.47 open"));
    const std::string editedThere = readSale();
    sync();
    app.reset();
    other.reset();
    // Without logIn(): the first device has kept its login, and the sync has to bring the edit
    // made on the other.
    start();
    sync();
    tap("Invoices");
    EXPECT_EQ(readSale(), editedThere);
}

TEST_F(SalesSyncTest, AColleaguesLoginLeadsBackToAPaymentThatIsNotSaved) {
    logIn();
    leavePayment();
    syncAs({"Northlight", "marco", "demo"});
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    tap("Back");
    ASSERT_TRUE(seesPayment());
    window->resize(390, 844);
    tap("Add items");
    ASSERT_TRUE(seesNot("Add items"));
    // seesNot() passes at the first moment without the button, so this wait is what would catch
    // the app going back to the sale a little later.
    QTest::qWait(700); // they belong to the sale
    EXPECT_FALSE(find("Add items"));
    tap("Back");
    savePayment();
    EXPECT_FALSE(find("Invoices")); // which his role lacks
}

TEST_F(SalesSyncTest, AColleagueWhoStaysForAPaymentIsLedHomeAfterIt) {
    logIn();
    leavePayment();
    syncAs({"Northlight", "marco", "demo"});
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    tap("Sections");
    answer("Home");
    tap("Logout");
    answer("Stay");
    savePayment();
    EXPECT_FALSE(find("Invoices")); // which his role lacks
}

TEST_F(SalesSyncTest, ARestoreLeadsBackToAPaymentThatIsNotSaved) {
    logIn();
    leavePayment();
    tap("Restore Your Backup From Kestrow's Cloud Storage");
    // As soon as the database is closed to be replaced.
    QObject::connect(
        &app->application, &KestrowMobilePOS::stateChanged, window,
        [&] { app->shell.navigator.top()->back(); },
        Qt::ConnectionType(Qt::QueuedConnection | Qt::SingleShotConnection));
    // The handler has to be connected before this tap. Being queued, it runs from the event loop
    // and not in the middle of the state change; being single-shot, it doesn't go back again at
    // the later changes.
    tap("Restore Snapshot");
    ASSERT_TRUE(seesPayment());
    // Tried during the restore, this has to fail and keep the entry. The count in savePayment()
    // then shows that the failed try left no second payment.
    tap("Save");
    ASSERT_TRUE(sees("This couldn't be saved. What you entered is still here."));
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    savePayment();
}

TEST_F(SalesSyncTest, WhoeverStaysIsLedToThePaymentThatIsNotSaved) {
    tap("Create account");
    ASSERT_TRUE(sees("Username"));
    fill({"new@studio.example", "Newlight", "pass"});
    tap("Create Account");
    ASSERT_TRUE(sees("Success"));
    answer("OK");
    logIn();
    leavePayment();
    tap("Logout");
    answer("Stay");
    ASSERT_TRUE(seesPayment());
    tap("Sections");
    answer("Home");
    syncAs({"Newlight", "Newlight", "pass"});
    // Logging in to another business raises a question first: Stay keeps Northlight and the
    // payment, while Leave, further down, gives up both.
    answer("Stay");
    ASSERT_TRUE(seesPayment());
    EXPECT_EQ(app->application.studio->studioName, "Northlight");
    EXPECT_FALSE(find("Error")); // it was her own choice

    tap("Sections");
    answer("Home");
    syncAs({"Newlight", "Newlight", "pass"});
    answer("Leave");
    ASSERT_TRUE(waitFor([&] { return !app->shell.flows.isBusy(); }));
    EXPECT_EQ(app->application.studio->studioName, "Newlight");
    EXPECT_FALSE(app->shell.navigator.isEdited()); // no way leads to the other business
    tap("Back");
    EXPECT_TRUE(sees("Welcome to Kestrow!"));
}

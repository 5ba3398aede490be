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
    tap("Frame, oak");
    ASSERT_TRUE(sees("$365.47"));
    tap("Save");
    ASSERT_TRUE(sees("$365.47 open"));
    const std::string editedThere = readSale();
    sync();
    app.reset();
    other.reset();
    start();
    sync();
    tap("Invoices");
    EXPECT_EQ(readSale(), editedThere);
}

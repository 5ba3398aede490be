/*
 * Lets two tablets work on the same sales, payments and sessions through a demo service, and
 * checks that they end up with the same records, each of them once. A test typically brings a
 * record to both, changes it on either side, disturbs an upload if needed and syncs twice before
 * it compares. Both tablets share one simulated clock, which has to move on between changes so
 * that later ones can be told from earlier ones. Payments are compared as sorted text, since their
 * keys may differ between the tablets.
 */
#include "service/Tablet.h"

#include "dbCache/LocalChanges.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerPerson.h"

#include <gtest/gtest.h>

// Two tablets of one studio: what each of them has typed is there once, and where it belongs.

namespace {

// A tablet with its caches, used as its forms would use it. Reading, editing and deleting go
// through the same save as in the program, and always name the version that was shown.
struct Office : Tablet {
    explicit Office(const QString &service)
        : Tablet(service) {
        addAll();
    }
    template <class R>
    BaseDbCache &cacheOf() {
        // A record description exists once per class, so its address identifies the cache. R must
        // have a cache among those made by addAll, as the result is dereferenced at once.
        return **std::ranges::find_if(
            caches, [](const auto &cache) { return &cache->description().record == &R::describe(); });
    }
    template <class R>
    std::shared_ptr<R> read(int id) {
        return stored<R>(cacheOf<R>(), id);
    }
    // Changes a record as a form does.
    template <class R>
    void edit(int id, const std::function<void(R &)> &change) {
        // The shown version must stay untouched: only the copy is changed, and save gets both.
        const std::shared_ptr<R> shown = read<R>(id), edited = shown->copy();
        change(*edited);
        EXPECT_TRUE(save(cacheOf<R>(), edited, shown));
    }
    template <class R>
    void remove(int id, qint64 now) {
        const std::shared_ptr<R> shown = read<R>(id), deleted = shown->copy();
        // A deletion is a save too: the copy gets a local time of deletion and the queue learns of
        // it by the kind of its item.
        deleted->localDeletedOn = now;
        EXPECT_TRUE(save(cacheOf<R>(), deleted, shown, false, QueueItem::DeleteConst));
    }
    void pay(int sale, double amount, const QString &cheque = {}, bool isInstalment = false) {
        edit<Invoice>(sale, [&](Invoice &edited) {
            const auto &payment = edited.payments.emplaceBack(std::make_shared<LedgerEntry>());
            payment->amount = amount;
            payment->forRevenue = true;
            payment->checkNumber = cheque;
            payment->paymentPlan = isInstalment;
            payment->dateOccurred = "1800000000000"; // noon of the picked day
        });
    }
    // What was paid on a sale: amounts, cheques and payers, with instalments in brackets.
    QString paid(int sale) {
        QStringList payments;
        // Held in a variable because the loop walks through a list inside the record, which a
        // temporary pointer might release before the loop starts.
        const InvoicePtr read = this->read<Invoice>(sale);
        for (const LedgerEntryPtr &payment : read->payments) {
            const QString payer =
                payment->person->name.isEmpty() ? payment->personOther : payment->person->name;
            const QStringList words{QString::number(payment->amount), payment->checkNumber, payer};
            // Drops the gaps left by empty words, so a payment without cheque and payer is just
            // "10".
            const QString text = words.join(' ').simplified();
            payments.append(payment->paymentPlan ? '(' + text + ')' : text);
        }
        // Sorted as text, so neither row order nor keys matter to the comparison.
        payments.sort();
        return payments.join(", ");
    }
    int paymentWith(int sale, const QString &cheque) {
        const InvoicePtr read = this->read<Invoice>(sale);
        for (const LedgerEntryPtr &payment : read->payments)
            if (payment->checkNumber == cheque)
                return payment->entryID;
        ADD_FAILURE() << "There is no payment with cheque " << cheque.toStdString();
        return 0;
    }
    QString syncAll() {
        // Caches sync in the order of the list, and the first trouble ends the run; those behind
        // it haven't been synced then. An empty result means that all went through.
        for (const auto &cache : caches)
            if (const QString trouble = sync(*cache, 1); !trouble.isEmpty())
                return trouble;
        return {};
    }
};

struct MeetingTest : testing::TestWithParam<const char *> {
    // The order of these members counts: the service must exist before the tablets ask for its
    // address, and they are destroyed before it.
    TestDevice device;
    DemoService demo;
    Office a{demo.address(GetParam())}, b{demo.address(GetParam())};

    MeetingTest() {
        // The simulated time differs from the system's, so the service is told the difference and
        // both go by the same clock.
        const qint64 ahead = device.time - QDateTime::currentMSecsSinceEpoch();
        demo.post("clock?ahead=" + QString::number(ahead));
    }

    void syncBoth() {
        // One round isn't enough: what the second tablet uploads in it reaches the first one only
        // in the next.
        for (int times = 0; times < 2; ++times)
            for (Office *office : {&a, &b}) {
                ++device.time;
                EXPECT_EQ(office->syncAll(), "");
            }
    }
    // A sale without money.
    void makeSale() {
        demo.write("<Invoice><invoiceID>50</invoiceID></Invoice>");
        syncBoth();
    }
    void expectPaid(const QString &payments) {
        EXPECT_EQ(a.paid(50), payments);
        EXPECT_EQ(b.paid(50), payments);
    }
    // A new sale of a print, paid with one cheque.
    InvoicePtr sell(Office &office, double amount) {
        const auto sale = std::make_shared<Invoice>();
        // Moving the clock gives each new sale a date of its own.
        sale->orderDate = QString::number(++device.time);
        const auto &line = sale->products.emplaceBack(std::make_shared<InvoiceProduct>());
        line->name = "Print";
        line->invoiceProductParentID = static_cast<int>(device.time);
        // Saving gives the sale its key, which the payment below needs.
        EXPECT_TRUE(office.save(office.cacheOf<Invoice>(), sale));
        office.pay(sale->invoiceID, amount, "1");
        return sale;
    }
    // The same, after which the answer to the upload gets lost. Gives the sale's keys on both tablets.
    std::pair<int, int> sellWithoutAnswer(double amount) {
        const int key = sell(a, amount)->invoiceID;
        // The service carries out this creation, but the first tablet sees only a failure. The
        // other one then already receives the sale.
        demo.post("trouble?kind=cut&operation=create&times=1");
        EXPECT_NE(a.syncAll(), "");
        EXPECT_EQ(b.syncAll(), "");
        return {key, liveSale(b)};
    }
    // 0 unless there is just one.
    static int liveSale(Office &office) {
        // Several keys are joined with commas, and such a text converts to 0, as does the null for
        // no sale.
        return office.database
            .value("SELECT group_concat(InvoiceID) FROM tblinvoices WHERE InvoiceDeletedOn = 0 AND"
                   " InvoiceLocalDeletedOn = 0")
            .toInt();
    }
    void expectOneSale(const QString &payments) {
        for (Office *office : {&a, &b}) {
            const int sale = liveSale(*office);
            // A failed assertion leaves just this helper; the calling test goes on.
            ASSERT_GT(sale, 0);
            EXPECT_EQ(office->paid(sale), payments);
        }
        // The blank in the search text keeps elements such as InvoiceProduct out of the count.
        EXPECT_EQ(demo.get("records?kind=Invoice").count("<Invoice "), 1);
    }
};

} // namespace

TEST_P(MeetingTest, EachPaymentStaysOnItsSaleWithItsPayer) {
    demo.write("<User><userID>4</userID><firstName>Ann</firstName><lastName>Lee</lastName></User>"
               "<Invoice><invoiceID>50</invoiceID><User><userID>4</userID></User></Invoice>"
               "<Invoice><invoiceID>51</invoiceID><User><userID>4</userID></User></Invoice>");
    syncBoth();
    b.pay(50, 10);
    EXPECT_EQ(b.syncAll(), "");
    a.edit<Invoice>(50, [](Invoice &sale) { sale.note = "by post"; });
    a.pay(51, 50); // under the key that the other tablet has given to its first one
    syncBoth();
    // Two equal payments, one typed on each tablet, are two payments and must not be merged.
    a.pay(50, 20);
    b.pay(50, 20);
    syncBoth();
    // One tablet corrects an amount while the other changes the note of the same sale; neither may
    // undo the other.
    a.edit<Invoice>(50, [](Invoice &sale) {
        for (const LedgerEntryPtr &payment : sale.payments)
            if (payment->amount == 10)
                payment->amount = 11;
    });
    b.edit<Invoice>(50, [](Invoice &sale) { sale.note = "by hand"; });
    syncBoth();
    for (Office *office : {&a, &b}) {
        EXPECT_EQ(office->paid(50), "11 Lee, Ann, 20 Lee, Ann, 20 Lee, Ann");
        EXPECT_EQ(office->paid(51), "50 Lee, Ann");
        // Three payments on sale 50 and one on sale 51. A duplicate or a lost row would show here
        // even if it hung on no sale.
        EXPECT_EQ(office->database.value("SELECT COUNT(*) FROM tblledgerentries"), "4");
    }
    EXPECT_EQ(demo.get("records?kind=LedgerEntry").count("<LedgerEntry>"), 4);
}

TEST_P(MeetingTest, APaymentHasOnlyTheNewPayer) {
    demo.write("<User><userID>4</userID><firstName>Ann</firstName><lastName>Lee</lastName></User>"
               "<User><userID>5</userID><firstName>Bob</firstName><lastName>Moss</lastName></User>"
               "<Invoice><invoiceID>50</invoiceID><User><userID>4</userID></User></Invoice>");
    syncBoth();
    a.database.run("INSERT INTO tblledgerpersons (LedgerPersonID, StudioID, LedgerPersonName, UserID) VALUES"
                   " (8, 'north', 'Moss, Bob', 5)"); // a backup brings those who have paid before
    a.pay(50, 10);
    syncBoth();
    a.edit<Invoice>(50, [&](Invoice &sale) {
        // The customer of the sale and the payer of its payment change together, as both are
        // derived from the same user.
        sale.customer = a.read<User>(5);
        sale.payments.first()->person = sale.customer->toLedgerPerson();
    });
    demo.post("trouble?kind=lost&operation=edit&times=1");
    EXPECT_NE(a.syncAll(), "");
    syncBoth();
    expectPaid("10 Moss, Bob");
    EXPECT_FALSE(demo.get("records?kind=LedgerEntry").contains("Lee, Ann"));
}

TEST_P(MeetingTest, APayerNamedByTheOfficeStaysUnlessSomebodyWasChosenHere) {
    const auto write = [&](const QString &payer) {
        // Each version from the office must be newer than what the tablets already have.
        ++device.time;
        demo.write("<User><userID>5</userID><firstName>Bob</firstName><lastName>Moss</lastName></User>"
                   "<Invoice><invoiceID>50</invoiceID><LedgerEntries><LedgerEntry><entryID>70</entryID>"
                   "<dateOccurred>5</dateOccurred><amount>10</amount><forInvoice>true</forInvoice>"
                   "<personOther>" +
                   payer + "</personOther></LedgerEntry></LedgerEntries></Invoice>");
    };
    write("");
    syncBoth();
    // Only the amount changes here, so the name that the office enters next has to survive beside
    // it: "11 Grandpa".
    a.edit<Invoice>(50, [](Invoice &sale) { sale.payments[0]->amount = 11; });
    write("Grandpa");
    syncBoth();
    expectPaid("11 Grandpa");

    write("");
    syncBoth();
    // The form is opened before the office's next version arrives and is saved after it. The payer
    // chosen in it still wins, while the amount is 10, which the office has written again.
    const InvoicePtr shown = a.read<Invoice>(50), edited = shown->copy();
    edited->customer = a.read<User>(5);
    edited->payments[0]->person = edited->customer->toLedgerPerson();
    write("Grandma");
    EXPECT_EQ(a.syncAll(), "");
    EXPECT_TRUE(a.save(a.cacheOf<Invoice>(), edited, shown));
    syncBoth();
    expectPaid("10 Moss, Bob");
    EXPECT_FALSE(demo.get("records?kind=LedgerEntry").contains("Grandma"));
}

TEST_P(MeetingTest, APaymentThatTheDeleterNeverSawKeepsItsSale) {
    demo.write("<Invoice><invoiceID>50</invoiceID><invoiceNumber>7</invoiceNumber><InvoiceProducts>"
               "<InvoiceProduct><name>Print</name></InvoiceProduct></InvoiceProducts></Invoice>");
    syncBoth();
    a.pay(50, 10);
    syncBoth();
    b.pay(50, 20);
    EXPECT_EQ(b.syncAll(), "");
    a.remove<Invoice>(50, device.time);
    ++device.time;
    // The refused deletion isn't trouble for the sync, which goes on and tells the user by a note.
    EXPECT_EQ(a.sync(a.cacheOf<Invoice>(), 1), "");
    EXPECT_EQ(a.notes.join('|'),
              "Invoice 7 wasn't deleted, since somebody has entered a payment on it meanwhile.");
    syncBoth();
    for (Office *office : {&a, &b}) {
        EXPECT_EQ(office->paid(50), "10, 20");
        EXPECT_FALSE(office->read<Invoice>(50)->isDeleted());
        // The sale must come back whole, with its line and not just with its payments.
        EXPECT_EQ(office->read<Invoice>(50)->products.size(), 1);
    }
    // Who knows all payments deletes them with their sale.
    b.remove<Invoice>(50, device.time);
    syncBoth();
    for (Office *office : {&a, &b}) {
        EXPECT_TRUE(office->read<Invoice>(50)->isDeleted());
        EXPECT_EQ(office->paid(50), "");
        // Once the deletion has gone through, nothing may remain of the remembered service
        // versions.
        EXPECT_EQ(office->database.value("SELECT COUNT(*) FROM serverversions"), "0");
    }
}

TEST_P(MeetingTest, AnUploadWithoutAnswerGivesWayToWhatFollowedIt) {
    demo.write("<Session><sessionID>60</sessionID><name>Sitting</name><startDateTime>100</startDateTime>"
               "<endDateTime>200</endDateTime></Session>");
    syncBoth();
    const auto move = [](Office &office, const char *start, const char *end) {
        office.edit<Session>(60, [&](Session &session) {
            session.startDateTime = start;
            session.endDateTime = end;
        });
    };
    const auto times = [](Office &office) {
        const auto session = office.read<Session>(60);
        return session->startDateTime + '-' + session->endDateTime;
    };
    move(a, "300", "400");
    demo.post("trouble?kind=cut&operation=edit&times=1");
    // The first tablet believes that its move failed, though the service has it. Sending it again
    // later must not bring back 300-400 over the newer 400-500.
    EXPECT_NE(a.syncAll(), "");
    EXPECT_EQ(b.syncAll(), "");
    EXPECT_EQ(times(b), "300-400");
    move(b, "400", "500");
    EXPECT_EQ(b.syncAll(), "");
    syncBoth();
    EXPECT_EQ(times(a), "400-500");
    // Start and end belong together: otherwise it could end before it starts.
    move(a, "900", "950");
    move(b, "400", "600");
    syncBoth();
    EXPECT_EQ(times(a), times(b));
    // Either move may win, but not a mixture of both such as 900-600.
    EXPECT_TRUE(times(a) == "900-950" || times(a) == "400-600") << times(a).toStdString();
}

TEST_P(MeetingTest, APaymentOfTheOfficeIsThereOnce) {
    makeSale();
    // The same entry comes twice, with another amount the second time. It must update the row and
    // not add one.
    for (const char *amount : {"10", "11"}) {
        demo.write(
            QString("<Invoice><invoiceID>50</invoiceID><LedgerEntries><LedgerEntry><entryID>70</entryID>"
                    "<dateOccurred>5</dateOccurred><amount>%1</amount><forInvoice>true</forInvoice>"
                    "</LedgerEntry></LedgerEntries></Invoice>")
                .arg(amount));
        syncBoth();
        expectPaid(amount);
    }
    a.edit<Invoice>(50, [](Invoice &sale) { sale.note = "by post"; });
    syncBoth();
    expectPaid("11");
    EXPECT_EQ(demo.get("records?kind=LedgerEntry").count("<LedgerEntry>"), 1);
}

TEST_P(MeetingTest, ASaleThatLivesOnKeepsWhatWasTakenLast) {
    makeSale();
    // This payment is still unsent when its sale is deleted. Since the other tablet's payment
    // keeps the sale alive, this one has to return with it.
    a.pay(50, 30, "A");
    a.remove<Invoice>(50, device.time);
    b.pay(50, 20, "B");
    EXPECT_EQ(b.syncAll(), "");
    syncBoth();
    expectPaid("20 B, 30 A");
}

TEST_P(MeetingTest, EqualPaymentsStayApartWhateverBecameOfTheUpload) {
    makeSale();
    // Each trouble leaves another doubt about what the service received. The two payments differ
    // only in their cheques, so deleting the second right after the failure must hit neither the
    // first nor the equal one from the other tablet.
    for (const char *trouble : {"refuse", "lost", "cut"}) {
        for (const char *cheque : {"1", "2"})
            a.pay(50, 20, cheque);
        demo.post(QString("trouble?kind=%1&operation=edit&times=1").arg(trouble));
        EXPECT_NE(a.syncAll(), "") << trouble;
        a.remove<LedgerEntry>(a.paymentWith(50, "2"), device.time);
        b.pay(50, 20, "3");
        EXPECT_EQ(b.syncAll(), "");
        syncBoth();
        expectPaid("20 1, 20 3");
        // Empties the sale again, so that the next trouble starts from the same state.
        for (const char *cheque : {"1", "3"})
            a.remove<LedgerEntry>(a.paymentWith(50, cheque), device.time);
        syncBoth();
        expectPaid("");
    }
}

TEST_P(MeetingTest, AnInstalmentIsNoPaymentAndGoesWithItsSale) {
    makeSale();
    a.pay(50, 50, "plan", true);
    syncBoth();
    // Puts just the first tablet into the state after a restore. Its plan must still stand beside
    // the payment that comes from the other one, and later the deletion of the sale must take both
    // along.
    for (const QString &statement : localChanges::statementsOfDoubt()) // after a restore
        a.database.run(statement);
    b.pay(50, 20, "B");
    syncBoth();
    EXPECT_EQ(a.paid(50), "(50 plan), 20 B");
    b.remove<Invoice>(50, device.time);
    syncBoth();
    expectPaid("");
}

// What the service had of a payment is forgotten when it becomes one with another row.
TEST_P(MeetingTest, ACorrectionIsComparedWithTheLastVersion) {
    makeSale();
    a.pay(50, 20, "1");
    syncBoth();
    // The payment is replaced by one of the same amount, so the new row can be taken for the old
    // one under another cheque.
    a.remove<LedgerEntry>(a.paymentWith(50, "1"), device.time);
    a.pay(50, 20, "2");
    syncBoth();
    // One side changes the amount and the other the cheque. Both last only if each is compared
    // with the version after the replacement, which gives "25 3".
    a.edit<Invoice>(50, [](Invoice &sale) { sale.payments[0]->amount = 25; });
    b.edit<Invoice>(50, [](Invoice &sale) { sale.payments[0]->checkNumber = "3"; });
    EXPECT_EQ(b.syncAll(), "");
    syncBoth();
    expectPaid("25 3");
}

TEST_P(MeetingTest, BothCorrectionsOfAPaymentStayAfterASyncThatBrokeOff) {
    makeSale();
    b.pay(50, 100);
    EXPECT_EQ(b.syncAll(), "");
    // Syncs the sales alone. The payment arrives with its sale, but its own cache has not been
    // synced when both sides correct it.
    EXPECT_EQ(a.sync(a.cacheOf<Invoice>(), 1), ""); // the bookkeeping doesn't come any more
    a.edit<Invoice>(50, [](Invoice &sale) { sale.payments[0]->amount = 200; });
    b.edit<Invoice>(50, [](Invoice &sale) { sale.payments[0]->checkNumber = "cash"; });
    EXPECT_EQ(b.syncAll(), "");
    syncBoth();
    expectPaid("200 cash");
}

TEST_P(MeetingTest, APaymentThatWentAlongInALostUploadIsThereOnceWhenItIsCorrected) {
    demo.write("<Invoice><invoiceID>50</invoiceID><LedgerEntries><LedgerEntry><dateOccurred>5</dateOccurred>"
               "<forRevenue>true</forRevenue><amount>100</amount></LedgerEntry></LedgerEntries></Invoice>");
    EXPECT_EQ(a.sync(a.cacheOf<Invoice>(), 1), "");
    // Changing just the note still uploads the sale together with its payment, which has no key in
    // the XML above.
    a.edit<Invoice>(50, [](Invoice &sale) { sale.note = "by post"; });
    demo.post("trouble?kind=half&operation=getDataAfterTimestamp&times=1"); // of the bookkeeping
    demo.post("trouble?kind=lost&operation=edit&times=1");
    EXPECT_NE(a.sync(a.cacheOf<Invoice>(), 1), "");
    // The payment is corrected before it is known whether the upload arrived. The next sync must
    // find it again and not create a second one.
    a.edit<Invoice>(50, [](Invoice &sale) { sale.payments[0]->checkNumber = "7"; });
    syncBoth();
    expectPaid("100 7");
}

TEST_P(MeetingTest, SomebodysDeletionOfANewSaleTakesNoMoneyThatHeNeverSaw) {
    const auto [mine, theirs] = sellWithoutAnswer(40);
    // The other tablet deletes a sale of which it knows only the 40. The 60 entered afterwards on
    // the first keeps the sale alive with both payments.
    b.remove<Invoice>(theirs, ++device.time);
    EXPECT_EQ(b.syncAll(), "");
    a.pay(mine, 60, "2");
    syncBoth();
    expectOneSale("40 1, 60 2");
}

TEST_P(MeetingTest, TheDeletionOfANewSaleTakesNoMoneyOfSomebodyElse) {
    const auto [mine, theirs] = sellWithoutAnswer(40);
    b.pay(theirs, 60, "2");
    EXPECT_EQ(b.syncAll(), "");
    // The reverse case: the tablet that made the sale deletes it without knowing of the other's
    // 60.
    a.remove<Invoice>(mine, ++device.time);
    syncBoth();
    expectOneSale("40 1, 60 2");
}

// Each save gives a sale another date.
TEST_P(MeetingTest, ASaleThatWasSavedAgainIsThereOnce) {
    const auto saveAgain = [&](Office &office, int sale) {
        // A full second is added each time, so the date of the sale no longer equals the one that
        // was first uploaded.
        office.edit<Invoice>(
            sale, [&](Invoice &edited) { edited.orderDate = QString::number(device.time += 1000); });
    };
    const auto [mine, theirs] = sellWithoutAnswer(40);
    saveAgain(b, theirs);
    EXPECT_EQ(b.syncAll(), "");
    saveAgain(a, mine);
    syncBoth();
    expectOneSale("40 1");
}

TEST_P(MeetingTest, ASaleOfABackupIsThereOnce) {
    // The copy is taken before the first sync and serves as the state of an old backup.
    const InvoicePtr sold = sell(a, 40), again = a.read<Invoice>(sold->invoiceID)->copy();
    syncBoth();
    const int sale = liveSale(b);
    b.edit<Invoice>(sale, [&](Invoice &edited) { edited.orderDate = QString::number(device.time += 1000); });
    EXPECT_EQ(b.syncAll(), "");
    Office restored(demo.address(GetParam()));
    // With keys of 0 the sale and its payment are saved as new rows on the third tablet, which
    // must still recognise them as the sale that the service has.
    again->invoiceID = again->payments[0]->entryID = 0;
    EXPECT_TRUE(restored.save(restored.cacheOf<Invoice>(), again));
    for (const QString &statement : localChanges::statementsOfDoubt())
        restored.database.run(statement);
    EXPECT_EQ(restored.syncAll(), "");
    syncBoth();
    expectOneSale("40 1");
    EXPECT_EQ(restored.paid(liveSale(restored)), "40 1");
}

TEST_P(MeetingTest, APaymentOfABackupGoesUp) {
    makeSale();
    a.pay(50, 40, "1");
    for (const QString &statement : localChanges::statementsOfDoubt())
        a.database.run(statement);
    device.time += 1000;
    // The other tablet's later change makes the sale on the service newer than the restored one.
    // The payment, which has never been uploaded, must go up all the same.
    b.edit<Invoice>(50, [](Invoice &sale) { sale.note = "by post"; });
    EXPECT_EQ(b.syncAll(), "");
    syncBoth();
    expectPaid("40 1");
}

TEST_P(MeetingTest, APaymentOfABackupThatIsDeletedLeavesItsSaleAtRest) {
    makeSale();
    a.pay(50, 40, "1");
    for (const QString &statement : localChanges::statementsOfDoubt())
        a.database.run(statement);
    a.remove<LedgerEntry>(a.paymentWith(50, "1"), device.time += 1000);
    // This sync may still have something to settle. The one after it must not upload the sale
    // again, or it would go back and forth forever.
    syncBoth();
    demo.post("calls");
    syncBoth();
    EXPECT_FALSE(demo.get("calls").contains(" edit"));
    expectPaid("");
}

TEST_P(MeetingTest, ADeletedPaymentStaysSoAfterARestore) {
    makeSale();
    Office restored(demo.address(GetParam()));
    EXPECT_EQ(restored.syncAll(), "");
    // The same payment is entered on both, as if one tablet were a backup of the other.
    for (Office *office : {&a, &restored})
        office->pay(50, 40, "1");
    device.time += 1000;
    syncBoth();
    a.remove<LedgerEntry>(a.paymentWith(50, "1"), device.time += 1000);
    syncBoth();
    for (const QString &statement : localChanges::statementsOfDoubt())
        restored.database.run(statement);
    // The restored tablet still holds the payment that was deleted meanwhile. It has to give it up
    // and not upload it again, which the last sync of the others confirms.
    EXPECT_EQ(restored.syncAll(), "");
    EXPECT_EQ(restored.paid(50), "");
    syncBoth();
    expectPaid("");
}

// Runs each test once for every ending of the service's address, so all these forms of the service
// must lead to the same outcome.
INSTANTIATE_TEST_SUITE_P(Service, MeetingTest, testing::Values("", "/sparse", "/unnumbered"));

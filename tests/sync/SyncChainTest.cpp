/*
 * Checks what a sync leaves on the device and at the service after particular orders of events and
 * troubles. A test puts records into the app's caches or, with demo.write, straight into the
 * service, and steers the service's clock and faults with demo.post. Then sync() runs a QuickSync
 * to its end and gives "" or the reason why it failed. The results are read at the service through
 * Held and on the device through CacheTest::answerOf.
 */
#include "sync/StudioApp.h"

#include "dbCache/LocalChanges.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/calendar/SessionDbCache.h"
#include "dbCache/financial/AccountDbCache.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "dbCache/financial/LedgerEntryDbCache.h"
#include "dbCache/financial/LedgerEntryTypeDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/tasks/TaskDbCache.h"
#include "platform/sql/SqlFile.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/financial/InvoiceProduct.h"
#include "records/products/PackageProduct.h"
#include "testing/DemoService.h"
#include "testing/TestDevice.h"

#include <QDir>
#include <QElapsedTimer>

namespace {

// The order of the members counts: device and service are made before the app and go after it. The
// app pointer is only borrowed from studio, so a test that makes the studio anew has to fetch it
// again.
struct SyncChainTest : testing::Test {
    TestDevice device;
    DemoService demo;
    std::optional<StudioApp> studio;
    KestrowMobilePOS *app;

    SyncChainTest() {
        // The address must be in the environment before emplace(), which makes the app and starts
        // it at once.
        qputenv("KESTROW_SERVICE", demo.address().toLatin1());
        app = studio.emplace().app.get();
    }
    ~SyncChainTest() override { qunsetenv("KESTROW_SERVICE"); }

    // Gives the same object back, so a caller can make and save a record in one expression.
    // StudioApp::save waits for the cache's answer, and the tests read the record's new ID right
    // after it.
    template <class R>
    std::shared_ptr<R> save(BaseDbCache &cache, const std::shared_ptr<R> &record) {
        EXPECT_TRUE(StudioApp::save(cache, record));
        return record;
    }
    QString sync() { return studio->sync(); }
};

// What the service holds of one kind.
struct Held {
    Held(const DemoService &demo, const char *kind)
        : document(XmlDocument::parse(demo.get(QString("records?studio=1&kind=") + kind))) {}

    // The text at that path in the record whose element has that text.
    std::string operator()(const char *element, const char *text, const char *path) const {
        // The first child that fits counts. If none does, the record is an empty element and a
        // path in it gives an empty text, just as a missing path does.
        const XmlElement record = document.root().find_child(
            [=](XmlElement child) { return std::string_view(child.child_value(element)) == text; });
        return record.first_element_by_path(path).text().get();
    }
    int count() const { return static_cast<int>(std::ranges::distance(document.root().children())); }

    const XmlDocument document;
};

} // namespace

// The service refuses whatever names a record that it doesn't know.
TEST_F(SyncChainTest, WhatWasMadeHereGoesUpWithAllItsReferences) {
    // The type comes down with the first sync, so that its number 90 is known at both ends before
    // Ann and Bob use it.
    demo.write("<RelationshipType><relationshipTypeID>90</relationshipTypeID><name>Spouse</name>"
               "</RelationshipType>");
    ASSERT_EQ(sync(), "");
    const auto person = [&](const char *name) {
        const auto person = std::make_shared<User>();
        person->firstName = name;
        return save(*app->userCache, person);
    };
    const auto relate = [&](const UserPtr &from, const UserPtr &to) {
        from->userRelationships = {std::make_shared<UserRelationshipType>()};
        from->userRelationships[0]->userID = to->userID;
        from->userRelationships[0]->relationshipTypeID = 90;
        from->referredByID = to->userID;
        from->referredByType = User::REFERRED_USER;
        save(*app->userCache, from);
    };
    const UserPtr ann = person("Ann"), bob = person("Bob");
    // Ann and Bob name each other, as relation and as referrer. Whichever goes up first names
    // somebody whom the service can't know yet, so sending each complete record once can't be
    // enough.
    relate(ann, bob);
    relate(bob, ann);

    const auto session = std::make_shared<Session>();
    session->name = "Sitting";
    session->customers = {ann};
    save(*app->sessionCache, session);
    const auto task = [&](const char *name, int parentID) {
        const auto task = std::make_shared<Task>();
        task->name = name;
        task->parentID = parentID;
        task->sessionID = session->sessionID;
        task->userID = ann->userID;
        return save(*app->taskCache, task);
    };
    // The inner call comes first: Wedding is saved with 0 for no parent, and its new taskID
    // becomes the parent of Retouch.
    task("Retouch", task("Wedding", 0)->taskID);

    const auto print = std::make_shared<Product>(), package = std::make_shared<Product>();
    print->type = "Photo";
    save(*app->productDbCache, print);
    package->type = "Package";
    package->packageChildren = {std::make_shared<PackageProduct>()};
    package->packageChildren[0]->product = print;
    save(*app->productDbCache, package);

    const auto account = std::make_shared<Account>();
    account->name = "Till";
    save(*app->accountDbCache, account);
    const auto method = std::make_shared<LedgerEntryType>();
    method->name = "Cheque";
    save(*app->ledgerEntryTypeDbCache, method);
    // Makes an entry without saving it. The deposit below gets to the cache only as a payment of
    // the invoice.
    const auto entry = [&](const char *note) {
        const auto entry = std::make_shared<LedgerEntry>();
        entry->note = note;
        entry->amount = 30;
        entry->account = account;
        entry->entryType = method;
        return entry;
    };
    const auto whole = save(*app->ledgerEntryDbCache, entry("Whole"));
    const auto part = entry("Part");
    part->splitParentID = whole->entryID;
    save(*app->ledgerEntryDbCache, part);

    const auto invoice = std::make_shared<Invoice>();
    invoice->invoiceNumber = 1;
    invoice->setCustomer(ann);
    invoice->sessions = {session};
    invoice->dueDateSession = session;
    invoice->employees = {bob->userID};
    invoice->products = {std::make_shared<InvoiceProduct>()};
    invoice->products[0]->importProduct(*print);
    invoice->payments = {entry("Deposit")};
    save(*app->invoiceDbCache, invoice);

    ASSERT_EQ(sync(), "");

    const Held users(demo, "User"), sessions(demo, "Session"), tasks(demo, "Task"), products(demo, "Product"),
        accounts(demo, "Account"), methods(demo, "LedgerEntryType"), entries(demo, "LedgerEntry"),
        invoices(demo, "Invoice");
    const std::string annID = users("firstName", "Ann", "userID"),
                      bobID = users("firstName", "Bob", "userID"),
                      sessionID = sessions("name", "Sitting", "sessionID"),
                      printID = products("type", "Photo", "productID"),
                      accountID = accounts("name", "Till", "accountID"),
                      methodID = methods("name", "Cheque", "ledgerEntryTypeID");
    // On the left is the number that a record at the service names, on the right that of the
    // record it should name.
    const std::pair<std::string, std::string> references[] = {
        {users("firstName", "Ann", "Relationships/UserRelationship/userID"), bobID},
        {users("firstName", "Bob", "Relationships/UserRelationship/userID"), annID},
        {users("firstName", "Ann", "referredByID"), bobID},
        {users("firstName", "Bob", "referredByID"), annID},
        {sessions("name", "Sitting", "Customers/User/userID"), annID},
        {tasks("name", "Retouch", "parentID"), tasks("name", "Wedding", "taskID")},
        {tasks("name", "Retouch", "sessionID"), sessionID},
        {tasks("name", "Retouch", "userID"), annID},
        {products("type", "Package", "packageChildren/PackageProduct/Product/productID"), printID},
        {entries("note", "Part", "splitParentID"), entries("note", "Whole", "entryID")},
        {entries("note", "Part", "Account/accountID"), accountID},
        {invoices("invoiceNumber", "1", "User/userID"), annID},
        {invoices("invoiceNumber", "1", "Sessions/Session/sessionID"), sessionID},
        {invoices("invoiceNumber", "1", "dueDateSession/sessionID"), sessionID},
        {invoices("invoiceNumber", "1", "Employees/employeeID"), bobID},
        {invoices("invoiceNumber", "1", "InvoiceProducts/InvoiceProduct/productID"), printID},
        {invoices("invoiceNumber", "1", "LedgerEntries/LedgerEntry/Account/accountID"), accountID},
        {invoices("invoiceNumber", "1", "LedgerEntries/LedgerEntry/LedgerEntryType/ledgerEntryTypeID"),
         methodID},
    };
    for (size_t i = 0; i < std::size(references); ++i) {
        // Guards the comparison below, since two empty texts would be equal: atoi gives 0 for a
        // text that isn't there. A number below 0, as a record has before the service knows it,
        // fails here, too.
        EXPECT_GT(std::atoi(references[i].second.c_str()), 0) << i;
        EXPECT_EQ(references[i].first, references[i].second) << i;
    }

    EXPECT_EQ(entries.count(), 3); // the deposit has come with its invoice, once

    // Begins the list of calls anew; the creates of the sync before would otherwise be found in
    // it. Nothing was changed since, so the next sync mustn't send anything up.
    demo.post("calls");
    EXPECT_EQ(sync(), "");
    const QString calls = demo.get("calls");
    EXPECT_FALSE(calls.contains(" create") || calls.contains(" edit")) << calls.toStdString();
}

TEST_F(SyncChainTest, AFullDeviceIsNotTakenForATroubleOfTheService) {
    demo.write("<Tag><tagID>0</tagID><name>" + QString(1000000, 'x') + "</name></Tag>");
    // SQLite doesn't set this limit below the file's present size, so 1 stands for the size it has
    // now. The name of a million characters needs more room than that.
    SqlSession(app->dbConn).run("PRAGMA max_page_count = 1", {}, {}, {}); // the file can't grow
    EXPECT_EQ(sync(), "The studio's data couldn't be read or written on this device. "
                      "This device has no free space left.");
}

TEST_F(SyncChainTest, ANewSyncTakesThePlaceOfOneThatWaitsForTheService) {
    qputenv("KESTROW_SERVICE", "http://127.0.0.1:9"); // nobody is there
    // This app starts with the dead address, while the fixture's app started before the change and
    // still syncs with the demo.
    const StudioApp elsewhere;
    const auto waiting = std::make_shared<QuickSync>(*elsewhere.app);
    // Both flows have to stand in the same line, where sync() adds its own, or the new one would
    // have nothing to replace.
    studio->flows.add(waiting);
    ASSERT_TRUE(waitFor([&] { return waiting->text().contains("can't be reached"); }));
    QElapsedTimer timer;
    timer.start();
    EXPECT_EQ(sync(), "");
    EXPECT_LT(timer.elapsed(), 25000); // the old one tries again after 30 seconds
    EXPECT_FALSE(waiting->isRunning());
}

TEST_F(SyncChainTest, OfSyncsThatFollowOneAnotherTheLastOneTells) {
    demo.post("trouble?kind=lost&operation=getServerTime&times=1");
    int told = 0;
    for (int pressed = 0; pressed < 3; ++pressed) {
        const auto flow = std::make_shared<QuickSync>(*app);
        QObject::connect(flow.get(), &Flow::ended, [&] { ++told; });
        studio->flows.add(flow);
    }
    EXPECT_EQ(sync(), "");
    // The three that were replaced mustn't report an end. With sync() there were four, so two
    // requests for the time mean that at least two of them were dropped before they asked.
    EXPECT_EQ(told, 0);
    EXPECT_EQ(demo.get("calls").count("getServerTime"), 2);
}

TEST_F(SyncChainTest, WhatIsDeletedAfterACutOffFirstDownloadGoesHereToo) {
    demo.write("<Tag><tagID>5</tagID><name>Old</name></Tag>");
    demo.write("<Tag><tagID>6</tagID><name>New</name></Tag>");
    demo.post("trouble?kind=fault&operation=getDataAfterTimestamp&every=3&times=1"); // the second call
    // The download has to break off here, or the rest would show nothing. Old is then deleted
    // between two parts of the first download, and the next sync has to heed that.
    EXPECT_NE(sync(), "");
    demo.write("<Tag><tagID>5</tagID><name>Old</name></Tag>", "&deleted");
    EXPECT_EQ(sync(), "");
    const auto tags = CacheTest::answerOf<TagDbCache::Records>(
        [&](auto callback) { app->tagDbCache->getData(app->studio, callback); });
    ASSERT_EQ(tags.size(), 1);
    EXPECT_EQ(tags[0]->name, "New");
}

TEST_F(SyncChainTest, OneRecordThatCantBeReadHoldsNobodyElseUp) {
    demo.write("<User><firstName>Ann</firstName></User><User><firstName>Bob</firstName></User>"
               "<Tag><name>VIP</name></Tag>");
    demo.post("trouble?kind=half&operation=getPagedAfterTimestamp&times=1");
    EXPECT_EQ(sync(), "");
    EXPECT_EQ(app->notice(), "One client couldn't be read");
    const auto count = [&](BaseDbCache &cache) {
        return CacheTest::answerOf<RecordList>([&](auto callback) { cache.getData(app->studio, callback); })
            .size();
    };
    EXPECT_EQ(count(*app->userCache), 1);
    EXPECT_EQ(count(*app->tagDbCache), 1);
    // The sync before mustn't have counted the bad record as received, or this one wouldn't ask
    // for it again and the count would stay at 1.
    EXPECT_EQ(sync(), "");
    EXPECT_EQ(count(*app->userCache), 2);
}

TEST_F(SyncChainTest, WhatWasWrittenAfterTheServicesClockWentBackComes) {
    // A day, in milliseconds. The first sync thus ends with a time of tomorrow, and the tag is
    // dated before it. Asking merely for what is newer than the last sync would miss the tag.
    demo.post("clock?ahead=86400000");
    ASSERT_EQ(sync(), "");
    demo.post("clock?ahead=0");
    demo.write("<Tag><name>VIP</name></Tag>");
    EXPECT_EQ(sync(), "");
    EXPECT_EQ(CacheTest::answerOf<RecordList>([&](auto callback) {
                  app->tagDbCache->BaseDbCache::getData(app->studio, callback);
              }).size(),
              1);
}

TEST_F(SyncChainTest, AnOldBackupMakesNothingTwiceAndUndoesNothing) {
    // Sets the service's clock to the device's time, so that the dates of both can be compared.
    demo.post("clock?ahead=" + QString::number(device.time - QDateTime::currentMSecsSinceEpoch()));
    const auto person = [&](const char *name) {
        const auto person = std::make_shared<User>();
        person->firstName = name;
        return save(*app->userCache, person);
    };
    person("Ann");
    ASSERT_EQ(sync(), "");
    const auto stored = [&](const QString &name) {
        for (const RecordPtr &record : CacheTest::answerOf<RecordList>(
                 [&](auto callback) { app->userCache->BaseDbCache::getData(app->studio, callback); }))
            if (auto user = std::static_pointer_cast<User>(record); user->firstName == name)
                return user;
        return UserPtr();
    };
    // Edits a copy, so that shown keeps what the form had and the save gets both. The device's
    // time moves on first, which makes this edit newer than the one before.
    const auto type = [&](const QString &name, const QString &notes) {
        const UserPtr shown = stored(name), edited = shown->copy();
        edited->notes = notes;
        ++device.time;
        EXPECT_TRUE(StudioApp::save(*app->userCache, edited, shown));
    };
    // Nothing is sent between here and the backup, which thus holds Ann's old notes, Bob and the
    // sale as unsent. The sync after it sends them, so the restored data is wrong about what the
    // service has.
    type("Ann", "old");
    person("Bob");
    const auto sale = std::make_shared<Invoice>();
    sale->orderDate = "1800000000000";
    for (const double amount : {30, 40}) {
        const auto &payment = sale->payments.emplaceBack(std::make_shared<LedgerEntry>());
        payment->dateOccurred = "1800000000000";
        payment->amount = amount;
        payment->checkNumber = QString::number(amount);
    }
    save(*app->invoiceDbCache, sale);
    const QTemporaryDir folder;
    const QString backup = folder.filePath("backup");
    // A true answer means failure here and from change(), but success from replace().
    ASSERT_FALSE(sqlFile::copyWithout({"nothing"}, KestrowMobilePOS::databaseFile(), backup));
    ASSERT_EQ(sync(), "");
    type("Ann", "new");
    type("Bob", "new");
    ASSERT_EQ(sync(), "");

    // The app is closed before its database file is replaced, and the borrowed pointer is cleared
    // with it.
    app = nullptr;
    studio.reset();
    ASSERT_FALSE(sqlFile::change(backup, localChanges::statementsOfDoubt()));
    ASSERT_TRUE(sqlFile::replace(KestrowMobilePOS::databaseFile(), backup));
    // The stamps lie beside the database, so replacing it leaves them as they were. They would
    // belong to syncs that the restored data hasn't seen.
    const QDir storage(device.storageFolder());
    for (const QString &stamp : storage.entryList({"*_timestamp.txt"}))
        QFile::remove(storage.filePath(stamp));
    app = studio.emplace().app.get();
    const UserPtr shown = stored("Ann"), edited = shown->copy();
    // The restored Ann still has the notes "old", while the service has "new". This edit touches
    // the e-mail alone, so it has to arrive without taking the older notes along.
    edited->email = "ann@example.com"; // before the first sync
    ++device.time;
    EXPECT_TRUE(StudioApp::save(*app->userCache, edited, shown));
    const auto sales = CacheTest::answerOf<RecordList>(
        [&](auto callback) { app->invoiceDbCache->BaseDbCache::getData(app->studio, callback); });
    const RecordPtr shownSale = sales.value(0), editedSale = shownSale->copy();
    // The amounts change places, as 70 - 30 is 40 and 70 - 40 is 30. Both payments have the same
    // date, so matching them by date and amount would take each for the other.
    for (const LedgerEntryPtr &payment : static_cast<Invoice &>(*editedSale).payments)
        payment->amount = 70 - payment->amount; // each stood under the other's number
    EXPECT_TRUE(StudioApp::save(*app->invoiceDbCache, editedSale, shownSale));
    ASSERT_EQ(sync(), "");
    // Two, not four: the restored app has these payments as unsent, but they must be matched with
    // those at the service.
    EXPECT_EQ(Held(demo, "LedgerEntry").count(), 2);
    EXPECT_EQ(Held(demo, "LedgerEntry")("checkNumber", "30", "amount"), "40");
    EXPECT_EQ(Held(demo, "LedgerEntry")("checkNumber", "40", "amount"), "30");
    EXPECT_EQ(Held(demo, "User").count(), 2);
    EXPECT_EQ(Held(demo, "User")("firstName", "Ann", "email"), "ann@example.com");
    for (const char *name : {"Ann", "Bob"}) {
        EXPECT_EQ(stored(name)->notes, "new") << name;
        EXPECT_EQ(Held(demo, "User")("firstName", name, "notes"), "new");
    }
}

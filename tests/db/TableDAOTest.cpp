/*
 * Runs data access objects against a test database and compares the rows they return, and the rows
 * they leave behind, with fixed expectations. A DAO call issues its statement, and the answer
 * comes back through a DBI callback into Table::answers, from which next() takes the oldest. Calls
 * and next() therefore have to pair up in order. Rows of a studio south stand beside those of
 * north in several tests, to show that a statement doesn't reach across studios. Reads are often
 * compared as their first column joined by commas. The last test has the database compile the
 * texts of the table descriptions.
 */
#include "db/Statements.h"
#include "db/Tables.h"
#include "db/addressbook/AddressDAO.h"
#include "db/addressbook/PhoneDAO.h"
#include "db/addressbook/TagDAO.h"
#include "db/addressbook/UserDAO.h"
#include "db/addressbook/UserRelationshipTypeDAO.h"
#include "db/addressbook/UserTypeDAO.h"
#include "db/authentication/RoleDAO.h"
#include "db/calendar/SessionDAO.h"
#include "db/calendar/SessionTypeDAO.h"
#include "db/financial/AccountDAO.h"
#include "db/financial/InvoiceProductDAO.h"
#include "db/financial/LedgerCategoryDAO.h"
#include "db/financial/LedgerEntryDAO.h"
#include "db/global/SettingsDAO.h"
#include "db/global/StudioDAO.h"
#include "db/products/ProductDAO.h"
#include "db/products/ProductListDAO.h"
#include "db/products/ProductListProductDAO.h"
#include "db/tasks/TaskDAO.h"
#include "db/workflow/WorkflowCategoryDAO.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/Tag.h"
#include "records/addressbook/User.h"
#include "records/global/Settings.h"
#include "records/global/Studio.h"
#include "records/products/Product.h"
#include "records/products/ProductList.h"
#include "records/products/ProductListProduct.h"
#include "records/workflow/WorkflowCategory.h"
#include "testing/Database.h"

#include <gtest/gtest.h>

namespace {

// One DAO with its own session on the shared database. Several can stand side by side in a test,
// and as each has its own queue, one table's answer can't be taken for another's.
template <class Dao>
struct Table {
    Database &database;
    std::vector<SqlAnswer> answers = {};
    Dao dao = {};

    explicit Table(Database &database)
        : database(database) {
        // The same callback serves results and faults, so a failed statement ends up in answers
        // too and is reported by next(). It captures this, so a Table has to stay where it was
        // built.
        const auto keep = [this](const SqlAnswer &answer) { answers.push_back(answer); };
        dao.createConnection(
            std::make_shared<DBI>(std::make_shared<SqlSession>(database.connection), keep, keep));
    }
    SqlAnswer next() {
        // Taking the front keeps the order in which answers came in. One that nobody takes would
        // be read as the answer to the following call.
        EXPECT_TRUE(waitFor([&] { return !answers.empty(); }));
        const SqlAnswer answer = answers.front();
        answers.erase(answers.begin());
        EXPECT_FALSE(answer.error) << answer.text.toStdString() << answer.error.toString().toStdString();
        return answer;
    }
    // The IDs of the rows that a read returned.
    QString ids(const SqlAnswer &answer) {
        QStringList ids;
        // An answer without rows gives an empty string, the same as a read that found nothing.
        // Column 0 need not be an ID: for a count it holds the number.
        for (int row = 0; answer.rows && row < answer.rows->count(); ++row)
            ids.append((*answer.rows)[row].text(0));
        return ids.join(',');
    }
};

// database is declared before tags, which opens its session on it. A test changes studios by
// setting studio.studioName, which the helpers pass along with their next call.
struct TagTableTest : testing::Test {
    Database database;
    Table<TagDAO> tags{database};
    Studio studio;

    TagTableTest() { studio.studioName = "north"; }

    std::shared_ptr<Tag> tag(int id, const QString &name) {
        const auto tag = std::make_shared<Tag>();
        tag->tagID = id;
        tag->name = name;
        return tag;
    }
    qint64 create(const QString &name) {
        tags.dao.create(tag(0, name), studio);
        return tags.next().lastInsertID;
    }
    // change runs before the row is written, so a case can set stamps that the insert then stores.
    // The key is the caller's, not one chosen on the device.
    void store(
        int id, const QString &name, std::function<void(Tag &)> change = [](Tag &) {}) {
        const auto stored = tag(id, name);
        change(*stored);
        tags.dao.createWithID(stored, studio);
        tags.next();
    }
};

} // namespace

TEST_F(TagTableTest, RowsMadeOnTheDeviceGetKeysBelowMinusOne) {
    // Keys start at -2 and go on one below the lowest so far. The 57 doesn't disturb this, so the
    // second is -3; after a stored -7 the next is -8.
    EXPECT_EQ(create("first"), -2);
    store(57, "from the service");
    EXPECT_EQ(create("second"), -3);
    studio.studioName = "south";
    store(-7, "elsewhere");
    EXPECT_EQ(create("third"), -8);
}

TEST_F(TagTableTest, SearchesFindTheLiveTagsOfTheStudioByAnyPartOfTheName) {
    // Names sort without regard to case: apple, Baby, Zoo is 2,3,1. 4 is deleted through deletedOn
    // and 5 through localDeletedOn, and 6 belongs to south, so DAY finds just row 1.
    store(1, "Zoo day");
    store(2, "apple picking");
    store(3, "Baby plan");
    store(4, "day after", [](Tag &tag) { tag.deletedOn = 5; });
    store(5, "day before", [](Tag &tag) { tag.localDeletedOn = 5; });
    studio.studioName = "south";
    store(6, "day elsewhere");
    studio.studioName = "north";

    struct Case {
        const char *text;
        int offset, limit;
        const char *ids;
        int count;
    };
    const Case cases[] = {
        {"", 0, 25, "2,3,1", 3}, {"DAY", 0, 25, "1", 1}, {"", 1, 1, "3", 3}, {"none", 0, 25, "", 0}};
    for (const Case &given : cases) {
        tags.dao.findByNamePaged(studio, given.text, given.offset, given.limit);
        EXPECT_EQ(tags.ids(tags.next()), given.ids) << given.text;
        // The count ignores offset and limit: the page of one row at offset 1 belongs to a total
        // of 3.
        tags.dao.getCountFindByNamePaged(studio, given.text);
        EXPECT_EQ((*tags.next().rows)[0].integer("COUNT"), given.count) << given.text;
    }
    // Reading by ID still returns a deleted row, while getData returns the three live ones.
    tags.dao.getItemByID(4, studio);
    EXPECT_EQ(tags.ids(tags.next()), "4");
    tags.dao.getData(studio);
    EXPECT_EQ(tags.ids(tags.next()).split(',').size(), 3);
}

TEST_F(TagTableTest, PagesGoOnBehindTheirLastRowAsTheLanguageSorts) {
    int id = 0;
    // The names get the IDs 1 to 6. Accented letters sort with their base letters, so Ähre,
    // eclair, École come first, as 6,3,2; by code points Ä and É would stand behind Zoo.
    for (const char *name : {"Zoo", "École", "eclair", "Emil", "emil", "Ähre"})
        store(++id, name);
    tags.dao.findByNamePaged(studio, {}, 0, 3);
    EXPECT_EQ(tags.ids(tags.next()), "6,3,2");
    const auto last = std::make_shared<Tag>();
    last->tagID = 2;
    last->name = "École";
    // Anna sorts among the rows already shown and moves the later ones down by one. An offset of 3
    // would now return École again; going on behind the last row gives 4,5,1.
    store(++id, "Anna"); // meanwhile
    tags.dao.findByNamePaged(studio, {}, {3, last});
    EXPECT_EQ(tags.ids(tags.next()), "4,5,1");
    // SQLite's own LIKE ignores case just for ASCII letters, so É and é need more than that to
    // match.
    tags.dao.findByNamePaged(studio, "école"); // whoever types an accent, or none
    EXPECT_EQ(tags.ids(tags.next()), "2");
}

TEST_F(TagTableTest, ASearchTextCannotChangeTheStatement) {
    store(1, "it's; DROP TABLE tbltags");
    tags.dao.findByNamePaged(studio, "'s; DROP");
    EXPECT_EQ(tags.ids(tags.next()), "1");
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM tbltags"), "1");
}

TEST_F(TagTableTest, UnsentChangesLeaveOutWhatTheServiceNeedsNotKnow) {
    // A row has something to send when its local stamp is newer than modifiedOn, as 9 is against
    // 8.
    const auto changed = [](Tag &tag) { tag.localModifiedOn = 9, tag.modifiedOn = 8; };
    struct Case {
        int id;
        std::function<void(Tag &)> change;
        const char *found;
    };
    // -2 is a row made here that the service has to learn of, while -1 is never sent. Equal stamps
    // mean nothing is new. A local deletion is sent for 7, which the service knows, but not for
    // -2, of which it never heard.
    const Case cases[] = {
        {-2, changed, "-2"},
        {-1, changed, ""},
        {7, [](Tag &tag) { tag.localModifiedOn = tag.modifiedOn = 8; }, ""},
        {7, [](Tag &tag) { tag.localModifiedOn = tag.localDeletedOn = 9; }, "7"},
        {-2, [](Tag &tag) { tag.localModifiedOn = tag.localDeletedOn = 9; }, ""},
    };
    for (const Case &given : cases) {
        store(given.id, "tag", given.change);
        tags.dao.getDataNotSynched(studio);
        EXPECT_EQ(tags.ids(tags.next()), given.found) << given.id;
        database.run("DELETE FROM tbltags");
    }
}

TEST_F(TagTableTest, UpdatesChangeOneRowOfOneStudio) {
    store(3, "old");
    studio.studioName = "south";
    // The row belongs to north, so the update issued for south matches nothing; that gives zero
    // changed rows and not an error.
    tags.dao.updateItem(tag(3, "stolen"), nullptr, studio);
    EXPECT_EQ(tags.next().changedRows, 0);
    studio.studioName = "north";
    tags.dao.updateItem(tag(3, "new"), nullptr, studio);
    EXPECT_EQ(tags.next().changedRows, 1);
    EXPECT_EQ(database.value("SELECT TagName || StudioID FROM tbltags"), "newnorth");
    // Deleting sets the stamp and keeps the row. The name in the passed tag isn't written, so the
    // row still says new.
    const auto deleted = tag(3, "not written");
    deleted->localDeletedOn = deleted->localModifiedOn = 77;
    tags.dao.deleteItem(deleted, studio);
    tags.next();
    EXPECT_EQ(database.value("SELECT TagName || ':' || TagLocalDeletedOn FROM tbltags"), "new:77");
}

TEST_F(TagTableTest, BalancesAddUpWhatWasBookedWithoutThePaymentsOfInvoices) {
    // Account 1 starts with 100, takes in 50.5 and gives out 20, which makes 130.5. The 7 pays an
    // invoice, the 8 is deleted and the 9 is south's, so none of them counts.
    database.run("INSERT INTO tblaccounts (AccountID, StudioID, AccountStartingBalance) VALUES "
                 "(1, 'north', 100), (3, 'south', 1000)");
    database.run("INSERT INTO tblledgerentries (StudioID, AccountID, LedgerCategoryID, LedgerEntryAmount, "
                 "LedgerEntryIsRevenue, LedgerEntryForInvoice, LedgerEntryDateOccurred, "
                 "LedgerEntryLocalDeletedOn) VALUES ('north', 1, 2, 50.5, 1, 0, 1000, 0), "
                 "('north', 1, 2, 20, 0, 0, 2000, 0), ('north', 1, 2, 7, 1, 1, 1000, 0), "
                 "('north', 1, 2, 8, 1, 0, 1000, 5), ('south', 1, 2, 9, 1, 0, 1000, 0)");
    studio.studioName = "north";
    Table<AccountDAO> accounts{database};
    Table<LedgerCategoryDAO> categories{database};
    accounts.dao.getAccountBalance(studio, 1);
    accounts.dao.getAccountBalance(studio, 3);
    // The end is exclusive: the 20 booked at 2000 stays out, while the starting balance still
    // counts, so 100 + 50.5 is 150.5.
    accounts.dao.getAccountBalanceInTimeFrame(studio, 1, 1000, 2000);
    // Three calls went out before the first answer is taken, and they come back in that order. The
    // 0.0 is account 3, which belongs to south and has no balance for north.
    for (const double balance : {130.5, 0.0, 150.5})
        EXPECT_EQ((*accounts.next().rows)[0].real("Balance"), balance);
    // An end of 2001 takes in the 20 as well, and a category has no starting balance: 50.5 - 20 =
    // 30.5.
    categories.dao.getCategoryBalanceInTimeFrame(studio, 2, 1000, 2001);
    EXPECT_EQ((*categories.next().rows)[0].real("Balance"), 30.5);
}

TEST_F(TagTableTest, ReadsOfOneKindFindTheirRowsInOrder) {
    // 1 has no parent and is left out by getAllTasks. 2 is a template, which getTasks returns and
    // getDataByParentID leaves out. 6 is deleted and 7 belongs to south, so no read here returns
    // them, not even the one for the time card that 7 is linked to.
    database.run("INSERT INTO tbltasks (TaskID, StudioID, TaskParentID, UserID, TaskIsTemplate, "
                 "TaskLocalDeletedOn) VALUES (1, 'north', 0, 5, 0, 0), (2, 'north', 1, 5, 1, 0), "
                 "(3, 'north', 1, 6, 0, 0), (4, 'north', -10, 6, 0, 0), (6, 'north', 1, 5, 0, 9), "
                 "(7, 'south', 1, 5, 0, 0)");
    // Top-level categories have the parent 0. Under one parent the lower priority comes first, so
    // the children of 1 read 5,4,3 with the priorities 0, 1, 2.
    database.run("INSERT INTO tblworkflowcategories (WorkflowCategoryID, StudioID, WorkflowCategoryParentID, "
                 "PipelineType, WorkflowCategoryPriority) VALUES (1, 'north', 0, 'product', 2), "
                 "(2, 'north', 0, 'service', 1), (3, 'north', 1, 'product', 2), (4, 'north', 1, 'product', "
                 "1), (5, 'north', 1, 'service', 0)");
    database.run("INSERT INTO tblsessions (SessionID, StudioID, SessionLocalLastModifiedOn) VALUES "
                 "(-5, 'north', 9), (-2, 'north', 9), (3, 'north', 9), (4, 'north', 0), (7, 'north', 9)");
    // Type 1 has no parent, and although session 9 is linked to it, getSessionSessionTypeByID
    // doesn't return it; type 3 has a parent and is found.
    database.run("INSERT INTO tblsessiontypes (SessionTypeID, StudioID, ParentID) VALUES (1, 'north', 0), "
                 "(2, 'north', 1), (3, 'north', 1)");
    database.run("INSERT INTO jtblsessionsessiontype (SessionID, SessionTypeID) VALUES (9, 1), (9, 2)");
    database.run("INSERT INTO jtblinvoiceproduct (InvoiceID, PhotoID) VALUES (9, 4), (9, 0), (8, 4)");
    // Products 1 and 2 carry a deletion stamp, and yet the gallery read returns 2 and the package
    // name check counts 1.
    database.run("INSERT INTO tblproducts (ProductID, StudioID, ProductName, ProductTypeName, "
                 "ProductOnlineGallery, ProductDeletedOn) VALUES (1, 'north', 'Gold', 'Package', 0, 9), "
                 "(2, 'north', 'Gold', 'Photo', 1, 9), (3, 'south', 'Gold', 'Package', 1, 0)");
    database.run("INSERT INTO tblproductlists (ProductListID, StudioID, ProductListName) VALUES "
                 "(1, 'north', 'Gold'), (2, 'south', 'Gold')");
    Product gold;
    gold.name = "Gold";
    ProductList list;
    list.name = "Gold";
    Table<TaskDAO> tasks{database};
    Table<WorkflowCategoryDAO> pipelines{database};
    Table<SessionDAO> sessions{database};
    Table<SessionTypeDAO> types{database};
    Table<InvoiceProductDAO> lines{database};
    Table<ProductDAO> products{database};
    Table<ProductListDAO> lists{database};
    // Issues one statement and waits for its answer. It serves for writes too, whose answer has to
    // leave the queue although it brings no rows.
    const auto found = [](auto &table, auto read) {
        read(table.dao);
        return table.ids(table.next());
    };
    EXPECT_EQ(found(tasks, [&](auto &dao) { dao.getData(studio); }), "3,2,1,4");
    EXPECT_EQ(found(tasks, [&](auto &dao) { dao.getAllTasks(studio); }), "3,2,4");
    EXPECT_EQ(found(tasks, [&](auto &dao) { dao.getTasks(studio, 1); }), "2,3");
    EXPECT_EQ(found(tasks, [&](auto &dao) { dao.getDataByParentID(studio, 1); }), "3");
    EXPECT_EQ(found(tasks, [&](auto &dao) { dao.getDataByUserID(studio, 5); }), "2,1");
    for (const int project : {1, 3, 7})
        found(tasks, [&](auto &dao) { dao.createTimeCardTask(8, project); });
    EXPECT_EQ(found(tasks, [&](auto &dao) { dao.getDataByTimecardID(studio, 8); }), "3,1");
    found(tasks, [&](auto &dao) { dao.deleteAllTasksForTimeCard(8); });
    EXPECT_EQ(found(tasks, [&](auto &dao) { dao.getDataByTimecardID(studio, 8); }), "");

    EXPECT_EQ(found(pipelines, [&](auto &dao) { dao.getData(studio); }), "2,1");
    EXPECT_EQ(found(pipelines, [&](auto &dao) { dao.getData(studio, "product"); }), "1");
    EXPECT_EQ(found(pipelines, [&](auto &dao) { dao.getDataByParentID(studio, 1); }), "5,4,3");
    EXPECT_EQ(found(pipelines, [&](auto &dao) { dao.getDataByParentID(studio, 1, "product"); }), "4,3");

    // Each call returns the next unsent session behind the given ID, passing over the unchanged 4.
    // 0 means from the beginning; as an ordinary lower bound it would skip -5 and -2.
    for (const auto &[after, next] :
         {std::pair(0, "-5"), std::pair(-5, "-2"), std::pair(-2, "3"), std::pair(3, "7"), std::pair(7, "")})
        EXPECT_EQ(found(sessions, [&](auto &dao) { dao.getDataNotSynched(studio, after); }), next);
    EXPECT_EQ(found(types, [&](auto &dao) { dao.getSessionSessionTypeByID(studio, 9, 1); }), "");
    // The new type comes before the old one: session 9 changes from type 2 to type 3.
    found(types, [&](auto &dao) { dao.updateSessionSessionType(3, 2, 9, 9); });
    EXPECT_EQ(found(types, [&](auto &dao) { dao.getSessionSessionTypeByID(studio, 9, 3); }), "3");
    found(types, [&](auto &dao) { dao.deleteSessionSessionType(9, 3); });
    EXPECT_EQ(database.value("SELECT group_concat(SessionTypeID) FROM jtblsessionsessiontype"), "1");

    EXPECT_EQ(found(lines, [&](auto &dao) { dao.getInvoiceProductCount(9); }), "2");
    found(lines, [&](auto &dao) { dao.removePhoto(4); });
    EXPECT_EQ(database.value("SELECT SUM(PhotoID) FROM jtblinvoiceproduct"), "0");
    EXPECT_EQ(found(products, [&](auto &dao) { dao.getOnlineGalleryProducts(studio); }), "2");
    // The name checks return a count. Here it is 1 for north's package; the photo of the same name
    // and south's package are left out.
    EXPECT_EQ(found(products, [&](auto &dao) { dao.packageNameExists(studio, gold); }), "1");
    EXPECT_EQ(found(lists, [&](auto &dao) { dao.productListNameExists(studio, list); }), "1");
    // With the ID of the existing row the check is about that row itself, which must not collide
    // with its own name.
    gold.productID = list.productListID = 1;
    EXPECT_EQ(found(products, [&](auto &dao) { dao.packageNameExists(studio, gold); }), "0");
    EXPECT_EQ(found(lists, [&](auto &dao) { dao.productListNameExists(studio, list); }), "0");
}

// What no cache does needs a look at each statement: what it reads, and what the database holds afterwards.
TEST_F(TagTableTest, OperationsOnSingleRowsDoWhatTheirNamesSay) {
    Table<UserDAO> users{database};
    Table<UserTypeDAO> userTypes{database};
    Table<PhoneDAO> phones{database};
    Table<AddressDAO> addresses{database};
    Table<UserRelationshipTypeDAO> relationships{database};
    Table<RoleDAO> roles{database};
    Table<SessionDAO> sessions{database};
    Table<WorkflowCategoryDAO> pipelines{database};
    Table<LedgerEntryDAO> entries{database};
    Table<ProductDAO> products{database};
    Table<TaskDAO> tasks{database};
    Table<ProductListProductDAO> items{database};
    Table<StudioDAO> studios{database};
    Table<SettingsDAO> settings{database};

    User ann, bob;
    ann.userID = 7;
    bob.userID = 8;
    ann.types = {"Owner", "Manager"};
    // Three phones have IDs but just one address, so the relationship steps write 71,72,73 for the
    // phones and a single 74 for the addresses.
    ann.homePhone->phoneID = 1;
    ann.workPhone->phoneID = 2;
    ann.cellPhone->phoneID = 3;
    ann.homeAddress->addressID = 4;
    // phone is given no deletion time here, and its row still gets one above 0 when it is deleted.
    // address brings its own 5, and that is what its row gets.
    const auto phone = std::make_shared<Phone>();
    phone->phoneID = 3;
    phone->localModifiedBy = "ann";
    phone->modifiedBy = "not written";
    const auto address = std::make_shared<Address>();
    address->addressID = 4;
    address->localModifiedOn = address->localDeletedOn = 5;
    const auto pipeline = std::make_shared<WorkflowCategory>();
    // pipeline keeps its default ID, and deleting its children must change nothing, although 30
    // has the parent 0. stages has the ID 30, so 31 is marked and south's 32 is left alone.
    const auto stages = std::make_shared<WorkflowCategory>();
    stages->categoryID = 30;
    pipeline->localDeletedOn = stages->localDeletedOn = 6;
    ProductListProduct item;
    item.productListProductID = 0;
    item.price = 12;
    // The studio named in the settings wins over the one passed to create, so this row goes to
    // south although the call says north. otherSettings is given no studio and goes to north.
    const auto ownSettings = std::make_shared<Settings>(), otherSettings = std::make_shared<Settings>();
    ownSettings->studio->studioName = "south";
    otherSettings->settingsID = 99;
    // Differs from 0 so that the last step shows: it updates the row of north, whatever its ID,
    // and brings a tax of 0.
    otherSettings->salesTax = 8;

    database.run(
        "INSERT INTO tblusers (UserID, StudioID, UserStatus) VALUES (7, 'north', 5), (8, 'north', 5),"
        " (9, 'north', 0), (10, 'south', 5)");
    database.run("INSERT INTO tblphones (PhoneID, StudioID, PhoneLocalLastModifiedOn) VALUES (2, 'north', 9),"
                 " (3, 'north', 9), (5, 'north', 9)");
    database.run("INSERT INTO tbladdresses (AddressID, StudioID) VALUES (4, 'north')");
    database.run("INSERT INTO jtbluserrelationship (UserRelationshipID, PrimaryUserID, SecondaryUserID)"
                 " VALUES (1, 7, 8), (2, 8, 7)");
    // The role updates take new values before old ones: (9, 7, 3, 2) turns user 7 with role 2 into
    // user 9 with role 3.
    database.run("INSERT INTO jtbluserrole (UserID, RoleID) VALUES (7, 1), (8, 1)");
    database.run("INSERT INTO jtbltasksession (TaskID, SessionID) VALUES (1, 5), (2, 5), (2, 6)");
    database.run(
        "INSERT INTO tblworkflowcategories (WorkflowCategoryID, StudioID, WorkflowCategoryParentID,"
        " PipelineType) VALUES (30, 'north', 0, 'a'), (31, 'north', 30, 'b'), (32, 'south', 30, 'a')");
    // Invoice 0 stands for none, so deleting its entries must leave entry 1 in place.
    database.run("INSERT INTO tblledgerentries (LedgerEntryID, StudioID, InvoiceID) VALUES (1, 'north', 0),"
                 " (2, 'north', 5), (3, 'south', 5)");
    database.run("INSERT INTO tbltasks (TaskID) VALUES (-3)");
    // The read for the next local ID returns the lowest key present, here -4, and not yet the one
    // that follows it.
    database.run("INSERT INTO jtblpackageproduct (PackageProductID) VALUES (-4), (3)");
    // The studio north finds North, so case doesn't matter. 7 has no name and turns up just in the
    // support reads; 6 has equal stamps and so nothing unsent.
    database.run("INSERT INTO tblstudios (StudioID, StudioName, StudioLocalLastModifiedOn,"
                 " StudioLastReceivedSynch) VALUES (5, 'North', 9, 8), (6, 'south', 9, 9), (7, '', 9, 8)");

    // Wraps a DAO call so that it runs when its step is reached and not when the list is built.
    // call is copied, but what it captured by reference is read at that later time.
    const auto of = [](auto &table, auto call) {
        return [&table, call]() -> QString {
            call(table.dao);
            return table.ids(table.next());
        };
    };
    // read is the first column that the call returns, empty for a write. query and left go
    // together and may be absent: what to ask the database afterwards, and what it should answer.
    struct Step {
        std::function<QString()> call;
        const char *read, *query = nullptr, *left = nullptr;
    };
    // The steps build on each other: each sees what earlier ones left, so moving or adding one can
    // change later expectations. Columns are joined without a separator: 888 is user 8 with the
    // stamp 88, 710 is user 7 with phone 10, and 7101 is user 7 with address 10 as the primary
    // one. The update of user types moves a row between users: ann's Owner becomes bob's Boss,
    // which leaves ann with Manager alone.
    const Step steps[] = {
        {of(users, [&](auto &dao) { dao.getUsersCount(studio); }), "2"},
        {of(users, [&](auto &dao) { dao.updateLocalModifiedBy(studio, 7, 55, "bob"); }), "",
         "SELECT group_concat(UserID || UserLocalLastModifiedBy) FROM tblusers WHERE"
         " UserLocalLastModifiedOn = 55",
         "7bob"},
        {of(users, [&](auto &dao) { dao.createUserPhoneRelationships(ann); }), "",
         "SELECT group_concat(UserID || PhoneID) FROM jtbluserphone", "71,72,73"},
        {of(users, [&](auto &dao) { dao.createUserAddressRelationships(ann); }), "",
         "SELECT group_concat(UserID || AddressID) FROM jtbluseraddress", "74"},
        {of(users, [&](auto &dao) { dao.createDefaultTypes(studio); }), "",
         "SELECT group_concat(UserTypeLogin) FROM tblusertypes WHERE StudioID = 'north'", "10,10,10,10,0"},
        {of(users, [&](auto &dao) { dao.getUserTypes(studio); }),
         "Photographer,Assistant,Manager,Owner,Customer"},
        {of(users, [&](auto &dao) { dao.createUserUserTypes(ann); }), ""},
        {of(users, [&](auto &dao) { dao.getUserUserTypes(7); }), "Owner,Manager"},
        {of(users, [&](auto &dao) { dao.createMarketingCampaignUser(1, 7, 88); }), ""},
        {of(users, [&](auto &dao) { dao.createMarketingCampaignUser(1, 8, 88); }), ""},
        {of(users, [&](auto &dao) { dao.getMarketingCampaignClients(1); }), "1,1"},
        {of(users, [&](auto &dao) { dao.deleteAllMarketingCampaignUsers(7); }), "",
         "SELECT group_concat(UserID || EmailSentOn) FROM jtblmarketingcampaignuser", "888"},

        {of(userTypes, [&](auto &dao) { dao.createUserUserType(bob, "Assistant"); }), ""},
        {of(userTypes, [&](auto &dao) { dao.updateUserUserType(bob, ann, "Boss", "Owner"); }), ""},
        {of(userTypes, [&](auto &dao) { dao.getUserUserTypes(bob); }), "Boss,Assistant"},
        {of(userTypes, [&](auto &dao) { dao.getUserUserTypeByName(bob, "Boss"); }), "Boss"},
        {of(userTypes, [&](auto &dao) { dao.deleteUserUserType(bob, "Boss"); }), "",
         "SELECT group_concat(UserType) FROM jtbluserusertype", "Manager,Assistant"},
        {of(userTypes, [&](auto &dao) { dao.deleteAllUserTypesForUser(7); }), "",
         "SELECT group_concat(UserType) FROM jtbluserusertype", "Assistant"},

        {of(phones, [&](auto &dao) { dao.createDefaultTypes(studio); }), "",
         "SELECT group_concat(PhoneTypeName) FROM tblphonetypes WHERE StudioID = 'north'",
         "Home Phone,Home Fax,Work Phone,Work Fax,Cell Phone"},
        {of(phones, [&](auto &dao) { dao.getDataNotSynched(studio); }), "2,3"}, // 5 is nobody's
        {of(phones, [&](auto &dao) { dao.getItemByIDForUser(3, studio); }), "3"},
        {of(phones, [&](auto &dao) { dao.getItemByIDForUserForUpdate(5, studio); }), ""},
        {of(phones, [&](auto &dao) { dao.createUserPhone(8, 9); }), ""},
        {of(phones, [&](auto &dao) { dao.updateUserPhone(7, 8, 10, 9); }), ""},
        {of(phones, [&](auto &dao) { dao.deleteUserPhone(7, 1); }), "",
         "SELECT group_concat(UserID || PhoneID) FROM jtbluserphone", "72,73,710"},
        {of(phones, [&](auto &dao) { dao.deleteItem(phone, studio); }), "",
         "SELECT PhoneLocalLastModifiedBy || PhoneLastModifiedBy || (PhoneLocalDeletedOn > 0) FROM tblphones"
         " WHERE PhoneID = 3",
         "ann1"},
        {of(addresses, [&](auto &dao) { dao.createDefaultTypes(studio); }), "",
         "SELECT group_concat(AddressTypeName) FROM tbladdresstypes WHERE StudioID = 'north'",
         "Home Address,Work Address"},
        {of(addresses, [&](auto &dao) { dao.getItemByIDForUser(4, studio); }), "4"},
        {of(addresses, [&](auto &dao) { dao.createUserAddress(8, 9, false); }), ""},
        {of(addresses, [&](auto &dao) { dao.updateUserAddress(7, 8, 10, true, 9); }), ""},
        {of(addresses, [&](auto &dao) { dao.deleteUserAddress(7, 4); }), "",
         "SELECT group_concat(UserID || AddressID || UserAddressIsPrimary) FROM jtbluseraddress", "7101"},
        {of(addresses, [&](auto &dao) { dao.deleteItem(address, studio); }), "",
         "SELECT AddressLocalDeletedOn FROM tbladdresses", "5"},

        {of(relationships, [&](auto &dao) { dao.deleteAllUserPrimaryRelationships(7); }), "",
         "SELECT group_concat(UserRelationshipID) FROM jtbluserrelationship", "2"},
        {of(relationships, [&](auto &dao) { dao.updateUserIDs(studio, 7, 10, "eve", 66); }), "",
         "SELECT group_concat(UserID || UserLastModifiedBy) FROM tblusers WHERE UserLastModifiedOn = 66",
         "7eve"},
        {of(roles, [&](auto &dao) { dao.updateUserRole(7, 2); }), "",
         "SELECT group_concat(UserID || RoleID) FROM jtbluserrole", "72,81"},
        {of(roles, [&](auto &dao) { dao.updateUserRoleByLocalID(9, 7, 3, 2); }), "",
         "SELECT group_concat(UserID || RoleID) FROM jtbluserrole", "93,81"},
        {of(sessions, [&](auto &dao) { dao.deleteAllTaskSessionsBySessionID(5); }), "",
         "SELECT group_concat(TaskID || SessionID) FROM jtbltasksession", "26"},

        {of(pipelines, [&](auto &dao) { dao.findByName(studio, {}, dao.ofType({})); }), "30,31"},
        {of(pipelines, [&](auto &dao) { dao.deletePipelineListPipelines(pipeline, studio); }), "",
         "SELECT SUM(WorkflowCategoryLocalDeletedOn) FROM tblworkflowcategories", "0"},
        {of(pipelines, [&](auto &dao) { dao.deletePipelineListPipelines(stages, studio); }), "",
         "SELECT group_concat(WorkflowCategoryID) FROM tblworkflowcategories WHERE"
         " WorkflowCategoryLocalDeletedOn = 6",
         "31"},

        {of(entries, [&](auto &dao) { dao.deleteAllLedgerEntriesForInvoice(0, studio); }), ""},
        {of(entries, [&](auto &dao) { dao.deleteAllLedgerEntriesForInvoice(5, studio); }), "",
         "SELECT group_concat(LedgerEntryID) FROM tblledgerentries", "1,3"},
        {of(products, [&](auto &dao) { dao.getNextLocalIDForPackageProduct(); }), "-4"},
        {of(tasks, [&](auto &dao) { dao.getNextLocalID(studio); }), ""}, // tasks begin lower
        {of(items, [&](auto &dao) { dao.create(item); }), ""},
        {of(items, [&](auto &dao) { dao.getNextLocalID(); }), "-2"},
        {of(items,
            [&](auto &dao) {
                // Set when the step runs, so the create before it still saw the ID 0. The row is
                // found by its local ID -2 and gets 40, by which the next two steps find it.
                item.localID = -2;
                item.productListProductID = 40;
                dao.updateItemByLocalID(item);
            }),
         "", "SELECT ProductListProductID || ':' || ProductListPrice FROM jtblproductlistproduct", "40:12.0"},
        {of(items, [&](auto &dao) { item.price = 13, dao.updateItem(item); }), "",
         "SELECT ProductListProductID || ':' || ProductListPrice FROM jtblproductlistproduct", "40:13.0"},
        {of(items, [&](auto &dao) { dao.deleteItem(item); }), "",
         "SELECT COUNT(*) FROM jtblproductlistproduct", "0"},

        {of(studios, [&](auto &dao) { dao.getNextLocalID(studio); }), "5"},
        {of(studios, [&](auto &dao) { dao.getData(studio); }), "5"},
        {of(studios, [&](auto &dao) { dao.getDataNotSynched(studio); }), "5"},
        {of(studios, [&](auto &dao) { dao.getAllData(); }), "5,6"},
        {of(studios, [&](auto &dao) { dao.getSupportData(); }), "5,6,7"},
        {of(studios, [&](auto &dao) { dao.getSupportDataNotSynched(); }), "5,7"},

        {of(settings, [&](auto &dao) { dao.create(ownSettings, studio); }), "",
         "SELECT group_concat(SettingsID || StudioID) FROM tblsettings", "-2south"},
        {of(settings, [&](auto &dao) { dao.createWithID(otherSettings, studio); }), ""},
        {of(settings, [&](auto &dao) { dao.getNextLocalID(studio); }), "-2"},
        {of(settings, [&](auto &dao) { dao.getItemByID(1, studio); }), "99"},
        {of(settings, [&](auto &dao) { dao.updateItem(ownSettings, {}, studio); }), "",
         "SELECT group_concat(SettingsID || StudioID || SalesTax, ' ') FROM tblsettings",
         "-2south0.0 99north0.0"},
    };
    int number = 0;
    for (const Step &step : steps) {
        // The steps have no names, so a failure message gives the position, counted from 1.
        SCOPED_TRACE(++number);
        EXPECT_EQ(step.call(), step.read);
        // A step without a query is checked by its return value alone, or by a later step that
        // reads what it wrote.
        if (step.query) {
            EXPECT_EQ(database.value(step.query), step.left);
        }
    }
}

// Whatever a description names has to be in the schema.
TEST_F(TagTableTest, EveryDescribedTextIsAStatementOfTheSchema) {
    for (const TableTexts *texts : allTables()) {
        // EXPLAIN makes SQLite compile the statement without carrying it out, and an unknown table
        // or column fails at that point. Neither rows nor parameter values are needed.
        for (const QString &text : statementsOf(*texts))
            EXPECT_FALSE(database.run("EXPLAIN " + text).error) << text.toStdString();
    }
}

/*
 * Tests the section Clients from the outside: they tap and type in the window, then check both the
 * screen and the rows in the database. Rows written with stored() go past the app, which doesn't
 * notice them until something makes it read again, such as a tap on a client, a refreshed list or
 * the end of a sync. Many tests use that gap to play a change made elsewhere. The navigators lead
 * from the shell to the section and on to the client's details, and how far they can be followed
 * depends on what is on top at the moment.
 */
#include "app/KestrowMobilePOS.h"
#include "records/addressbook/Tag.h"
#include "ui/ScreenTest.h"
#include "ui/controls/ContextableList.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/clients/SVNClients.h"
#include "ui/views/clients/ViewClientDetails.h"
#include "ui/views/sync/UploadView.h"

#include <QDesktopServices>
#include <QDir>
#include <QTest>

namespace {

// Looks up the section and the details anew on each call instead of keeping pointers, since the
// screens on top change during a test.
class ClientScreensTest : public ScreenTest {
protected:
    explicit ClientScreensTest(const QString &section = "Clients")
        : ScreenTest(section) {}

    // Works just while Clients is the section shown, with nothing pushed over it. The casts aren't
    // checked, and another screen on top would make them null.
    SVNClients &section() const {
        const auto *container = qobject_cast<DetailSectionView *>(app->shell.navigator.top());
        return *qobject_cast<SVNClients *>(container->screens.top());
    }
    // Needs the details on top. While a form or the list of relationships covers them, tests go
    // through section().detailsNavigator instead.
    ViewClientDetails &details() const {
        return *qobject_cast<ViewClientDetails *>(section().detailsNavigator.top());
    }
    // Adds a client through the form, so the app itself gives the ID and writes the rows that
    // belong to it. A failed ASSERT leaves this method but not the test that called it.
    void create(const QString &first, const QString &last) {
        tap("New client");
        ASSERT_TRUE(sees("New Client"));
        // Each line break moves to the next field, so "\nAnn\nLee" fills the second and the third.
        type('\n' + first + '\n' + last); // past the business name
        tap("Save");
        ASSERT_TRUE(seesNot("Save"));
        ASSERT_TRUE(sees(first + ' ' + last));
    }
    // Stores people as a service's snapshot holds them.
    void storeClients(const QList<std::pair<QString, QString>> &names) {
        // The next ID is one above the highest, but at least 1. In an empty table the inner MAX is
        // NULL, IFNULL makes it 0, and the first row gets 1. The names go into the SQL unescaped,
        // so none may contain an apostrophe.
        for (const auto &[first, last] : names)
            stored(
                QString("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserType, "
                        "UserShownInList) SELECT IFNULL(MAX(MAX(UserID), 0), 0) + 1, 'kestrow', '%1', '%2', "
                        "'Customer', 1 FROM tblusers")
                    .arg(first, last));
        // The rows were written past the app, so the list has to be told to read them.
        section().refreshlistofclients();
    }
};

// Notes whom it is asked to reach.
class OtherProgram : public QObject {
    Q_OBJECT

public:
    explicit OtherProgram(const QString &scheme)
        : m_scheme(scheme) {
        // Qt calls the method by its name, "open", through the meta-object. Renaming it, or taking
        // away Q_OBJECT or Q_INVOKABLE, would break this without an error from the compiler.
        QDesktopServices::setUrlHandler(scheme, this, "open");
    }
    // Qt would otherwise go on calling an object that no longer exists, in later tests too.
    ~OtherProgram() override { QDesktopServices::unsetUrlHandler(m_scheme); }
    // Keeps the latest address only, so a test checks it after each tap.
    Q_INVOKABLE void open(const QUrl &url) { opened = url; }
    QUrl opened;

private:
    const QString m_scheme;
};

} // namespace

TEST_F(ClientScreensTest, AClientIsCreatedFoundChangedAndDeleted) {
    create("Ann", "Lee");
    create("Bob", "Ray");
    tap("Lee");
    ASSERT_TRUE(sees("Ann Lee"));
    details().edit();
    ASSERT_TRUE(sees("Edit Client"));
    // Three times Return leads past the business name, the first and the last name to the field
    // for the number.
    for (int i = 0; i < 3; ++i)
        QTest::keyClick(window, Qt::Key_Return);
    type("555 0134");
    tap("Save");
    ASSERT_TRUE(sees("555 0134"));
    // Joins the name with two flags: UserProspective is 0, and 1 says that SyncUniqueID isn't
    // empty. Ann gives "Ann01". The inner SELECT sorts, so the order of the result is fixed.
    EXPECT_EQ(
        stored("SELECT group_concat(UserFirst || UserProspective || (SyncUniqueID <> '')) FROM (SELECT * "
               "FROM tblusers ORDER BY UserFirst)"),
        "Ann01,Bob01");
    // Deleting asks first. After OK, Lee leaves the list and, as nobody is chosen any more, the
    // text for an empty page appears.
    tap("Delete");
    answer("OK");
    ASSERT_TRUE(seesNot("Lee"));
    EXPECT_TRUE(sees("Ray"));
    EXPECT_TRUE(sees("Choose a client from the list, or create a new one."));
}

TEST_F(ClientScreensTest, UprightTheListIsOpenWhileNobodyIsChosen) {
    stored("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList) VALUES "
           "(1, 'kestrow', 'Maximiliana', 'Rosenbaum', 'Customer', 1)");
    // The row was written past the app; starting again makes the list show it.
    start();
    window->resize(820, 1180);
    tap("Rosenbaum");
    // Upright, choosing a client closes the list and leaves the room to the details.
    ASSERT_TRUE(seesNot("Search Clients"));
    EXPECT_TRUE(sees("Maximiliana Rosenbaum"));
    tap("New client");
    ASSERT_TRUE(sees("Save"));
    // Leaves the form. Maximiliana is still chosen behind it, so the list must stay closed.
    QTest::keyClick(window, Qt::Key_Back);
    ASSERT_TRUE(seesNot("Save"));
    EXPECT_FALSE(find("Search Clients"));
    // On its side, a phone has a line for a name.
    window->resize(844, 390);
    ASSERT_TRUE(sees("Maximiliana Rosenbaum"));
    // Less than 40 high means that the name stands on one line and hasn't been wrapped.
    EXPECT_LT(find("Maximiliana Rosenbaum")->height(), 40);
}

TEST_F(ClientScreensTest, TurningATabletOpensNoListOverAnotherSection) {
    app->application.switchViews("Invoices");
    ASSERT_TRUE(sees("No invoices in this time frame. Create one with New Invoice."));
    tap("New Invoice");
    ASSERT_TRUE(sees("Options"));
    // Turned upright, Clients would open its list, as nobody is chosen there. Another section is
    // on the screen, though, and must not be covered by it.
    window->resize(820, 1180);
    EXPECT_TRUE(sees("Add items"));
    EXPECT_FALSE(find("Search Clients"));
    // The first Back leaves the new invoice, the second one the section Invoices.
    QTest::keyClick(window, Qt::Key_Back);
    ASSERT_TRUE(seesNot("Options"));
    EXPECT_TRUE(sees("New Invoice"));
    QTest::keyClick(window, Qt::Key_Back);
    EXPECT_TRUE(sees("Search Clients")); // nobody is chosen there
}

TEST_F(ClientScreensTest, OnAPhoneEachClientIsSeenFromTheTop) {
    storeClients({{"Ann", "Lee"}, {"Bob", "Ray"}});
    // Makes a long text in SQL: 200 zero bytes are 200 times '00' in hex, and each pair becomes
    // the sentence. Without a WHERE, both clients get it, so both pages can be scrolled.
    stored("UPDATE tblusers SET UserNotes = replace(hex(zeroblob(200)), '00', 'Likes the garden. ')");
    window->resize(390, 844);
    tap("Lee");
    ASSERT_TRUE(sees("Ann Lee"));
    QQuickItem *page = find("Ann Lee");
    // Climbs from the name to the item around it that scrolls, known by its property contentY.
    while (!page->property("contentY").isValid())
        page = page->parentItem();
    window->grabWindow(); // lays out what has just appeared
    // Far enough down for the name to leave the screen. The next client's name must be visible all
    // the same, so the position mustn't carry over.
    page->setProperty("contentY", 1900);
    ASSERT_TRUE(seesNot("Ann Lee"));
    tap("Back to the list");
    tap("Ray");
    EXPECT_TRUE(sees("Bob Ray"));
}

TEST_F(ClientScreensTest, AFormKeepsTheNumbersThatItDoesntShow) {
    create("Ann", "Lee");
    const UserPtr ann = details().user()->copy();
    // A kind of number that the form has no field for, linked to Ann by the next statement.
    stored(QString("INSERT INTO tblphones (PhoneID, StudioID, PhoneType, PhoneRegionalNumber) VALUES (70, "
                   "'kestrow', 'Work Fax', '555 0177')"));
    stored(QString("INSERT INTO jtbluserphone (UserID, PhoneID) VALUES (%1, 70)").arg(ann->userID));
    tap("Lee");
    // Three numbers were stored when the form created her, and the fax makes four. The tap on her
    // name has read them again.
    ASSERT_TRUE(waitFor([&] { return details().user()->phones.size() == 4; }));
    details().edit();
    ASSERT_TRUE(sees("Edit Client"));
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    // The count and the numbers are joined without a separator: "4555 0177" is 4 followed by 555
    // 0177. The other three add no text, so four rows and the fax have survived the save.
    EXPECT_EQ(
        stored("SELECT COUNT(*) || group_concat(PhoneRegionalNumber, '') FROM tblphones JOIN jtbluserphone "
               "USING (PhoneID)"),
        "4555 0177");
}

TEST_F(ClientScreensTest, ASearchOverAFormWarnsOnceAndKeepsWhatIsTyped) {
    create("Ann", "Lee");
    create("Bob", "Ray");
    tap("New client");
    tap("Search Clients");
    // The first letter brings the question, and the second must not bring it again. Both letters
    // have to arrive in the field.
    type("r");
    ASSERT_TRUE(sees("Edit In Progress"));
    answer("OK");
    type("a");
    ASSERT_TRUE(seesNot("Lee"));
    EXPECT_TRUE(sees("ra"));
    // No question is open, although the search went on changing the list beside the form.
    EXPECT_FALSE(app->shell.popUps.current());
    // Choosing somebody else would replace the form, so this asks anew. After OK the form is still
    // there.
    tap("Ray");
    ASSERT_TRUE(sees("Edit In Progress"));
    answer("OK");
    EXPECT_TRUE(sees("New Client"));
}

TEST_F(ClientScreensTest, AnAddressOrNumberNamesOneRecipientAndNothingElse) {
    // Both stand in for other programs until the end of the test. None is set up for calls.
    OtherProgram mail("mailto"), messages("sms");
    storeClients({{"Ann", "Lee"}});
    // In a mailto address, a bare question mark would begin further fields such as cc or body.
    // Encoded as %3F it stays part of the one recipient. The plus sign becomes %2B, while the @
    // stays as it is.
    for (const auto &[address, opened] : {std::pair{"ann+kids@example.com", "mailto:ann%2Bkids@example.com"},
                                          {"ann@example.com?cc=bob@example.com&body=Hi",
                                           "mailto:ann@example.com%3Fcc%3Dbob@example.com%26body%3DHi"}}) {
        stored(QString("UPDATE tblusers SET UserEmail = '%1'").arg(address));
        // Reads the client again, since the address was changed past the app.
        tap("Lee");
        ASSERT_TRUE(sees(address));
        tap("Write an e-mail");
        // Compares the encoded form, as a decoded one would hide the difference between "?" and
        // %3F.
        EXPECT_EQ(mail.opened.toEncoded().toStdString(), opened);
    }
    stored("INSERT INTO tblphones (PhoneID, StudioID, PhoneType, PhoneRegionalNumber) VALUES (70, 'kestrow', "
           "'Cell Phone', '+1 5550100?body=Hi')");
    stored("INSERT INTO jtbluserphone (UserID, PhoneID) SELECT UserID, 70 FROM tblusers");
    tap("Lee");
    tap("Text cell");
    // For messages the number ends where "?body=Hi" begins. Its space is encoded as %20 and the
    // leading plus is kept.
    EXPECT_EQ(messages.opened.toEncoded().toStdString(), "sms:+1%205550100");
    // Nothing takes this kind of address here, and the user has to be told so.
    tap("Call cell");
    EXPECT_TRUE(sees("This device has no program for calls."));
}

TEST_F(ClientScreensTest, AClientWhomAColleagueHasDeletedLeavesTheDetails) {
    create("Ann", "Lee");
    // Sends the signal that a finished flow sends, which makes the details read the client again.
    const auto sync = [&] { emit app->shell.flows.ended(); };
    stored("UPDATE tblusers SET UserFirst = 'Anna'");
    sync();
    ASSERT_TRUE(sees("Anna Lee"));
    details().edit();
    ASSERT_TRUE(sees("Edit Client"));
    // Deleted clients keep their row and get a time in UserDeletedOn. No sync is announced this
    // time, so the form finds out when it saves.
    stored("UPDATE tblusers SET UserDeletedOn = 1");
    tap("Save");
    ASSERT_TRUE(
        sees("This couldn't be saved. It has been deleted elsewhere. What you changed is still here."));
    // The form is on top now, so details() can't be used. Leaving it shows the empty page, as the
    // client behind it is gone.
    section().detailsNavigator.top()->back();
    EXPECT_TRUE(sees("Choose a client from the list, or create a new one."));
}

TEST_F(ClientScreensTest, ARefusedSaveLeavesTheClientAsItWasAndTheTextInPlace) {
    create("Ann", "Lee");
    // Makes each update of a client fail, as a broken database might. Dropping it later lets the
    // same form save with the text that is still in it.
    stored("CREATE TRIGGER broken BEFORE UPDATE ON tblusers BEGIN SELECT RAISE(ABORT, 'no'); END");
    details().edit();
    ASSERT_TRUE(sees("Edit Client"));
    type("Bakery");
    tap("Save");
    ASSERT_TRUE(sees("This couldn't be saved. What you changed is still here."));
    stored("DROP TRIGGER broken");
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    EXPECT_TRUE(sees("Bakery"));
    details().edit();
    ASSERT_TRUE(sees("Edit Client"));
    // Typed and then given up. The form must have worked on a copy, for the client in the details
    // still has "Bakery".
    type(" and more");
    tap("Back without saving");
    ASSERT_TRUE(sees("Bakery"));
    EXPECT_EQ(details().user()->businessName, "Bakery");
}

TEST_F(ClientScreensTest, DatesAreSetChangedAndTakenAway) {
    stored("INSERT INTO tbldatetypes (DateTypeID, StudioID, DateTypeName) VALUES (1, 'kestrow', 'Birthday'), "
           "(2, "
           "'kestrow', 'Anniversary')");
    create("Ann", "Lee");
    details().editDates();
    // Ticks the date without giving a day. Save then asks for the day and stores nothing yet.
    tap("Birthday");
    tap("Save");
    ASSERT_TRUE(sees("Missing Date"));
    answer("OK");
    tap("Select Date"); // of the lower row
    // The picker is confirmed as it opened, which gives today.
    tap("OK");
    ASSERT_TRUE(seesNot("Today"));
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    ASSERT_TRUE(sees("Birthday"));
    // The ID of the type and the time in milliseconds, at noon of the app's own day. Clock::now()
    // is used so that the test and the app agree on which day that is.
    EXPECT_EQ(stored("SELECT group_concat(DateTypeID || ':' || UserDateTimeStamp) FROM jtbluserdate"),
              "1:" + QString::number(QDateTime(Clock::now().date(), QTime(12, 0)).toMSecsSinceEpoch()));
    details().editDates();
    // A second tap takes the tick away, and saving then deletes the row rather than emptying it.
    tap("Birthday");
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    EXPECT_EQ(stored("SELECT COUNT(*) FROM jtbluserdate"), "0");
}

TEST_F(ClientScreensTest, TheTagPickerKeepsTagsThatItsListDoesntShow) {
    stored("INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (1, 'kestrow', 'VIP'), (2, 'kestrow', "
           "'Family')");
    // Loads the tags that the picker offers: VIP and Family. The wait is needed because they
    // aren't there as soon as load() returns.
    app->application.lists.load(app->application);
    ASSERT_TRUE(waitFor([&] { return app->application.lists.tagsA.size() == 2; }));
    create("Ann", "Lee");
    // Stored after that, so the picker has no row for it, although the client gets this tag below.
    stored("INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (3, 'kestrow', 'New here')");
    stored(
        QString(
            "INSERT INTO jtblusertag (UserTagID, StudioID, UserID, TagID) VALUES (1, 'kestrow', %1, 3), (2, "
            "'kestrow', %1, 1)")
            .arg(details().user()->userID));
    tap("Lee");
    ASSERT_TRUE(sees("New here, VIP"));
    details().editTags();
    ASSERT_TRUE(sees("Family"));
    window->grabWindow();
    // The box is 30 to the left of the name. The tap takes VIP away and adds Family.
    for (const char *tag : {"VIP", "Family"}) {
        const QQuickItem *name = find(tag);
        tap(name->mapToScene({-30, name->height() / 2}).toPoint());
    }
    tap("OK");
    ASSERT_TRUE(sees("New here, Family"));
    // Tag 1 has gone, 2 is new, and 3 is still there although the picker couldn't show it.
    EXPECT_EQ(stored("SELECT group_concat(TagID) FROM (SELECT TagID FROM jtblusertag ORDER BY TagID)"),
              "2,3");
}

TEST_F(ClientScreensTest, WhatLeadsToSomethingDeletedIsNeitherSeenNorLost) {
    // Of each kind, number 1 has been deleted, and nobody here knows number 9.
    for (const char *rows :
         {"tbltags (TagID, StudioID, TagName, TagDeletedOn) VALUES (1, 'kestrow', 'Old', 1), "
          "(2, 'kestrow', 'VIP', 0), (3, 'kestrow', 'Family', 0)",
          "tbldatetypes (DateTypeID, StudioID, DateTypeName, DateTypeDeletedOn) VALUES "
          "(1, 'kestrow', 'Birthday', 1), (2, 'kestrow', 'Anniversary', 0)",
          "tblorganizations (OrganizationID, StudioID, OrganizationName, OrganizationDeletedOn) VALUES "
          "(1, 'kestrow', 'Guild', 1), (2, 'kestrow', 'Choir', 0)",
          "tblrelationshiptypes (RelationshipTypeID, StudioID, RelationshipTypeName, "
          "RelationshipTypeDeletedOn) VALUES (1, 'kestrow', 'Rival', 1), (2, 'kestrow', 'Parent', 0)",
          "tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList, UserDeletedOn) VALUES "
          "(1, 'kestrow', 'Cid', 'Cole', 'Customer', 1, 1), (2, 'kestrow', 'Bob', 'Ray', 'Customer', 1, 0), "
          "(5, 'kestrow', 'Ann', 'Lee', 'Customer', 1, 0)",
          "jtblusertag (StudioID, UserID, TagID) VALUES ('kestrow', 5, 1), ('kestrow', 5, 2), "
          "('kestrow', 5, 9)",
          "jtbluserdate (StudioID, UserID, DateTypeID, UserDateTimeStamp) VALUES ('kestrow', 5, 1, 1000), "
          "('kestrow', 5, 2, 2000), ('kestrow', 5, 9, 9000)",
          "jtblorganizationuser (StudioID, UserID, OrganizationID) VALUES ('kestrow', 5, 1), "
          "('kestrow', 5, 9)",
          "jtbluserrelationship (PrimaryUserID, SecondaryUserID, RelationshipTypeID) VALUES (5, 1, 2), "
          "(5, 2, 2), (5, 2, 1), (5, 9, 2)"})
        stored(QString("INSERT INTO ") + rows);
    // The lists and then the clients are read again, because the rows above were written past the
    // app.
    app->application.lists.load(app->application);
    ASSERT_TRUE(waitFor([&] { return !app->application.lists.tagsA.isEmpty(); }));
    section().refreshlistofclients();
    tap("Lee");
    ASSERT_TRUE(sees("Ann Lee"));
    // Of the tags 1, 2 and 9 just VIP is left to show. The organizations 1 and 9 leave an empty
    // label, hence nothing after the bar.
    EXPECT_EQ(details().tagsLabel() + '|' + details().organizationsLabel(), "VIP|");
    EXPECT_EQ(details().dates().size(), 1);
    // Four links are stored, but one leads to a deleted person, one to an unknown person and one
    // has a deleted type. Bob as type 2 is what remains.
    EXPECT_EQ(details().relations().size(), 1);
    details().editRelationships();
    ASSERT_TRUE(sees("Ray, Bob"));
    EXPECT_EQ(section().detailsNavigator.top()->property("rows").value<RecordRows *>()->rowCount(), 1);
    tap("Back");

    // Lists the links of a table as text, sorted by the same expression that is shown. %1 occurs
    // twice, and arg() fills both places.
    const auto links = [this](const char *table, const char *id) {
        return stored(QString("SELECT group_concat(%1) FROM (SELECT * FROM %2 ORDER BY %1)").arg(id, table));
    };
    details().edit();
    ASSERT_TRUE(sees("Edit Client"));
    // Changes something unrelated, so that the client is written. The links that can't be seen
    // must come through this save unchanged.
    type("Bakery");
    tap("Save");
    ASSERT_TRUE(sees("Bakery"));
    EXPECT_EQ(links("jtblusertag", "TagID"), "1,2,9");
    EXPECT_EQ(links("jtbluserrelationship", "RelationshipTypeID || ':' || SecondaryUserID"),
              "1:2,2:1,2:2,2:9");
    // Ticks one row of a picker and confirms. The window is drawn first, so the box 30 to the left
    // of the name is already in its place.
    const auto pick = [this](const QString &item) {
        ASSERT_TRUE(sees(item));
        window->grabWindow();
        tap(find(item)->mapToScene({-30, 10}).toPoint());
        tap("OK");
        ASSERT_TRUE(seesNot("OK"));
    };
    details().editTags();
    pick("Family");
    ASSERT_TRUE(sees("VIP, Family"));
    // Family adds 3, while 1 and 9 stay although the picker had no rows for them.
    EXPECT_EQ(links("jtblusertag", "TagID"), "1,2,3,9");
    details().editOrganizations();
    pick("Choir");
    ASSERT_TRUE(sees("Choir"));
    EXPECT_EQ(links("jtblorganizationuser", "OrganizationID"), "1,2,9");
    details().editDates();
    // Unticks the one date that can be seen. The rows for the types 1 and 9 keep their times.
    tap("Anniversary");
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    EXPECT_EQ(links("jtbluserdate", "DateTypeID || ':' || UserDateTimeStamp"), "1:1000,9:9000");

    // Writes the client as XML and reads it back. The counts include the links that aren't shown:
    // the tags 1, 2, 3 and 9 make four, though the screen names two.
    User sent;
    const XmlDocument document = details().user()->toXML();
    sent.readXMLData(document.root());
    EXPECT_EQ(sent.tags.size(), 4);
    EXPECT_EQ(sent.dates.size(), 2);
    EXPECT_EQ(sent.organizations.size(), 3);
    EXPECT_EQ(sent.userRelationships.size(), 4);
}

TEST_F(ClientScreensTest, ARelationshipShowsOnBothPeopleAndGoesFromBoth) {
    stored("INSERT INTO tblrelationshiptypes (RelationshipTypeID, StudioID, RelationshipTypeName) VALUES (1, "
           "'kestrow', 'Parent'), (2, 'kestrow', 'Unknown')");
    create("Ann", "Lee");
    details().editRelationships();
    tap("New");
    ASSERT_TRUE(sees("Parent"));
    // Names a person who isn't stored yet; saving creates Bob together with the relationship.
    type("Bob");
    QTest::keyClick(window, Qt::Key_Return);
    type("Ray");
    tap("Save");
    ASSERT_TRUE(sees("Ray, Bob"));
    // One relationship is two rows, one for each direction, here with the types 1 and 2.
    EXPECT_EQ(
        stored("SELECT group_concat(RelationshipTypeID) FROM (SELECT * FROM jtbluserrelationship ORDER BY "
               "RelationshipTypeID)"),
        "1,2");
    tap("Ray, Bob");
    ASSERT_TRUE(sees("Edit Relationship"));
    // The form can be saved only once it has its data; typing earlier could be lost.
    ASSERT_TRUE(waitFor([&] { return section().detailsNavigator.top()->property("canSave").toBool(); }));
    // Goes behind the name that is there, so Bob becomes Bobby.
    type("by");
    tap("Parent");
    ASSERT_TRUE(sees("Unknown"));
    // Chooses the second type, Unknown, by keyboard from the list that has opened.
    QTest::keyClick(window, Qt::Key_Down);
    QTest::keyClick(window, Qt::Key_Return);
    ASSERT_TRUE(seesNot("Parent"));
    tap("Save");
    ASSERT_TRUE(sees("Ray, Bobby"));
    // Both rows now have type 2, and there are still two of them, so the edit has replaced nothing
    // by a third.
    EXPECT_EQ(stored("SELECT group_concat(RelationshipTypeID) FROM jtbluserrelationship"), "2,2");
    tap("Back");
    // Looks at the same relationship from the other side, where Ann is the one named.
    tap("Ray");
    ASSERT_TRUE(sees("Lee, Ann"));
    ASSERT_TRUE(sees("Unknown"));
    details().editRelationships();
    ASSERT_TRUE(sees("Manage Relations"));
    // Holds the first row, the only one, as a long press would, which opens its menu. The property
    // gives the base type, hence the cast.
    static_cast<ContextableList *>(section().detailsNavigator.top()->property("rows").value<RecordRows *>())
        ->hold(0);
    tap("Delete Relationship");
    ASSERT_TRUE(sees("No relationships yet. Add the first one with New."));
    // Deleted from Bob's side, yet Ann's row is gone as well.
    EXPECT_EQ(stored("SELECT COUNT(*) FROM jtbluserrelationship"), "0");
}

TEST_F(ClientScreensTest, ARelationshipThatNobodyWouldSeeIsNotStored) {
    create("Ann", "Lee");
    details().editRelationships();
    tap("New");
    // No relationship type is stored in this test, so there is nothing to choose, and Save has to
    // be there but disabled.
    ASSERT_TRUE(sees("None yet. Create one in Setup."));
    EXPECT_FALSE(find("Save")->isEnabled());
}

// Not a test: takes pictures of the screens to look at, in KESTROW_PICTURES.
TEST_F(ClientScreensTest, DISABLED_Pictures) {
    const std::pair<const char *, QSize> sizes[] = {
        {"landscape", {1180, 820}}, {"portrait", {820, 1180}}, {"phone", {390, 844}}};
    const auto pictures = [&](const QString &name) {
        for (const auto &[way, size] : sizes)
            picture(QString("clients-%1-%2").arg(name, way), size);
        // Goes back to landscape, so the taps between two pictures find the list and the details
        // side by side.
        window->resize(sizes[0].second);
    };
    pictures("empty");
    // Includes accented initials to show the sorting, a very long name, and one with markup, which
    // shows whether names are drawn as plain text.
    storeClients({{"Ann", "Adams"},
                  {"Maria del Carmen", "Álvarez-Fuentes de la Torre y Montenegro"},
                  {"Bob", "Baker"},
                  {"Bella", "Bell"},
                  {"Cole", "Carter"},
                  {"Élodie", "École"},
                  {"Ann", "Lee"},
                  {"Zoe", "Lind"},
                  {"Bob", "Ray"},
                  {"<b>Tim</b>", "Ång"}});
    stored("UPDATE tblusers SET UserBusiness = 'Lee & Daughters Bakery', UserEmail = 'ann.lee@example.com', "
           "UserNotes = 'Prefers mornings. Allergic to lilies.' WHERE UserLast = 'Lee'");
    stored("INSERT INTO tblphones (PhoneID, StudioID, PhoneType, PhoneRegionalNumber) VALUES (1, 'kestrow', "
           "'Cell "
           "Phone', '555 0134'), (2, 'kestrow', 'Work Phone', '555 0199')");
    // Pairs each client named Lee with each number. There is one Lee, so this makes two rows.
    stored(
        "INSERT INTO jtbluserphone SELECT UserID, PhoneID FROM tblusers, tblphones WHERE UserLast = 'Lee'");
    stored("INSERT INTO tbladdresses (AddressID, StudioID, AddressType, AddressStreet, AddressCity, "
           "AddressState, "
           "AddressZipCode) VALUES (1, 'kestrow', 'Home Address', '12 Elm Street', 'Springfield', 'IL', "
           "'62701')");
    stored("INSERT INTO jtbluseraddress (UserID, AddressID) SELECT UserID, 1 FROM tblusers WHERE UserLast = "
           "'Lee'");
    stored("INSERT INTO tbldatetypes (DateTypeID, StudioID, DateTypeName) VALUES (1, 'kestrow', 'Birthday'), "
           "(2, "
           "'kestrow', 'Anniversary')");
    // Milliseconds before 1970 are negative: this is some 3241 days earlier, in February 1961.
    stored("INSERT INTO jtbluserdate (UserDateID, StudioID, UserID, DateTypeID, UserDateTimeStamp) SELECT 1, "
           "'kestrow', UserID, 1, -280000000000 FROM tblusers WHERE UserLast = 'Lee'");
    stored("INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (1, 'kestrow', 'VIP')");
    stored("INSERT INTO jtblusertag (UserTagID, StudioID, UserID, TagID) SELECT 1, 'kestrow', UserID, 1 FROM "
           "tblusers "
           "WHERE UserLast = 'Lee'");
    tap("Lee");
    ASSERT_TRUE(sees("Ann Lee"));
    pictures("details");
    // In the narrow sizes the list is closed once a client is chosen, so it is opened by hand for
    // these two pictures.
    section().setListOpen(true);
    picture("clients-list-phone", sizes[2].second);
    picture("clients-list-portrait", sizes[1].second);
    section().setListOpen(false);
    window->resize(sizes[0].second);
    details().edit();
    pictures("form");
    // Each form is left before the next is opened, because details() needs the details on top.
    tap("Back without saving");
    details().editDates();
    pictures("dates");
    tap("Back without saving");
    details().editRelationships();
    pictures("relations");
    tap("New");
    pictures("relation");
    tap("Back without saving");
    tap("Back");
    tap("Álvarez-Fuentes de la Torre y Montenegro");
    pictures("long");
}

#include "ClientScreensTest.moc"

TEST_F(ClientScreensTest, APhotoNeedsALoginANetworkAndForTheCameraACamera) {
    // Goes onto the shell's own navigator and covers the section, so section() and details() can't
    // be used in this test.
    app->shell.navigator.push(std::make_unique<UploadView>(app->shell, std::make_shared<User>()));
    ASSERT_TRUE(sees("Choose A Photo"));
    tap("Choose A Photo");
    // The login is asked for before the network, which isn't switched off until later.
    EXPECT_TRUE(sees("Login Required"));
    answer("OK");
    const auto north = std::make_shared<Studio>();
    north->studioName = "north";
    // Having a studio counts as being logged in, so the next tap gets as far as the network.
    app->application.updateStudio(north);
    device.online = false;
    tap("Choose A Photo");
    EXPECT_TRUE(sees("Internet Required"));
    answer("OK");
    EXPECT_TRUE(sees("Select Image"));
    tap("Take A Photo");
    // Looks for the video devices of Linux, which QDir lists only with the filter System. The
    // outcome depends on the machine that runs the test, and so does the expected text.
    const bool hasCamera = !QDir("/dev").entryList({"video*"}, QDir::System).isEmpty();
    // The camera is checked before the network: without one, the answer is "Not Supported"
    // although the device is offline too.
    EXPECT_TRUE(sees(hasCamera ? "Internet Required" : "Not Supported"));
    answer("OK");
}

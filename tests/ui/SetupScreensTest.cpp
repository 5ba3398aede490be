/*
 * Drives the Setup section through its window with taps, keys and typed text, then checks what can
 * be read there or what the database holds. The fixture has the app open at the Setup menu when a
 * test begins; a tap on a menu row opens a list, from which details and forms follow. Several
 * tests also reach past the screen, through pane() or stored(), to prepare records, look at rows
 * or make the database refuse a change. Saves and searches end later than the tap that starts
 * them, so the tests wait with sees(), seesNot() or waitFor() before they go on from a result.
 */
#include "dbCache/addressbook/TagDbCache.h"
#include "ui/ScreenTest.h"
#include "ui/views/setup/SetupSVN.h"
#include "ui/views/setup/SetupView.h"

#include <QDir>
#include <QScopeGuard>
#include <QStyleHints>
#include <QTest>

namespace {

// GoogleTest builds a new fixture for each test, and the ScreenTest constructor starts the app, so
// a test body begins with the menu open. The helpers work on whichever list is open at that
// moment.
class SetupScreensTest : public ScreenTest {
protected:
    SetupScreensTest()
        : ScreenTest("Setup") {}

    // Makes a record by way of the form and returns once its name can be read. A failed
    // ASSERT_TRUE leaves just this helper, so the calling test still goes on with its next line.
    void create(const QString &kind, const QString &name) {
        tap("New " + kind);
        ASSERT_TRUE(sees("Save"));
        ASSERT_TRUE(seesNot("There are none yet")); // to choose from
        // No field is tapped first, because the form opens with the cursor in the name.
        type(name);
        tap("Save");
        ASSERT_TRUE(seesNot("Save"));
        ASSERT_TRUE(sees(name));
    }

    // The list that is open.
    SetupView &pane() const {
        // Both casts give null for another kind of screen, so this may be called just while a
        // Setup list is open. The reference must not be kept across start(), which ends the app
        // that owns the list.
        const auto *container = qobject_cast<SetupSVN *>(app->shell.navigator.top());
        return *qobject_cast<SetupView *>(container->listNavigator.top());
    }
    // Stores copies of the first record of the list, and waits for them.
    void copyFirst(int count) {
        const SetupKind &kind = qobject_cast<SetupSVN *>(app->shell.navigator.top())->kind;
        // Counts the saves that haven't answered yet. The callbacks hold a reference to this local
        // variable, which is why the function has to wait for all of them before it returns.
        int open = count;
        for (int i = 0; i < count; ++i) {
            // Row 0 is the letter above the first group, so the first record is in row 1.
            const RecordPtr copy = pane().search.list.record(1)->copy();
            // With the ID of a blank record the copy is stored as a new one; with its own ID it
            // would overwrite the record it was copied from.
            copy->setID(copy->blank()->getID());
            const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, copy, copy);
            item->callback = [&](const QueueItemPtr &) { --open; };
            kind.records.writeCache(app->application)->updateItem(item);
        }
        ASSERT_TRUE(waitFor([&] { return open == 0; }));
    }
    // How many records the list has once it was scrolled to its end.
    int pagedToTheEnd() {
        // Asks for page after page until a read adds nothing. If listed() gave 25, 50, 60 and 60,
        // the fourth check would compare 60 with 60 and end the loop. Letter rows aren't in this
        // number.
        PagedSearch &search = pane().search;
        const auto wait = [&] { return waitFor([&] { return !search.property("searching").toBool(); }); };
        search.search();
        // wait() comes first in the condition, so listed() is compared after the running search
        // has ended. A wait that fails ends the loop too.
        for (int before = 0; wait() && before < search.list.listed();) {
            before = search.list.listed();
            search.list.lastRowShown();
        }
        return search.list.listed();
    }
    // Asks the cache how many records there are for an empty search, with the filter of the open
    // list, so lists that differ by their filter are counted apart.
    int counted() {
        const SetupKind &kind = qobject_cast<SetupSVN *>(app->shell.navigator.top())->kind;
        const auto cache = kind.records.listCache(app->application);
        // Empty until the answer comes, which keeps an answer of 0 apart from none at all. Without
        // an answer the result is -1, which matches no expected count.
        std::optional<int> count;
        cache->getCountFindByNamePaged(app->application.studio, {},
                                       {window, [&](int answer) { count = answer; }}, kind.filter);
        EXPECT_TRUE(waitFor([&] { return count.has_value(); }));
        return count.value_or(-1);
    }
    // Fills the table in one statement, with IDs from 1 to count. The names are padded to six
    // digits, so their alphabetical order is that of the IDs: without the zeros, Tag 10 would come
    // before Tag 2. The single arg() replaces the lowest marker, %1, and leaves the %06d to
    // SQLite's printf.
    void storeTags(int count) {
        stored(QString("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < %1) INSERT "
                       "INTO tbltags (TagID, StudioID, TagName) SELECT i, 'kestrow', printf('Tag %06d', i) "
                       "FROM n")
                   .arg(count));
    }
};

} // namespace

// The first round leaves one renamed record in each list. The second one, after a restart, finds
// it again from the database and then fills the list to 60 to check paging and counting.
TEST_F(SetupScreensTest, EachListIsCreatedFoundChangedAndDeletedAndThereAfterARestart) {
    struct Kind {
        QString row, title, one, many;
    };
    // The texts must match the screen letter for letter, odd plurals included. A new sub calendar
    // type takes its ParentID from a calendar type, and in this order one has been made by then.
    const Kind kinds[] = {
        {"Setup Dates", "Manage Date Types", "date type", "date types"},
        {"Setup Tags", "Manage Tags", "tag", "tags"},
        {"Setup Organizations", "Manage Organizations", "organization", "organizations"},
        {"Setup Relationships", "Manage RelationshipTypes", "relationship type", "relationship types"},
        {"Setup Calendar Types", "Manage Calendar Types", "calendar type", "calendar types"},
        {"Setup Sub-Calendar Types", "Manage Sub Calendar Types", "sub calendar type", "sub calendar types"},
        {"Setup Calendar Filters", "Manage Calendar Filters", "calendar filter", "calendar filters"},
        {"Setup Products", "Manage Products", "product", "products"},
        {"Setup Services", "Manage Services", "service", "services"},
        {"Setup Packages", "Manage Packages", "package", "packages"},
        {"Setup Accounts", "Manage Accounts", "account", "accounts"},
        {"Setup Categories", "Manage LedgerCategorys", "category", "categories"},
        {"Setup Client Pipelines", "Manage Client Pipelines", "client pipeline", "client pipelines"},
        {"Setup Event Pipelines", "Manage Event Pipelines", "event pipeline", "event pipelines"},
        {"Setup Order Pipelines", "Manage Order Pipelines", "order pipeline", "order pipelines"},
        {"Setup Project Pipelines", "Manage Project Pipelines", "project pipeline", "project pipelines"},
    };
    for (const Kind &kind : kinds) {
        SCOPED_TRACE(kind.title.toStdString());
        tap(kind.row);
        ASSERT_TRUE(sees(kind.title));
        ASSERT_TRUE(sees(QString("No %1 yet. Create the first one with New.").arg(kind.many)));
        create(kind.one, "Birthday");
        create(kind.one, "anniversary");
        // Upper case letters from the middle of the word must find "anniversary", so the search
        // has to ignore case and place. "Birthday" doesn't contain them and goes.
        pane().search.setProperty("text", "VERS");
        ASSERT_TRUE(seesNot("Birthday"));
        EXPECT_TRUE(sees("anniversary"));
        tap("Clear the search");
        tap("Birthday");
        tap("Edit");
        // Selects the old name, so that the typed one replaces it instead of being added to it.
        QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
        // The kind is part of the name, so in the second round a record that turned up in the
        // wrong list would be noticed.
        type("Born " + kind.one);
        tap("Save");
        ASSERT_TRUE(seesNot("Save"));
        ASSERT_TRUE(sees("Born " + kind.one));
        tap("anniversary");
        tap("Delete");
        ASSERT_TRUE(sees("Cancel"));
        answer("OK");
        ASSERT_TRUE(seesNot("anniversary"));
        tap("Back");
    }
    // From here on nothing is left of the first app's memory, so what the lists show must have
    // been stored.
    start();
    for (const Kind &kind : kinds) {
        SCOPED_TRACE(kind.title.toStdString());
        tap(kind.row);
        ASSERT_TRUE(sees("Born " + kind.one));
        EXPECT_EQ(pane().search.list.rowCount(), 2); // its letter and itself: none of another list
        // 59 copies and the record itself make the 60 that are expected next, once by scrolling
        // and once by counting.
        copyFirst(59);
        EXPECT_EQ(pagedToTheEnd(), 60);
        EXPECT_EQ(counted(), 60);
        tap("Back");
    }
}

// Saving a record under a new name must leave alone the rows that refer to it: the products in a
// package, the users of an organization and the categories below a category.
TEST_F(SetupScreensTest, RenamingKeepsWhatBelongsToTheRecord) {
    stored("INSERT INTO tblproducts (ProductID, StudioID, ProductTypeName, ProductName) VALUES "
           "(1, 'kestrow', 'Package', 'Old'), (2, 'kestrow', 'Photo', 'Print')");
    // The values stand in the order of the table's columns. The first row puts product 2 into
    // package 1 twelve times, which is read back below as 1:2:12.
    stored("INSERT INTO jtblpackageproduct VALUES (1, 1, 2, 12, 3), (2, 1, 99, 4, 5)"); // 99 isn't here yet
    stored("INSERT INTO tblorganizations (OrganizationID, StudioID, OrganizationName) VALUES (1, 'kestrow', "
           "'Old')");
    stored("INSERT INTO tblusers (UserID, StudioID) VALUES (5, 'kestrow')");
    stored("INSERT INTO jtblorganizationuser VALUES (1, 'kestrow', 1, 5, 'Owner')");
    stored("INSERT INTO tblworkflowcategories (WorkflowCategoryID, StudioID, WorkflowCategoryParentID, "
           "WorkflowCategoryName, PipelineType) VALUES (1, 'kestrow', 0, 'Old', 'ordertracking'), "
           "(2, 'kestrow', 1, 'Retouch', 'ordertracking')");
    // Each of these lists has one record named Old, so the same steps serve for all three.
    for (const char *row : {"Setup Packages", "Setup Organizations", "Setup Order Pipelines"}) {
        tap(row);
        tap("Old");
        tap("Edit");
        QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
        type("New name");
        tap("Save");
        // The form closes when the save has succeeded. Waiting for that keeps Back from being
        // tapped while the form is still open.
        ASSERT_TRUE(seesNot("Save")) << row;
        tap("Back");
    }
    // The row for product 99 must survive as well, although no such product is stored.
    EXPECT_EQ(stored("SELECT group_concat(PackageID || ':' || ProductID || ':' || PackageProductQuantity) "
                     "FROM jtblpackageproduct"),
              "1:2:12,1:99:4");
    EXPECT_EQ(stored("SELECT OrganizationID || ':' || UserID || ':' || UserTitle FROM jtblorganizationuser"),
              "1:5:Owner");
    EXPECT_EQ(stored("SELECT WorkflowCategoryParentID || ':' || WorkflowCategoryName FROM "
                     "tblworkflowcategories WHERE WorkflowCategoryID = 2"),
              "1:Retouch");
}

// An address that comes with a product may reach the item that shows its picture, but must not
// become the source of an image as long as it names a local file.
TEST_F(SetupScreensTest, AProductsPictureIsNoFileOfTheDevice) {
    const QString address = "file:///dev/null";
    stored("INSERT INTO tblproducts (ProductID, StudioID, ProductTypeName, ProductName, ProductImageUrl) "
           "VALUES (1, 'kestrow', 'Photo', 'Print', '" +
           address + "')");
    tap("Setup Products");
    ASSERT_TRUE(sees("Print"));
    int pictures = 0;
    // Calls itself for the children, which is why it is a std::function with a name and not a
    // plain auto lambda. The comparison adds 1 for each item that was given the address.
    const std::function<void(const QQuickItem *)> look = [&](const QQuickItem *item) {
        pictures += item->property("address") == address;
        EXPECT_NE(item->property("source").toString(), address);
        for (const QQuickItem *child : item->childItems())
            look(child);
    };
    look(window->contentItem());
    // Shows that the walk did come across the item with the address. Without this, the check of
    // the sources would also pass if the product weren't drawn at all.
    EXPECT_EQ(pictures, 1);
}

// Saving a form must not rewrite fields that nobody touched. The colour has a leading zero that a
// conversion to a number would drop, and 100001 milliseconds are 1.66668 minutes, which a rounded
// display would lose.
TEST_F(SetupScreensTest, LengthsAndColoursStayExactUntilTheyAreChanged) {
    stored("INSERT INTO tblsessiontypes (SessionTypeID, StudioID, SessionTypeName, SessionTypeColor, "
           "DefaultLength) VALUES (-7, 'kestrow', 'Wedding', '016711680', 100001)");
    // This name hides the method type() for the rest of the test, hence this->type() below.
    const QString type = "SELECT SessionTypeColor || ':' || DefaultLength FROM tblsessiontypes WHERE "
                         "SessionTypeID = -7";
    tap("Setup Calendar Types");
    tap("Wedding");
    tap("Edit");
    QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
    this->type("Weddings");
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    EXPECT_EQ(stored(type), "016711680:100001");
    tap("Edit"); // the details show what was saved
    ASSERT_TRUE(sees("Default Length in Minutes"));
    // The cursor starts in the name, and two steps with Tab bring it to the length.
    QTest::keyClick(window, Qt::Key_Tab);
    QTest::keyClick(window, Qt::Key_Tab);
    // The first three texts are refused, and the cursor is still in the length after each answer,
    // so the next round can replace the text. The last one is accepted with its comma as a decimal
    // point: 1.5 minutes times 60000 are the 90000 stored.
    for (const char *text : {"nan", "-5", "soon", "1,5"}) {
        QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
        this->type(text);
        tap("Save");
        if (text != QLatin1String("1,5")) {
            ASSERT_TRUE(sees("The length is a number of minutes, such as 45 or 1.5."));
            answer("OK");
        }
    }
    ASSERT_TRUE(seesNot("Save"));
    EXPECT_EQ(stored(type), "016711680:90000");
    tap("Back");

    // The form takes the one calendar type there is as the parent, although its ID is negative.
    tap("Setup Sub-Calendar Types");
    create("sub calendar type", "Reception");
    EXPECT_EQ(stored("SELECT ParentID || ':' || DefaultLength FROM tblsessiontypes WHERE SessionTypeName = "
                     "'Reception'"),
              "-7:0"); // a new one has no length until one is typed
}

// Two pages here show no more than a name. They must still leave a way out, by Back or by a tap on
// another record.
TEST_F(SetupScreensTest, PagesWithNothingToSetUpLeadBack) {
    stored("INSERT INTO tblproductlists (ProductListID, StudioID, ProductListName) VALUES (1, 'kestrow', "
           "'Weddings')");
    tap("Setup Order TaskTemplates");
    ASSERT_TRUE(sees("ClientTaskTemplateSVN"));
    tap("Back");
    tap("Setup Price Lists");
    tap("Weddings");
    tap("Edit");
    ASSERT_TRUE(sees("PriceListEditDetails"));
    // A tap on the record in the list leaves the page and shows the details again, where Delete
    // is.
    tap("Weddings");
    tap("Delete");
    answer("OK");
    EXPECT_TRUE(seesNot("Weddings"));
}

// Album has a picture address and Print an empty one, yet both rows must be 190 high. The letter
// row "A" above Album is 57 high.
TEST_F(SetupScreensTest, ProductsHaveHighRowsWithOrWithoutAPicture) {
    stored("INSERT INTO tblproducts (ProductID, StudioID, ProductTypeName, ProductName, ProductImageUrl) "
           "VALUES (1, 'kestrow', 'Photo', 'Album', 'http://127.0.0.1:9/none.jpg'), (2, 'kestrow', 'Photo', "
           "'Print', '')");
    tap("Setup Products");
    ASSERT_TRUE(sees("Print"));
    for (const auto &[text, height] :
         {std::pair("A", 57), std::pair("Album", 190), std::pair("Print", 190)}) {
        // find() gives the item that bears the text, somewhere inside the row. The climb ends at
        // the first parent that has an isHeader property, which is the row itself, or at null if
        // there is none.
        const QQuickItem *row = find(text);
        while (row && !row->property("isHeader").isValid())
            row = row->parentItem();
        ASSERT_TRUE(row) << text;
        EXPECT_EQ(row->height(), height) << text;
    }
}

// "Bluebird" is found although it lacks "sky", and "Sky blue" although "blue" stands at its end.
// So the first word decides, wherever it stands in the name, and capitals don't matter.
TEST_F(SetupScreensTest, ASearchFindsTheFirstWordAnywhereInTheName) {
    stored("INSERT INTO tbltags (TagID, StudioID, TagName) VALUES (1, 'kestrow', 'Sky blue'), (2, 'kestrow', "
           "'Bluebird'), (3, 'kestrow', 'Red')");
    tap("Setup Tags");
    ASSERT_TRUE(sees("Red"));
    tap("Search tags");
    type("blue sky"); // faster than the searches that it starts
    ASSERT_TRUE(seesNot("Red"));
    EXPECT_TRUE(sees("Sky blue"));
    EXPECT_TRUE(sees("Bluebird"));
    tap("Clear the search");
    EXPECT_TRUE(sees("Red"));
}

TEST_F(SetupScreensTest, ALongListIsReadOnlyAsFarAsItIsScrolled) {
    storeTags(100000);
    tap("Setup Tags");
    ASSERT_TRUE(sees("Tag 000001"));
    const PagedAlphaGroupedList &list = pane().search.list;
    // The letter T and the first 25 tags, out of 100000.
    EXPECT_EQ(list.rowCount(), 26);
    // Swipes upwards again with each try until more than 76 rows are there, which are the letter
    // and three times the first 25 records. One swipe may be too short for that or come while a
    // page is being read.
    ASSERT_TRUE(waitFor([&] {
        QTest::mousePress(window, Qt::LeftButton, {}, {200, 750});
        for (int y = 700; y > 200; y -= 50)
            QTest::mouseMove(window, {200, y}, 5);
        QTest::mouseRelease(window, Qt::LeftButton, {}, {200, 200}, 5);
        return list.rowCount() > 76;
    }));
    // The upper limit shows that scrolling reads page by page and doesn't bring in the whole
    // table.
    EXPECT_LT(list.rowCount(), 200);
}

// Forty names that sort before "Tag" are stored after the first page was read. If the next page
// were found by its position, row 26 would now be one of the added names, and tags would be
// repeated or left out.
TEST_F(SetupScreensTest, RecordsAddedBeforeTheRowsShownKeepNoneFromBeingReached) {
    storeTags(60);
    tap("Setup Tags");
    ASSERT_TRUE(sees("Tag 000001"));
    stored(
        "WITH RECURSIVE n(i) AS (SELECT 101 UNION ALL SELECT i + 1 FROM n WHERE i < 140) INSERT INTO tbltags "
        "(TagID, StudioID, TagName) SELECT i, 'kestrow', 'Added ' || i FROM n");
    PagedAlphaGroupedList &list = pane().search.list;
    // Four more pages are enough for the 35 tags that are left after the first 25. Each read has
    // to end before the next is asked for.
    for (int page = 0; page < 4; ++page) {
        list.lastRowShown();
        ASSERT_TRUE(waitFor([&] { return !pane().search.property("searching").toBool(); }));
    }
    // The letter T and all 60 tags. The added ones sort before the place from which reading goes
    // on, so they don't appear here.
    EXPECT_EQ(list.rowCount(), 61);
}

// The end of the list is reported while a new search is still running, so two reads may be out at
// once. Their answers must not be mixed or added twice.
TEST_F(SetupScreensTest, AListScrolledToItsEndWhileItIsReadAgainStaysInOrder) {
    storeTags(60);
    tap("Setup Tags");
    ASSERT_TRUE(sees("Tag 000001"));
    pane().search.search();
    pane().search.list.lastRowShown();
    ASSERT_TRUE(waitFor([&] { return !pane().search.property("searching").toBool(); }));
    stored("SELECT 1"); // comes after all reads
    // Starts at 1 because row 0 is the letter. As storeTags() numbers the tags in the order of
    // their names, row and ID must be equal.
    for (int row = 1; row < pane().search.list.rowCount(); ++row)
        ASSERT_EQ(pane().search.list.record(row)->getID(), row);
}

TEST_F(SetupScreensTest, TheSecondTapOfADoubleTapDoesNothingOnTheNextScreen) {
    // The interval is set for the whole application, so each change has to be undone before other
    // steps tap again.
    const auto setInterval = [](int milliseconds) {
        QGuiApplication::styleHints()->setMouseDoubleClickInterval(milliseconds);
    };
    tap("Setup Tags");
    ASSERT_TRUE(sees("New tag"));
    const auto doubleTap = [&](const QString &next) {
        // Runs however the lambda is left, also after a failed ASSERT_TRUE.
        const auto restore = qScopeGuard([&] { setInterval(0); });
        setInterval(60000);            // however slow this machine is
        const QPoint place(1100, 100); // of New, and of Save in the form
        tap(place);
        ASSERT_TRUE(sees(next));
        // Draws the next screen, so that its button lies under the finger when the second tap
        // comes.
        window->grabWindow();
        tap(place);
        QCoreApplication::processEvents();
    };
    doubleTap("Save");
    // A second tap that reached Save would have met an empty name, and the form would have
    // complained in a pop-up.
    EXPECT_FALSE(app->shell.popUps.current());
    type("Family");
    doubleTap("New tag");
    // Here the second tap lands on New in the list. Had it counted, a new form with Save would be
    // open.
    EXPECT_FALSE(find("Save"));
    EXPECT_TRUE(sees("Family"));
}

// The window turns narrow and wide again in the middle of a word. Text and cursor both have to
// survive, or the three parts wouldn't add up to "Newborn".
TEST_F(SetupScreensTest, WhatIsTypedStaysWhenTheTabletIsTurned) {
    tap("Setup Tags");
    tap("New tag");
    type("New");
    window->resize(390, 844);
    type("bo");
    window->resize(1180, 820);
    type("rn");
    tap("Save");
    EXPECT_TRUE(sees("Newborn"));
}

TEST_F(SetupScreensTest, AFormThatOpensBelowItsListKeepsTheCursor) {
    tap("Setup Tags");
    create("tag", "Family");
    tap("Family");
    // In this upright size the list has to be called up with a button of its own.
    window->resize(820, 1180);
    tap("Show the list");
    tap("New tag");
    QTest::qWait(200); // the list fades
    type("Newborn");
    tap("Save");
    EXPECT_TRUE(sees("Newborn"));
}

// A record that is opened while a form is being filled in covers the form and doesn't close it.
// Deleting that record must uncover the same form with its text.
TEST_F(SetupScreensTest, AFormIsFoundAgainUnderARecord) {
    tap("Setup Tags");
    create("tag", "Family");
    tap("New tag");
    type("Newborn");
    tap("Family");
    ASSERT_TRUE(sees("Edit"));
    picture("over-form-landscape");
    tap("Delete");
    ASSERT_TRUE(sees("Delete Tag"));
    // Answers the pop-up directly and, unlike answer(), doesn't wait until it has gone.
    app->shell.popUps.press(true);
    ASSERT_TRUE(seesNot("Edit"));
    tap("Back to the form");
    tap("Save");
    ASSERT_TRUE(sees("Newborn"));
    EXPECT_FALSE(find("Back to the form"));
}

TEST_F(SetupScreensTest, AKeyboardIsEnough) {
    // Moves on with Tab until the item with the focus has this text or label, for at most 20
    // steps, and then presses Return. The item is looked up anew each time, since every Tab may
    // change it.
    const auto press = [&](const QString &text) {
        const auto here = [&] {
            const QQuickItem *item = window->activeFocusItem();
            return item->property("text") == text || item->property("label") == text;
        };
        for (int i = 0; i < 20 && !here(); ++i)
            QTest::keyClick(window, Qt::Key_Tab);
        ASSERT_TRUE(here()) << text.toStdString();
        QTest::keyClick(window, Qt::Key_Return);
    };
    press("Sections");
    ASSERT_TRUE(sees("Timecard"));
    QTest::keyClick(window, Qt::Key_Escape);
    ASSERT_TRUE(seesNot("Timecard"));
    // These three keys lead from the closed menu to the tags without a tap.
    for (const Qt::Key key : {Qt::Key_Tab, Qt::Key_Right, Qt::Key_Return})
        QTest::keyClick(window, key);
    ASSERT_TRUE(sees("No tags yet. Create the first one with New."));
    press("New tag");
    type("Family");
    press("Save");
    ASSERT_TRUE(seesNot("Save"));
    ASSERT_TRUE(sees("Family"));
    press("Family");
    press("Delete");
    press("OK");
    EXPECT_TRUE(seesNot("Family"));
}

// Follows the cursor by what the typed letters change: it stays in the search after clearing,
// stands at the end of a name when the form opens, and selects the whole name when Tab and Backtab
// return to it.
TEST_F(SetupScreensTest, TheCursorIsWhereATapOrTheTabKeyLeads) {
    tap("Setup Organizations");
    create("organization", "Arts");
    tap("search");
    type("z");
    ASSERT_TRUE(seesNot("Arts"));
    tap("Clear the search");
    type("ar");
    ASSERT_TRUE(sees("ar"));
    tap("Arts");
    tap("Edit");
    ASSERT_TRUE(sees("Save"));
    type(" and crafts"); // goes on where the name ends
    QTest::keyClick(window, Qt::Key_Tab);
    QTest::keyClick(window, Qt::Key_Backtab);
    // Replaces the selected text. If the cursor merely stood at the end, the name stored would be
    // "Arts and craftsCrafts".
    type("Crafts");
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    EXPECT_EQ(stored("SELECT group_concat(OrganizationName) FROM tblorganizations"), "Crafts");
}

// An empty name must bring up the message, leave the cursor in its field and change nothing in the
// table.
TEST_F(SetupScreensTest, AFormWithoutANameSaysSoAndStoresNothing) {
    tap("Setup Tags");
    create("tag", "Family");
    tap("Family");
    tap("Edit");
    QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(window, Qt::Key_Delete);
    tap("Save");
    ASSERT_TRUE(sees("Missing Fields"));
    ASSERT_TRUE(sees("The name is a required fields"));
    answer("OK");
    type("Friends"); // where it was left
    EXPECT_TRUE(sees("Friends"));
    tap("Back without saving");
    ASSERT_TRUE(sees("Choose a tag from the list, or create a new one."));
    // The record is still in the list under its old name, so neither the empty name nor "Friends"
    // was stored.
    tap("Family");
    EXPECT_TRUE(sees("Edit"));
}

TEST_F(SetupScreensTest, AfterAFaultTheFormSaysSoAndSavesWhenItIsAskedAgain) {
    tap("Setup Tags");
    // RAISE(ABORT) makes SQLite refuse each insert into this table until the trigger is dropped,
    // so the save fails in the database itself.
    stored("CREATE TRIGGER broken BEFORE INSERT ON tbltags BEGIN SELECT RAISE(ABORT, 'no'); END");
    tap("New tag");
    type("Family");
    tap("Save");
    ASSERT_TRUE(sees("This couldn't be saved. What you typed is still here."));
    stored("DROP TRIGGER broken");
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    ASSERT_TRUE(sees("Family"));

    // Deleting a tag marks its row and doesn't remove it, so a trigger on UPDATE is what makes the
    // deletion fail.
    stored("CREATE TRIGGER broken BEFORE UPDATE ON tbltags BEGIN SELECT RAISE(ABORT, 'no'); END");
    tap("Family");
    tap("Delete");
    answer("OK");
    ASSERT_TRUE(sees("This tag couldn't be deleted."));
    stored("DROP TRIGGER broken");
    tap("Edit");
    // This save writes the record as the app holds it in memory. If the failed deletion had left
    // its mark there, the tag would now be stored as deleted and vanish.
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    EXPECT_TRUE(sees("Family")); // the failed delete has left no trace on it
}

TEST_F(SetupScreensTest, ARecordChosenWhileAFormSavesStaysOnTheScreen) {
    tap("Setup Tags");
    create("tag", "Family");
    tap("New tag");
    type("Newborn");
    tap("Save");
    // Doesn't wait for the save, so that its end comes when another record is already on the
    // screen.
    tap("Family");
    ASSERT_TRUE(sees("Newborn"));
    EXPECT_TRUE(sees("Edit"));
}

TEST_F(SetupScreensTest, ADeletionConcernsOnlyTheRecordThatWasAskedFor) {
    tap("Setup Tags");
    create("tag", "Family");
    create("tag", "Newborn");
    const auto deleteFamily = [&] {
        tap("Family");
        tap("Delete");
        ASSERT_TRUE(sees("Delete Tag"));
        app->shell.popUps.press(true);
        // The rows are F, Family, N and Newborn, counted from 0, so this chooses Newborn.
        pane().search.list.tap(3); // before the deletion has ended
    };
    stored("CREATE TRIGGER broken BEFORE UPDATE ON tbltags BEGIN SELECT RAISE(ABORT, 'no'); END");
    deleteFamily();
    ASSERT_TRUE(sees("This tag couldn't be deleted."));
    answer("OK"); // above the other tag
    EXPECT_FALSE(find("This tag couldn't be deleted."));
    stored("DROP TRIGGER broken");
    deleteFamily();
    ASSERT_TRUE(seesNot("Family"));
    // If the end of the deletion had closed the details of the other tag, its name would be there
    // just once.
    EXPECT_TRUE(waitFor([&] { return texts().count("Newborn") == 2; })); // in the list and in the details
}

TEST_F(SetupScreensTest, OnlyAnOrganizationComesBackWithItsEdit) {
    // Marks the record as deleted in the database while its form is open, as another device might.
    // The last text holds the table and the column, to which " = 1" is added.
    const auto editDeleted = [&](const QString &row, const QString &kind, const QString &deletedOn) {
        tap(row);
        create(kind, "Family");
        tap("Family");
        tap("Edit");
        ASSERT_TRUE(sees("Save"));
        stored("UPDATE " + deletedOn + " = 1");
        tap("Save");
    };
    editDeleted("Setup Organizations", "organization", "tblorganizations SET OrganizationDeletedOn");
    ASSERT_TRUE(seesNot("Save"));
    // Saving an organization has set the mark back to 0, whereas the tag below is refused.
    EXPECT_EQ(stored("SELECT OrganizationDeletedOn FROM tblorganizations"), "0");
    tap("Back");
    editDeleted("Setup Tags", "tag", "tbltags SET TagDeletedOn");
    EXPECT_TRUE(sees("This couldn't be saved. It has been deleted elsewhere. What you typed is still here."));
}

TEST_F(SetupScreensTest, SavesThatAreOutEndWhenTheWindowIsClosed) {
    // Nothing waits for these saves. They are still queued or running when start() ends the app,
    // which must finish them before the database is closed.
    for (int i = 0; i < 20; ++i)
        app->application.tagDbCache->updateItem(
            std::make_shared<QueueItem>(QueueItem::UpdateConst, std::make_shared<Tag>()));
    start();
    EXPECT_EQ(stored("SELECT COUNT(*) FROM tbltags"), "20");
}

TEST_F(SetupScreensTest, AfterTroubleAtTheStartOneTapTriesAgain) {
    // Ends the app first, so that it no longer has the database open when the file is moved.
    app.reset();
    QDir folder(device.storage.filePath("db"));
    // A folder under the name of the database can't be opened as a file, so the start fails. The
    // real file is kept under another name and put back before the second try.
    ASSERT_TRUE(folder.rename("Kestrow.s3db", "kept") && folder.mkdir("Kestrow.s3db"));
    start();
    ASSERT_TRUE(sees("Try again"));
    ASSERT_TRUE(folder.rmdir("Kestrow.s3db") && folder.rename("kept", "Kestrow.s3db"));
    tap("Try again");
    EXPECT_TRUE(sees("Login With A Kestrow Account"));
}

// Not a test: takes pictures of the screens to look at, in KESTROW_PICTURES.
TEST_F(SetupScreensTest, DISABLED_Pictures) {
    // Pictures are taken in these sizes. The steps in between need a size in which their buttons
    // can be reached, so the order of sizes matters as well.
    const QSize landscape(1180, 820), portrait(768, 1024), phone(390, 844);
    picture("menu-landscape", landscape);
    picture("menu-phone", phone);
    window->resize(landscape);
    tap("Setup Tags");
    picture("empty-phone", phone);
    picture("empty-landscape", landscape);
    // The long name shows where text is cut or wrapped, and the one with tags whether markup is
    // shown as plain letters. The IDs go on from the highest there is, or start at 1 in an empty
    // table.
    for (const char *name :
         {"Baby plan", "Bridal fair", "Engaged 2027", "Family", "First session", "Newborn",
          "A name of sixty characters, as some studios like to write them", "<b>Wedding</b> 2026"})
        stored(QString("INSERT INTO tbltags (TagID, StudioID, TagName, TagDescription) SELECT "
                       "IFNULL(MAX(TagID), 0) + 1, "
                       "'kestrow', '%1', 'Families with a session in the first two weeks' FROM tbltags")
                   .arg(name));
    // stored() goes past the open list, so the list is left and opened again to read the new rows.
    tap("Back");
    tap("Setup Tags");
    tap("Newborn");
    picture("tag-landscape", landscape);
    picture("tag-portrait", portrait);
    picture("tag-phone", phone);
    tap("Back");
    picture("list-phone", phone);
    tap("A name of sixty characters, as some studios like to write them");
    picture("long-phone", phone);
    tap("Edit");
    picture("form-phone", phone);
    picture("form-landscape", landscape);
    tap("Back without saving");
    tap("Family");
    tap("Delete");
    picture("question-landscape", landscape);
    picture("question-phone", phone);
    answer("Cancel");
    picture("after-question-landscape", landscape);
    tap("Back");
    // 5400000 milliseconds are a length of 90 minutes.
    stored("INSERT INTO tblsessiontypes (SessionTypeID, StudioID, SessionTypeName, SessionTypeColor, "
           "DefaultLength) VALUES (1, 'kestrow', 'Wedding', '3368601', 5400000)");
    stored("INSERT INTO tblproducts (ProductID, StudioID, ProductTypeName, ProductName, ProductImageUrl) "
           "VALUES (1, 'kestrow', 'Photo', 'Album', 'http://127.0.0.1:9/none.jpg'), (2, 'kestrow', 'Photo', "
           "'Print 20 x 30', '')");
    stored(
        "INSERT INTO tblorganizations (OrganizationID, StudioID, OrganizationName, OrganizationNotes) VALUES "
        "(1, 'kestrow', 'Guild', 'Meets on the first Monday of each month')");
    for (const auto &[row, record] : {std::pair{"Setup Calendar Types", "Wedding"},
                                      {"Setup Products", "Album"},
                                      {"Setup Organizations", "Guild"}}) {
        tap(row);
        tap(record);
        picture(QString(record) + "-landscape", landscape);
        tap("Edit");
        picture(QString(record) + "-form-phone", phone);
        picture(QString(record) + "-form-portrait", portrait);
        picture(QString(record) + "-form-landscape", landscape);
        tap("Back without saving");
        tap("Back");
    }
    tap("Setup Sub-Calendar Types");
    tap("New sub calendar type");
    picture("sub-form-landscape", landscape);
}

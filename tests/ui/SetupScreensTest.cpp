#include "ui/ScreenTest.h"
#include "ui/views/setup/SetupSVN.h"
#include "ui/views/setup/SetupView.h"

#include <QDir>
#include <QScopeGuard>
#include <QStyleHints>
#include <QTest>

namespace {

class SetupScreensTest : public ScreenTest {
protected:
    SetupScreensTest()
        : ScreenTest("Setup") {}

    void create(const QString &kind, const QString &name) {
        tap("New " + kind);
        ASSERT_TRUE(sees("Save"));
        type(name);
        tap("Save");
        ASSERT_TRUE(seesNot("Save"));
        ASSERT_TRUE(sees(name));
    }

    // The list that is open.
    SetupView &pane() const {
        const auto *container = qobject_cast<SetupSVN *>(app->shell.navigator.top());
        return *qobject_cast<SetupView *>(container->listNavigator.top());
    }
    void storeTags(int count) {
        stored(QString("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < %1) INSERT "
                       "INTO tbltags (TagID, StudioID, TagName) SELECT i, 'kestrow', printf('Tag %06d', i) "
                       "FROM n")
                   .arg(count));
    }
};

} // namespace

TEST_F(SetupScreensTest, EachListIsCreatedFoundChangedAndDeletedAndThereAfterARestart) {
    struct Kind {
        const char *row, *title, *kind, *table, *column;
    };
    const Kind kinds[] = {
        {"Setup Dates", "Manage Date Types", "date type", "tbldatetypes", "DateTypeName"},
        {"Setup Tags", "Manage Tags", "tag", "tbltags", "TagName"},
        {"Setup Relationships", "Manage RelationshipTypes", "relationship type", "tblrelationshiptypes",
         "RelationshipTypeName"},
    };
    for (const Kind &kind : kinds) {
        tap(kind.row);
        ASSERT_TRUE(sees(kind.title));
        ASSERT_TRUE(sees(QString("No %1s yet. Create the first one with New.").arg(kind.kind)));
        create(kind.kind, "Birthday");
        create(kind.kind, "anniversary");
        tap("Birthday");
        tap("Edit");
        QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
        type("Born");
        tap("Save");
        ASSERT_TRUE(sees("Born"));
        tap("anniversary");
        tap("Delete");
        ASSERT_TRUE(sees("Cancel"));
        answer("OK");
        ASSERT_TRUE(seesNot("anniversary"));
        tap("Back");
    }
    start();
    for (const Kind &kind : kinds) {
        tap(kind.row);
        ASSERT_TRUE(sees("Born"));
        ASSERT_TRUE(seesNot("anniversary"));
        tap("Back");
        EXPECT_EQ(
            stored(
                QString("SELECT group_concat(StudioID || ':' || %1) FROM %2").arg(kind.column, kind.table)),
            "kestrow:anniversary,kestrow:Born");
    }
}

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
    EXPECT_EQ(list.rowCount(), 26);
    ASSERT_TRUE(waitFor([&] {
        QTest::mousePress(window, Qt::LeftButton, {}, {200, 750});
        for (int y = 700; y > 200; y -= 50)
            QTest::mouseMove(window, {200, y}, 5);
        QTest::mouseRelease(window, Qt::LeftButton, {}, {200, 200}, 5);
        return list.rowCount() > 76;
    }));
    EXPECT_LT(list.rowCount(), 200);
}

TEST_F(SetupScreensTest, RecordsAddedBeforeTheRowsShownKeepNoneFromBeingReached) {
    storeTags(60);
    tap("Setup Tags");
    ASSERT_TRUE(sees("Tag 000001"));
    stored(
        "WITH RECURSIVE n(i) AS (SELECT 101 UNION ALL SELECT i + 1 FROM n WHERE i < 140) INSERT INTO tbltags "
        "(TagID, StudioID, TagName) SELECT i, 'kestrow', 'Added ' || i FROM n");
    PagedAlphaGroupedList &list = pane().search.list;
    for (int page = 0; page < 4; ++page) {
        list.lastRowShown();
        ASSERT_TRUE(waitFor([&] { return !pane().search.property("searching").toBool(); }));
    }
    EXPECT_EQ(list.rowCount(), 61);
}

TEST_F(SetupScreensTest, AListScrolledToItsEndWhileItIsReadAgainStaysInOrder) {
    storeTags(60);
    tap("Setup Tags");
    ASSERT_TRUE(sees("Tag 000001"));
    pane().search.search();
    pane().search.list.lastRowShown();
    ASSERT_TRUE(waitFor([&] { return !pane().search.property("searching").toBool(); }));
    stored("SELECT 1"); // comes after all reads
    for (int row = 1; row < pane().search.list.rowCount(); ++row)
        ASSERT_EQ(pane().search.list.record(row)->getID(), row);
}

TEST_F(SetupScreensTest, TheSecondTapOfADoubleTapDoesNothingOnTheNextScreen) {
    const auto setInterval = [](int milliseconds) {
        QGuiApplication::styleHints()->setMouseDoubleClickInterval(milliseconds);
    };
    tap("Setup Tags");
    ASSERT_TRUE(sees("New tag"));
    const auto doubleTap = [&](const QString &next) {
        const auto restore = qScopeGuard([&] { setInterval(0); });
        setInterval(60000);            // however slow this machine is
        const QPoint place(1100, 100); // of New, and of Save in the form
        tap(place);
        ASSERT_TRUE(sees(next));
        window->grabWindow();
        tap(place);
        QCoreApplication::processEvents();
    };
    doubleTap("Save");
    EXPECT_FALSE(app->shell.popUps.current());
    type("Family");
    doubleTap("New tag");
    EXPECT_FALSE(find("Save"));
    EXPECT_TRUE(sees("Family"));
}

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

TEST_F(SetupScreensTest, AFormIsFoundAgainUnderARecord) {
    tap("Setup Tags");
    create("tag", "Family");
    tap("New tag");
    type("Newborn");
    tap("Family");
    ASSERT_TRUE(sees("Edit"));
    picture("over-form-landscape");
    tap("Back to the form");
    tap("Save");
    ASSERT_TRUE(sees("Newborn"));
    EXPECT_FALSE(find("Back to the form"));
}

TEST_F(SetupScreensTest, AKeyboardIsEnough) {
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
    tap("Family");
    EXPECT_TRUE(sees("Edit"));
}

TEST_F(SetupScreensTest, AfterAFaultTheFormSaysSoAndSavesWhenItIsAskedAgain) {
    tap("Setup Tags");
    stored("CREATE TRIGGER broken BEFORE INSERT ON tbltags BEGIN SELECT RAISE(ABORT, 'no'); END");
    tap("New tag");
    type("Family");
    tap("Save");
    ASSERT_TRUE(sees("This couldn't be saved. What you typed is still here."));
    stored("DROP TRIGGER broken");
    tap("Save");
    ASSERT_TRUE(seesNot("Save"));
    ASSERT_TRUE(sees("Family"));

    stored("CREATE TRIGGER broken BEFORE UPDATE ON tbltags BEGIN SELECT RAISE(ABORT, 'no'); END");
    tap("Family");
    tap("Delete");
    answer("OK");
    ASSERT_TRUE(sees("This tag couldn't be deleted."));
    stored("DROP TRIGGER broken");
    tap("Edit");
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
    tap("Family");
    ASSERT_TRUE(sees("Newborn"));
    EXPECT_TRUE(sees("Edit"));
}

TEST_F(SetupScreensTest, AfterTroubleAtTheStartOneTapTriesAgain) {
    app.reset();
    QDir folder(device.storage.filePath("db"));
    ASSERT_TRUE(folder.rename("Kestrow.s3db", "kept") && folder.mkdir("Kestrow.s3db"));
    start();
    ASSERT_TRUE(sees("Try again"));
    ASSERT_TRUE(folder.rmdir("Kestrow.s3db") && folder.rename("kept", "Kestrow.s3db"));
    tap("Try again");
    EXPECT_TRUE(sees("Login With A Kestrow Account"));
}

TEST_F(SetupScreensTest, ARowWhoseScreensAreMissingSaysSo) {
    tap("Setup Products");
    EXPECT_TRUE(sees("“Setup Products” isn't available yet."));
    EXPECT_TRUE(sees("Setup Tags"));
}

// Not a test: takes pictures of the screens to look at, in KESTROW_PICTURES.
TEST_F(SetupScreensTest, DISABLED_Pictures) {
    const QSize landscape(1180, 820), portrait(768, 1024), phone(390, 844);
    picture("menu-landscape", landscape);
    picture("menu-phone", phone);
    window->resize(landscape);
    tap("Setup Tags");
    picture("empty-landscape", landscape);
    picture("empty-phone", phone);
    window->resize(landscape);
    for (const char *name :
         {"Baby plan", "Bridal fair", "Engaged 2027", "Family", "First session", "Newborn",
          "A name of sixty characters, as some studios like to write them", "<b>Wedding</b> 2026"})
        stored(QString("INSERT INTO tbltags (TagID, StudioID, TagName, TagDescription) SELECT "
                       "IFNULL(MAX(TagID), 0) + 1, "
                       "'kestrow', '%1', 'Families with a session in the first two weeks' FROM tbltags")
                   .arg(name));
    tap("Search tags");
    QTest::keyClick(window, Qt::Key_Return);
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
}

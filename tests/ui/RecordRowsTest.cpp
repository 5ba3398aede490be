/*
 * Checks lists of records on two levels: the rows that a model makes of its records, and what
 * people get when a RecordList shows that model in a window. Tests of the second kind hand a local
 * model to show() and then press keys, tap or hold rows there. The item that show() creates
 * belongs to the fixture and outlives the test's body, so such a test drops it before its model
 * goes. The last tests create single renderers or menus without a list around them.
 */
#include "records/addressbook/Tag.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/calendar/Session.h"
#include "records/financial/Invoice.h"
#include "records/products/Product.h"
#include "ui/ScreenTest.h"
#include "ui/callouts/ContextMenu.h"
#include "ui/controls/AgendaDateGroupedList.h"
#include "ui/controls/AlphaGroupedList.h"

#include <QQmlComponent>
#include <QQmlContext>
#include <QTest>

namespace {

// Joins with a bar because labels such as "Apple print" contain spaces themselves.
QString rowsOf(const RecordRows &list) {
    QStringList labels;
    for (int row = 0; row < list.rowCount(); ++row)
        labels.append(list.data(list.index(row), Qt::UserRole).toString());
    return labels.join('|');
}

class ListsTest : public ScreenTest {
protected:
    static QList<RecordPtr> tags(const QStringList &names) {
        QList<RecordPtr> tags;
        for (const QString &name : names) {
            const auto tag = std::make_shared<Tag>();
            tag->name = name;
            tags.append(tag);
        }
        return tags;
    }
    // Shows a list in the window.
    void show(RecordRows &rows, const QByteArray &content = {}) {
        // The item is created in the window's own engine and context. The URL matters too: QML
        // warnings begin with it, and the message handler of the test program counts messages that
        // start with "qrc:/" as failures. A failed assertion below leaves this helper, not the
        // test that called it.
        QQmlComponent component(qmlEngine(window));
        component.setData("import Kestrow\nRecordList { width: 400; height: 600; z: 9; " + content + " }",
                          QUrl("qrc:/Kestrow/"));
        list.reset(qobject_cast<QQuickItem *>(component.create(qmlContext(window))));
        ASSERT_TRUE(list) << component.errorString().toStdString();
        list->setProperty("model", QVariant::fromValue(&rows));
        // This sets the visual parent only. The unique_ptr stays the owner, and deleting the item
        // takes it out of the window.
        list->setParentItem(window->contentItem());
    }
    std::unique_ptr<QQuickItem> list;
};

} // namespace

TEST(AlphaGroupedList, ShowsPriceListsUnderTheLettersOfTheirProducts) {
    AlphaGroupedList list;
    for (const char *name : {"banner", "album", "Apple print"}) {
        const auto product = std::make_shared<Product>();
        product->name = name;
        list.listData.append(std::make_shared<ProductListProduct>());
        list.listData.last()->importFromProduct(product);
    }
    // The second refresh has to build the same rows anew instead of adding to the first ones.
    // "Apple print" after "album" shows that case doesn't count in the order.
    for (int i = 0; i < 2; ++i) {
        list.refresh();
        EXPECT_EQ(rowsOf(list), "A|album|Apple print|B|banner");
    }
}

TEST_F(ListsTest, TheAgendaGroupsSessionsByHalfHours) {
    AgendaDateGroupedList list(app->shell);
    list.labelFunction = &Record::listName;
    list.headerText = [](const QDateTime &slot) { return slot.toString("H:mm"); };
    QList<std::shared_ptr<Session>> sessions;
    // The times are out of order on purpose. 9:05 falls into the slot of 9:00, 9:30 and 9:40 share
    // the one of 9:30, and 10:10 goes to 10:00.
    for (const QTime time : {QTime(10, 10), QTime(9, 5), QTime(9, 40), QTime(9, 30)}) {
        sessions.append(std::make_shared<Session>());
        // The seconds tell a session's label from a header: "9:30:00" is a session, "9:30" a slot.
        sessions.last()->name = time.toString("H:mm:ss");
        sessions.last()->startDateTime =
            QString::number(QDateTime(QDate(2026, 12, 1), time).toMSecsSinceEpoch());
    }
    list.refresh(sessions);
    EXPECT_EQ(rowsOf(list), "9:00|9:05:00|9:30|9:30:00|9:40:00|10:00|10:10:00");
    QString opened;
    list.regularClick = [&](const std::shared_ptr<Session> &session) { opened += session->name; };
    // Row 0 is the header 9:00 and opens nothing; row 1 is the session of 9:05.
    list.tap(0);
    list.tap(1);
    EXPECT_EQ(opened, "9:05:00");
}

TEST_F(ListsTest, HoldingARowOpensItsMenuAndATapChoosesIt) {
    ContextableList rows(app->shell);
    rows.labelFunction = &Record::listName;
    rows.setRecords(tags({"Family"}));
    int chosen = 0;
    QObject::connect(&rows, &RecordRows::chosen, [&] { ++chosen; });
    QString picked;
    QObject::connect(
        &rows, &ContextableList::contextMenuItemClick,
        [&](const QString &item, const RecordPtr &record) { picked = item + record->listName(); });
    show(rows);
    const QPoint place(100, 20);
    // Presses at the same place each time and ends the press at a distance of drift, so the cases
    // below differ in how far the finger wanders.
    const auto hold = [&](QPoint drift) {
        drag(place, place + drift, 0, rested(800));
        QCoreApplication::processEvents();
    };
    tap("Family");
    hold({});
    EXPECT_EQ(chosen, 2); // without a menu, it is a slow tap
    rows.contextMenuItems = {"Edit Tag", "Delete Tag"};
    // 30 pixels downwards are too far for a hold. The slow pull after it goes 60 pixels in steps
    // of 5 and then rests for 800 ms, which must not open the menu either.
    hold({0, 30});
    QTest::mousePress(window, Qt::LeftButton, {}, place);
    for (int way = 5; way <= 60; way += 5)
        QTest::mouseMove(window, place + QPoint(0, way), 10);
    QTest::qWait(800);
    QTest::mouseRelease(window, Qt::LeftButton, {}, place + QPoint(0, 60));
    EXPECT_EQ(app->shell.callouts.depth(), 0);
    // The pull may have left the list in motion, and the next hold needs a row that stands still.
    EXPECT_TRUE(waitFor([&] { return !list->property("moving").toBool(); }));
    // A drift of 15 pixels both ways is still a hold, so one callout opens, headed by the record's
    // name.
    hold({15, 15});
    ASSERT_EQ(app->shell.callouts.depth(), 1);
    EXPECT_EQ(app->shell.callouts.top()->title(), "Family");
    tap("Delete Tag");
    EXPECT_EQ(picked, "Delete TagFamily");
    // The count still stands at 2 from the tap and the slow tap: neither the holds with a menu nor
    // the choice in it chose the row.
    EXPECT_EQ(chosen, 2);
    // The list goes while its model still lives: rows is local to this test, but list is a member
    // of the fixture and would be destroyed later.
    list.reset();
}

TEST_F(ListsTest, TheArrowKeysGoOnFromTheRowThatWasUsedLast) {
    RecordRows rows;
    std::vector<RecordRows::Row> letters;
    for (const char *name : {"Album", "Baby", "Child", "Dog", "Event", "Family", "Garden", "House", "Ink"}) {
        // Headers and records alternate, so Album is row 1, Baby row 3 and Child row 5. The arrow
        // keys have to step over the even rows.
        letters.emplace_back(SectionTitleLabel{QString(name).left(1)});
        letters.emplace_back(tags({name}).first());
    }
    rows.setRows(letters);
    show(rows);
    // Eighteen rows don't fit into this height, so the keys must also scroll the framed row into
    // view.
    list->setHeight(300);
    // The row with the frame, if the list's pinned header doesn't cover it.
    const auto framed = [&] {
        const QQuickItem *row = window->activeFocusItem();
        const qreal top = row->mapToItem(list.get(), {}).y();
        return row->property("framed").toBool() && top >= 20 && top + row->height() <= 300
                   ? row->property("label").toString()
                   : QString();
    };
    const auto press = [&](Qt::Key key, int times = 1) {
        while (times-- > 0)
            QTest::keyClick(window, key);
        return framed();
    };
    list->forceActiveFocus(Qt::TabFocusReason);
    EXPECT_EQ(framed(), "Album");
    tap("Child");
    // A tap makes Child the row to go on from but shows no frame; the next arrow key brings the
    // frame back, on Dog.
    EXPECT_EQ(framed(), "");
    EXPECT_EQ(press(Qt::Key_Down), "Dog");
    // Five steps lead from Dog to Ink, and the other four must stay there.
    EXPECT_EQ(press(Qt::Key_Down, 9), "Ink");
    EXPECT_EQ(press(Qt::Key_Up, 6), "Child");
    // Without the header A and Album, Child moves from row 5 to row 3. The frame has to follow the
    // record, not the row number.
    rows.updateRows({letters.begin() + 2, letters.end()});
    EXPECT_EQ(framed(), "Child");
    EXPECT_EQ(press(Qt::Key_Up, 3), "Baby");
    EXPECT_EQ(press(Qt::Key_Down, 5), "Garden");
    rows.setRows(letters); // another list begins anew
    EXPECT_EQ(press(Qt::Key_Down), "Album");
    list.reset();
}

TEST_F(ListsTest, TheTabKeyStaysInTheRowWithTheFrame) {
    RecordRows rows;
    QList<RecordPtr> records = tags({"Album", "Baby", "Child", "Dog"});
    rows.labelFunction = &Record::listName;
    rows.setRecords(records);
    show(rows, "leading: TickBox { text: 'Done with ' + parent.fields.name }\n"
               "trailing: Push { text: 'Edit ' + parent.fields.name }");
    // Sends the keys and names the item that then has the focus. A row answers with its label and
    // the controls in it with their text; a property that an item lacks adds an empty string. With
    // no keys it just reads the focus.
    const auto press = [&](const std::vector<Qt::Key> &keys) {
        for (const Qt::Key key : keys)
            QTest::keyClick(window, key);
        const QQuickItem *item = window->activeFocusItem();
        return item->property("text").toString() + item->property("label").toString();
    };
    using namespace Qt;
    list->forceActiveFocus(TabFocusReason);
    EXPECT_EQ(press({Key_Down, Key_Down}), "Child");
    EXPECT_EQ(press({Key_Tab}), "Done with Child");
    EXPECT_EQ(press({Key_Tab}), "Edit Child");
    // The comma operator makes sure that the key is pressed before the focus is read, and the
    // inner parentheses keep it from separating two arguments.
    EXPECT_FALSE(list->isAncestorOf((press({Key_Tab}), window->activeFocusItem())));
    EXPECT_EQ(press({Key_Backtab}), "Edit Child");
    EXPECT_EQ(press({Key_Backtab, Key_Backtab}), "Child");
    EXPECT_FALSE(list->isAncestorOf((press({Key_Backtab}), window->activeFocusItem())));
    EXPECT_EQ(press({Key_Tab}), "Child");
    press({Key_Tab, Key_Tab, Key_Tab});
    list->forceActiveFocus(TabFocusReason); // as when the Tab key comes round
    EXPECT_EQ(press({}), "Child");
    list->setHeight(60);
    list->setProperty("contentY", 190); // as with the mouse's wheel
    // The focused row was scrolled out of view, yet Tab goes on inside it, and the list has to
    // bring the control back below its upper edge.
    EXPECT_EQ(press({Key_Tab}), "Done with Child");
    EXPECT_GE(window->activeFocusItem()->mapToItem(list.get(), {}).y(), 0);
    EXPECT_EQ(press({Key_Up}), "Baby");
    EXPECT_EQ(press({Key_Tab}), "Done with Baby");
    // This removes Baby, whose tick box has the focus. Child moves up into its place, and the next
    // Tab goes on from there.
    records.removeAt(1); // as when it is done
    rows.updateRecords(records);
    // Rendering the window lets the list lay out its changed rows before the key arrives.
    window->grabWindow();
    EXPECT_EQ(press({Key_Tab}), "Done with Child");
    list.reset();
}

TEST_F(ListsTest, MenusNameRecordsWhoseRowsPeopleCantRead) {
    const auto invoice = std::make_shared<Invoice>();
    invoice->invoiceNumber = 1041;
    const auto session = std::make_shared<Session>();
    session->name = "Newborn";
    const auto relation = std::make_shared<UserRelationshipType>();
    relation->clientName = "Ray, Bob";
    const std::pair<RecordPtr, const char *> cases[] = {
        {invoice, "Invoice #1041"}, {session, "Session Newborn"}, {relation, "Relationship Ray, Bob"}};
    for (const auto &[record, title] : cases) {
        ContextableList rows(app->shell);
        rows.contextMenuItems = {"Edit"};
        rows.setRecords({record});
        // The menu is asked for directly, so no window has to show the row.
        rows.hold(0);
        ASSERT_TRUE(app->shell.callouts.top());
        EXPECT_EQ(app->shell.callouts.top()->title(), title);
        // Closes this menu, so that the next case finds its own on top and none is left when rows
        // goes at the end of the round.
        app->shell.callouts.top()->back();
    }
}

TEST_F(ListsTest, ACheckBoxShowsWhatItsRecordSays) {
    // In the second case the function's false outweighs a field that is true. In the third the
    // record lacks the field, and the box keeps the tick it was given.
    const std::pair<const char *, bool> cases[] = {
        {"record: ({ selected: true }); checkBoxField: 'selected'", true},
        {"record: ({ selected: true }); checkBoxField: 'selected'; checkBoxFunction: record => false", false},
        {"ticked: true; record: ({}); checkBoxField: 'selected'", true}, // it keeps its state
    };
    for (const auto &[properties, ticked] : cases) {
        QQmlComponent component(qmlEngine(window));
        component.setData(QString("import Kestrow\nCheckboxItemRenderer { %1 }").arg(properties).toUtf8(),
                          QUrl("qrc:/Kestrow/"));
        const std::unique_ptr<QObject> box(component.create());
        ASSERT_TRUE(box) << component.errorString().toStdString();
        EXPECT_EQ(box->property("ticked").toBool(), ticked) << properties;
    }
}

TEST_F(ListsTest, RenderersTellHeadersByTheirRecords) {
    // A label makes the record a header for one renderer, the field isHeader for the other. There
    // its presence counts, not its value: with isHeader: false the row is still a header.
    const std::tuple<const char *, const char *, bool> cases[] = {
        {"EmployeeRenderer", "{ userID: 7 }", false},
        {"EmployeeRenderer", "{ label: 'A' }", true},
        {"GenericRenderer", "{ isHeader: false }", true},
        {"GenericRenderer", "{ userID: 7 }", false},
    };
    for (const auto &[type, record, isHeader] : cases) {
        QQmlComponent component(qmlEngine(window));
        component.setData(QString("import Kestrow\n%1 { record: (%2) }").arg(type, record).toUtf8(),
                          QUrl("qrc:/Kestrow/"));
        const std::unique_ptr<QObject> row(component.create());
        ASSERT_TRUE(row) << component.errorString().toStdString();
        // The height gives the kind away: 28 for a header, 50 for a record's row.
        EXPECT_EQ(row->property("implicitHeight").toInt(), isHeader ? 28 : 50) << type << record;
    }
}

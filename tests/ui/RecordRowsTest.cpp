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

QString rowsOf(const RecordRows &list) {
    QStringList labels;
    for (int row = 0; row < list.rowCount(); ++row)
        labels.append(list.data(list.index(row), Qt::UserRole).toString());
    return labels.join('|');
}

class ListsTest : public ScreenTest {
protected:
    // Shows a list in the window.
    void show(RecordRows &rows) {
        QQmlComponent component(qmlEngine(window));
        component.setData("import Kestrow\nRecordList { width: 400; height: 600; z: 9 }",
                          QUrl("qrc:/Kestrow/"));
        list.reset(qobject_cast<QQuickItem *>(component.create(qmlContext(window))));
        ASSERT_TRUE(list) << component.errorString().toStdString();
        list->setProperty("model", QVariant::fromValue(&rows));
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
    for (const QTime time : {QTime(10, 10), QTime(9, 5), QTime(9, 40), QTime(9, 30)}) {
        sessions.append(std::make_shared<Session>());
        sessions.last()->name = time.toString("H:mm:ss");
        sessions.last()->startDateTime =
            QString::number(QDateTime(QDate(2026, 12, 1), time).toMSecsSinceEpoch());
    }
    list.refresh(sessions);
    EXPECT_EQ(rowsOf(list), "9:00|9:05:00|9:30|9:30:00|9:40:00|10:00|10:10:00");
    QString opened;
    list.regularClick = [&](const std::shared_ptr<Session> &session) { opened += session->name; };
    list.tap(0);
    list.tap(1);
    EXPECT_EQ(opened, "9:05:00");
}

TEST_F(ListsTest, HoldingARowOpensItsMenuAndAShortTapChoosesIt) {
    ContextableList rows(app->shell);
    rows.labelFunction = &Record::listName;
    const auto tag = std::make_shared<Tag>();
    tag->tagID = 1;
    tag->name = "Family";
    rows.setRecords({tag});
    rows.contextMenuItems = {"Edit Tag", "Delete Tag"};
    int chosen = 0;
    QObject::connect(&rows, &RecordRows::chosen, [&] { ++chosen; });
    QString picked;
    QObject::connect(
        &rows, &ContextableList::contextMenuItemClick,
        [&](const QString &item, const RecordPtr &record) { picked = item + record->listName(); });
    show(rows);
    tap("Family");
    EXPECT_EQ(chosen, 1);

    static QPointingDevice *const finger = QTest::createTouchDevice();
    const auto hold = [&](int drift) {
        QTest::touchEvent(window, finger).press(0, {100, 20}, window);
        QTest::touchEvent(window, finger).move(0, {100 + drift, 20}, window);
        QTest::qWait(800);
        QTest::touchEvent(window, finger).release(0, {100 + drift, 20}, window);
        QCoreApplication::processEvents();
    };
    hold(30);
    EXPECT_EQ(app->shell.callouts.depth(), 0);
    hold(15);
    ASSERT_EQ(app->shell.callouts.depth(), 1);
    EXPECT_EQ(app->shell.callouts.top()->title(), "Family");
    tap("Delete Tag");
    EXPECT_EQ(picked, "Delete TagFamily");
    EXPECT_LE(chosen, 2); // holding is no tap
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
        rows.hold(0);
        ASSERT_TRUE(app->shell.callouts.top());
        EXPECT_EQ(app->shell.callouts.top()->title(), title);
        app->shell.callouts.top()->back();
    }
}

TEST_F(ListsTest, ACheckBoxShowsWhatItsRecordSays) {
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
        EXPECT_EQ(row->property("implicitHeight").toInt(), isHeader ? 28 : 50) << type << record;
    }
}

/*
 * Feeds pages of records into a list that groups them under letters, and compares the resulting
 * rows as one string. A test first announces a total with updateTotalItems and then hands over
 * pages with receiveResults; the total decides whether a further page is asked for. The fixture
 * gives a test its own list and numbers the records it makes, so an ID repeats only where a record
 * is handed over twice.
 */
#include "ui/controls/PagedAlphaGroupedList.h"
#include "records/addressbook/Tag.h"
#include "records/addressbook/User.h"

#include <QSignalSpy>

#include <gtest/gtest.h>

namespace {

struct PagedAlphaGroupedListTest : testing::Test {
    PagedAlphaGroupedList list;
    int lastID = 0;

    QList<RecordPtr> page(const QStringList &names) {
        QList<RecordPtr> records;
        for (const QString &name : names) {
            const auto tag = std::make_shared<Tag>();
            tag->tagID = ++lastID;
            tag->name = name;
            records.append(tag);
        }
        return records;
    }
    // Headers and records come out alike and in row order, so a missing or doubled header shows up
    // as well.
    QString rows() const {
        QStringList labels;
        for (int row = 0; row < list.rowCount(); ++row)
            labels.append(list.data(list.index(row), Qt::UserRole).toString());
        return labels.join(' ');
    }
};

} // namespace

TEST_F(PagedAlphaGroupedListTest, PagesGoOnUnderTheLettersOfTheOnesBefore) {
    list.updateTotalItems(4);
    list.receiveResults(page({"baker", "Adams"}));
    list.receiveResults(page({"Bell", "Cole"}));
    EXPECT_EQ(rows(), "A Adams B baker Bell C Cole");
    // A new total starts the list over: the four earlier records are gone once the next page is
    // in.
    list.updateTotalItems(1);
    list.receiveResults(page({"Cole"}));
    EXPECT_EQ(rows(), "C Cole");
    // An emoji takes two UTF-16 units, and its header has to hold both.
    list.receiveResults(page({"🎂 Cake", "🎉 Party"}));
    EXPECT_EQ(rows(), "C Cole 🎂 🎂 Cake 🎉 🎉 Party");
}

TEST_F(PagedAlphaGroupedListTest, PeopleStandUnderTheirLastNames) {
    QList<RecordPtr> people;
    for (const auto &[first, last, business] :
         {std::tuple{"Ann", "Lee", ""}, {"Bob", "Adams", "Acme"}, {"", "", "Acme"}}) {
        const auto person = std::make_shared<User>();
        person->userID = ++lastID;
        person->firstName = first;
        person->lastName = last;
        person->businessName = business;
        people.append(person);
    }
    list.updateTotalItems(3);
    list.receiveResults(people);
    // Acme has no last name, so it comes first and without a header.
    EXPECT_EQ(rows(), "Acme A Bob Adams L Ann Lee");
}

TEST_F(PagedAlphaGroupedListTest, ARecordThatComesTwiceIsListedOnce) {
    list.updateTotalItems(3);
    const QList<RecordPtr> first = page({"Adams", "Baker"});
    list.receiveResults(first);
    list.receiveResults({first[1]});
    EXPECT_EQ(rows(), "A Adams B Baker");
}

TEST_F(PagedAlphaGroupedListTest, TheNextPageIsAskedForOnceAndOnlyWhileRecordsAreMissing) {
    QSignalSpy asked(&list, &PagedAlphaGroupedList::requestData);
    const auto show = [&] {
        // The second call comes while the first request is still open and must not send another.
        list.lastRowShown();
        list.lastRowShown();
    };
    list.updateTotalItems(3);
    show();
    EXPECT_EQ(asked.size(), 0);
    list.receiveResults(page({"Adams", "Baker"}));
    show();
    ASSERT_EQ(asked.size(), 1);
    EXPECT_EQ(asked[0], QVariantList({2, 25}));
    // A failed page closes the request, so the next showing of the last row asks again, once.
    list.pageFailed();
    show();
    EXPECT_EQ(asked.size(), 2);
    list.receiveResults(page({"Cole"}));
    show();
    EXPECT_EQ(asked.size(), 2);
}

TEST_F(PagedAlphaGroupedListTest, OnlyRecordsCanBeChosen) {
    list.updateTotalItems(1);
    list.receiveResults(page({"Adams"}));
    QString chosen;
    QObject::connect(&list, &PagedAlphaGroupedList::chosen,
                     [&](const RecordPtr &record) { chosen += record->listName(); });
    // Row 0 is the header A and row 1 is Adams; -1 and 2 lie outside the two rows.
    for (const int row : {-1, 0, 1, 2})
        list.tap(row);
    EXPECT_EQ(chosen, "Adams");
}

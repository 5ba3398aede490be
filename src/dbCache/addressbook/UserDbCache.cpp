/*
 * Reads and writes people together with their relationships, which RecordCache doesn't handle
 * itself. The searches only pass a DAO call and a callback to the base class. After people are
 * read, readOwnedRows() attaches their relationships in both directions. When a person is saved,
 * writeOwnedRows() first has markRelated() compare the stored relationships with the new ones,
 * then deletes the old rows and writes the new ones. That order matters, since the comparison
 * needs the rows that the deletes remove.
 */
#include "dbCache/addressbook/UserDbCache.h"

#include <QSet>

void UserDbCache::getCountFindByNamePaged(const StudioPtr &studio, const ClientFilter &filter,
                                          SelectCallback<int> selectCallback) {
    // The lambda captures by value, so it holds its own copies of the studio pointer and the
    // filter and doesn't depend on the caller's references. The other searches here do the same.
    readCount([=, this] { dao().getCountFindByNamePaged(*studio, filter); }, std::move(selectCallback));
}

void UserDbCache::findByNamePaged(const StudioPtr &studio, const ClientFilter &filter, const PageStart &start,
                                  int limit, SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().findByNamePaged(*studio, filter, start, limit); }, typed(selectCallback));
}

void UserDbCache::findByName(const StudioPtr &studio, const ClientFilter &filter,
                             SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().findByName(*studio, filter); }, typed(selectCallback));
}

void UserDbCache::findAll(const StudioPtr &studio, SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().findAll(*studio); }, typed(selectCallback));
}

void UserDbCache::findByFirstName(const StudioPtr &studio, const QString &text,
                                  SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().findByFirstName(*studio, text); }, typed(selectCallback));
}

void UserDbCache::findByLastName(const StudioPtr &studio, const QString &text,
                                 SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().findByLastName(*studio, text); }, typed(selectCallback));
}

void UserDbCache::getUsers(const StudioPtr &studio, SelectCallback<Records> selectCallback, int limit,
                           int offset) {
    readRecords([=, this] { dao().getUsers(*studio, limit, offset); }, typed(selectCallback));
}

void UserDbCache::getItemByUsername(const StudioPtr &studio, const QString &username,
                                    SelectCallback<Records> selectCallback) {
    readRecords([=, this] { dao().getItemByUsername(*studio, username); }, typed(selectCallback));
}

void UserDbCache::authenticateUser(const StudioPtr &studio, const QString &username, const QString &password,
                                   SelectCallback<int> selectCallback) {
    // The int that arrives is a person's ID or -1, not a number of people; readCount() serves
    // because it hands on a single int.
    readCount([=, this] { dao().authenticateUser(*studio, username, password); }, std::move(selectCallback));
}

void UserDbCache::getUserTypes(const StudioPtr &studio, SelectCallback<QStringList> selectCallback) {
    readAnswer([=, this] { dao().getUserTypes(*studio); },
               selectCallback.from<SqlAnswer>([](const SqlAnswer &found) {
                   QStringList names;
                   // Without rows, found.rows is null and the callback gets an empty list.
                   for (int i = 0; found.rows && i < found.rows->count(); ++i)
                       names.append((*found.rows)[i].text(0));
                   return names;
               }));
}

void UserDbCache::deleteAllUserPrimaryRelationships(const QueueItemPtr &item) {
    // The lambda is itself a coroutine and waits for the answer, so it doesn't end before the
    // delete has been answered.
    write(item, [=, this]() -> Async<> {
        connected(m_relationshipDao).deleteAllUserPrimaryRelationships(recordIn(item)->userID);
        co_await answer();
    });
}

namespace {

using People = QHash<int, UserPtr>; // by their IDs

// Gives people the relationships that getUserRelationships() has found.
void takeRelationships(const People &people, const SqlAnswer &found) {
    for (int i = 0; found.rows && i < found.rows->count(); ++i) {
        const SqlRow row = (*found.rows)[i];
        // Every PrimaryUserID in the answer must be a key of people, for the person is used
        // without a check. Both callers therefore ask for exactly the IDs that they put into the
        // hash.
        const UserPtr person = people.value(static_cast<int>(row.integer("PrimaryUserID")));
        const auto &link = person->userRelationships.emplaceBack(std::make_shared<UserRelationshipType>());
        link->fromDB(row);
        // A null BackID means that the other person has no relationship back. secondaryRelation
        // then stays null, which endsOf() and writeRelationships() test for.
        if (row.isNull("BackID"))
            continue;
        link->secondaryRelation = std::make_shared<UserRelationshipType>();
        link->secondaryRelation->userRelationshipID = static_cast<int>(row.integer("BackID"));
        link->secondaryRelation->relationshipTypeID = static_cast<int>(row.integer("BackTypeID"));
        link->secondaryRelation->relationshipTypeName = row.text("BackTypeName");
        // The way back points at this person, so it carries this person's ID and name, while
        // link->userID is the other person's.
        link->secondaryRelation->userID = person->userID;
        link->secondaryRelation->clientName = person->nameForSorting();
    }
}

// Types and directions of a person's relationships, by the other person's ID.
using Ends = QHash<int, QStringList>;
Ends endsOf(const User &person) {
    Ends ends;
    for (const UserRelationshipTypePtr &link : person.userRelationships) {
        // A link of type 3 to person 7 with a way back of type 4 gives ends[7] = {"3 forth", "4
        // back"}. Several links to the same person share one list, and sorting it makes lists
        // comparable whatever order the links came in.
        QStringList &shared = ends[link->userID];
        shared.append(QStringLiteral("%1 forth").arg(link->relationshipTypeID));
        if (link->secondaryRelation)
            shared.append(QStringLiteral("%1 back").arg(link->secondaryRelation->relationshipTypeID));
        shared.sort();
    }
    return ends;
}

} // namespace

Async<> UserDbCache::readOwnedRows(const RecordList &records) {
    // A coroutine keeps only a reference to a reference parameter, so the list is copied before
    // the first wait.
    const RecordList read = records;
    People people;
    for (const RecordPtr &record : read) {
        const auto person = std::static_pointer_cast<User>(record);
        people.insert(person->userID, person);
    }
    connected(m_relationshipDao).getUserRelationships(*defaultStudio, people.keys());
    // The answer is kept here and awaited only after the base class has read its rows, so the
    // question needn't wait for them.
    const RequestLine::Answer relationships = answer();
    co_await RecordCache::readOwnedRows(read);
    for (const RecordPtr &record : read) {
        const auto person = std::static_pointer_cast<User>(record);
        person->setPhones(person->phones);
        person->setAddresses(person->addresses);
    }
    const SqlAnswer found = co_await relationships;
    takeRelationships(people, found);
}

Async<> UserDbCache::writeOwnedRows(const QueueItemPtr &item) {
    const QueueItemPtr saved = item;
    if (saved->action == QueueItem::DeleteConst) {
        co_await RecordCache::writeOwnedRows(saved);
        co_return;
    }
    const UserPtr person = recordIn(saved);
    const bool isFromServer = saved->isFromServer;
    const auto read = std::static_pointer_cast<User>(saved->prevObject.record());
    // If the person was edited in the very object that was read, comparing it with itself would
    // prove nothing, so that counts as changed. A different order counts as changed, too, but
    // markRelated() then finds no difference and marks nobody.
    const bool hasSame =
        read && read != person &&
        std::ranges::equal(read->userRelationships, person->userRelationships,
                           [](const auto &one, const auto &other) { return one->isLike(*other); });
    if (!isFromServer && !hasSame)
        co_await markRelated(person);
    UserRelationshipTypeDAO &relationships = connected(m_relationshipDao);
    // A copy from the service replaces only how the person stands to others. The way back may have come with
    // the other person's copy.
    if (!isFromServer) {
        // Both directions go, because writeRelationships() writes both again from the person's
        // links.
        relationships.deleteAllUserRelationships(person->userID);
        answer();
    } else if (person->brings("Relationships") || !person->userRelationships.isEmpty()) {
        // An empty list deletes the stored relationships only if the copy brings them; otherwise
        // they stay as they are.
        relationships.deleteAllUserPrimaryRelationships(person->userID);
        answer();
    }
    co_await RecordCache::writeOwnedRows(saved);
    co_await writeRelationships(person, isFromServer);
}

Async<> UserDbCache::markRelated(UserPtr person) {
    connected(m_relationshipDao).getUserRelationships(*defaultStudio, {person->userID});
    const SqlAnswer found = co_await answer();
    const auto stored = std::make_shared<User>();
    // The stored rows are loaded into a blank User under the person's ID, so that endsOf() can
    // describe both states alike and the person being saved isn't touched.
    takeRelationships({{person->userID, stored}}, found);
    const Ends before = endsOf(*stored), now = endsOf(*person);
    QSet<int> others;
    for (const Ends &ends : {before, now})
        for (const int other : ends.keys())
            if (before.value(other) != now.value(other))
                others.insert(other);
    // If the link to 7 changes from type 3 to 5, the lists for 7 differ and 7 is marked. Someone
    // missing on one side has an empty list there, so gains and losses count as well. The set
    // marks each of them once.
    for (const int other : std::as_const(others))
        co_await markEdited(other);
}

Async<> UserDbCache::writeRelationships(UserPtr person, bool isFromServer) {
    const QList<UserRelationshipTypePtr> links = person->userRelationships;
    // Those of a copy from the service may be here already: they come with the other person, too.
    if (isFromServer)
        for (const UserRelationshipTypePtr &link : links)
            if (const UserRelationshipTypePtr back = link->secondaryRelation) {
                connected(m_relationshipDao)
                    .deleteTwin(back->userRelationshipID, back->relationshipTypeID, link->userID,
                                person->userID);
                answer();
            }
    for (const UserRelationshipTypePtr &link : links) {
        // For person 5 and a link to 7, the link is written from 5 to 7 and its way back from 7 to
        // 5.
        co_await writeLink(link, person->userID, link->userID);
        if (link->secondaryRelation)
            co_await writeLink(link->secondaryRelation, link->userID, person->userID);
    }
}

Async<> UserDbCache::writeLink(UserRelationshipTypePtr link, int from, int to) {
    connected(m_relationshipDao).create(link->userRelationshipID, link->relationshipTypeID, from, to);
    const SqlAnswer created = co_await answer();
    // The row may have got another ID than the link had; the object takes it over so that it keeps
    // matching its row.
    if (created.lastInsertID != link->userRelationshipID)
        giveID(link, created.lastInsertID);
}

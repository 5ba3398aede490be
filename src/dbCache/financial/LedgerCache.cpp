#include "dbCache/financial/LedgerCache.h"

#include "records/addressbook/User.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerPerson.h"

Async<> LedgerCache::storePerson(LedgerEntryPtr entry, LedgerEntryPtr sent, UserPtr client,
                                 bool isFromServer) {
    if (isFromServer)
        co_await storeServicesPerson(entry, sent);
    const LedgerPersonPtr person = entry->person;
    const UserPtr contact = person->user->userID != 0 ? person->user.get() : client;
    // A guest is no contact, and shares no row with others: each copy from the service would make another.
    if (!person->isNew() || !contact || (isFromServer && contact->userID == 0))
        co_return;
    LedgerPersonDAO &persons = connected(m_personDAO);
    if (contact->userID != 0) {
        persons.getLedgerPersonByUserID(*defaultStudio, contact->userID);
        const SqlAnswer known = co_await answer();
        if (known.rows) {
            person->fromDB((*known.rows)[0]);
            co_return;
        }
        // A client who isn't on this device yet would stay a payer without a name.
        if (contact->listName().isEmpty())
            co_return;
    }
    person->copyFields(*contact->toLedgerPerson(), {"name", "expense", "revenue", "customer", "user"});
    co_await store(persons, person, nullptr, false);
}

Async<> LedgerCache::storeServicesPerson(LedgerEntryPtr entry, LedgerEntryPtr sent) {
    LedgerPersonDAO &persons = connected(m_personDAO);
    const LedgerPersonPtr person = entry->person;
    if (person->ledgerPersonID > 0 && !person->name.isEmpty()) {
        // The service may have given its own ID to somebody made on this device.
        if (sent && sent->person->ledgerPersonID < 0)
            person->localID = sent->person->ledgerPersonID;
        const RecordPtr previous = sent ? person : nullptr;
        co_await store(persons, person, previous, true);
    } else if (person->ledgerPersonID < 0 && !sent) {
        // Whom another device calls -3 need not be the one whom this device calls so.
        const QList<int> ids{person->ledgerPersonID};
        const auto known = co_await recordsWithIDs(persons, person, ids);
        const RecordPtr same = known.value(person->ledgerPersonID);
        if (!same || same->listName() != person->name) {
            if (entry->personOther.isEmpty())
                entry->personOther = person->name;
            entry->person = std::make_shared<LedgerPerson>();
        }
    }
}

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
    // A guest from the service gets no row: without a contact to find it by, each copy would add another.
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
        // Otherwise a client who isn't on this device yet would be stored as a payer without a name.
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
        // The service may have given its own ID to a person made on this device.
        if (sent && sent->person->ledgerPersonID < 0)
            person->localID = sent->person->ledgerPersonID;
        const RecordPtr previous = sent ? person : nullptr;
        co_await store(persons, person, previous, true);
    } else if (person->ledgerPersonID < 0 && !sent) {
        // A negative key from another device may stand for somebody else here.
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

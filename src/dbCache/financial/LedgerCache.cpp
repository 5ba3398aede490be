#include "dbCache/financial/LedgerCache.h"

#include "records/addressbook/User.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerPerson.h"

Async<> LedgerCache::storePerson(LedgerEntryPtr entry, LedgerEntryPtr sent, LedgerEntryPtr known,
                                 UserPtr client, bool isFromServer) {
    LedgerPersonDAO &persons = connected(m_personDAO);
    const LedgerPersonPtr payer = entry->person;
    if (isFromServer && payer->ledgerPersonID > 0 && !payer->name.isEmpty()) {
        // The service may have given its own ID to a person made on this device.
        if (sent && sent->person->ledgerPersonID < 0)
            payer->localID = sent->person->ledgerPersonID;
        const RecordPtr previous = sent ? payer : nullptr;
        co_await store(persons, payer, previous, true);
    } else if (isFromServer) {
        // Persons made on a device don't go up, only their names do.
        const QString name = entry->payerName();
        const bool isKnown = known && !name.isEmpty() && known->person->name == name;
        const bool isClient = !isKnown && client && client->toLedgerPerson()->name == name;
        entry->person = isKnown ? known->person.get() : std::make_shared<LedgerPerson>();
        entry->personOther = isKnown || isClient ? QString() : name;
    }
    const LedgerPersonPtr person = entry->person;
    const bool isChosen = person->user->userID != 0;
    if (!isChosen && !entry->personOther.isEmpty()) // somebody who is known only by name
        co_return;
    const UserPtr contact = isChosen ? person->user.get() : client;
    // A guest from the service gets no row: without a contact to find it by, each copy would add another.
    if (!person->isNew() || !contact || (isFromServer && contact->userID == 0))
        co_return;
    if (contact->userID != 0) {
        persons.getLedgerPersonByUserID(*defaultStudio, contact->userID);
        const SqlAnswer found = co_await answer();
        if (found.rows) {
            person->fromDB((*found.rows)[0]);
            co_return;
        }
        // Otherwise a client who isn't on this device yet would be stored as a payer without a name.
        if (contact->listName().isEmpty())
            co_return;
    }
    person->copyFields(*contact->toLedgerPerson(), {"name", "expense", "revenue", "customer", "user"});
    co_await store(persons, person, nullptr, false);
}

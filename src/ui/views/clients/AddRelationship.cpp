/*
 * Edits or creates a person and then ties them to the client. The types and a known person are
 * read first, and canSave holds the form back until both are there. Saving runs in steps, each
 * started by the success of the one before: the person is stored, the client is stored with the
 * relation, and the screen closes with the client as its result. An existing relation whose type
 * stays the same skips the second step.
 */
#include "ui/views/clients/AddRelationship.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "platform/text/Names.h"
#include "records/addressbook/UserRelationshipType.h"
#include "ui/Shell.h"
#include "ui/views/clients/ClientFields.h"
#include "ui/views/clients/SVNClients.h"

namespace {

// Makes a relationship of the given type to a person.
UserRelationshipTypePtr relationTo(const User &person, const RelationshipTypePtr &type) {
    // Without a type, the relation keeps its default type ID and name.
    const auto relation = std::make_shared<UserRelationshipType>();
    relation->userID = person.userID;
    relation->clientName = person.nameForSorting();
    if (type) {
        relation->relationshipTypeID = type->relationshipTypeID;
        relation->relationshipTypeName = type->name;
    }
    return relation;
}

} // namespace

AddRelationship::AddRelationship(SVNClients &container, const UserPtr &client,
                                 const UserRelationshipTypePtr &relation)
    : ClientScreen(container, client)
    , m_relation(relation)
    , m_cache(std::make_unique<RelationshipTypeDbCache>(container.shell.application.dbConn,
                                                        container.shell.application.studio)) {
    readTypes();
    if (relation)
        readPerson();
    else
        m_person = std::make_shared<User>();
}

AddRelationship::~AddRelationship() = default;

QString AddRelationship::title() const {
    return m_relation ? QStringLiteral("Edit Relationship") : QStringLiteral("New Relationship");
}

void AddRelationship::readTypes() {
    const auto read = [this](const QList<RelationshipTypePtr> &types) {
        m_types = types;
        std::ranges::stable_sort(m_types, names::before, &RelationshipType::name);
        // With Friend, Parent and Sibling listed, a relation of type Parent gets 1, and one whose
        // type is missing keeps -1. A new relation starts with the first type.
        m_typeIndex = m_relation ? -1 : 0; // a kind that isn't listed stays until another one is chosen
        if (m_relation)
            for (int i = 0; i < m_types.size(); ++i)
                if (m_types[i]->relationshipTypeID == m_relation->relationshipTypeID)
                    m_typeIndex = i;
        m_typesRead = true;
        m_noTypes = QStringLiteral("None yet. Create one in Setup.");
        emit typesChanged();
        // canSave depends on m_typesRead but is announced by personChanged, so this signal is
        // needed as well.
        emit personChanged();
    };
    const auto failed = [this](const SqlError &) {
        m_noTypes = QStringLiteral("These couldn't be read");
        emit typesChanged();
    };
    m_cache->getData(m_container.shell.application.studio, {this, read, failed});
}

void AddRelationship::readPerson() {
    const auto read = [this](const QList<UserPtr> &found) {
        // Null when nothing was found, which keeps canSave false. A failed read passes an empty
        // list and ends the same way.
        m_person = found.value(0);
        if (!m_person)
            m_container.shell.showHint(QStringLiteral("This person couldn't be read."));
        emit personChanged();
    };
    const KestrowMobilePOS &application = m_container.shell.application;
    application.userCache->getItemByID(application.studio, m_relation->userID,
                                       {this, read, [read](const SqlError &) { read({}); }});
}

QVariantList AddRelationship::fields() const {
    // Stands in until the person has been read, so that the form has its fields from the start.
    User nobody;
    return ClientField::show(ClientField::ofRelated(), m_person ? *m_person : nobody);
}

QStringList AddRelationship::types() const {
    QStringList names;
    for (const RelationshipTypePtr &type : m_types)
        names.append(type->name);
    return names;
}

void AddRelationship::save(const QStringList &texts) {
    // Works on a copy, so m_person stays as stored if a name is missing or storing fails.
    const UserPtr edited = m_person->copy();
    ClientField::take(ClientField::ofRelated(), texts, *edited);
    if (edited->firstName.isEmpty() || edited->lastName.isEmpty()) {
        m_container.shell.popUps.open(
            std::make_unique<PopUpError>(QStringLiteral("Missing Fields"),
                                         QStringLiteral("The first name and last name are required fields")));
        return;
    }
    listPhones(*edited);
    // Asked before storing, since the page view must tell whether the person was new at that
    // moment.
    const bool isNew = edited->isNew();
    if (isNew)
        edited->syncID = m_container.shell.application.getSyncID();
    store(edited, m_person, [this, isNew](const UserPtr &stored) {
        m_container.shell.application.recordPageView(isNew ? QStringLiteral("createClient")
                                                           : QStringLiteral("updateClient"));
        // Must come before relate, which takes the person's ID and name from here for a new
        // relation.
        m_person = stored;
        relate();
    });
}

void AddRelationship::relate() {
    // value gives null for an index out of range, such as the -1 of a type that isn't listed.
    const RelationshipTypePtr type = m_types.value(m_typeIndex);
    const UserPtr client = user()->copy();
    if (m_relation) {
        const auto relation = std::ranges::find(client->userRelationships, m_relation->userRelationshipID,
                                                &UserRelationshipType::userRelationshipID);
        // Nothing to write for the client when no listed type is chosen, the relation is gone from
        // the client, or the type is unchanged.
        if (!type || relation == client->userRelationships.end() ||
            (*relation)->relationshipTypeID == type->relationshipTypeID) {
            finish();
            return;
        }
        (*relation)->relationshipTypeID = type->relationshipTypeID;
        (*relation)->relationshipTypeName = type->name;
    } else {
        const UserRelationshipTypePtr relation = relationTo(*m_person, type);
        // The other side has no type of its own until somebody gives it one.
        const auto unknown = std::ranges::find_if(m_types, [](const RelationshipTypePtr &known) {
            return known->name.compare(QLatin1String("unknown"), Qt::CaseInsensitive) == 0;
        });
        // The relation back to the client is made only if the studio has a type called "unknown",
        // in upper or lower case.
        if (unknown != m_types.end())
            relation->secondaryRelation = relationTo(*client, *unknown);
        client->userRelationships.append(relation);
    }
    ClientScreen::save(client, [this](const UserPtr &stored) {
        // The stored client has to be in place before finish, which returns user() or reads the
        // client again by its ID.
        setUser(stored);
        finish();
    });
}

void AddRelationship::finish() {
    if (!m_relation) {
        navigator()->pop(this, user());
        return;
    }
    // The person's name stands in the client's relations, too.
    const auto read = [this](const QList<UserPtr> &found) {
        // If the client can't be read again, the screen still closes, with the client it already
        // holds.
        navigator()->pop(this, found.isEmpty() ? user() : found.first());
    };
    const KestrowMobilePOS &application = m_container.shell.application;
    application.userCache->getItemByID(application.studio, user()->userID,
                                       {this, read, [read](const SqlError &) { read({}); }});
}

/*
 * Merges people into the lists by ID, and keeps both sides of memberships and relationships in
 * step. Such a link is listed on both sides, so after one side was changed, the matching update
 * method has to be called to carry the change over. It adds to or removes from the other side's
 * list, not the one it was given, unless a client is related to himself.
 */
#include "stores/studio/StudioPeople.h"

#include "records/addressbook/OrganizationUser.h"
#include "records/addressbook/UserRelationshipType.h"

namespace {

void takeStamp(Record &record, const Record &changed) {
    record.modifiedBy = changed.modifiedBy;
    record.modifiedOn = changed.modifiedOn;
}

void copyHalf(UserRelationshipType &half, const UserRelationshipType &other) {
    half.copyFields(
        other, {"clientName", "relationshipTypeID", "relationshipTypeName", "userID", "userRelationshipID"});
}

} // namespace

void PersonList::updatePerson(const UserPtr &user) {
    for (UserPtr &entry : **this) {
        // An entry with userID -3 is the person who comes back with localUserID -3 and userID 57.
        // It takes over the values as the same object, so whoever holds it sees the new ID.
        if (user->localUserID < 0 && entry->userID == user->localUserID)
            return entry->copyValues(*user);
        if (entry->userID == user->userID) {
            entry = user;
            return;
        }
    }
}

void PersonList::addKind(Entries people, bool prospective) {
    // The flag of the person passed in decides, not that of a listed entry. Someone whose ID is
    // found is replaced and not appended again.
    for (const UserPtr &person : std::as_const(people))
        if (person->prospective == prospective && !replaceWhere(hasKey(person->userID), person))
            append(person);
    renew();
}

void PersonList::removeKind(Entries people, bool prospective) {
    for (const UserPtr &person : std::as_const(people))
        if (person->prospective == prospective)
            remove(person);
}

void StudioPeople::addTypeOfLead(const QString &type) {
    // With "Web" listed, "WEB" isn't added and the first spelling stays.
    const auto isSame = [&](const QString &known) { return known.toUpper() == type.toUpper(); };
    if (std::ranges::none_of(*typeOfLeads, isSame))
        typeOfLeads->append(type);
}

void StudioPeople::initializeTypeOfLeads() {
    for (const UserPtr &person : *prospectiveCustomers)
        if (!person->leadType.isEmpty())
            addTypeOfLead(person->leadType);
}

void StudioPeople::updateRolesColl(const QList<RolePtr> &records) {
    roles.replaceAll(records);
    // Has to follow the replacement, so that the hook finds the new roles.
    updateRoles();
}

void StudioPeople::updateRoles() {
    processRoles.get()();
}

void StudioPeople::updateUserOrganizations(const UserPtr &user, bool remove) {
    for (const OrganizationUserPtr &membership : std::as_const(user->organizations)) {
        const OrganizationPtr organization = organizations.lastByID(membership->organizationID);
        // Without the check for an existing member, a second call would list the user twice.
        if (!organization || (!remove && organization->getMemberIndexByUserID(user->userID) >= 0))
            continue;
        if (remove)
            organization->removeMemberByUserID(user->userID);
        else
            organization->members.append(membership);
        takeStamp(*organization, *user);
    }
}

void StudioPeople::updateMembers(const PersonList &people, const Organization &organization, bool remove) {
    const int id = organization.organizationID;
    for (const OrganizationUserPtr &membership : organization.members) {
        const UserPtr user = people.lastByID(membership->userID);
        if (!user || (!remove && user->getOrganizationIndexByOrganizationID(id) >= 0))
            continue;
        if (remove) {
            user->removeOrganizationByOrganizationID(id);
        } else {
            // The membership is shared, so the organization's own list shows this name too.
            membership->organization = organization.name;
            user->organizations.append(membership);
        }
        takeStamp(*user, organization);
    }
}

void StudioPeople::updateRelationships(const UserPtr &user, bool remove) {
    // A client can be related to himself: his list may change on the way.
    for (const auto relations = user->userRelationships;
         const UserRelationshipTypePtr &relation : relations) {
        const UserRelationshipTypePtr reverse = relation->secondaryRelation;
        // If 5 is related to 8, relation has userID 8 and its secondaryRelation userID 5: holder
        // is 5 and related is 8. Unless both are in users, the relation is passed over.
        const UserPtr holder = reverse ? users.firstByID(reverse->userID) : nullptr;
        const UserPtr related = users.firstByID(relation->userID);
        if (!holder || !related)
            continue;
        if (remove) {
            const auto isMirror = [&](const UserRelationshipTypePtr &other) {
                // Person and kind must both match, so other relationships with the same person
                // stay.
                return other->userID == reverse->userID &&
                       other->relationshipTypeID == reverse->relationshipTypeID;
            };
            if (related->userRelationships.removeIf(isMirror) > 0)
                takeStamp(*related, *holder);
            continue;
        }
        const auto isKnown = [&](const UserRelationshipTypePtr &other) {
            return other->secondaryRelation &&
                   other->secondaryRelation->relationshipTypeID == relation->relationshipTypeID;
        };
        if (std::ranges::any_of(related->userRelationships, isKnown))
            continue;
        const auto mirror = std::make_shared<UserRelationshipType>();
        // The halves change places: 8 gets an entry with userID 5, whose secondaryRelation has
        // userID 8. Both are new objects, not shared with the entry of 5.
        mirror->secondaryRelation = std::make_shared<UserRelationshipType>();
        copyHalf(*mirror, *reverse);
        copyHalf(*mirror->secondaryRelation, *relation);
        related->userRelationships.append(mirror);
        takeStamp(*related, *holder);
    }
}

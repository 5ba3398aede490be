#pragma once

#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/OrganizationType.h"
#include "records/addressbook/PersonTypes.h"
#include "records/addressbook/RelationshipType.h"
#include "records/addressbook/Tag.h"
#include "records/addressbook/User.h"
#include "records/authentication/Role.h"
#include "stores/lists/Operations.h"

#include <QStringList>

// A list of people, who are not simply replaced when the service gives them their ID.
struct PersonList : RecordCollection<User> {
    using RecordCollection::RecordCollection;
    using RecordCollection::operator=;

    // Replaces the first entry that is this person. One that still has the ID of the device stays the object
    // that it is, keeps its phones and the like, and takes over the person's own fields.
    void updatePerson(const UserPtr &user);
    // Replaces or appends the clients, or the prospective clients, among these, and puts a new list in place.
    void addKind(Entries people, bool prospective);
    void removeKind(Entries people, bool prospective);
};

// The studio's people, with their roles, organizations, relationship types, dates and tags.
struct StudioPeople : virtual Notifier {
    Observable<UserPtr> loggedInUser{*this, "loggedInUser", std::make_shared<User>()};
    PersonList users{*this, "users"}; // without the prospective clients
    PersonList employees{*this, "employees"};
    PersonList prospectiveCustomers{*this, "prospectiveCustomers"};
    PersonList customers{*this, "customers"};
    PersonList photographers{*this, "photographers"};
    RecordCollection<UserType> userTypes{*this, "userTypes"};
    RecordCollection<Role> roles{*this, "roles"};
    RecordCollection<Organization> organizations{*this, "organizations"};
    RecordCollection<OrganizationType> organizationTypes{*this, "organizationTypes"};
    RecordCollection<RelationshipType> relationshipTypes{*this, "relationshipTypes"};
    RecordCollection<DateType> dateTypes{*this, "dateTypes"};
    RecordCollection<Tag> tags{*this, "tags"};
    RecordCollection<PhoneType> phoneTypes{*this, "phoneTypes"};
    RecordCollection<AddressType> addressTypes{*this, "addressTypes"};
    Observable<std::shared_ptr<QStringList>> typeOfLeads{*this, "typeOfLeads",
                                                         std::make_shared<QStringList>()};
    Observable<Hook> processRoles{*this, "processRoles"}; // called when the roles changed

    ReplaceAll<User> updateUserColl{users};
    LastIndex<User> getUserIndex{users};
    LastIndexByID<User> getUserIndexByID{users};
    LastByIDOrNew<User> getUserByID{users};
    Operation<&PersonList::updatePerson> updateUser{users};
    MergePageAndTell<User> addLimitedUsers{users};
    void addUsersToList(const QList<UserPtr> &people) { users.addKind(people, false); }
    void removeLimitedUsers(const QList<UserPtr> &people) { users.removeKind(people, false); }
    QList<UserPtr> getCustomers() const { return ofCategory("Customer"); }
    QList<UserPtr> getPhotographers() const { return ofCategory("Photographer"); }
    QList<UserPtr> getAssistance() const { return ofCategory("Assistant"); }

    LastIndex<User> getEmployeeIndex{employees};
    LastIndexByID<User> getEmployeeIndexByID{employees};
    LastByIDOrNew<User> getEmployeeByID{employees};
    Operation<&PersonList::updatePerson> updateEmployees{employees};

    ReplaceAll<User> updateProspectiveUserColl{prospectiveCustomers};
    LastIndex<User> getProspectiveUserIndex{prospectiveCustomers};
    LastIndexByID<User> getProspectiveUserIndexByID{prospectiveCustomers};
    LastByIDOrNew<User> getProspectiveUserByID{prospectiveCustomers};
    Operation<&PersonList::updatePerson> updateProspectiveUser{prospectiveCustomers};
    void addProspectiveUsersToList(const QList<UserPtr> &people) {
        prospectiveCustomers.addKind(people, true);
    }
    void removeLimitedProspectiveUsers(const QList<UserPtr> &people) {
        prospectiveCustomers.removeKind(people, true);
    }
    // A kind of lead is listed once, in whatever letter case.
    void addTypeOfLead(const QString &type);
    void initializeTypeOfLeads();

    ReplaceAll<UserType> updateUserTypeColl{userTypes};
    Share<UserType> setUsertypes{userTypes};
    Shared<UserType> getUserTypes{userTypes};
    LastIndex<UserType> getUserTypeIndex{userTypes};
    LastIndexByID<UserType> getUserTypeIndexByID{userTypes};
    Update<UserType> updateUserType{userTypes};

    void updateRolesColl(const QList<RolePtr> &records);
    void updateRoles();
    FirstIndex<Role> getRoleIndex{roles};
    Update<Role> updateRole{roles};

    ReplaceAll<Organization> updateOrganizationsColl{organizations};
    LastIndex<Organization> getOrganizationIndex{organizations};
    LastIndexByID<Organization> getOrganizationIndexByID{organizations};
    LastByID<Organization> getOrganizationByID{organizations};
    Update<Organization> updateOrganization{organizations};
    Remove<Organization> removeOrganizationFromColl{organizations};

    ReplaceAll<OrganizationType> updateOrganizationTypesColl{organizationTypes};
    LastIndex<OrganizationType> getOrganizationTypeIndex{organizationTypes};
    LastIndexByID<OrganizationType> getOrganizationTypeIndexByID{organizationTypes};
    LastByID<OrganizationType> getOrganizationTypeByID{organizationTypes};
    Update<OrganizationType> updateOrganizationType{organizationTypes};
    Remove<OrganizationType> removeOrganizationTypeFromColl{organizationTypes};

    ReplaceAll<RelationshipType> updateRelationTypesColl{relationshipTypes};
    LastIndex<RelationshipType> getRelationshipTypeIndex{relationshipTypes};
    LastIndexByID<RelationshipType> getRelationshipTypeIndexByID{relationshipTypes};
    Update<RelationshipType> updateRelationshipType{relationshipTypes};

    ReplaceAll<DateType> updateDateTypesColl{dateTypes};
    LastIndex<DateType> getDateTypeIndex{dateTypes};
    LastIndexByID<DateType> getDateTypeIndexByID{dateTypes};
    Update<DateType> updateDateType{dateTypes};

    ReplaceAll<Tag> updateTagsColl{tags};
    LastIndex<Tag> getTagIndex{tags};
    LastIndexByID<Tag> getTagIndexByID{tags};
    Update<Tag> updateTag{tags};

    LastIndex<AddressType> getAddressTypeIndex{addressTypes};
    LastIndexByID<AddressType> getAddressTypeIndexByID{addressTypes};
    Update<AddressType> updateAddressType{addressTypes};

    LastIndex<PhoneType> getPhoneTypeIndex{phoneTypes};
    LastIndexByID<PhoneType> getPhoneTypeIndexByID{phoneTypes};
    Update<PhoneType> updatePhoneType{phoneTypes};

    // Carry a person's memberships over to the organizations, and an organization's members over to the
    // people. Both sides hold the same membership record. Whoever gains or loses one takes the other's time
    // stamp.
    void updateUserOrganizations(const UserPtr &user, bool remove = false);
    void updateProspectiveUserOrganizations(const UserPtr &user, bool remove = false) {
        updateUserOrganizations(user, remove);
    }
    void updateOrganizationMembers(const OrganizationPtr &organization, bool remove = false) {
        updateMembers(users, *organization, remove);
    }
    void updateOrganizationProspectiveMembers(const OrganizationPtr &organization, bool remove = false) {
        updateMembers(prospectiveCustomers, *organization, remove);
    }
    // Gives the clients to whom this one is related the same relationships as they see them, or takes them
    // away.
    void updateRelationships(const UserPtr &user, bool remove = false);

private:
    QList<UserPtr> ofCategory(const char *category) const {
        return users.where(PersonList::has(&User::categoryType, QLatin1String(category)));
    }
    static void updateMembers(const PersonList &people, const Organization &organization, bool remove);
};

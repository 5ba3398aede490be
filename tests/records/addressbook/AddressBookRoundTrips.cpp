/*
 * Registers the address book's record kinds with the shared round-trip tests. The macro makes two
 * sets of tests from one list: the XML set takes each kind, the row set only those that name a
 * table. Adding a kind here is enough to have it tested.
 */
#include "records/RoundTrip.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/OrganizationType.h"
#include "records/addressbook/OrganizationUser.h"
#include "records/addressbook/PersonTypes.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/RelationshipType.h"
#include "records/addressbook/Tag.h"
#include "records/addressbook/User.h"
#include "records/addressbook/UserDate.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/addressbook/UserTag.h"

// Of the 15 kinds, UserTag, OrganizationUser and UserRelationshipType name no table, which leaves
// 12 for the row tests. The first entry becomes the end of the test's name, so it must be unique
// in this list and hold only letters, digits and underscores.
ROUND_TRIPS(AddressBook,                                                    //
            {"Tag", makeRecord<Tag>, "tbltags"},                            //
            {"User", makeRecord<User>, "tblusers"},                         //
            {"Phone", makeRecord<Phone>, "tblphones"},                      //
            {"Address", makeRecord<Address>, "tbladdresses"},               //
            {"PhoneType", makeRecord<PhoneType>, "tblphonetypes"},          //
            {"AddressType", makeRecord<AddressType>, "tbladdresstypes"},    //
            {"UserType", makeRecord<UserType>, "tblusertypes"},             //
            {"DateType", makeRecord<DateType>, "tbldatetypes"},             //
            {"UserDate", makeRecord<UserDate>, "jtbluserdate"},             //
            {"UserTag", makeRecord<UserTag>},                               //
            {"Organization", makeRecord<Organization>, "tblorganizations"}, //
            {"OrganizationUser", makeRecord<OrganizationUser>},             //
            {"OrganizationType", makeRecord<OrganizationType>, "tblorganizationtypes"},
            {"RelationshipType", makeRecord<RelationshipType>, "tblrelationshiptypes"},
            {"UserRelationshipType", makeRecord<UserRelationshipType>});

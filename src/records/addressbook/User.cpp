#include "records/addressbook/User.h"

#include "records/RecordTable.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/OrganizationUser.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/UserDate.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/addressbook/UserTag.h"
#include "records/authentication/Role.h"
#include "records/financial/LedgerPerson.h"
#include "records/global/Studio.h"

#include <QSet>

const QStringList User::REFERRED_TYPES{QStringLiteral("Other"), QStringLiteral("Client"),
                                       QStringLiteral("Marketing Campaign")};

namespace {

// The phones and the address that the screens show stand in members of their own. In XML an attribute tells
// them apart, in the lists the name of their type.
template <class Inner>
struct Slot {
    const char *attribute;
    QString type;
    Lazy<Inner> User::*member;
};

const std::initializer_list<Slot<Phone>> PhoneSlots{
    {"workPhone", QStringLiteral("Work Phone"), &User::workPhone},
    {"homePhone", QStringLiteral("Home Phone"), &User::homePhone},
    {"cellPhone", QStringLiteral("Cell Phone"), &User::cellPhone},
};
const std::initializer_list<Slot<Address>> AddressSlots{
    {"homeAddress", QStringLiteral("Home Address"), &User::homeAddress},
};

template <auto known, auto type, auto list>
void readSlots(Record &record, XmlElement element) {
    User &user = static_cast<User &>(record);
    for (const XmlElement child : element) {
        const std::string_view attribute = child.attribute("type").value();
        for (const auto &slot : *known) {
            if (attribute != slot.attribute)
                continue;
            auto &inner = user.*slot.member;
            inner = {};
            inner->readXMLData(child);
            inner->studio = user.studio;
            (*inner).*type = slot.type;
            (user.*list).append(inner);
        }
    }
}

template <auto known, auto type>
void writeSlots(const Record &record, XmlElement element) {
    for (const auto &slot : *known) {
        const auto &inner = static_cast<const User &>(record).*slot.member;
        (*inner).*type = slot.type;
        xml::setAttribute(inner->addXML(element), "type", QLatin1String(slot.attribute));
    }
}

template <class Inner>
void fillSlots(User &user, const std::initializer_list<Slot<Inner>> &known, QString Inner::*type,
               const QList<std::shared_ptr<Inner>> &list) {
    for (const std::shared_ptr<Inner> &entry : list)
        for (const Slot<Inner> &slot : known)
            if ((*entry).*type == slot.type)
                user.*slot.member = entry;
}

template <class Inner>
void keepOthers(QList<std::shared_ptr<Inner>> &list, const QList<std::shared_ptr<Inner>> &before,
                const std::initializer_list<Slot<Inner>> &known, QString Inner::*type) {
    for (const std::shared_ptr<Inner> &entry : before)
        if (std::ranges::none_of(known,
                                 [&](const Slot<Inner> &slot) { return (*entry).*type == slot.type; }) &&
            !list.contains(entry))
            list.append(entry);
}

// Forms make the phones and addresses of all slots anew. One that equals its earlier version wasn't edited,
// so the stored one is kept.
template <class Inner>
void keepUneditedSlots(QList<std::shared_ptr<Inner>> &list, const User &read, const User &stored,
                       const std::initializer_list<Slot<Inner>> &known, QString Inner::*type) {
    for (const Slot<Inner> &slot : known) {
        const auto before = (read.*slot.member)->copy();
        (*before).*type = slot.type;
        if ((stored.*slot.member).isMade())
            for (std::shared_ptr<Inner> &entry : list)
                if (entry->isLike(*before))
                    entry = stored.*slot.member;
    }
}

QString quoted(const QStringList &values) {
    return u'"' + values.join(QLatin1String("\",\"")) + u'"';
}

} // namespace

const RecordTable &User::describe() {
    static const FieldRules anyNonZero{.anyNonZero = true}, keepUnlessSaid{.keepUnlessSaid = true};
    static const auto element = [](const char *name) { return FieldRules{.element = name}; };
    static const RecordTable table{
        .name = "User",
        .fields =
            {
                {&User::syncID, "syncID", "SyncUniqueID", Xml::No},
                {&User::localUserID, "localUserID"},
                {&User::localModifiedBy, "localModifiedBy", "UserLocalLastModifiedBy"},
                {&User::localModifiedOn, "localModifiedOn", "UserLocalLastModifiedOn"},
                {&User::localDeletedOn, "localDeletedOn", "UserLocalDeletedOn"},
                {&User::lastSentSynch, "lastSentSynch", "UserLastSentSynch"},
                {&User::lastReceivedSynch, "lastReceivedSynch", "UserLastReceivedSynch"},
                {&User::syncedWithServer, "syncedWithServer"},
                {&User::deletedOn, "deletedOn", "UserDeletedOn"},
                {&User::userID, "userID", "UserID"},
                {&User::userUnsubscribed, "userUnsubscribed", "UserUnsubscribedMarketingCampaigns",
                 Xml::InOut, anyNonZero},
                {&User::businessName, "businessName", "UserBusiness"},
                {&User::username, "username", "UserName"},
                {&User::password, "password", "UserPassword", Xml::InOut, {.secret = true}},
                {&User::title, "title", "UserTitle"},
                {&User::firstName, "firstName", "UserFirst"},
                {&User::lastName, "lastName", "UserLast"},
                {&User::suffix, "suffix", "UserSuffix"},
                {&User::email, "email", "UserEmail"},
                {&User::image, "image", "UserImage"},
                {&User::types, "types"},
                {&User::isShownInList, "isShownInList", "UserShownInList", Xml::InOut, keepUnlessSaid},
                {&User::categoryType, "categoryType", "UserType"},
                {&User::status, "status", "UserStatus"},
                {&User::privateUser, "privateUser", "UserPrivate", Xml::In},
                {&User::archiveUser, "archiveUser", "UserArchive"},
                {&User::createdBy, "createdBy", "UserCreatedBy"},
                {&User::notes, "notes", "UserNotes"},
                {&User::pointOfSaleSource, "pointOfSaleSource", "UserFromOnlineGallery", Xml::No},
                {&User::agreedTOS, "agreedTOS", "UserAgreedTOS", Xml::No},
                {&User::onLocation, "onLocation"},
                {&User::prospective, "prospective", "UserProspective"},
                {&User::modifiedBy, "modifiedBy", "UserLastModifiedBy"},
                {&User::modifiedOn, "modifiedOn", "UserLastModifiedOn"},
                {&User::errorCode, "errorCode", nullptr, Xml::No},
                {&User::referredByID, "referredByID", "UserReferredByID", Xml::InOut, {.refersTo = "User"}},
                {&User::referredByText, "referredByText", "UserReferredByText"},
                {&User::referredByType, "referredByType", "UserReferredByType"},
                {&User::autoLogin, "autoLogin"},
                {&User::alertFired, "alertFired"},
                {&User::loginType, "loginType"},
                {&User::clientNumber, "clientNumber", "UserClientNumber"},
                {&User::leadType, "leadType", "UserLeadType"},
                {&User::leadDeadline, "leadDeadline", "UserLeadDeadline"},
                {&User::vendorID, "vendorID", "VendorID"},
                {&User::organizations, "organizations", nullptr, Xml::InOut, element("Organizations")},
                {&User::tags, "tags", nullptr, Xml::InOut, element("Tags")},
                {&User::dates, "dates", nullptr, Xml::InOut, element("Dates")},
                {&User::userRelationships, "userRelationships", nullptr, Xml::InOut,
                 element("Relationships")},
                {"Phones", readSlots<&PhoneSlots, &Phone::type, &User::phones>,
                 writeSlots<&PhoneSlots, &Phone::type>},
                {&User::workPhone, "workPhone", nullptr, Xml::No},
                {&User::homePhone, "homePhone", nullptr, Xml::No},
                {&User::cellPhone, "cellPhone", nullptr, Xml::No},
                {&User::phones, "phones", nullptr, Xml::No, element("Phones")},
                {"Addresses", readSlots<&AddressSlots, &Address::addressType, &User::addresses>,
                 writeSlots<&AddressSlots, &Address::addressType>},
                {&User::homeAddress, "homeAddress", nullptr, Xml::No},
                {&User::addresses, "addresses", nullptr, Xml::No, element("Addresses")},
                {&User::studio, "studio", nullptr, Xml::InOut, element("Studio")},
                {&User::role, "role", nullptr, Xml::InOut, element("Role")},
            },
        .text = {"userID",      "title",       "firstName",   "lastName",     "suffix",
                 "email",       "username",    "image",       "categoryType", "status",
                 "privateUser", "archiveUser", "createdBy",   "notes",        "workPhone",
                 "homePhone",   "cellPhone",   "homeAddress", "businessName", "pointOfSaleSource",
                 "modifiedBy",  "modifiedOn",  "errorCode"},
        .few = {"userID", "title", "firstName", "lastName", "suffix", "email", "username", "image",
                "categoryType", "status", "archiveUser", "createdBy", "notes", "businessName", "modifiedBy",
                "modifiedOn"},
        .id = &User::userID,
        .localID = &User::localUserID,
        .knownBy = {"firstName", "lastName", "businessName"},
    };
    return table;
}

void User::fromDB(const SqlRow &row) {
    Record::fromDB(row);
    if (const QString typeName = row.text("UserTypeName");
        !typeName.isEmpty() && typeName != QLatin1String("null"))
        categoryType = typeName;
    if (row.integer("OrganizationUserID") != 0)
        organizations.emplaceBack(std::make_shared<OrganizationUser>())->fromDB(row);
}

void User::readXMLData(XmlElement element) {
    const qsizetype known = userRelationships.size();
    Record::readXMLData(element);
    QSet<int> ids;
    qsizetype place = 0;
    userRelationships.removeIf([&](const UserRelationshipTypePtr &relation) {
        const bool isRepeated = ids.contains(relation->userRelationshipID);
        ids.insert(relation->userRelationshipID);
        return place++ >= known && isRepeated;
    });
}

void User::setPhones(const QList<PhonePtr> &list) {
    phones = list;
    fillSlots(*this, PhoneSlots, &Phone::type, list);
}

void User::setAddresses(const QList<AddressPtr> &list) {
    addresses = list;
    fillSlots(*this, AddressSlots, &Address::addressType, list);
}

void User::keepOtherPhones(const User &before) {
    keepOthers(phones, before.phones, PhoneSlots, &Phone::type);
}

void User::keepOtherAddresses(const User &before) {
    keepOthers(addresses, before.addresses, AddressSlots, &Address::addressType);
}

void User::keepBlanks(const Record &stored) {
    Record::keepBlanks(stored);
    agreedTOS = agreedTOS || static_cast<const User &>(stored).agreedTOS;
}

void User::keepUncarried(const Record &stored) {
    Record::keepUncarried(stored);
    // Without a password nobody could log in on the device any more.
    if (password.isEmpty())
        password = static_cast<const User &>(stored).password;
    // The service knows only those with a slot.
    keepOtherPhones(static_cast<const User &>(stored));
    keepOtherAddresses(static_cast<const User &>(stored));
    setPhones(phones);
    setAddresses(addresses);
}

bool User::keepUnedited(const Record &read, const Record &stored, const Record *sent) {
    const User &before = static_cast<const User &>(read), &now = static_cast<const User &>(stored);
    keepUneditedSlots(phones, before, now, PhoneSlots, &Phone::type);
    keepUneditedSlots(addresses, before, now, AddressSlots, &Address::addressType);
    const bool keepsSum = Record::keepUnedited(read, stored, sent);
    setPhones(phones);
    setAddresses(addresses);
    return keepsSum;
}

QString User::fullName() const {
    return QString(firstName + u' ' + lastName).trimmed();
}

QString User::listName() const {
    const QString name = fullName();
    return name.isEmpty() ? businessName : name;
}

QString User::nameForSorting() const {
    return nameForSorting(lastName, firstName, businessName);
}

QString User::nameForSorting(const QString &last, const QString &first, const QString &business) {
    const QString name =
        last.isEmpty() || first.isEmpty() ? last + first : last + QLatin1String(", ") + first;
    return name.isEmpty() ? business : name;
}

void User::removeDuplicateRelationships() {
    QSet<int> ids, secondaryIDs;
    userRelationships.removeIf([&](const UserRelationshipTypePtr &relation) {
        if (!relation || ids.contains(relation->userRelationshipID))
            return true;
        if (const UserRelationshipTypePtr &other = relation->secondaryRelation) {
            if (secondaryIDs.contains(other->userRelationshipID))
                return true;
            secondaryIDs.insert(other->userRelationshipID);
        }
        ids.insert(relation->userRelationshipID);
        return false;
    });
}

int User::getOrganizationIndexByOrganizationID(int organizationID) const {
    const auto found = std::ranges::find(
        organizations, organizationID, [](const OrganizationUserPtr &link) { return link->organizationID; });
    return found == organizations.end() ? -1 : static_cast<int>(found - organizations.begin());
}

bool User::removeOrganizationByOrganizationID(int organizationID) {
    const int index = getOrganizationIndexByOrganizationID(organizationID);
    if (index >= 0)
        organizations.removeAt(index);
    return index >= 0;
}

void User::copyValues(const User &other) {
    copyFields(other, {"studio",
                       "userID",
                       "title",
                       "firstName",
                       "lastName",
                       "suffix",
                       "email",
                       "username",
                       "image",
                       "categoryType",
                       "types",
                       "role",
                       "status",
                       "userUnsubscribed",
                       "privateUser",
                       "archiveUser",
                       "createdBy",
                       "notes",
                       "workPhone",
                       "homePhone",
                       "cellPhone",
                       "homeAddress",
                       "password",
                       "modifiedBy",
                       "modifiedOn",
                       "errorCode",
                       "onLocation",
                       "leadType",
                       "leadDeadline",
                       "localUserID",
                       "localModifiedBy",
                       "localModifiedOn",
                       "localDeletedOn",
                       "lastSentSynch",
                       "lastReceivedSynch"});
}

std::shared_ptr<LedgerPerson> User::toLedgerPerson() {
    const auto person = std::make_shared<LedgerPerson>();
    person->customer = person->expense = person->revenue = true;
    person->name = nameForSorting();
    person->studio = studio;
    person->user = shared_from_this();
    return person;
}

QString User::toCSV() const {
    return quoted({title, firstName, lastName, suffix, email, QString::number(archiveUser), notes,
                   workPhone->regionalNumber, homePhone->regionalNumber, cellPhone->regionalNumber,
                   businessName}) +
           u',' + homeAddress->toCSV();
}

QString User::toCSVNew() const {
    return quoted({businessName, firstName, lastName}) + u',' + homeAddress->toCSVNew() +
           quoted({email, homePhone->regionalNumber, workPhone->regionalNumber, cellPhone->regionalNumber,
                   notes, QString::number(clientNumber)});
}

QString User::toAddress() const {
    const AddressPtr address = addresses.isEmpty() ? std::make_shared<Address>() : addresses.first();
    const bool hasPlace =
        !address->city.isEmpty() && !address->state.isEmpty() && !address->zipCode.isEmpty();
    return QStringList{businessName, fullName(), address->street,
                       hasPlace
                           ? QStringLiteral("%1, %2 %3").arg(address->city, address->state, address->zipCode)
                           : QString()}
        .join(u'\t');
}

bool User::isAddressBlank(int index) const {
    const AddressPtr address = addresses.value(index);
    return !address || address->street.isEmpty() || address->city.isEmpty() || address->state.isEmpty() ||
           address->zipCode.isEmpty();
}

#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

#include <QStringList>

struct Address;
struct InternalError;
struct LedgerPerson;
struct OrganizationUser;
struct Phone;
struct Role;
struct Studio;
struct UserDate;
struct UserRelationshipType;
struct UserTag;

// A person of any kind: a client, a prospective client, an employee, a vendor's contact, or whoever is logged
// in.
struct User : RecordOf<User>, std::enable_shared_from_this<User> {
    // Who referred a client.
    static constexpr int REFERRED_OTHER = 0, REFERRED_USER = 1, REFERRED_MARKETING = 2;
    static const QStringList REFERRED_TYPES;

    static const RecordTable &describe();

    void fromDB(const SqlRow &row) override;
    void readXMLData(XmlElement element) override;
    void keepBlanks(const Record &stored) override;
    void keepUncarried(const Record &stored) override;
    bool keepUnedited(const Record &read, const Record &stored, const Record *sent = nullptr) override;
    QString fullName() const;          // "Ann Lee"
    QString listName() const override; // the same, or else the name of the business
    QString nameForSorting() const;    // "Lee, Ann", or else the name of the business
    static QString nameForSorting(const QString &last, const QString &first, const QString &business);
    QString sortName() const override { return lastName; }

    // Take over loaded lists and fill the slots from them.
    void setPhones(const QList<std::shared_ptr<Phone>> &list);
    void setAddresses(const QList<std::shared_ptr<Address>> &list);
    // For lists that hold only phones and addresses with a slot: takes over the others, a fax or a second
    // home, from what was there before.
    void keepOtherPhones(const User &before);
    void keepOtherAddresses(const User &before);

    void removeDuplicateRelationships();
    int getOrganizationIndexByOrganizationID(int organizationID) const;
    bool removeOrganizationByOrganizationID(int organizationID);

    // Takes over the person's own fields; nested records are shared with the other.
    void copyValues(const User &other);

    // The person as a customer and payee of the bookkeeping.
    std::shared_ptr<LedgerPerson> toLedgerPerson();

    QString toCSV() const;
    QString toCSVNew() const;
    QString toAddress() const;
    bool isAddressBlank(int index = 0) const;
    // Like writeXMLData, but only what kind of person it is.
    void writeXMLTypeData(XmlElement parent) const {
        writeFields(parent, {"userID", "categoryType", "types"});
    }

    int localUserID = 0;
    int userID = 0;
    QString title;
    QString firstName;
    QString lastName;
    QString suffix;
    QString email;
    QString username;
    QString image; // address of the person's picture
    QString categoryType = QStringLiteral("Customer");
    int status = 0; // client searches list only status 0
    int privateUser = 0;
    int archiveUser = 0;
    int createdBy = 0;
    QString notes;
    QString password;
    QString businessName;
    int pointOfSaleSource = 0;
    bool isShownInList = true;
    int clientNumber = -1;
    QString leadType;
    qint64 leadDeadline = 0;
    bool onLocation = false;
    bool prospective = false;
    bool userUnsubscribed = false; // from marketing campaigns
    int referredByType = REFERRED_OTHER;
    int referredByID = 0; // with REFERRED_USER, the referring client
    QString referredByText;
    QString loginType;
    bool autoLogin = false;
    bool alertFired = false;
    bool agreedTOS = false;
    int vendorID = 0; // the vendor whose contact the person is
    std::shared_ptr<InternalError> dbError;
    Lazy<Studio> studio;
    QStringList types;
    Lazy<Phone> workPhone;
    Lazy<Phone> homePhone;
    Lazy<Phone> cellPhone;
    Lazy<Address> homeAddress;
    QList<std::shared_ptr<Phone>> phones;      // every phone; what is saved
    QList<std::shared_ptr<Address>> addresses; // every address; what is saved
    Lazy<Role> role;
    QList<std::shared_ptr<OrganizationUser>> organizations;
    QList<std::shared_ptr<UserRelationshipType>> userRelationships;
    QList<std::shared_ptr<UserDate>> dates;
    QList<std::shared_ptr<UserTag>> tags;
};

using UserPtr = std::shared_ptr<User>;

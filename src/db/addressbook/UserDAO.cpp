#include "db/addressbook/UserDAO.h"

#include "db/addressbook/AddressDAO.h"
#include "db/addressbook/DateTypeDAO.h"
#include "db/addressbook/OrganizationDAO.h"
#include "db/addressbook/PhoneDAO.h"
#include "db/addressbook/TagDAO.h"
#include "db/authentication/RoleDAO.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/User.h"
#include "records/global/Studio.h"

namespace {

// Collations stand in the statements: a restored database has a schema of its own.
const QString Name = QStringLiteral("IFNULL(tblusers.UserLast, '') COLLATE NAMES,"
                                    " IFNULL(tblusers.UserFirst, '') COLLATE NAMES, tblusers.UserID");
const QString ByName = QStringLiteral(" ORDER BY ") + Name;
const QString Page = QStringLiteral(" LIMIT ? OFFSET ?;");

// Prospective ones, too.
const QString OfClients =
    QStringLiteral(" AND (tblusers.UserType = 'Customer' OR tblusers.UserTypeID IN"
                   " (SELECT UserTypeID FROM main.tblusertypes WHERE UserTypeName = 'Customer'))");
const QString Matching =
    QStringLiteral(" AND (tblusers.UserFirst LIKE ? OR tblusers.UserLast LIKE ?)") + OfClients +
    QStringLiteral(" AND (? OR tblusers.UserArchive = 0) AND (? OR tblusers.UserShownInList = 1)"
                   " AND (? OR tblusers.UserProspective = ?)");
const QString Clients = QStringLiteral(" AND tblusers.UserStatus = 0") + Matching;

QList<SqlValue> clients(const Studio &studio, const ClientFilter &filter) {
    const QString pattern = u'%' + filter.text + u'%';
    const bool both = filter.clients == filter.prospective;
    return {studio.studioName,    pattern, pattern,           filter.includeArchived,
            filter.includeHidden, both,    filter.prospective};
}

// Several people may have one user name. A client's neither keeps an employee out nor lends a client the
// employee's rights, and whoever was deleted comes last.
const QString OfUsername =
    QStringLiteral("WHERE tblusers.StudioID = ? COLLATE NOCASE AND tblusers.UserName = ? COLLATE NOCASE"
                   " ORDER BY tblusers.UserDeletedOn = 0 AND tblusers.UserLocalDeletedOn = 0 DESC,"
                   " tblusers.UserStatus = 5 DESC, tblusers.UserID < 0, ABS(tblusers.UserID) LIMIT 1");

// The live people of a studio. The plus keeps SQLite from the index of their names, which leads to nearly all
// rows, in the order of their names: reading them as they lie takes a sixth of the time.
QString live(const TableTexts &table) {
    return QString(table.live)
        .replace(QLatin1String("tblusers.StudioID"), QLatin1String("+tblusers.StudioID"));
}

} // namespace

TableDescription UserDAO::describe() {
    return {
        .table = "tblusers",
        .entity = "User",
        .one = "client or employee",
        .many = "clients or employees",
        .record = User::describe(),
        .columns = {"VendorID",
                    "UserTitle",
                    "UserFirst",
                    "UserLast",
                    "UserSuffix",
                    "UserEmail",
                    "UserName",
                    "UserPassword",
                    "UserImage",
                    {"UserTypeID", "categoryType",
                     "(SELECT UserTypeID FROM main.tblusertypes WHERE StudioID = ? AND UserTypeName = ?)"},
                    "UserStatus",
                    "UserPrivate",
                    "UserArchive",
                    "UserCreatedBy",
                    "UserNotes",
                    "UserBusiness",
                    "UserFromOnlineGallery",
                    "UserProspective",
                    "UserUnsubscribedMarketingCampaigns",
                    "UserReferredByType",
                    "UserReferredByID",
                    "UserReferredByText",
                    "UserShownInList",
                    "UserClientNumber",
                    "UserLeadType",
                    "UserLeadDeadline"},
        .lastColumns = {"UserType", "UserAgreedTOS", "SyncUniqueID"},
        .nameColumn = "UserLast",
        .alsoRead = "tblusertypes.UserTypeName",
        .joins = " LEFT JOIN main.tblusertypes ON tblusers.UserTypeID = tblusertypes.UserTypeID",
        .uploadOrder = "tblusers.UserID", // new ones first: others may refer to them
        .carriesCredential = true,
        .isSent = true,
        .receivesTimeOfEdit = true,
        .referrers = {{"jtblsessionuser", "UserID"},
                      {"jtblsessionphotographer", "UserID"},
                      {"jtblsessionassistant", "UserID"},
                      {"tblinvoices", "CustomerID"},
                      {"jtblorganizationuser", "UserID"},
                      {"tblledgerpersons", "UserID"},
                      {"jtbluseraddress", "UserID"},
                      {"jtbluserphone", "UserID"},
                      {"jtblusertag", "UserID"},
                      {"jtbluserdate", "UserID"},
                      {"jtblinvoiceuser", "UserID"},
                      {"jtblmarketingcampaignuser", "UserID"},
                      {"jtbluserrole", "UserID"},
                      {"tblusers", "UserReferredByID", "UserReferredByType = 1"},
                      {"jtbluserrelationship", "PrimaryUserID"},
                      {"jtbluserrelationship", "SecondaryUserID"},
                      {"tblemailmessages", "UserID"},
                      {"tbltasks", "UserID"},
                      {"tbltasks", "EmployeeID"},
                      {"tbltimecards", "UserID"}},
        .owned =
            {
                {.field = "phones",
                 .name = "UserPhones",
                 .table = "jtbluserphone",
                 .owner = "UserID",
                 .columns = {"PhoneID"},
                 .linked = PhoneDAO::table,
                 .ownsLinked = true,
                 .goWithRecord = true},
                {.field = "addresses",
                 .name = "UserAddresses",
                 .table = "jtbluseraddress",
                 .owner = "UserID",
                 .columns = {"AddressID", {"UserAddressIsPrimary", "primary"}},
                 .linked = AddressDAO::table,
                 .ownsLinked = true},
                {.field = "tags",
                 .name = "UserTags",
                 .table = "jtblusertag",
                 .owner = "UserID",
                 .columns = {"StudioID", "TagID"},
                 .key = "UserTagID",
                 .linked = TagDAO::table,
                 .liveOnly = true},
                {.field = "organizations",
                 .name = "UserOrganizations",
                 .table = "jtblorganizationuser",
                 .owner = "UserID",
                 .columns = {"StudioID", "OrganizationID", "UserTitle"},
                 .key = "OrganizationUserID",
                 .alsoRead = OrganizationDAO::Names,
                 .joins = OrganizationDAO::NamesJoined},
                {.field = "dates",
                 .name = "UserDates",
                 .table = "jtbluserdate",
                 .owner = "UserID",
                 .columns = {"StudioID", "DateTypeID", "UserDateTimeStamp"},
                 .key = "UserDateID",
                 .linked = DateTypeDAO::table,
                 .liveOnly = true},
                {.field = "role",
                 .name = "UserRole",
                 .table = "jtbluserrole",
                 .owner = "UserID",
                 .columns = {"RoleID"},
                 .linked = RoleDAO::table,
                 .liveOnly = true,
                 .keepWithoutNew = true},
            },
    };
}

void UserDAO::getCountFindByNamePaged(const Studio &studio, const ClientFilter &filter) {
    static const QString text =
        QLatin1String("SELECT COUNT(*) AS COUNT FROM main.tblusers WHERE ") + live(table()) + Clients + u';';
    query("getCountFindByNamePaged", text, clients(studio, filter));
}

void UserDAO::findByNamePaged(const Studio &studio, const ClientFilter &filter, const PageStart &start,
                              int limit) {
    static const QString found = table().select + QLatin1String("WHERE ") + live(table()) + Clients;
    static const QString first = found + ByName + Page;
    static const QString next = found + QStringLiteral(" AND (%1) > (?, ?, ?)").arg(Name) + ByName + Page;
    if (const auto *last = static_cast<const User *>(start.last.get()))
        query("findByNamePaged", next,
              clients(studio, filter) +
                  QList<SqlValue>{last->lastName, last->firstName, last->userID, limit, 0});
    else
        query("findByNamePaged", first, clients(studio, filter) + QList<SqlValue>{limit, start.offset});
}

void UserDAO::findByName(const Studio &studio, const ClientFilter &filter) {
    query("findByName", table().select + QLatin1String("WHERE ") + live(table()) + Matching,
          clients(studio, filter));
}

void UserDAO::findAll(const Studio &studio) {
    getLive("findAll", studio, {OfClients});
}

void UserDAO::findByFirstName(const Studio &studio, const QString &text) {
    getLive("findByFirstName", studio,
            {OfClients + QLatin1String(" AND tblusers.UserFirst LIKE ?"), {u'%' + text + u'%'}});
}

void UserDAO::findByLastName(const Studio &studio, const QString &text) {
    getLive("findByLastName", studio,
            {OfClients + QLatin1String(" AND tblusers.UserLast LIKE ?"), {u'%' + text + u'%'}});
}

void UserDAO::getUsers(const Studio &studio, int limit, int offset) {
    static const QString text = table().select + QLatin1String("WHERE ") + live(table()) +
                                QLatin1String(" AND tblusers.UserStatus = 5") + ByName + Page;
    const bool isPage = limit != -1 && offset != -1;
    query("getUsers", text, {studio.studioName, isPage ? limit : -1, isPage ? offset : 0});
}

void UserDAO::getUsersCount(const Studio &studio) {
    query("getUsersCount",
          QLatin1String("SELECT COUNT(UserID) FROM main.tblusers WHERE ") + table().live +
              QLatin1String(" AND tblusers.UserStatus = 5;"),
          {studio.studioName});
}

void UserDAO::getItemByUsername(const Studio &studio, const QString &username) {
    static const QString text = table().select + OfUsername + u';';
    query("getItemByUsername", text, {studio.studioName, username});
}

void UserDAO::authenticateUser(const Studio &studio, const QString &username, const QString &password) {
    static const QString text =
        QStringLiteral("SELECT IFNULL((SELECT UserID FROM (SELECT * FROM main.tblusers %1) WHERE"
                       " UserPassword = ? COLLATE BINARY AND UserDeletedOn = 0 AND UserLocalDeletedOn = 0),"
                       " -1);")
            .arg(OfUsername);
    query("authenticateUser", text, {studio.studioName, username, password});
}

void UserDAO::updateLocalModifiedBy(const Studio &studio, int userID, qint64 localModifiedOn,
                                    const QString &localModifiedBy) {
    updateRows("updateLocalModifiedBy", "tblusers",
               {{"UserLocalLastModifiedBy", localModifiedBy}, {"UserLocalLastModifiedOn", localModifiedOn}},
               {{"StudioID", studio.studioName}, {"UserID", userID}});
}

void UserDAO::createUserPhoneRelationships(const User &user) {
    QList<Cells> links;
    for (const Lazy<Phone> *phone : {&user.homePhone, &user.workPhone, &user.cellPhone})
        links.append({{"UserID", user.userID}, {"PhoneID", (*phone)->phoneID}});
    insertRows("createUserPhoneRelationships", "jtbluserphone", links);
}

void UserDAO::createUserAddressRelationships(const User &user) {
    insertRows("createUserAddressRelationships", "jtbluseraddress",
               {{{"UserID", user.userID}, {"AddressID", user.homeAddress->addressID}}});
}

void UserDAO::createDefaultTypes(const Studio &studio) {
    QList<Cells> rows;
    for (qsizetype i = 0; i < types.size(); ++i)
        rows.append(
            {{"StudioID", studio.studioName}, {"UserTypeName", types[i]}, {"UserTypeLogin", typesLogin[i]}});
    insertRows("createDefaultTypes", "tblusertypes", rows);
}

void UserDAO::getUserTypes(const Studio &studio) {
    selectRows("getUserTypes", "UserTypeName", "tblusertypes", {{"StudioID", studio.studioName}});
}

void UserDAO::getUserUserTypes(int userID) {
    selectRows("getUserUserTypes", "UserType", "jtbluserusertype", {{"UserID", userID}});
}

void UserDAO::createUserUserTypes(const User &user) {
    QList<Cells> rows;
    for (const QString &type : user.types)
        rows.append({{"UserID", user.userID}, {"UserType", type}});
    insertRows("createUserUserTypes", "jtbluserusertype", rows);
}

void UserDAO::getMarketingCampaignClients(int campaignID) {
    selectRows("getMarketingCampaignClients", "*", "jtblmarketingcampaignuser",
               {{"MarketingCampaignID", campaignID}});
}

void UserDAO::createMarketingCampaignUser(int campaignID, int userID, qint64 emailSentOn) {
    insertRow("createMarketingCampaignUser", "jtblmarketingcampaignuser",
              {{"MarketingCampaignID", campaignID}, {"UserID", userID}, {"EmailSentOn", emailSentOn}});
}

void UserDAO::deleteAllMarketingCampaignUsers(int userID) {
    deleteRows("deleteAllMarketingCampaignUsers", "jtblmarketingcampaignuser", {{"UserID", userID}});
}

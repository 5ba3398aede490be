/*
 * Checks a user together with what hangs on it: phones, addresses, tags, dates, organizations,
 * relationships, studio and role. The tests follow these through XML, joined database rows,
 * merging of edits and the export formats. A point that returns throughout is that phones can be
 * reached in two ways, through a list and through named slots such as cellPhone, and that both
 * must lead to the same objects.
 */
#include "records/addressbook/User.h"

#include "records/addressbook/Address.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/OrganizationUser.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/UserDate.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/addressbook/UserTag.h"
#include "records/authentication/Role.h"
#include "records/financial/LedgerPerson.h"
#include "records/global/Studio.h"
#include "testing/Database.h"

#include <QJsonDocument>
#include <QJsonObject>

#include <gtest/gtest.h>

namespace {

std::string names(XmlElement element) {
    QStringList names;
    for (const XmlElement child : element)
        names.append(QString::fromUtf8(child.name()));
    return names.join(u' ').toStdString();
}

User read(const char *markup) {
    User user;
    const XmlDocument document = XmlDocument::parse(QByteArray(markup));
    // A slip in a test's markup shows here as the parser's reason, not later as puzzling field
    // values.
    EXPECT_EQ(document.error(), "");
    user.readXMLData(document.root());
    return user;
}

// A secondaryID of 0 means that no second half is attached.
UserRelationshipTypePtr relation(int id, int secondaryID = 0) {
    const auto made = std::make_shared<UserRelationshipType>();
    made->userRelationshipID = id;
    if (secondaryID) {
        made->secondaryRelation = std::make_shared<UserRelationshipType>();
        made->secondaryRelation->userRelationshipID = secondaryID;
    }
    return made;
}

} // namespace

TEST(UserTest, XMLHasTheElementsInTheServicesOrder) {
    const XmlDocument document = User().toXML();
    EXPECT_EQ(
        names(document.root()),
        "localUserID localModifiedBy localModifiedOn localDeletedOn lastSentSynch lastReceivedSynch "
        "syncedWithServer deletedOn userID userUnsubscribed businessName username password title firstName "
        "lastName suffix email image types isShownInList categoryType status archiveUser createdBy notes "
        "onLocation prospective modifiedBy modifiedOn referredByID referredByText referredByType autoLogin "
        "alertFired loginType clientNumber leadType leadDeadline vendorID Organizations Tags Dates "
        "Relationships Phones Addresses Studio Role");
    QStringList places;
    // A new user already writes its three phone slots and its home address. The list's first
    // letter picks the child that holds the type, which is named differently for phones and
    // addresses.
    for (const char *list : {"Phones", "Addresses"})
        for (const XmlElement child : document.root().child(list))
            places.append(QString::fromUtf8(child.attribute("type").value()) + u'=' +
                          xml::text(child.child(*list == 'P' ? "Type" : "addressType")));
    EXPECT_EQ(places.join(u' ').toStdString(),
              "workPhone=Work Phone homePhone=Home Phone cellPhone=Cell Phone homeAddress=Home Address");
}

TEST(UserTest, APersonComesBackFromXMLWithEverythingThatHangsOnIt) {
    User sent;
    sent.studio->studioName = "bergmann";
    sent.role->name = "Manager";
    sent.types = QStringList{"Photographer", "Owner"};
    sent.cellPhone->regionalNumber = "5550123";
    sent.homeAddress->city = "Zürich";
    sent.tags = {std::make_shared<UserTag>()};
    sent.tags[0]->tagName = "Family";
    sent.dates = {std::make_shared<UserDate>()};
    sent.dates[0]->timestamp = 1372930205123;
    sent.dates[0]->type->name = "Wedding";
    sent.organizations = {std::make_shared<OrganizationUser>()};
    sent.organizations[0]->title = "Coach";
    // The 6 sits one level down, in the secondary relation, to show that the nested record travels
    // too.
    sent.userRelationships = {relation(5, 6)};
    const XmlDocument document = XmlDocument::parse(xml::markup(sent.toXML().root()));

    User user;
    user.readXMLData(document.root());
    EXPECT_EQ(user.studio->studioName, "bergmann");
    EXPECT_EQ(user.role->name, "Manager");
    EXPECT_EQ(user.types, sent.types);
    // Only the cell phone was given a number, yet all three slots are written and come back.
    ASSERT_EQ(user.phones.size(), 3);
    // Compares the pointers, not the contents: a change made through the slot has to show in the
    // list as well. The phone likewise shares the user's studio.
    EXPECT_EQ(user.phones[2], user.cellPhone.get());
    EXPECT_EQ(user.phones[2]->studio.get(), user.studio.get());
    EXPECT_EQ(user.cellPhone->regionalNumber, "5550123");
    ASSERT_EQ(user.addresses.size(), 1);
    EXPECT_EQ(user.homeAddress->city, "Zürich");
    ASSERT_EQ(user.tags.size(), 1);
    EXPECT_EQ(user.tags[0]->tagName, "Family");
    ASSERT_EQ(user.dates.size(), 1);
    EXPECT_EQ(user.dates[0]->timestamp, 1372930205123);
    EXPECT_EQ(user.dates[0]->type->name, "Wedding");
    ASSERT_EQ(user.organizations.size(), 1);
    EXPECT_EQ(user.organizations[0]->title, "Coach");
    ASSERT_EQ(user.userRelationships.size(), 1);
    EXPECT_EQ(user.userRelationships[0]->secondaryRelation->userRelationshipID, 6);
    // Reading stops after one level, so a secondary relation has none of its own.
    EXPECT_FALSE(user.userRelationships[0]->secondaryRelation->secondaryRelation);
}

TEST(UserTest, OddElementsAreReadByTheirOwnRules) {
    // Here only the text "false" means no; a missing element or any other word, even "no", leaves
    // the user shown. A phone's primary flag, further down, goes the other way: "no" clears it and
    // "false" sets it.
    EXPECT_TRUE(read("<User/>").isShownInList);
    EXPECT_TRUE(read("<User><isShownInList>no</isShownInList></User>").isShownInList);
    EXPECT_FALSE(read("<User><isShownInList>false</isShownInList></User>").isShownInList);
    EXPECT_EQ(read("<User/>").clientNumber, 0);
    EXPECT_EQ(read("<User><types>A,,B</types></User>").types, (QStringList{"A", "", "B"}));

    // The unknown type fax is dropped. Both work phones stay in the list, while the slot ends with
    // the later one, so the list starts with 1 and the slot holds 3.
    const User phones =
        read("<User><Phones><Phone type='workPhone'><regionalNumber>1</regionalNumber></Phone>"
             "<Phone type='fax'><regionalNumber>2</regionalNumber></Phone>"
             "<Phone type='workPhone'><regionalNumber>3</regionalNumber></Phone></Phones></User>");
    ASSERT_EQ(phones.phones.size(), 2);
    EXPECT_EQ(phones.phones[0]->regionalNumber, "1");
    EXPECT_EQ(phones.workPhone->regionalNumber, "3");

    // One phone is read three times, so each reading also has to replace what the last one left.
    Phone primary;
    for (const auto &[text, expected] : {std::pair("no", false), {"true", true}, {"false", true}}) {
        primary.readXMLData(
            XmlDocument::parse(QStringLiteral("<Phone><primary>%1</primary></Phone>").arg(text)).root());
        EXPECT_EQ(primary.primary, expected) << text;
    }

    const XmlDocument relationships = XmlDocument::parse(
        QByteArray("<User><Relationships><R><userRelationshipID>4</userRelationshipID></R>"
                   "<R><userRelationshipID>4</userRelationshipID></R><R><UserRelationship><userID>1</userID>"
                   "</UserRelationship><secondaryRelation><UserRelationshipType><userID>2</userID>"
                   "</UserRelationshipType></secondaryRelation></R></Relationships></User>"));
    // The two entries with ID 4 count as one, and the third, without an ID of its own, is kept,
    // which makes 2. The second pass must give 2 again: reading replaces the list and doesn't add
    // to it.
    User related;
    for (int time = 0; time < 2; ++time) {
        related.readXMLData(relationships.root());
        ASSERT_EQ(related.userRelationships.size(), 2);
    }
    EXPECT_EQ(related.userRelationships[1]->secondaryRelation->userID, 2);
}

TEST(UserTest, AJoinedRowNamesTheTypeAndTheOrganization) {
    Database database;
    database.run(
        "INSERT INTO tblusers (UserID, UserFirst, UserLast, UserType, UserUnsubscribedMarketingCampaigns) "
        "VALUES (7, 'Ann', 'Lee', 'Customer', 2)");
    // Selects the one stored user with extra columns, as a join would bring them. The return type
    // is a plain auto, so the pointer is copied out of the temporary list and keeps the user
    // alive.
    const auto user = [&](const char *joined) {
        const SqlAnswer answer =
            database.run(QStringLiteral("SELECT *, %1 FROM tblusers").arg(QLatin1String(joined)));
        return recordsOf<User>(answer.rows.get()).first();
    };
    EXPECT_EQ(user("'Owner' AS UserTypeName")->categoryType, "Owner");
    // The word 'null' counts as no name, so the category falls back to the UserType column,
    // "Customer".
    EXPECT_EQ(user("'null' AS UserTypeName")->categoryType, "Customer");
    // A NULL organization ID means no membership, whereas the negative ID below is a real one.
    EXPECT_TRUE(user("NULL AS UserTypeName, NULL AS OrganizationUserID")->organizations.isEmpty());
    const UserPtr member = user("-3 AS OrganizationUserID, 'Choir' AS OrganizationName");
    EXPECT_EQ(member->categoryType, "Customer");
    EXPECT_TRUE(member->userUnsubscribed);
    ASSERT_EQ(member->organizations.size(), 1);
    EXPECT_EQ(member->organizations[0]->organization, "Choir");
    EXPECT_EQ(member->organizations[0]->user, "Lee, Ann");
}

TEST(UserDateTest, AJoinedRowBringsTheKind) {
    Database database;
    database.run("INSERT INTO tbldatetypes (DateTypeID, DateTypeName) VALUES (3, 'Wedding')");
    database.run("INSERT INTO jtbluserdate (UserDateID, UserID, DateTypeID) VALUES (1, 7, 3)");
    // USING leaves a single DateTypeID column in the row, and the date's type takes its ID from
    // that.
    const SqlAnswer answer = database.run("SELECT * FROM jtbluserdate JOIN tbldatetypes USING (DateTypeID)");
    const UserDatePtr date = recordsOf<UserDate>(answer.rows.get()).first();
    EXPECT_EQ(date->userID, 7);
    EXPECT_EQ(date->type->dateTypeID, 3);
    EXPECT_EQ(date->type->name, "Wedding");
}

TEST(UserTest, CredentialsStayOutOfEveryTextButTheServices) {
    User user;
    user.password = "hunter2";
    user.studio->pin = "4711";
    // Gives the studio's pin a second way out, through the phone. The texts are also searched for
    // the word "password", so even an empty entry with that name would fail.
    user.workPhone->studio = user.studio;
    EXPECT_TRUE(xml::markup(user.toXML().root()).contains("hunter2"));
    for (const QString &text : {user.toString(), QString::fromUtf8(QJsonDocument(user.toSaved()).toJson()),
                                reportXML(user), user.studio->toString()}) {
        EXPECT_FALSE(text.contains("hunter2")) << text.toStdString();
        EXPECT_FALSE(text.contains("4711")) << text.toStdString();
        EXPECT_FALSE(text.contains("password")) << text.toStdString();
    }
}

TEST(UserTest, LoadedListsFillTheSlots) {
    QList<PhonePtr> phones;
    for (const char *type : {"Home Phone", "Fax", "Cell Phone", "Home Phone"})
        phones.emplaceBack(std::make_shared<Phone>())->type = QLatin1String(type);
    User user;
    user.setPhones(phones);
    // The list is kept as given, with the fax and both home phones. A slot takes the last phone of
    // its type, here the fourth entry, and a slot without a match still holds a blank phone.
    EXPECT_EQ(user.phones, phones);
    EXPECT_EQ(user.homePhone.get(), phones[3]);
    EXPECT_EQ(user.cellPhone.get(), phones[2]);
    EXPECT_EQ(user.workPhone->type, "");
}

TEST(UserTest, AnEditKeepsThePhonesThatCameMeanwhile) {
    const auto phone = [](int id, const char *type, const char *number) {
        const auto made = std::make_shared<Phone>();
        made->phoneID = id;
        made->type = QLatin1String(type);
        made->regionalNumber = QLatin1String(number);
        return made;
    };
    // Three states meet here: read is what the editor started from, stored is what has been saved
    // since, and the edited copy is what the user wants to save.
    User read, stored;
    read.setPhones({phone(3, "Home Phone", "111"), phone(4, "Cell Phone", "222")});
    stored.setPhones(
        {phone(3, "Home Phone", "111"), phone(4, "Cell Phone", "777"), phone(5, "Work Phone", "888")});
    // A form lists all three, whether or not there is a number.
    const UserPtr edited = read.copy();
    // The copy needs phones of its own. If the 999 reached read as well, the number would look
    // unedited and the stored 111 would win.
    edited->homePhone->regionalNumber = "999";
    edited->workPhone->type = "Work Phone";
    edited->phones = {edited->cellPhone, edited->homePhone, edited->workPhone};

    edited->keepUnedited(read, stored);
    QStringList numbers;
    for (const PhonePtr &kept : edited->phones)
        numbers.append(QString::number(kept->phoneID) + u' ' + kept->regionalNumber);
    // Phone 3 was edited, so 999 stays. Phone 4 was not, so the stored 777 replaces 222. The work
    // phone was left without a number, so the new phone 5 takes its place. The order is that of
    // the edited list.
    EXPECT_EQ(numbers.join(u','), "4 777,3 999,5 888");
    EXPECT_EQ(edited->workPhone->regionalNumber, "888");
}

TEST(UserTest, EachRelationshipIsKeptOnce) {
    User user;
    // The second 1 repeats an ID and the null entry is dropped. 3 goes because its secondary 2 was
    // already the secondary of the first entry. 5 stays although its secondary is 1: that number
    // was seen only as a primary ID, and the two are not compared with each other.
    user.userRelationships = {relation(1, 2), relation(1), nullptr,
                              relation(3, 2), relation(4), relation(5, 1)};
    user.removeDuplicateRelationships();
    QList<int> kept;
    for (const UserRelationshipTypePtr &entry : user.userRelationships)
        kept.append(entry->userRelationshipID);
    EXPECT_EQ(kept, (QList<int>{1, 4, 5}));
}

TEST(UserTest, AMissingPartOfTheNameLeavesNoTrace) {
    const struct {
        const char *first, *last, *business, *fullName, *listName, *forSorting;
    } people[] = {
        {"Ann", "Lee", "Acme", "Ann Lee", "Ann Lee", "Lee, Ann"},
        {"Ann", "", "Acme", "Ann", "Ann", "Ann"},
        {"", "Lee", "", "Lee", "Lee", "Lee"},
        {"", "", "Acme", "", "Acme", "Acme"},
        {"", "", "", "", "", ""},
    };
    for (const auto &person : people) {
        User user;
        user.firstName = person.first;
        user.lastName = person.last;
        user.businessName = person.business;
        EXPECT_EQ(user.fullName(), person.fullName);
        EXPECT_EQ(user.listName(), person.listName);
        EXPECT_EQ(user.nameForSorting(), person.forSorting);
    }
}

TEST(UserTest, APersonBecomesALedgerPerson) {
    // Held by a shared pointer because the ledger person refers back to this same user and studio
    // instead of copying them.
    const auto user = std::make_shared<User>();
    user->firstName = "Ann";
    user->lastName = "Lee";
    const LedgerPersonPtr person = user->toLedgerPerson();
    EXPECT_EQ(person->name, "Lee, Ann");
    EXPECT_TRUE(person->customer && person->expense && person->revenue);
    EXPECT_EQ(person->user.get(), user);
    EXPECT_EQ(person->studio.get(), user->studio.get());
}

TEST(UserTest, ExportLinesHoldTheValuesInTheirOrder) {
    User user;
    user.firstName = "Ann";
    user.lastName = "Lee";
    user.notes = "n";
    user.cellPhone->regionalNumber = "5550123";
    // Each part of this street is a trap: %1 would be filled in if the line were built by repeated
    // replacing, and the line break must stay inside its quotes. The one-line form turns the break
    // into a space and drops the word null, which gives "Main %1 5".
    user.homeAddress->street = "Main %1\r\nnull5";
    user.homeAddress->city = "Bern";
    user.homeAddress->state = "BE";
    user.homeAddress->zipCode = "3000";
    user.addresses = {user.homeAddress};
    // This form ends with a line break of its own; the newer one does not.
    EXPECT_EQ(user.toCSV(), "\"\",\"Ann\",\"Lee\",\"\",\"\",\"0\",\"n\",\"\",\"\",\"5550123\",\"\","
                            "\"Main %1\r\nnull5\",\"Bern\",\"BE\",\"3000\",\"\"\r\n");
    EXPECT_EQ(user.toCSVNew(), "\"\",\"Ann\",\"Lee\",\"Main %1\r\nnull5\",\"Bern\",\"BE\",\"3000\","
                               "\"\",\"\",\"\",\"5550123\",\"n\",\"-1\"");
    EXPECT_EQ(user.homeAddress->toOneLine(), "Main %1 5, Bern, BE 3000");
    EXPECT_EQ(user.toAddress(), "\tAnn Lee\tMain %1\r\nnull5\tBern, BE 3000");
    EXPECT_FALSE(user.isAddressBlank());
    EXPECT_TRUE(user.isAddressBlank(1));
    // The missing area code leaves its brackets empty.
    EXPECT_EQ(user.cellPhone->getFormattedNumber(), "()555-0123");
}

TEST(OrganizationTest, ItsXMLListsTheMembersTwice) {
    Organization organization;
    for (const int id : {12, 15, 12})
        organization.members.emplaceBack(std::make_shared<OrganizationUser>())->userID = id;
    organization.type = "Choir";
    // Written twice to show that building the XML adds nothing to the organization: the ID list
    // would otherwise grow beyond "12,15,12,".
    for (int time = 0; time < 2; ++time) {
        const XmlDocument document = organization.toXML();
        EXPECT_STREQ(document.root().attribute("type").value(), "Choir");
        EXPECT_EQ(xml::text(document.root().last_child()), "12,15,12,");
        EXPECT_TRUE(document.root().child("members").child("OrganizationUser"));
    }
    EXPECT_TRUE(organization.removeMemberByUserID(12));
    EXPECT_FALSE(organization.removeMemberByUserID(13));
    // Only the first 12 was removed. The list is now 15, 12, so the other one is found at index 1;
    // had the last been taken instead, the answer would be 0.
    EXPECT_EQ(organization.getMemberIndexByUserID(12), 1);
}

TEST(UserTest, TellsItsKindAlone) {
    User user;
    user.userID = 7;
    user.types = {"Photographer", "Owner"};
    XmlDocument document;
    // The element's name joins the record's type and ID, and the list of types is written as one
    // text with commas.
    user.writeXMLTypeData(document.addRoot("all"));
    EXPECT_EQ(xml::markup(document.root()),
              "<all><User_7><userID>7</userID><categoryType>Customer</categoryType>"
              "<types>Photographer,Owner</types></User_7></all>");
}

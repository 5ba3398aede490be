/*
 * Checks how a role's name and its permissions document settle which sections open, and when a
 * login answer counts as accepted. judged() builds a Permissions from a Role and flattens verdict
 * and open sections into one string, so one comparison covers both. The login test runs the same
 * function on the role nested in the user it has read, which ties the parsing to the verdict.
 */
#include "records/authentication/Auth.h"
#include "records/addressbook/User.h"
#include "records/authentication/Permissions.h"
#include "records/authentication/Role.h"
#include "records/global/Studio.h"

#include "records/RoundTrip.h"

ROUND_TRIPS(Authentication, {"Role", makeRecord<Role>, "tblroles"}, {"Auth", makeRecord<Auth>});

namespace {

struct PermissionsCase {
    const char *role;
    const char *rights; // the document's inner element
    const char *opened; // the sections, by their first letters, or the refusal
};

// Open sections are appended to a refusal too: a denied role with the clients flag still set gives
// "deniedC" and fails against "denied". A verdict outside the three falls through to "?", which no
// row expects.
std::string judged(const Role &role) {
    const Permissions permissions(role);
    std::string opened;
    for (const auto &[letter, open] :
         {std::pair('C', permissions.clients), std::pair('A', permissions.calendar),
          std::pair('I', permissions.pointOfSale), std::pair('P', permissions.projects),
          std::pair('B', permissions.bookkeeping), std::pair('T', permissions.timecard)})
        if (open)
            opened += letter;
    switch (permissions.verdict) {
    case Permissions::Verdict::Allowed:
        return opened;
    case Permissions::Verdict::Denied:
        return "denied" + opened;
    case Permissions::Verdict::VirtualEmployee:
        return "virtual" + opened;
    }
    return "?";
}

} // namespace

TEST(PermissionsTest, TheRoleDecidesWhichSectionsAreOpen) {
    // Names are matched with their case, so "virtual employee" is an ordinary role and its 10
    // opens everything. A blank MobileAccess restricts nothing, while POS at 1 and Clients at 0
    // leave only I. MobileDevices of 5 refuses the role although POS is 1, and so do unclosed
    // markup and rights without their own permissions element.
    const PermissionsCase cases[] = {
        {"Administrator", "", "CAIPBT"},
        {"Virtual Employee", "<permissions><MobileDevices>10</MobileDevices></permissions>", "virtual"},
        {"virtual employee", "<permissions><MobileDevices>10</MobileDevices></permissions>", "CAIPBT"},
        {"Manager", "", "denied"},
        {"Manager", "<MobileDevices>10</MobileDevices>", "denied"},
        {"Manager",
         "<permissions><MobileDevices>10.00</MobileDevices><MobileAccess> </MobileAccess></permissions>",
         "CAIPBT"},
        {"Manager",
         "<permissions><MobileDevices>10</MobileDevices><MobileAccess><POS>1</POS><Clients>0</Clients>"
         "</MobileAccess></permissions>",
         "I"},
        {"Manager",
         "<permissions><MobileDevices>5</MobileDevices><MobileAccess><POS>1</POS></MobileAccess></"
         "permissions>",
         "denied"},
        {"Manager", "<permissions><MobileDevices>10</MobileDevices>", "denied"},
    };
    for (const PermissionsCase &expected : cases) {
        Role role;
        role.name = expected.role;
        role.permissions =
            QStringLiteral("<permissions>%1</permissions>").arg(QLatin1String(expected.rights));
        EXPECT_EQ(judged(role), expected.opened) << expected.role << ' ' << expected.rights;
    }
}

TEST(AuthTest, AnAnswerIsARefusalUnlessItSaysOtherwise) {
    const auto read = [](const char *markup) {
        Auth auth;
        auth.readXMLData(XmlDocument::parse(QByteArray(markup)).root());
        return auth;
    };
    // Neither an answer without any element nor an upper-case TRUE may pass for a login.
    EXPECT_FALSE(read("").authenticated);
    EXPECT_FALSE(read("<Login><authenticated>TRUE</authenticated></Login>").authenticated);
    // The role has no name and no MobileAccess at all; the 10 is enough to open the six sections.
    const Auth accepted =
        read("<Login><User><username>ann</username><Role><permissions><permissions><MobileDevices>10</"
             "MobileDevices>"
             "</permissions></permissions></Role></User><Studio><studioID>9</studioID></Studio>"
             "<authenticated>true</authenticated></Login>");
    EXPECT_TRUE(accepted.authenticated);
    EXPECT_EQ(accepted.user->username, "ann");
    EXPECT_EQ(judged(*accepted.user->role), "CAIPBT");
    EXPECT_EQ(accepted.studio->studioID, 9);
    EXPECT_EQ(accepted.studio->logo, "");
}

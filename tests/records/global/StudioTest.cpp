/*
 * Checks what a studio takes from its database row and from XML, above all where the result
 * differs from the stored or default value.
 */
#include "records/global/Studio.h"
#include "records/RoundTrip.h"
#include "testing/Database.h"

// Its number stands in one column for two fields.
ROUND_TRIPS(Studio, {"Studio", makeRecord<Studio>, "tblstudios", {"studioID"}});

TEST(StudioTest, ARowGivesItsNumberAndNoLocalChange) {
    Database database;
    database.run("INSERT INTO tblstudios (StudioID, StudioLocalLastModifiedOn, OptedOutThirdPartyEmails) "
                 "VALUES (9, 5, 2)");
    const SqlAnswer answer = database.run("SELECT * FROM tblstudios WHERE StudioID = 9");
    const StudioPtr studio = recordsOf<Studio>(answer.rows.get()).first();
    EXPECT_EQ(studio->studioID, 9);
    EXPECT_EQ(studio->localStudioID, 9);
    // The row says 5, but the time of a local change isn't taken over, and the studio counts as
    // synced.
    EXPECT_EQ(studio->localModifiedOn, 0);
    EXPECT_EQ(studio->syncedWithServer, 1);
    // Only a 1 means opted out; the column holds 2.
    EXPECT_FALSE(studio->optedOutThirdParty);
}

TEST(StudioTest, OnlyAStudioReadFromXMLCanBeWithoutALogo) {
    Studio studio;
    EXPECT_EQ(studio.logo, "defaultLogo.jpg");
    // The default logo isn't written to the XML, and a reader that finds no logo element empties
    // the field.
    EXPECT_FALSE(studio.toXML().root().child("logo"));
    studio.readXMLData(XmlDocument::parse(QByteArray("<Studio><studioID>9</studioID></Studio>")).root());
    EXPECT_EQ(studio.studioID, 9);
    EXPECT_EQ(studio.logo, "");
}

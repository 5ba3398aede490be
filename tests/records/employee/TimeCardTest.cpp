/*
 * Runs the time card through the shared round-trip checks, then tests its sync ID and how a row's
 * two change times decide whether it is synced.
 */
#include "records/employee/TimeCard.h"

#include "records/RoundTrip.h"
#include "testing/Database.h"

ROUND_TRIPS(Employee, {"TimeCard", makeRecord<TimeCard>, "tbltimecards"});

TEST(TimeCardTest, TheSyncIDReturnsUnderAnotherName) {
    TimeCard card;
    card.readXMLData(
        XmlDocument::parse(
            QByteArray("<TimeCard><syncID>old</syncID><SyncUniqueID>a1</SyncUniqueID></TimeCard>"))
            .root());
    // SyncUniqueID wins over the syncID beside it, yet the value is sent back as syncID.
    EXPECT_EQ(card.syncID, "a1");
    const XmlDocument sent = card.toXML();
    EXPECT_EQ(xml::text(sent.root().child("syncID")), "a1");
    EXPECT_FALSE(sent.root().child("SyncUniqueID"));
}

TEST(TimeCardTest, TheDeviceIsAheadOfTheLastChangeOnTheService) {
    Database database;
    database.run("INSERT INTO tbltimecards (TimeCardID, TimeCardLocalLastModifiedOn, TimeCardLastModifiedOn) "
                 "VALUES (1, 6, 5), (2, 5, 5)");
    const SqlAnswer answer = database.run("SELECT * FROM tbltimecards ORDER BY TimeCardID");
    const QList<TimeCardPtr> cards = recordsOf<TimeCard>(answer.rows.get());
    // Local 6 is later than 5, so unsynced; equal times count as synced.
    EXPECT_EQ(cards[0]->syncedWithServer, 0);
    EXPECT_EQ(cards[1]->syncedWithServer, 1);
}

/*
 * Checks that log entries survive the way through XML, and that a ticket read from a row knows
 * whether it is synced by comparing two times.
 */
#include "records/support/TroubleTicket.h"

#include "records/RoundTrip.h"
#include "records/support/TroubleTicketLogEntry.h"
#include "testing/Database.h"

ROUND_TRIPS(Support, {"TroubleTicket", makeRecord<TroubleTicket>, "tbltroubletickets"},
            {"TroubleTicketLogEntry", makeRecord<TroubleTicketLogEntry>, "tbltroubleticketlogentries"});

TEST(TroubleTicketTest, ReadingAddsToTheLog) {
    TroubleTicket ticket;
    const auto entry = ticket.logEntries.emplaceBack(std::make_shared<TroubleTicketLogEntry>());
    entry->entry = "It prints upside down";
    entry->files = QStringList{"print.jpg", "printer.jpg"};
    // Reading appends instead of replacing: the ticket reads its own XML, so 1 entry becomes 2 and
    // the one that was read has index 1.
    ticket.readFromXML(ticket.toXML().root());
    ASSERT_EQ(ticket.logEntries.size(), 2);
    EXPECT_EQ(ticket.logEntries[1]->entry, entry->entry);
    EXPECT_EQ(ticket.logEntries[1]->files, entry->files);
}

TEST(TroubleTicketTest, TheServicesOwnTimeTellsWhetherTheDeviceIsAhead) {
    Database database;
    // Ticket 1 was changed locally at 6, after the service's 5, and counts as unsynced. Equal
    // times count as synced.
    database.run("INSERT INTO tbltroubletickets (TroubleTicketID, TroubleTicketLocalLastModifiedOn, "
                 "TroubleTicketLastModifiedDate) VALUES (1, 6, 5), (2, 5, 5)");
    const SqlAnswer answer = database.run("SELECT * FROM tbltroubletickets ORDER BY 1");
    const auto tickets = recordsOf<TroubleTicket>(answer.rows.get());
    ASSERT_EQ(tickets.size(), 2);
    EXPECT_EQ(tickets[0]->syncedWithServer, 0);
    EXPECT_EQ(tickets[1]->syncedWithServer, 1);
}

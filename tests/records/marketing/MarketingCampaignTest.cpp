/*
 * Reads campaigns from a joined query and checks that columns of the other tables end up in the
 * nested message and account records. One campaign has both partners and the other has neither, so
 * that the filled and the default case come from the same answer.
 */
#include "records/marketing/MarketingCampaign.h"

#include "records/RoundTrip.h"
#include "records/mail/Email.h"
#include "records/mail/EmailAccount.h"
#include "testing/Database.h"

ROUND_TRIPS(Marketing, {"MarketingCampaign", makeRecord<MarketingCampaign>, "tblmarketingcampaigns"});

TEST(MarketingCampaignTest, TheRowBringsTheMessageAndTheAccountIfThereAreAny) {
    Database database;
    database.run("INSERT INTO tblemailmessages (EmailMessageID, Subject) VALUES (3, 'Spring')");
    database.run("INSERT INTO tblemailaccounts (EmailAccountID, Name) VALUES (8, 'Studio')");
    database.run("INSERT INTO tblmarketingcampaigns (MarketingCampaignID, EmailMessageID, EmailAccountID) "
                 "VALUES (1, 3, 8), (2, 0, 0)");
    // Left joins keep campaign 2, whose keys of 0 match no row; an inner join would drop it. The
    // fixed order matters, since the checks go by index.
    const SqlAnswer answer =
        database.run("SELECT c.*, m.Subject, a.Name, a.PopPort FROM tblmarketingcampaigns c "
                     "LEFT JOIN tblemailmessages m USING (EmailMessageID) "
                     "LEFT JOIN tblemailaccounts a ON a.EmailAccountID = c.EmailAccountID ORDER BY 1");
    const auto campaigns = recordsOf<MarketingCampaign>(answer.rows.get());
    ASSERT_EQ(campaigns.size(), 2);
    EXPECT_EQ(campaigns[0]->emailMessage->subject, "Spring");
    EXPECT_EQ(campaigns[0]->email->name, "Studio");
    EXPECT_EQ(campaigns[1]->emailMessage->emailMessageID, 0);
    // The port is null in this row, so the account must keep its default.
    EXPECT_EQ(campaigns[1]->email->popPort, EmailAccount::DEFAULT_POP);
}

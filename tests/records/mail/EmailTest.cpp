/*
 * Checks that mail addresses survive the way through XML and that an account's passwords stay out
 * of its text.
 */
#include "records/mail/Email.h"

#include "records/RoundTrip.h"
#include "records/mail/EmailAccount.h"

ROUND_TRIPS(Mail, {"Email", makeRecord<Email>, "tblemailmessages"},
            {"EmailAccount", makeRecord<EmailAccount>, "tblemailaccounts"});

TEST(EmailTest, AddressesComeBackAsTheyWereAndEmptyOnesDont) {
    Email mail;
    mail.toAddr = QStringList{"\"O'Neil & Lee\" <ann@example.com>", "", "lee@example.com"};
    Email read;
    // Reading adds to the addresses already there, so this one stays in front. The blank address
    // of the mail is left out, and the quotes, brackets and ampersand of the first come back
    // unchanged.
    read.toAddr = QStringList{"first@example.com"};
    read.readFromXML(mail.toXML().root());
    EXPECT_EQ(read.toAddr,
              QStringList({"first@example.com", "\"O'Neil & Lee\" <ann@example.com>", "lee@example.com"}));
    EXPECT_EQ(xml::markup(Email::addressesToXML("CcAddresses", {"a&b"}).root()),
              "<CcAddresses><Address>a&amp;b</Address></CcAddresses>");
}

TEST(EmailTest, AnAccountsTextHidesItsPasswords) {
    EmailAccount account;
    account.password = account.smtpPassword = "hunter2";
    EXPECT_FALSE(account.toString().contains("hunter2"));
}

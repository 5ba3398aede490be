/*
 * Looks after the flags of the mail accounts and changes the shared records in place.
 */
#include "stores/studio/StudioMail.h"

EmailAccountPtr StudioMail::getDefaultEmailAccount() const {
    const EmailAccountPtr account =
        emailAccounts.firstWhere(emailAccounts.has(&EmailAccount::defaultSend, true));
    // The new account isn't in emailAccounts, so changes to it don't reach the list.
    return account ? account : std::make_shared<EmailAccount>();
}

void StudioMail::removeDefaultEmailAccount() {
    for (const EmailAccountPtr &account : *emailAccounts)
        account->defaultSend = false;
}

bool StudioMail::checkVerifiedAccount() const {
    return std::ranges::any_of(*emailAccounts, emailAccounts.has(&EmailAccount::accountVerified, true));
}

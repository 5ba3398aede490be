#pragma once

#include "sync/AccountFlow.h"

// Brings the current studio's data in step with the online service.
class QuickSync : public AccountFlow {
    Q_OBJECT

public:
    using AccountFlow::AccountFlow;
    Async<> steps() override;

    // Set when the service no longer lets the user work with this app, or has closed sections to the user's
    // role.
    bool endsLogin = false;
    bool closesSections = false;

private:
    // Applies changes that the sync has brought to the user's own role: other sections, or no access at all.
    Async<> checkUser();
};

// Logs in at the service once more and then syncs, with a password that was changed elsewhere, say.
class LoginToSync : public AccountFlow {
    Q_OBJECT

public:
    using AccountFlow::AccountFlow;
    Async<> steps() override;
};

// Replaces the device's data with the studio's backup, after a login at the service.
class LoginToRestore : public AccountFlow {
    Q_OBJECT

public:
    using AccountFlow::AccountFlow;
    Async<> steps() override;
};

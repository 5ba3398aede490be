#pragma once

#include "sync/AccountFlow.h"

// Brings the current studio's data in step with the online service.
class QuickSync : public AccountFlow {
    Q_OBJECT

public:
    using AccountFlow::AccountFlow;
    Async<> steps() override;

    // What came says that the user may no longer work here.
    bool endsLogin = false;

private:
    // Whoever has another role by now, or none, learns it at once.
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

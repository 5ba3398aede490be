#pragma once

#include "sync/AccountFlow.h"

// Logs a user in: against what this device holds, or at the online service, after which the studio's data
// comes to the device.
class LoginFlow : public AccountFlow {
    Q_OBJECT

public:
    using AccountFlow::AccountFlow;

    Async<> steps() override;

    // Log in at the online service even if this device knows the user: its data is damaged or incomplete.
    bool asksOnlyService = false;

private:
    Async<std::shared_ptr<Auth>> logInHere();
    Async<> restore();

    bool initialLoadB = false; // the service has accepted a login, and the download isn't through
};

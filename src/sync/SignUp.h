#pragma once

#include "sync/Flow.h"

// Opens an account for a new studio at the online service.
class SignUp : public Flow {
public:
    using Flow::Flow;
    Async<> steps() override;

    QString email;
    QString username; // also the studio's name
    QString password;

    int code = 0; // the service's answer; 0 is success
    QString message;
};

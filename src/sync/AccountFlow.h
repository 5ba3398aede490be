#pragma once

#include "records/global/Studio.h"
#include "sync/Flow.h"

struct Auth;
struct User;

// A flow that begins with the studio's account: who may use it on this device, and what that sets up.
class AccountFlow : public Flow {
    Q_OBJECT
    Q_PROPERTY(QString business MEMBER business NOTIFY loginChanged)
    Q_PROPERTY(QString username MEMBER username NOTIFY loginChanged)
    Q_PROPERTY(QString password MEMBER password NOTIFY loginChanged)

public:
    using Flow::Flow;

    // Takes over the login that was saved on this device, if there is one. Gives whether it is complete.
    void fillIn(std::function<void(bool isComplete)> done);

    QString business;
    QString username;
    QString password;

signals:
    void loginChanged();
    void filledIn(); // but for the password, which may take longer
    // What the screens show may be none of this user's business.
    void loggedIn(bool isOther);

protected:
    // What to do when a password was changed on another device.
    static inline const QString NewPassword =
        QStringLiteral("Has the password been changed elsewhere? Then use “Sync with login”.");

    static bool isDismissed(const User &user);
    void checkFields();
    // Asks the online service. A refusal ends the flow.
    Async<std::shared_ptr<Auth>> logIn(QString advice = {});
    // The role decides whether the user gets in, and which sections are open. Then both are current, and
    // saved for the next start.
    Async<> accept(StudioPtr studio, std::shared_ptr<User> user);
    Async<> moveRecords(QString from, QString to);
    // Settings, taxes and ledger categories come only with a backup: notes that one is due for a studio that
    // this device doesn't know yet.
    Async<> noteMissingBackup(StudioPtr studio);
    // Puts the current studio and user into the database, as the service's copies: no sync sends them back.
    Async<> storeLogin();
    Async<> storeStudio();
    // After data has come: the settings row and the look-up lists are read anew.
    Async<> readAgain();
};

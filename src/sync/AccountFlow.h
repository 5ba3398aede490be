#pragma once

#include "records/global/Studio.h"
#include "sync/Flow.h"

struct Auth;
struct User;

// Base of the flows that log in at the online service: keeps the typed login, and makes the studio and the
// user current on this device.
class AccountFlow : public Flow {
    Q_OBJECT
    Q_PROPERTY(QString business MEMBER business NOTIFY loginChanged)
    Q_PROPERTY(QString username MEMBER username NOTIFY loginChanged)
    Q_PROPERTY(QString password MEMBER password NOTIFY loginChanged)

public:
    using Flow::Flow;

    // Takes over the login that was saved on this device, if there is one. Gives whether it is complete.
    void fillIn(std::function<void(bool isComplete)> done);

    bool givesWayTo(const Flow &next) const override { return metaObject() == next.metaObject(); }

    // Asks whether what the screens hold for the current studio may go. Only then is another one logged in.
    std::function<void(const std::function<void(bool)> &answer)> mayLeave;

    QString business;
    QString username;
    QString password;

signals:
    void loginChanged();
    void filledIn(); // once more when the password has followed
    // A user was logged in, whose role may have closed sections that are open on the screen.
    void loggedIn(bool isOtherStudio, bool hasClosed);

protected:
    // Advice for a login that was refused because the password was changed on another device.
    static inline const QString NewPassword =
        QStringLiteral("Has the password been changed elsewhere? Then use “Sync with login”.");

    static bool isDismissed(const User &user);
    void checkFields();
    // Logs in at the online service. A refusal ends the flow.
    Async<std::shared_ptr<Auth>> logIn(QString advice = {});
    // Makes the studio and the user current and saves them for the next start, if the user's role allows it.
    // The home menu shows the role's sections then, and the bar that share, or what it did.
    Async<> accept(StudioPtr studio, std::shared_ptr<User> user, double share = -1);
    Async<> moveRecords(QString from, QString to);
    // Notes that a backup is due if the studio is new to this device: settings, taxes and ledger categories
    // come only with a backup.
    Async<> noteMissingBackup(StudioPtr studio);
    // Puts the current studio and user into the database, as the service's copies: no sync sends them back.
    Async<> storeLogin();
    // The same before a backup replaces the data, which may be damaged. Then it comes with the backup.
    Async<> tryToStoreLogin();
    Async<> storeStudio();
    // Reads the settings and the look-up lists again, after new data has come.
    Async<> readAgain();
};

/*
 * Logs a user in, from the device's own data if possible and otherwise at the service. A login
 * from the service is followed by loading the backup and a sync; one from the device usually goes
 * straight to reading the settings. Damaged local data sends the flow to the service instead, at
 * the latest when the settings are read. A refusal or any other fault ends it.
 */
#include "sync/LoginFlow.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/Asked.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/global/StudioDbCache.h"
#include "platform/device/Device.h"
#include "records/authentication/Auth.h"
#include "records/authentication/Role.h"
#include "sync/SnapshotRestore.h"
#include "sync/SyncChain.h"
#include "sync/TimeStamps.h"

Async<> LoginFlow::steps() {
    tell({}, 0);
    checkFields();
    tell(QStringLiteral("Authenticating [1]"), 0.1);
    AuthPtr login;
    if (!asksOnlyService)
        try {
            login = co_await logInHere();
        } catch (const Fault &fault) {
            // Only damage leads on to the service; other database faults end the flow. The login
            // itself follows outside the handler, because a coroutine can't await inside one.
            if (!fault.answer.error.isDamage())
                throw;
            asksOnlyService = true;
        }
    if (!login) {
        login = co_await logIn();
        initialLoadB = true;
        tell(QStringLiteral("Authenticating [7]"), 0.7);
        // Comes before `accept` and the storing below, after which the studio would no longer be
        // new to the device.
        if (!asksOnlyService)
            co_await noteMissingBackup(login->studio);
    }
    co_await accept(login->studio.get(), login->user.get(), 1);
    if (initialLoadB) {
        // The login is stored on both sides of the restore, because the backup replaces the data,
        // including what was just written.
        co_await tryToStoreLogin();
        co_await restore();
        co_await storeLogin();
        // Cleared only once the restore has returned and the login is stored; a failure before
        // this leaves the note standing.
        TimeStamps(application.studio->studioID).write(0, TimeStamps::BackupDue);
        SyncChain chain(application, service(), *this);
        co_await chain.run(SyncChain::Login);
        TimeStamps(application.studio->studioID).write(device().now(), TimeStamps::Completed);
        application.recordPageView(application.studio->studioName + QStringLiteral("_sync_success"));
        tell(QStringLiteral("Sync Last Completed"), 1);
        // Keeps a second round of these steps from loading everything again by itself.
        initialLoadB = false;
    }
    try {
        co_await readAgain();
        co_return;
    } catch (const Fault &fault) {
        if (asksOnlyService || !fault.answer.error.isDamage())
            throw;
    }
    // The steps run again at most once: with this flag set, the next damage is thrown. The new
    // round skips the device and takes the login, the backup and the sync from the service.
    asksOnlyService = true; // the device's own data let the user in, but can't be read
    co_await steps();
}

// Logs in with the studio and user that this device has stored. Returns nothing when only the service can
// decide.
Async<AuthPtr> LoginFlow::logInHere() {
    const auto login = std::make_shared<Auth>();
    const auto readStudio = [&](auto callback) {
        application.studioCache->getItemByName(business, callback);
    };
    const StudioPtr studio = co_await Asked<StudioPtr>(readStudio);
    if (!studio || studio->studioID <= 0) {
        tell(QStringLiteral("Authenticating [4]"), 0.4);
        co_return nullptr;
    }
    tell(QStringLiteral("Authenticating [3]"), 0.3);
    UserDbCache cache(application.dbConn, studio); // the application's one reads roles of the last studio
    const auto readUser = [&](auto callback) { cache.getItemByUsername(studio, username, callback); };
    const QList<UserPtr> users = co_await Asked<QList<UserPtr>>(readUser);
    if (users.isEmpty()) {
        tell(QStringLiteral("Authenticating [5]"), 0.5);
        co_return nullptr;
    }
    const UserPtr user = users.first();
    // Without permissions the role can't be judged here, so such a user is left to the service, as
    // is one who is deleted or has no valid ID.
    if (user->userID <= 0 || isDismissed(*user) || user->role->permissions.isEmpty()) {
        tell(QStringLiteral("Authenticating [7]"), 0.7);
        co_return nullptr;
    }
    tell(QStringLiteral("Authenticating [6]"), 0.6);
    const auto check = [&](auto callback) { cache.authenticateUser(studio, username, password, callback); };
    const int userID = co_await Asked<int>(check);
    // Throws instead of returning null: a wrong password for a known user isn't tried at the
    // service, and the advice points to the other way in.
    if (userID != user->userID)
        throw Stop{QStringLiteral("Login Failed."), NewPassword};
    login->studio = studio;
    login->user = user;
    co_return login;
}

// Repeats the download for as long as it fails and the user says yes. A "No" returns normally, so
// the caller goes on to the sync without a backup.
Async<> LoginFlow::restore() {
    SnapshotRestore restore(application, service(), *this, QStringLiteral("Backup"));
    Question again{
        .title = QStringLiteral("Load Backup"),
        .yes = QStringLiteral("Yes"),
        .no = QStringLiteral("No"),
    };
    for (bool tryIt = true; tryIt;) {
        const SnapshotRestore::Outcome outcome = co_await restore.run();
        if (outcome != SnapshotRestore::NotDownloaded)
            co_return;
        // Set in each round, since the trouble may differ from the last one.
        again.text =
            QStringLiteral("No backup of your studio could be loaded. %1\n\nPlease open the settings of "
                           "Kestrow's desktop software and press the button that backs your studio up to "
                           "cloud storage. Once that has completed, press \"Yes\". With \"No\", your "
                           "records are downloaded one by one.")
                .arg(restore.trouble());
        tryIt = co_await ask(again);
    }
}

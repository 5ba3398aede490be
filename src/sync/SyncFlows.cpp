/*
 * Puts three flows together from the shared account steps and a SyncChain or a SnapshotRestore.
 * QuickSync works for the user who is logged in and afterwards checks whether that user may go on.
 * The other two log in at the service first and accept the studio and user from its answer before
 * they touch the data. An exception from a step ends the flow, so what follows can rely on the
 * steps before it.
 */
#include "sync/SyncFlows.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/Asked.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "platform/device/Device.h"
#include "records/authentication/Auth.h"
#include "records/authentication/Permissions.h"
#include "records/authentication/Role.h"
#include "sync/SnapshotRestore.h"
#include "sync/SyncChain.h"
#include "sync/TimeStamps.h"

Async<> QuickSync::steps() {
    tell(QStringLiteral("Initiating Sync"), 0);
    const QString name = application.studio->studioName;
    application.recordPageView(name + QStringLiteral("_sync"));
    co_await storeStudio();
    SyncChain chain(application, service(), *this);
    co_await chain.run(SyncChain::QuickSync);
    tell(QStringLiteral("Quick Sync Completed "), 1);
    application.recordPageView(name + QStringLiteral("_sync"));
    application.recordPageView(QStringLiteral("tablet_sync_3_0_000"));
    co_await readAgain();
    co_await checkUser();
}

// Has to run after the chain, since it judges the user's stored record and role as the sync has
// left them. The results are left in endsLogin and closesSections for the caller to act on.
Async<> QuickSync::checkUser() {
    const auto read = [&](auto callback) {
        application.userCache->getItemByID(application.studio, application.user->userID, callback);
    };
    const QList<UserPtr> found = co_await Asked<QList<UserPtr>>(read);
    if (found.isEmpty() || application.user->role->roleID <= 0) // a role without an ID isn't stored
        co_return;
    const UserPtr user = found.first();
    const Permissions permissions(*user->role);
    // One that isn't on this device says nothing.
    const bool isRoleHere = user->role->roleID <= 0 || !user->role->name.isEmpty();
    endsLogin = isDismissed(*user) || (isRoleHere && permissions.verdict != Permissions::Verdict::Allowed);
    if (!endsLogin && isRoleHere)
        closesSections = application.buildHomeMenu(permissions);
}

Async<> LoginToSync::steps() {
    tell({}, 0);
    checkFields();
    tell(QStringLiteral("Authenticating..."), 0.1);
    const AuthPtr login = co_await logIn();
    co_await noteMissingBackup(login->studio);
    co_await accept(login->studio, login->user);
    co_await storeLogin();
    co_await readAgain(); // also when the sync doesn't get to its end
    application.recordPageView(business + QStringLiteral("_sync"));
    SyncChain chain(application, service(), *this);
    co_await chain.run(SyncChain::LoginThenSync);
    co_await readAgain();
    // Not reached when the chain throws, so a sync that broke off leaves the old time of
    // completion. The clock is read once, so that the text and the stamp agree.
    const qint64 now = device().now();
    tell(QStringLiteral("Sync Last Completed ") +
             application.settings.formatDateTime(QDateTime::fromMSecsSinceEpoch(now)),
         1);
    TimeStamps(application.studio->studioID).write(now, TimeStamps::Completed);
    application.recordPageView(business + QStringLiteral("_sync_success"));
}

Async<> LoginToRestore::steps() {
    tell({}, 0);
    checkFields();
    tell(QStringLiteral("Authenticating..."), 0);
    const AuthPtr login = co_await logIn(NewPassword);
    co_await accept(login->studio, login->user);
    co_await tryToStoreLogin();
    application.recordPageView(business + QStringLiteral("_restore"));
    SnapshotRestore restore(application, service(), *this, QStringLiteral("Snapshot"));
    const SnapshotRestore::Outcome outcome = co_await restore.run();
    // trouble() is empty if the failure came after the unpacking; trimmed() then removes the space
    // that would lead the text.
    if (outcome == SnapshotRestore::NotDownloaded)
        throw Stop{text(),
                   (restore.trouble() + QStringLiteral(" Nothing has changed on this device.")).trimmed()};
    if (outcome == SnapshotRestore::Kept)
        throw Stop{QStringLiteral("The snapshot wasn't restored."),
                   QStringLiteral("Nothing has changed on this device."), true};
    // Stored once more, because the database has been replaced since the first attempt.
    co_await storeLogin();
    co_await readAgain();
}

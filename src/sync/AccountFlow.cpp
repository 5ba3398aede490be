/*
 * Provides the steps from which login flows are built. A login is checked for empty fields,
 * confirmed by the service or by the device, and then passed to `accept`, which checks the role
 * and replaces the application's studio and user. Storing works on these current records, so it
 * must come after `accept`. A refusal is thrown as `Stop` and a database failure arrives as
 * `Fault`; both travel up through the awaiting coroutines.
 */
#include "sync/AccountFlow.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/Asked.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/authentication/RoleDbCache.h"
#include "dbCache/global/SettingsDbCache.h"
#include "dbCache/global/StudioDbCache.h"
#include "platform/async/Called.h"
#include "platform/device/Device.h"
#include "records/authentication/Auth.h"
#include "records/authentication/Permissions.h"
#include "records/authentication/Role.h"
#include "service/WebServiceCache.h"
#include "sync/TimeStamps.h"

namespace {

// Waits until a cache has stored the service's copy of a record.
Async<> store(BaseDbCache &cache, RecordPtr record) {
    // The queue gets a copy, so that fields changed on the record while the write waits don't
    // reach it.
    const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, record->copy(), nullptr,
                                                  QueueItem::Callback(), true);
    co_await Written(cache, &BaseDbCache::updateItem, item);
}

} // namespace

// Works in two stages: the names are filled in at once, the password when the keychain has
// answered. `done` gets false at once if nobody with a valid ID is logged in.
void AccountFlow::fillIn(std::function<void(bool)> done) {
    if (application.isNobody() || application.user->userID <= 0) {
        done(false);
        return;
    }
    business = application.studio->studioName;
    username = application.user->username;
    application.restorePassword(this, [this, user = application.user, done = std::move(done)] {
        // The keychain may have asked for a while: what was typed meanwhile stays, and somebody else may be
        // logged in by now.
        const bool isAsked = user == application.user && username == user->username &&
                             business == application.studio->studioName && password.isEmpty();
        // False as well when the user has typed something meanwhile; the fields are then left
        // alone.
        const bool isComplete = isAsked && !user->password.isEmpty();
        if (isComplete) {
            password = user->password;
            emit loginChanged();
            emit filledIn();
        }
        done(isComplete);
    });
    emit loginChanged();
    emit filledIn();
}

bool AccountFlow::isDismissed(const User &user) {
    return user.deletedOn != 0 || user.localDeletedOn != 0;
}

// The refused name is the one under which records made before the first login are kept, as
// `accept` shows, so no real studio may log in with it.
void AccountFlow::checkFields() {
    if (business == QLatin1String("kestrow"))
        throw Stop{QStringLiteral("Invalid Business ID")};
    if (business.isEmpty() || username.isEmpty() || password.isEmpty())
        throw Stop{QStringLiteral("Please include your Business ID, Username, and Password.")};
}

Async<AuthPtr> AccountFlow::logIn(QString advice) {
    if (!application.isOnline())
        throw Stop{QStringLiteral("An Internet Connection Is Required For The First Login.")};
    // The service's answer counts only if it says so and both IDs are above 0; an answer with user
    // ID 0 is refused like a wrong password.
    AuthPtr answer = co_await service().getLogin(business, username, password);
    if (!answer->authenticated || answer->studio->studioID <= 0 || answer->user->userID <= 0)
        throw Stop{QStringLiteral("Your Business ID, Username, or Password is incorrect."), advice};
    if (answer->studio->studioName.isEmpty()) // all rows refer to it
        answer->studio->studioName = business;
    co_return answer;
}

// The role is judged and the user asked before anything changes, so a refusal leaves the current
// login as it was.
Async<> AccountFlow::accept(StudioPtr studio, UserPtr user, double share) {
    const Permissions permissions(*user->role);
    if (permissions.verdict == Permissions::Verdict::VirtualEmployee)
        throw Stop{QStringLiteral("User Is Virtual Employee. Access Denied")};
    if (permissions.verdict == Permissions::Verdict::Denied)
        throw Stop{QStringLiteral("Access Denied")};
    // Both are read now, because the studio and user they look at are replaced below.
    const bool isFirst = application.isNobody();
    const bool isOtherStudio = studio->studioName != application.studio->studioName;
    if (isOtherStudio && mayLeave) {
        const bool leaves = co_await Called<bool>(mayLeave);
        if (!leaves)
            throw Stop{
                .text = QStringLiteral("You are still logged in to %1.").arg(application.studio->studioName),
                .byUser = true};
    }
    application.overrideAutoLoginB = false;
    const bool hasClosed = application.buildHomeMenu(permissions);
    application.updateStudio(studio);
    if (isFirst) // what was made on this device before anybody logged in goes to the first studio
        co_await moveRecords(QStringLiteral("kestrow"), studio->studioName);
    user->password = password; // what was typed opens this device from now on
    application.updateUser(user);
    tell(QStringLiteral("Authenticated Successfully"), share);
    // The user's file is written only after the studio's succeeded, so a new user isn't saved next
    // to a studio that couldn't be.
    if (application.writeDataObject(studio, application.getStudioFile()))
        application.writeDataObject(user, application.getUserFile());
    emit loggedIn(isOtherStudio, hasClosed);
}

// Waits for the change, so that later steps find the rows under the new name.
Async<> AccountFlow::moveRecords(QString from, QString to) {
    const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, to, from);
    co_await Written(*application.userCache, &BaseDbCache::updateStudioID, item);
}

// Must run before the studio is stored, or the look-up would find it and no backup would be noted
// as due.
Async<> AccountFlow::noteMissingBackup(StudioPtr studio) {
    const auto read = [&](auto callback) {
        application.studioCache->getItemByID(studio, studio->studioID, callback);
    };
    const QList<StudioPtr> known = co_await Asked<QList<StudioPtr>>(read);
    if (known.isEmpty())
        TimeStamps(studio->studioID).write(device().now(), TimeStamps::BackupDue);
}

Async<> AccountFlow::storeStudio() {
    return store(*application.studioCache, application.studio);
}

Async<> AccountFlow::storeLogin() {
    // Held here because the application's user may be replaced while the writes are awaited.
    const UserPtr user = application.user;
    co_await storeStudio();
    // A role without a valid ID has no row of its own to store.
    if (user->role->roleID > 0)
        co_await store(*application.roleDbCache, user->role.get());
    co_await store(*application.userCache, user);
}

// Swallows database faults only; anything else still ends the flow.
Async<> AccountFlow::tryToStoreLogin() {
    try {
        co_await storeLogin();
    } catch (const Fault &) {
    }
}

Async<> AccountFlow::readAgain() {
    // Lives in the coroutine's frame, and so until the answer has come.
    SettingsDbCache cache(application.dbConn, application.studio);
    const auto read = [&](auto callback) { cache.getData(application.studio, callback); };
    const QList<SettingsPtr> rows = co_await Asked<QList<SettingsPtr>>(read);
    // Without a row, default settings apply. They must be in place before the variables are
    // loaded.
    application.settings.use(rows.isEmpty() ? std::make_shared<Settings>() : rows.first());
    application.loadMemoryVariables();
}

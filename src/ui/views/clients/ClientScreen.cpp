/*
 * Keeps the client that a details screen shows and sends edited copies of it to the user cache.
 * setUser() swaps the client, while the rekeyed signal updates it in place; both end in
 * clientChanged, from which the properties are read anew. store() passes the copy and the client
 * as it was read to m_saving, and the result reaches the container before the screen.
 */
#include "ui/views/clients/ClientScreen.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "ui/Shell.h"
#include "ui/views/clients/SVNClients.h"

#include <QJsonObject>

namespace {

template <class Inner>
void putFirst(QList<std::shared_ptr<Inner>> &list, const QList<std::shared_ptr<Inner>> &shown) {
    // Compares pointers, not contents, so an entry that is already listed moves to the front
    // instead of being doubled: {x, home} with {cell, home, work} becomes {cell, home, work, x}.
    list.removeIf([&](const std::shared_ptr<Inner> &entry) { return shown.contains(entry); });
    list = shown + list;
}

} // namespace

ClientScreen::ClientScreen(SVNClients &container, const UserPtr &user)
    : m_container(container)
    , m_user(user) {
    m_saving.popUps = &container.shell.popUps;
    const SqlConnection *database = container.shell.application.dbConn.get();
    connect(database, &SqlConnection::rekeyed, this, [this](const QByteArray &kind, int localID, int id) {
        if (m_user)
            m_user->follow(kind, localID, id);
        emit clientChanged();
    });
}

QVariantMap ClientScreen::client() const {
    return m_user ? m_user->toSaved().toVariantMap() : QVariantMap();
}

void ClientScreen::setUser(const UserPtr &user) {
    // A newer copy of client 7 in place of client 7 keeps the saving state; client 9 or none drops
    // it.
    if (!m_user || !user || m_user->userID != user->userID)
        m_saving.forget();
    m_user = user;
    emit clientChanged();
}

void ClientScreen::listPhones(User &edited) {
    edited.cellPhone->type = QStringLiteral("Cell Phone");
    edited.homePhone->type = QStringLiteral("Home Phone");
    edited.workPhone->type = QStringLiteral("Work Phone");
    putFirst(edited.phones, {edited.cellPhone, edited.homePhone, edited.workPhone});
}

void ClientScreen::listAddress(User &edited) {
    edited.homeAddress->addressType = QStringLiteral("Home Address");
    putFirst(edited.addresses, {edited.homeAddress});
}

void ClientScreen::store(const UserPtr &edited, const UserPtr &shown,
                         std::function<void(const UserPtr &)> stored) {
    // The save may end after this screen is gone: the container still gets the result, but
    // `stored` is then skipped.
    const QPointer<ClientScreen> screen(this);
    SVNClients *container = &m_container;
    const auto done = [screen, container, stored = std::move(stored)](const RecordPtr &record) {
        const auto user = std::static_pointer_cast<User>(record);
        container->showStored(user);
        if (screen)
            stored(user);
    };
    m_saving.save(*container->shell.application.userCache, edited, shown, {container, done},
                  QStringLiteral("What you changed is still here."));
}

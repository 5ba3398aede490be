#pragma once

#include "records/addressbook/User.h"
#include "ui/Saving.h"
#include "ui/navigation/View.h"

class SVNClients;

// Base of the screens in the details pane: the client that they show, and how they store it. None of them
// changes the client itself: each hands an edited copy to save().
class ClientScreen : public View {
    Q_OBJECT
    Q_PROPERTY(QVariantMap client READ client NOTIFY clientChanged)
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)

public:
    bool isEdited() const override { return true; }
    const UserPtr &user() const { return m_user; }
    // The client's fields, by their names.
    QVariantMap client() const;

signals:
    void clientChanged();

protected:
    ClientScreen(SVNClients &container, const UserPtr &user);

    void setUser(const UserPtr &user);
    // Puts the phones and the address that the forms show into the lists that are stored. The others stay
    // there.
    static void listPhones(User &edited);
    static void listAddress(User &edited);

    // Stores an edited copy. `stored` gets it as it is stored now, if this screen is still there.
    void save(
        const UserPtr &edited, std::function<void(const UserPtr &)> stored = [](const UserPtr &) {}) {
        store(edited, m_user, std::move(stored));
    }
    // Stores an edited copy of another person, who was read as `shown`.
    void store(const UserPtr &edited, const UserPtr &shown, std::function<void(const UserPtr &)> stored);

    SVNClients &m_container;
    Saving m_saving;

private:
    Saving *savingObject() { return &m_saving; }

    UserPtr m_user;
};

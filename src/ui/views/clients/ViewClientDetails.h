#pragma once

#include "ui/views/clients/ClientScreen.h"

#include <QVariantList>

// The details pane: one client in full, and what can be done with it.
class ViewClientDetails : public ClientScreen {
    Q_OBJECT
    Q_PROPERTY(bool hasClient READ hasClient NOTIFY clientChanged)
    Q_PROPERTY(QString name READ name NOTIFY clientChanged)
    Q_PROPERTY(QString cityLabel READ cityLabel NOTIFY clientChanged)
    Q_PROPERTY(QVariantList dates READ dates NOTIFY clientChanged)
    Q_PROPERTY(QVariantList relations READ relations NOTIFY clientChanged)
    Q_PROPERTY(QString tagsLabel READ tagsLabel NOTIFY clientChanged)
    Q_PROPERTY(QString organizationsLabel READ organizationsLabel NOTIFY clientChanged)

public:
    explicit ViewClientDetails(SVNClients &container);

    QString qml() const override { return QStringLiteral("views/clients/ViewClientDetails.qml"); }
    bool isEdited() const override { return false; }
    // Shows this client; a null pointer changes nothing.
    void setupViewClientDetails(const UserPtr &user);

    bool hasClient() const { return user() != nullptr; }
    QString name() const;
    QString cityLabel() const;
    // Maps of "label" and "text", in the order of their labels or names.
    QVariantList dates() const;
    QVariantList relations() const;
    QString tagsLabel() const;
    QString organizationsLabel() const;

    Q_INVOKABLE void showList();
    Q_INVOKABLE void createNew();
    Q_INVOKABLE void edit();
    Q_INVOKABLE void addPhoto();
    Q_INVOKABLE void editDates();
    Q_INVOKABLE void editRelationships();
    Q_INVOKABLE void editTags();
    Q_INVOKABLE void editOrganizations();
    // Calls ("tel"), texts ("sms") or writes an e-mail ("mailto").
    Q_INVOKABLE void reach(const QString &scheme, const QString &address);
    // Deletes the client, after asking the user.
    Q_INVOKABLE void remove();

protected:
    // Somebody else may have changed the client, or deleted it.
    void read() override;
    void uncovered(const RecordPtr &handedBack) override;

private:
    template <class Screen>
    void open();
    template <class Item, class Link>
    void pick(const QString &title, const QList<std::shared_ptr<Item>> &offered,
              QList<std::shared_ptr<Link>> User::*links, int Link::*itemID,
              std::function<std::shared_ptr<Link>(const Item &, const User &)> makeLink);
    void deleteClient();
};

#pragma once

#include "ui/views/clients/ClientScreen.h"

#include <QStringList>
#include <QVariantList>

class RelationshipTypeDbCache;
struct RelationshipType;
struct UserRelationshipType;

// The form of a person to whom a client is related: somebody new, who becomes a client, too, or somebody
// known.
class AddRelationship : public ClientScreen {
    Q_OBJECT
    Q_PROPERTY(QVariantList fields READ fields NOTIFY personChanged)
    Q_PROPERTY(QStringList types READ types NOTIFY typesChanged)
    Q_PROPERTY(QString noTypes MEMBER m_noTypes NOTIFY typesChanged) // what stands there without any
    Q_PROPERTY(int typeIndex MEMBER m_typeIndex NOTIFY typesChanged)
    Q_PROPERTY(bool canSave READ canSave NOTIFY personChanged)

public:
    // Without a relation, a new one is made.
    AddRelationship(SVNClients &container, const UserPtr &client,
                    const std::shared_ptr<UserRelationshipType> &relation = {});
    ~AddRelationship() override;

    QString qml() const override { return QStringLiteral("views/clients/AddRelationship.qml"); }
    QString title() const override;
    QVariantList fields() const;
    QStringList types() const;
    // False until the person and the types have been read. A new relationship needs a type, else nobody sees
    // it.
    bool canSave() const { return m_person && m_typesRead && (m_relation || !m_types.isEmpty()); }

    // Stores what was typed, one text per field.
    Q_INVOKABLE void save(const QStringList &texts);

signals:
    void personChanged();
    void typesChanged();

private:
    void readTypes();
    void readPerson();
    void relate();
    void finish();

    const std::shared_ptr<UserRelationshipType> m_relation;
    const std::unique_ptr<RelationshipTypeDbCache> m_cache;
    QList<std::shared_ptr<RelationshipType>> m_types;
    QString m_noTypes;
    bool m_typesRead = false;
    int m_typeIndex = 0;
    UserPtr m_person; // as stored; when relating a new person fails, the next try finds them here
};

#pragma once

#include "ui/views/clients/ClientScreen.h"

#include <QStringList>
#include <QVariantList>

// The form in which a client is created or changed.
class EditClientDetails : public ClientScreen {
    Q_OBJECT
    Q_PROPERTY(QVariantList fields READ fields CONSTANT)

public:
    EditClientDetails(SVNClients &container, const UserPtr &user)
        : ClientScreen(container, user) {}

    QString qml() const override { return QStringLiteral("controls/TextForm.qml"); }
    QString title() const override;
    QVariantList fields() const;

    // Stores what was typed, one text per field.
    Q_INVOKABLE void save(const QStringList &texts);
};

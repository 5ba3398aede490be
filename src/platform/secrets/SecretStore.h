#pragma once

#include <QHash>
#include <QObject>
#include <QString>

#include <functional>

// Keeps secrets in the platform's keychain and never in a plain file. Where no keychain runs, a secret lives
// as long as the store.
class SecretStore {
public:
    // The keychain files the secrets under the service's name. Without a name it isn't asked at all.
    explicit SecretStore(const QString &service = {})
        : m_service(service) {}

    // An empty secret removes what was kept.
    void write(const QString &name, const QString &secret);
    // Calls back later, with "" when there is no such secret; the platform may ask the user first. Doesn't
    // call when the asker has been deleted by then.
    void read(const QString &name, QObject *asker, std::function<void(const QString &)> answer);

private:
    const QString m_service;
    QHash<QString, QString> m_written; // by this store
};

/*
 * Passes secrets to keychain jobs and remembers in m_written what this store wrote. read() prefers
 * that memory and asks the keychain only for other names. Both ways answer later through the main
 * loop.
 */
#include "platform/secrets/SecretStore.h"

#include <qt6keychain/keychain.h>

namespace {

// A job runs on the main loop, after those started before it, and deletes itself.
void start(QKeychain::Job *job, const QString &name) {
    job->setKey(name);
    // Without a keychain the job fails, rather than storing the secret unencrypted.
    job->setInsecureFallback(false);
    job->start();
}

} // namespace

void SecretStore::write(const QString &name, const QString &secret) {
    // Remembered first, so that a read() right after gets the new value while the job is still
    // pending. A removed secret stays here as an empty one.
    m_written.insert(name, secret);
    if (m_service.isEmpty())
        return;
    if (secret.isEmpty()) {
        start(new QKeychain::DeletePasswordJob(m_service), name);
        return;
    }
    auto *const job = new QKeychain::WritePasswordJob(m_service);
    job->setTextData(secret);
    start(job, name);
}

void SecretStore::read(const QString &name, QObject *asker, std::function<void(const QString &)> answer) {
    if (m_service.isEmpty() || m_written.contains(name)) {
        // Queued, so that the answer doesn't come before read() has returned.
        QMetaObject::invokeMethod(
            asker, [answer = std::move(answer), secret = m_written.value(name)] { answer(secret); },
            Qt::QueuedConnection);
        return;
    }
    auto *const job = new QKeychain::ReadPasswordJob(m_service);
    QObject::connect(job, &QKeychain::Job::finished, asker, [job, answer = std::move(answer)] {
        // A refusal or another fault looks the same as a missing secret.
        answer(job->error() ? QString() : job->textData());
    });
    start(job, name);
}

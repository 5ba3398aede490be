/*
 * Follows one network reply until it ends and turns the outcome into a message, "" for success.
 * While the reply runs, take() moves arriving content into the target; when it has finished, the
 * waiting flow resumes and await_resume() judges the result. The object owns the reply and ends it
 * on destruction. After a message, the target may hold part of a file or a wrong page.
 */
#include "platform/http/Transfer.h"

Transfer::Transfer(QNetworkReply *reply, Progress progress, QIODevice *target)
    : m_reply(reply)
    , m_target(target) {
    if (progress)
        for (const auto signal : {&QNetworkReply::downloadProgress, &QNetworkReply::uploadProgress})
            QObject::connect(reply, signal, reply, [=](qint64 done, qint64 total) {
                // Qt gives -1 for an unknown total, so callers get only totals they can divide by.
                if (total > 0)
                    progress(done, total);
            });
    if (target)
        QObject::connect(reply, &QNetworkReply::readyRead, reply, [this] { take(); });
}

Transfer::~Transfer() {
    // Disconnected first, since abort() emits signals and their handlers use this object.
    m_reply->disconnect();
    m_reply->abort();
    m_reply->deleteLater();
}

void Transfer::take() {
    const QByteArray piece = m_reply->readAll();
    if (m_target->write(piece) == piece.size())
        return;
    // Set before abort(), which makes the reply report an error too; await_resume() looks at this
    // first and so names the real cause.
    m_isFull = true;
    m_reply->abort();
}

void Transfer::await_suspend(std::coroutine_handle<> waiting) {
    // Later, since the flow may delete the network manager, and with it the reply, which is still at work.
    QObject::connect(
        m_reply, &QNetworkReply::finished, &m_life, [waiting] { waiting.resume(); }, Qt::QueuedConnection);
}

QString Transfer::await_resume() {
    if (m_isFull)
        return QStringLiteral("This device has no free space left.");
    if (m_reply->error() == QNetworkReply::ContentNotFoundError)
        return QStringLiteral("The online storage has no such file.");
    // A status such as 403 means that the store answered. Without any answer the attribute is
    // empty and counts as 0.
    if (m_reply->error() != QNetworkReply::NoError)
        return m_reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt() >= 400
                   ? QStringLiteral("The online storage refuses this.")
                   : QStringLiteral("The online storage can't be reached, or the connection broke off.");
    // A login page of a network can arrive as a success, so only its type gives it away.
    if (m_reply->header(QNetworkRequest::ContentTypeHeader).toString().startsWith(QLatin1String("text/html")))
        return QStringLiteral("The online storage can't be reached: does this network want you to log in?");
    // Fetches what is still unread. This write can fail as well, hence the second look at
    // m_isFull.
    if (m_target)
        take();
    return m_isFull ? QStringLiteral("This device has no free space left.") : QString();
}

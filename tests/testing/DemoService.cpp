/*
 * Starts the service as a child process, learns its address from what it prints, and then speaks
 * HTTP with it; get and post wait for the reply in answerTo, so a test sees them as plain calls.
 */
#include "testing/DemoService.h"

#include <QEventLoop>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QRegularExpression>

#include <csignal>

#include <sys/prctl.h>

namespace {

// The reply belongs to the caller's network manager, which must outlive this call. An error, also
// an HTTP status such as 404, ends the whole process.
QString answerTo(QNetworkReply *reply) {
    QEventLoop loop;
    QObject::connect(reply, &QNetworkReply::finished, &loop, &QEventLoop::quit);
    loop.exec();
    if (reply->error() != QNetworkReply::NoError)
        qFatal("%s", qPrintable(reply->errorString()));
    return QString::fromUtf8(reply->readAll());
}

} // namespace

DemoService::DemoService() {
    // It ends with the test, however that ends.
    m_process.setChildProcessModifier([] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
    m_process.setProcessChannelMode(QProcess::MergedChannels);
    m_process.start(KESTROW_DEMO "/serve", {m_folder.path(), "0"});
    QString said;
    static const QRegularExpression address("http://[0-9.]+:[0-9]+");
    while (m_address.isEmpty() && m_process.waitForReadyRead(10000)) {
        said += QString::fromUtf8(m_process.readAll());
        m_address = address.match(said).captured();
    }
    if (m_address.isEmpty())
        qFatal("The demo's service has not started: %s", qPrintable(said));
}

DemoService::~DemoService() {
    m_process.terminate();
    // Waits, so that m_folder, destroyed after the process, isn't removed while the service is
    // still ending.
    m_process.waitForFinished();
}

QString DemoService::get(const QString &wish) const {
    QNetworkAccessManager network;
    return answerTo(network.get(QNetworkRequest(m_address + "/demo/" + wish)));
}

QString DemoService::post(const QString &wish, const QString &content) const {
    QNetworkAccessManager network;
    QNetworkRequest request(m_address + "/demo/" + wish);
    request.setHeader(QNetworkRequest::ContentTypeHeader, "text/xml");
    return answerTo(network.post(request, content.toUtf8()));
}

#include "testing/DemoService.h"

#include "testing/Database.h"

#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QRegularExpression>

#include <gtest/gtest.h>

#include <csignal>

#include <sys/prctl.h>

namespace {

QString answerTo(QNetworkReply *reply) {
    EXPECT_TRUE(waitFor([&] { return reply->isFinished(); }));
    EXPECT_EQ(reply->error(), QNetworkReply::NoError) << reply->errorString().toStdString();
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
    EXPECT_FALSE(m_address.isEmpty()) << said.toStdString();
}

DemoService::~DemoService() {
    m_process.terminate();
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

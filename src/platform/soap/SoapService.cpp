#include "platform/soap/SoapService.h"

#include "platform/async/Emitted.h"
#include "platform/soap/SoapFault.h"

#include <QNetworkReply>

namespace {

// The body of a call. It can't be read again: the network library would otherwise repeat a call whose
// connection has closed without an answer, and the service would do it twice.
class SentOnce : public QIODevice {
public:
    SentOnce(QByteArray content, QNetworkRequest &request)
        : m_content(std::move(content)) {
        request.setHeader(QNetworkRequest::ContentLengthHeader, m_content.size());
        request.setAttribute(QNetworkRequest::DoNotBufferUploadDataAttribute, true);
        open(ReadOnly | Unbuffered);
    }

    bool isSequential() const override { return true; }
    bool reset() override { return false; }
    bool atEnd() const override { return m_sent == m_content.size(); }
    qint64 bytesAvailable() const override { return m_content.size() - m_sent; }

protected:
    qint64 readData(char *data, qint64 most) override {
        const qint64 size = std::min<qint64>(most, bytesAvailable());
        std::copy_n(m_content.constData() + m_sent, size, data);
        m_sent += size;
        return size > 0 || most == 0 ? size : -1;
    }
    qint64 writeData(const char *, qint64) override { return -1; }

private:
    const QByteArray m_content;
    qint64 m_sent = 0;
};

// Aborts a request when its owner lets go of it.
struct End {
    void operator()(QNetworkReply *reply) const {
        reply->disconnect();
        reply->abort();
        reply->deleteLater();
    }
};

// The whole answer to a request.
Async<QByteArray> answerTo(std::unique_ptr<QNetworkReply, End> reply, std::chrono::milliseconds patience) {
    const bool came = co_await Emitted(reply.get(), &QNetworkReply::finished, patience);
    if (!came)
        throw SoapFault(QStringLiteral("The online service doesn't answer"));
    const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (status >= 300 && status < 400)
        throw SoapFault(QStringLiteral("The online service can't be reached from this network"));
    // The library's errors for a closed connection over which it would send the request again.
    if (reply->error() == QNetworkReply::ContentReSendError ||
        reply->error() == QNetworkReply::RemoteHostClosedError)
        throw SoapFault(QStringLiteral("The connection to the online service broke off"),
                        SoapFault::BrokeOff);
    QByteArray answer = reply->readAll();
    // A refusal is told in the body of an answer with an error status.
    if (status >= 400 && answer.isEmpty()) { // the library's text would tell the address, with its password
        const QString reason = reply->attribute(QNetworkRequest::HttpReasonPhraseAttribute).toString();
        throw SoapFault(
            QStringLiteral("The online service refuses this: %1 %2").arg(status).arg(reason).trimmed());
    }
    if (status < 400 && reply->error() != QNetworkReply::NoError)
        throw SoapFault(QStringLiteral("The online service can't be reached: ") + reply->errorString());
    co_return answer;
}

} // namespace

Async<> SoapService::load(std::chrono::milliseconds patience) {
    std::unique_ptr<QNetworkReply, End> reply(m_network.get(QNetworkRequest(m_address)));
    QByteArray answer = co_await answerTo(std::move(reply), patience);
    m_description = SoapDescription::read(XmlDocument::parse(std::move(answer)), m_address);
}

Async<QString> SoapService::call(QString operation, SoapArguments arguments,
                                 std::chrono::milliseconds patience) {
    QNetworkRequest request(m_description->endpoint);
    request.setHeader(QNetworkRequest::ContentTypeHeader, QStringLiteral("text/xml; charset=utf-8"));
    request.setRawHeader("SOAPAction", m_description->action(operation));
    // No redirects: records go only to the address in the service's description.
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    auto *const body = new SentOnce(m_description->request(operation, arguments), request);
    std::unique_ptr<QNetworkReply, End> reply(m_network.post(request, body));
    body->setParent(reply.get());
    QByteArray answer = co_await answerTo(std::move(reply), patience);
    co_return SoapDescription::result(std::move(answer));
}

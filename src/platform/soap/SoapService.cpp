#include "platform/soap/SoapService.h"

#include "platform/soap/SoapFault.h"

#include <QNetworkReply>
#include <QTimer>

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

// Waits for the whole answer to a request.
class Reply {
public:
    Reply(QNetworkReply *reply, std::chrono::milliseconds patience)
        : m_reply(reply)
        , m_patience(patience) {}
    ~Reply() {
        m_reply->disconnect();
        m_reply->abort();
        m_reply->deleteLater();
    }

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiting) {
        QObject::connect(m_reply, &QNetworkReply::finished, &m_deadline, [waiting] { waiting.resume(); });
        m_deadline.setSingleShot(true);
        m_deadline.callOnTimeout([this] {
            m_isLate = true;
            m_reply->abort();
        });
        m_deadline.start(m_patience);
    }
    QByteArray await_resume() {
        const int status = m_reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
        const QNetworkReply::NetworkError error = m_reply->error();
        if (m_isLate)
            throw SoapFault(QStringLiteral("The online service doesn't answer"));
        if (status >= 300 && status < 400)
            throw SoapFault(QStringLiteral("The online service can't be reached from this network"));
        if (error == QNetworkReply::ContentReSendError)
            throw SoapFault(QStringLiteral("The connection to the online service broke off"));
        const QByteArray answer = m_reply->readAll();
        // A refusal is told in the body of an answer with an error status.
        const bool mayTellMore = status >= 400 && !answer.isEmpty();
        if (error != QNetworkReply::NoError && !mayTellMore)
            throw SoapFault(QStringLiteral("The online service can't be reached: ") + m_reply->errorString());
        return answer;
    }

private:
    QNetworkReply *const m_reply;
    const std::chrono::milliseconds m_patience;
    QTimer m_deadline;
    bool m_isLate = false;
};

} // namespace

Async<> SoapService::load(std::chrono::milliseconds patience) {
    Reply reply(m_network.get(QNetworkRequest(m_address)), patience);
    QByteArray answer = co_await reply;
    m_description = SoapDescription::read(XmlDocument::parse(std::move(answer)), m_address);
}

Async<QString> SoapService::call(QString operation, SoapArguments arguments,
                                 std::chrono::milliseconds patience) {
    QNetworkRequest request(m_description->endpoint);
    request.setHeader(QNetworkRequest::ContentTypeHeader, QStringLiteral("text/xml; charset=utf-8"));
    request.setRawHeader("SOAPAction", m_description->action(operation));
    // Another place than the one that was described gets no records.
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    auto *const body = new SentOnce(m_description->request(operation, arguments), request);
    QNetworkReply *const sent = m_network.post(request, body);
    body->setParent(sent);
    Reply reply(sent, patience);
    QByteArray answer = co_await reply;
    co_return SoapDescription::result(std::move(answer));
}

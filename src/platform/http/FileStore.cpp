/*
 * Computes a request's signature and adds it as the Authorization header. It first sets the host,
 * content hash and time headers, so that they are signed too. Then it writes the request down in
 * one fixed form, hashes that, and signs the hash with a key derived from the secret. The store
 * repeats the steps, so a signed header mustn't change afterwards.
 */
#include "platform/http/FileStore.h"

#include <QCryptographicHash>
#include <QMap>
#include <QMessageAuthenticationCode>
#include <QUrl>

void sign(QNetworkRequest &request, const QByteArray &method, const QByteArray &contentHash,
          const FileStoreKeys &keys, const QByteArray &region) {
    const QByteArray time =
        QDateTime::fromMSecsSinceEpoch(keys.timestamp, Qt::UTC).toString(u"yyyyMMdd'T'HHmmss'Z'").toLatin1();
    // A timestamp of 0 gives the time 19700101T000000Z and the scope
    // 19700101/us-east-1/s3/aws4_request.
    const QByteArray scope = time.left(8) + '/' + region + "/s3/aws4_request";
    const QUrl url = request.url();
    request.setRawHeader("Host", url.authority().toLatin1());
    request.setRawHeader("x-amz-content-sha256", contentHash);
    request.setRawHeader("x-amz-date", time);

    QMap<QByteArray, QByteArray> headers; // in the order of their names
    for (const QByteArray &name : request.rawHeaderList())
        headers.insert(name.toLower(), request.rawHeader(name).trimmed());
    const QByteArray signedNames = headers.keys().join(';');
    QByteArray lines;
    for (auto header = headers.cbegin(); header != headers.cend(); ++header)
        lines += header.key() + ':' + header.value() + '\n';
    // Decoded and encoded anew, so that each character has one spelling: "/a b/c+d.jpg" becomes
    // "/a%20b/c%2Bd.jpg". The slashes stay.
    const QByteArray path = QUrl::toPercentEncoding(url.path(QUrl::FullyDecoded), "/");
    // The empty third item stands for the query, so the URL must have none. The lines end with a
    // break of their own, which yields the blank line the format wants after the headers.
    const QByteArray called = QByteArrayList{method, path, "", lines, signedNames, contentHash}.join('\n');

    const auto mac = [](const QByteArray &key, const QByteArray &text) {
        return QMessageAuthenticationCode::hash(text, key, QCryptographicHash::Sha256);
    };
    QByteArray key = "AWS4" + keys.second.toUtf8();
    // Each result is the key for the next part, which ties the final key to one day, region and
    // service.
    for (const QByteArray &part : {time.left(8), region, QByteArray("s3"), QByteArray("aws4_request")})
        key = mac(key, part);
    const QByteArray hash = QCryptographicHash::hash(called, QCryptographicHash::Sha256).toHex();
    const QByteArray signature =
        mac(key, QByteArrayList{"AWS4-HMAC-SHA256", time, scope, hash}.join('\n')).toHex();
    request.setRawHeader("Authorization", "AWS4-HMAC-SHA256 Credential=" + keys.first.toUtf8() + '/' + scope +
                                              ",SignedHeaders=" + signedNames + ",Signature=" + signature);
}

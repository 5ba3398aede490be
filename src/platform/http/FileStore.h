#pragma once

#include <QDateTime>
#include <QNetworkRequest>

// The keys of an S3-style file store. They live in memory only.
struct FileStoreKeys {
    QString first;        // names the key
    QString second;       // the secret
    qint64 timestamp = 0; // the service's time, which the store checks
};

// Signs the request with the store's keys (signature version 4), with every header that it has by then.
void sign(QNetworkRequest &request, const QByteArray &method, const QByteArray &contentHash,
          const FileStoreKeys &keys, const QByteArray &region = "us-east-1");

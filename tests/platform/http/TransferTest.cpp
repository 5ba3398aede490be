#include "platform/http/Transfer.h"
#include "platform/async/WorkLine.h"
#include "testing/Database.h"

#include <QFile>
#include <QNetworkAccessManager>
#include <QTcpServer>
#include <QTcpSocket>

#include <gtest/gtest.h>

// The flow owns the network manager, as the app's flows do, and ends with the transfer.
TEST(TransferTest, WhatBreaksOffEndsInItsSentence) {
    QTcpServer server; // says how much will come, and sends less
    ASSERT_TRUE(server.listen(QHostAddress::LocalHost));
    QObject::connect(&server, &QTcpServer::newConnection, &server, [&] {
        server.nextPendingConnection()->write("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nsome");
    });
    const QString address = QStringLiteral("http://127.0.0.1:%1/backup").arg(server.serverPort());

    const struct {
        const char *target, *trouble;
    } cases[]{{"/dev/null", "The online storage can't be reached, or the connection broke off."},
              {"/dev/full", "This device has no free space left."}};
    for (const auto &[target, trouble] : cases) {
        SCOPED_TRACE(target);
        QString said;
        WorkLine line;
        line.add([&]() -> Async<> {
            QNetworkAccessManager network;
            QNetworkRequest request{QUrl(address)};
            request.setTransferTimeout(200);
            QFile file(QString::fromLatin1(target));
            file.open(QIODevice::WriteOnly | QIODevice::Unbuffered);
            Transfer transfer(network.get(request), {}, &file);
            said = co_await transfer;
        });
        EXPECT_TRUE(waitFor([&] { return !line.isBusy(); }));
        EXPECT_EQ(said, trouble);
    }
}

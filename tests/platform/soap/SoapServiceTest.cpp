#include "platform/soap/SoapService.h"
#include "platform/async/WorkLine.h"
#include "platform/soap/SoapFault.h"
#include "testing/Database.h"
#include "testing/DemoService.h"

#include <QTcpServer>
#include <QTcpSocket>

#include <gtest/gtest.h>

using namespace std::chrono_literals;

namespace {

// A service with one operation, at that address.
QString described(const QString &endpoint) {
    return QString("<w:definitions xmlns:w='w' xmlns:s='s'><w:portType name='P'><w:operation name='do'/>"
                   "</w:portType><w:binding name='B' type='t:P'><s:binding style='rpc'/>"
                   "<w:operation name='do'/></w:binding><w:service><w:port binding='t:B'>"
                   "<s:address location='%1'/></w:port></w:service></w:definitions>")
        .arg(endpoint);
}

struct SoapServiceTest : testing::Test {
    DemoService demo;
    QNetworkAccessManager network;

    // What one call answers, or why it has no answer.
    QString call(SoapService &service, const QString &operation, const SoapArguments &arguments = {},
                 std::chrono::milliseconds patience = 10s) {
        std::optional<QString> outcome;
        WorkLine line;
        QString answer;
        line.add(
            [&]() -> Async<> {
                if (!service.isReady())
                    co_await service.load(10s);
                answer = co_await service.call(operation, arguments, patience);
            },
            [&](std::exception_ptr fault) {
                try {
                    if (fault)
                        std::rethrow_exception(fault);
                    outcome = answer;
                } catch (const SoapFault &fault) {
                    outcome = fault.text();
                }
            });
        EXPECT_TRUE(waitFor([&] { return outcome.has_value(); }));
        return outcome.value_or("");
    }
};

} // namespace

// Both forms of description: in the one, wrong names of arguments go unnoticed, in the other they fail.
TEST_F(SoapServiceTest, TextsArriveAsTheyAre) {
    for (const QString habits : {"", "/document"}) {
        SoapService users(network, demo.address(habits) + "/api/20130703/UserDAO.php?wsdl");
        const QString notes = "Fish &amp; \"chips\" &lt;b&gt; Müller 😀";
        const QString answer = call(
            users, "create", {1, QString("<User><userID>-2</userID><notes>%1</notes></User>").arg(notes)});
        EXPECT_TRUE(answer.contains("<code>0</code>")) << answer.toStdString();
        EXPECT_TRUE(demo.get("records?studio=1&kind=User").contains("<notes>Fish &amp; \"chips\" &lt;b&gt;"))
            << answer.toStdString();
        EXPECT_TRUE(call(users, "getPagedAfterTimestamp", {1, 1, 0, 1}).contains("<notes>Fish &amp;"));
    }
}

TEST_F(SoapServiceTest, MarkupTravelsAsMarkup) {
    for (const QString habits : {"", "/document"}) {
        SoapService timeCards(network, demo.address(habits) + "/api/20130703/TimeCardDAO.php?wsdl");
        const QString answer =
            call(timeCards, "create",
                 {1, SoapArgument::markup("<TimeCard><userID>7</userID><notes>a &lt; b</notes></TimeCard>")});
        EXPECT_TRUE(answer.contains("<notes>a &lt; b</notes>")) << answer.toStdString();
    }
}

TEST_F(SoapServiceTest, EveryRequestEndsAndSaysWhy) {
    SoapService service(network, demo.address() + "/api/20130703/Util.php?wsdl");
    const struct {
        const char *trouble, *text;
    } cases[] = {
        {"fault", "The online service reports: The service is being looked after"},
        {"cut", "The connection to the online service broke off"},
        {"lost", "The connection to the online service broke off"},
        {"garbage", "The online service's answer can't be read"},
        {"moved", "The online service can't be reached from this network"},
    };
    for (const auto &[trouble, text] : cases) {
        demo.post(QString("trouble?times=1&kind=") + trouble);
        EXPECT_EQ(call(service, "getServerTime").left(qstrlen(text)), text) << trouble;
    }
    EXPECT_TRUE(call(service, "getServerTime").contains("<code>0</code>"));
    EXPECT_EQ(call(service, "getWeather"), "The online service doesn't know \"getWeather\"");
    demo.post("trouble?times=1&kind=slow");
    EXPECT_EQ(call(service, "getServerTime", {}, 50ms), "The online service doesn't answer");
    SoapService nowhere(network, QUrl("http://127.0.0.1:1/api/Util.php?wsdl"));
    EXPECT_TRUE(call(nowhere, "getServerTime").startsWith("The online service can't be reached: "));
}

TEST_F(SoapServiceTest, NoMessageTellsThePasswordInTheAddress) {
    QTcpServer server;
    server.listen(QHostAddress::LocalHost);
    QObject::connect(&server, &QTcpServer::newConnection, [&] {
        QTcpSocket *const socket = server.nextPendingConnection();
        QObject::connect(socket, &QTcpSocket::readyRead, [socket] {
            socket->readAll();
            socket->write("HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n");
        });
    });
    SoapService service(network,
                        QUrl(QString("http://ann:secret@127.0.0.1:%1/x?wsdl").arg(server.serverPort())));
    EXPECT_EQ(call(service, "do"), "The online service refuses this: 404 Not Found");
}

// The service may have done what it was asked before the line broke.
TEST_F(SoapServiceTest, ACallWithoutAnAnswerIsNotRepeated) {
    int calls = 0;
    QTcpServer server;
    server.listen(QHostAddress::LocalHost);
    QObject::connect(&server, &QTcpServer::newConnection, [&] {
        QTcpSocket *const socket = server.nextPendingConnection();
        QObject::connect(socket, &QTcpSocket::readyRead, [&, socket] {
            const QByteArray request = socket->readAll();
            if (request.startsWith("GET")) {
                const QByteArray text =
                    described("http://127.0.0.1:" + QString::number(server.serverPort())).toUtf8();
                socket->write("HTTP/1.1 200 OK\r\nContent-Length: " + QByteArray::number(text.size()) +
                              "\r\n\r\n" + text);
            } else if (request.contains("</soap:Envelope>")) {
                ++calls;
                socket->close();
            }
        });
    });
    SoapService service(network, QUrl(QString("http://127.0.0.1:%1/x?wsdl").arg(server.serverPort())));
    EXPECT_EQ(call(service, "do"), "The connection to the online service broke off");
    EXPECT_EQ(calls, 1);
}

TEST(SoapDescriptionTest, WhatWasDescribedSafelyIsCalledSafely) {
    const struct {
        const char *address, *named, *called;
    } cases[] = {
        {"https://a.example/x?wsdl", "http://a.example/x", "https://a.example/x"},
        {"https://a.example/x?wsdl", "http://a.example:80/x", "https://a.example/x"},
        {"https://a.example/x?wsdl", "http://localhost:8013/x", "http://localhost:8013/x"},
        {"http://a.example/x?wsdl", "http://a.example/x", "http://a.example/x"},
    };
    for (const auto &[address, named, called] : cases) {
        const XmlDocument document = XmlDocument::parse(described(named));
        EXPECT_EQ(SoapDescription::read(document, QUrl(address)).endpoint.toString(), called);
    }
    EXPECT_THROW(SoapDescription::read(XmlDocument::parse(QString("<html/>")), QUrl()), SoapFault);
}

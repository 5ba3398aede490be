/*
 * Times the fetching of 10000 tags from a demo service in two ways: through the whole exchange
 * into an empty database, and as plain SOAP requests whose answers are thrown away. Both
 * benchmarks use the one service that demo() fills at its first call, so the difference between
 * their times is what the exchange costs beyond the requests.
 */
#include "dbCache/addressbook/TagDbCache.h"
#include "platform/async/WorkLine.h"
#include "platform/soap/SoapDescription.h"
#include "service/ServerCall.h"
#include "testing/DemoService.h"

#include <QEventLoop>
#include <QFile>
#include <QNetworkReply>

#include <benchmark/benchmark.h>

#include <algorithm>

namespace {

constexpr int Tags = 10000;

const DemoService &demo() {
    static const DemoService demo;
    // The initializer of a local static runs once, so the tags are written a single time however
    // many repetitions call demo().
    static const bool filled = [] {
        QString tags;
        for (int i = 0; i < Tags; ++i)
            tags += QStringLiteral("<Tag><tagID>0</tagID><tagType>Client</tagType><name>Tag %1</name>"
                                   "<description>Clients of the year %1</description></Tag>")
                        .arg(i);
        demo.write(tags);
        return true;
    }();
    Q_UNUSED(filled)
    return demo;
}

// All tags of the studio, one by one, into an empty database.
void down(benchmark::State &state) {
    const auto studio = std::make_shared<Studio>();
    studio->studioID = 1;
    studio->studioName = QStringLiteral("north");
    WebServiceCache service(demo().address(), QStringLiteral("api/20130703"));
    const SyncKind &kind = *std::ranges::find(SyncKind::all(), WebServiceCache::TagWS, &SyncKind::service);
    for (auto _ : state) {
        // Copying the seed and opening the database stay outside the measured time, which goes on
        // just before the call is made.
        state.PauseTiming();
        const QTemporaryDir folder;
        const QString path = folder.filePath(QStringLiteral("Kestrow.s3db"));
        QFile::copy(QStringLiteral(KESTROW_SEED), path);
        // QFile::copy() also copies the permissions, so a read-only seed would give a database
        // that can't be written.
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
        const auto connection = std::make_shared<SqlConnection>();
        TagDbCache cache(connection, studio);
        QEventLoop loop;
        connection->open(path, [&](const SqlAnswer &) { loop.quit(); });
        loop.exec();
        state.ResumeTiming();

        ServerCall call(kind, studio, cache, service);
        WorkLine line;
        bool isWhole = false;
        // isWhole stays false if run() throws, so a failed call also ends in SkipWithError()
        // below.
        line.add([&]() -> Async<> { isWhole = co_await call.run(0); },
                 [&](std::exception_ptr) { loop.quit(); });
        loop.exec();
        if (!isWhole)
            state.SkipWithError("Not all tags came");
    }
}
BENCHMARK(down)->Name("TagsDown/exchange")->Unit(benchmark::kMillisecond)->Iterations(1)->Repetitions(2);

// The same requests, and the answers dropped.
void plain(benchmark::State &state) {
    QNetworkAccessManager network;
    const QUrl address(demo().address() + QStringLiteral("/api/20130703/TagDAO.php"));
    const auto answerTo = [&](QNetworkReply *reply) {
        QEventLoop loop;
        QObject::connect(reply, &QNetworkReply::finished, &loop, &QEventLoop::quit);
        loop.exec();
        // deleteLater() only deletes once an event loop runs again, so the reply can still be read
        // in the next line.
        reply->deleteLater();
        return reply->readAll();
    };
    const QUrl described(address.toString() + QStringLiteral("?wsdl"));
    // The description is fetched once, before the timed loop, so only the requests for tags are
    // measured.
    const SoapDescription service = SoapDescription::read(
        XmlDocument::parse(answerTo(network.get(QNetworkRequest(described)))), described);
    const QString page = QStringLiteral("getDataAfterTimestamp");
    for (auto _ : state)
        for (int start = 0; start < Tags; ++start) {
            QNetworkRequest request(address);
            request.setHeader(QNetworkRequest::ContentTypeHeader, QStringLiteral("text/xml"));
            request.setRawHeader("SOAPAction", service.action(page));
            // answerTo() waits for the answer, so the 10000 requests, with start from 0 to 9999,
            // run strictly one after another.
            answerTo(network.post(request, service.request(page, {1, 1, start, 1})));
        }
}
BENCHMARK(plain)
    ->Name("TagsDown/plain requests")
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1)
    ->Repetitions(2);

} // namespace

/*
 * Fetches the studio's backup, tests it by unpacking, settles what happens to local changes, and
 * only then swaps the database. run() leads through these stages in a fixed order, with
 * download(), mayReplace() and reopened() as the parts it waits for. Slow work runs aside while
 * the coroutine waits for its callback through Called, and the flow shows the progress. The
 * outcome tells the caller how it went; a database that doesn't open again ends the flow with a
 * Stop instead.
 */
#include "sync/SnapshotRestore.h"

#include "app/KestrowMobilePOS.h"
#include "app/Snapshot.h"
#include "dbCache/LocalChanges.h"
#include "platform/async/Aside.h"
#include "platform/async/Called.h"
#include "platform/async/Pause.h"
#include "platform/device/Setting.h"
#include "platform/http/Transfer.h"
#include "sync/SyncChain.h"

#include <QFile>
#include <QNetworkAccessManager>

using namespace std::chrono_literals;

Async<SnapshotRestore::Outcome> SnapshotRestore::run() {
    const QString file = snapshot::download();
    // Common end of the stages that can fail. It leaves m_trouble alone, so trouble() still gives
    // the reason; that is empty if the failure came after the unpacking.
    const auto failed = [this] {
        snapshot::forget();
        m_flow.tell(QStringLiteral("A problem occurred when downloading the ") + m_word.toLower(), 0);
        return NotDownloaded;
    };
    m_flow.tell(QStringLiteral("Downloading ") + m_word, 0);
    m_trouble = co_await download(file);
    if (!m_trouble.isEmpty())
        co_return failed();
    m_flow.tell(m_word + QStringLiteral(" Downloaded"), 0.75);
    const auto check = [&](const auto &done) {
        // Copies the path and the studio's pointer, so that the work holds both itself while it
        // runs aside.
        const auto unpack = [file, studio = m_application.studio] {
            return snapshot::unpackDatabase(file, studio.get());
        };
        aside(&m_flow, unpack, done);
    };
    m_trouble = co_await Called<QString>(check);
    if (!m_trouble.isEmpty())
        co_return failed();
    // Comes after the unpacking, so that the user isn't asked to give up changes for a backup that
    // can't be used.
    const bool mayReplace = co_await this->mayReplace();
    if (!mayReplace) {
        snapshot::forget();
        co_return Kept;
    }

    m_flow.tell(m_word + QStringLiteral(" Download Complete. Restoration In Progress"), 1);
    const auto replace = [&](const auto &done) { m_application.replaceDatabase(file, done); };
    const bool replaced = co_await Called<bool>(replace);
    if (!replaced)
        co_return failed();
    m_flow.tell(QStringLiteral("Extracting ") + m_word, 1);
    co_await Pause(1s);
    const QString extracting = QStringLiteral("Extracting %1... This Can Take Up To 5 Minutes").arg(m_word);
    // The work that runs aside reports here, so the text is queued to the application's thread. By
    // then the flow may be gone, which the QPointer shows by being null.
    const auto progress = [flow = QPointer(&m_flow), extracting](double share) {
        QMetaObject::invokeMethod(
            QCoreApplication::instance(),
            [=] {
                if (flow)
                    flow->tell(extracting, share);
            },
            Qt::QueuedConnection);
    };
    const auto extract = [&](const auto &done) {
        aside(
            &m_flow, [progress] { return snapshot::restore(progress); }, done);
    };
    const bool restored = co_await Called<bool>(extract);
    m_flow.tell(m_word + QStringLiteral(" Restored. Opening Database Connection"), 0.5);
    // The database is opened before a failed extraction is dealt with, so that the application
    // isn't left without a connection in that case.
    const bool opened = co_await reopened();
    if (!opened)
        throw Flow::Stop{QStringLiteral("Restoration Error"), m_application.trouble()};
    if (!restored)
        co_return failed();
    m_flow.tell(QStringLiteral("Restoration Complete"), 1);
    co_return Restored;
}

Async<QString> SnapshotRestore::download(QString file) {
    QNetworkAccessManager network;
    // Account 7 and a studio named A/B give 7_0_A/B.sip. The encoding below turns the slash into
    // %2F, so the name stays a single segment of the path.
    const QString name = QStringLiteral("%1_0_%2.sip")
                             .arg(setting(QStringLiteral("account")), m_application.studio->studioName);
    QNetworkRequest request(QUrl(setting(QStringLiteral("files")) + u'/' + QUrl::toPercentEncoding(name)));
    // Limits silence, not the whole download: Qt gives up after 60 seconds in which no data has
    // moved.
    request.setTransferTimeout(60000);
    QFile target(file);
    if (!target.open(QIODevice::WriteOnly | QIODevice::Unbuffered))
        co_return target.errorString();
    const auto progress = [this](qint64 done, qint64 total) {
        const double share = double(done) / double(total);
        m_flow.tell(QStringLiteral("Downloading %1. %2 Downloaded")
                        .arg(m_word, m_application.settings.percentFormatter(share * 100)),
                    share);
    };
    // Declared last and therefore destroyed first, before the file and the network manager that it
    // works with.
    Transfer transfer(network.get(request), progress, &target);
    const QString trouble = co_await transfer;
    co_return trouble;
}

Async<bool> SnapshotRestore::mayReplace() {
    QString changes = co_await localChanges::describe(m_application.dbConn);
    if (!changes.isEmpty()) {
        SyncChain chain(m_application, m_service, m_flow);
        co_await chain.sendChanges();
        // sendChanges() doesn't say what it had to leave behind, so the changes are described
        // afresh. What is listed now goes into the question.
        changes = co_await localChanges::describe(m_application.dbConn);
    }
    if (changes.isEmpty())
        co_return true;
    const Question question{
        .title = QStringLiteral("Changes On This Device"),
        .text =
            QStringLiteral("This device holds changes that aren't at the online service: %1. If its data is "
                           "replaced now, they are lost.")
                .arg(changes),
        .yes = QStringLiteral("Replace"),
        .no = QStringLiteral("Keep My Data"),
        .destructive = true,
    };
    const bool yes = co_await m_flow.ask(question);
    co_return yes;
}

Async<bool> SnapshotRestore::reopened() {
    // Context of the connection below, which ends with it when this coroutine is through.
    QObject listener;
    const auto open = [&](const auto &done) {
        // Connected before initDatabase() is called, so that a change of state during that call
        // isn't missed. Starting is passed over; another state ends the wait, with true for Ready
        // alone.
        QObject::connect(&m_application, &KestrowMobilePOS::stateChanged, &listener, [this, done] {
            if (m_application.state() != KestrowMobilePOS::Starting)
                done(m_application.state() == KestrowMobilePOS::Ready);
        });
        m_application.initDatabase();
    };
    const bool isReady = co_await Called<bool>(open);
    co_return isReady;
}

/*
 * Uploads files in two stages: the online service first registers a file and gives it an ID, then
 * the bytes go to the file store under a name built from that ID. UploadFlow holds the shared
 * parts, to be called in the order describe(), announce(), upload(). SendToSupport packs a backup
 * and tries its upload several times; PhotoUpload sends a thumbnail once and then enters its
 * address in the client's record. upload() returns its trouble as text, empty for success, so each
 * flow decides what a failure means.
 */
#include "sync/Uploads.h"

#include "app/KestrowMobilePOS.h"
#include "app/Snapshot.h"
#include "dbCache/Asked.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "platform/async/Aside.h"
#include "platform/async/Called.h"
#include "platform/device/Device.h"
#include "platform/device/Setting.h"
#include "platform/http/FileStore.h"
#include "platform/http/Transfer.h"
#include "platform/images/Thumbnail.h"
#include "service/WebServiceCache.h"

#include <QDeadlineTimer>
#include <QDir>
#include <QImageReader>
#include <QMimeDatabase>
#include <QNetworkAccessManager>
#include <QTemporaryDir>

using namespace std::chrono_literals;

namespace {

constexpr int MostRetries = 10;
// Without a sign from the store. The last of a large file may be on its way for minutes.
constexpr std::chrono::milliseconds Patience = 300s;

QString kilobytes(qint64 bytes) {
    // Rounds to the nearest kilobyte: 1535 bytes give 1, 1536 give 2.
    return QString::number((bytes + 512) / 1024);
}

} // namespace

// Removes the marks without a replacement, so My%20Dog©.png becomes MyDog.png. "%20" is last in
// the list, so that one which only forms when a sign before it is removed goes too.
QString UploadFlow::cleanupFileName(QString name) {
    for (const char *unwanted : {"¶", "•", "©", "®", "™", "§", "%20"})
        name.remove(QString::fromUtf8(unwanted));
    return name;
}

PhotoPtr UploadFlow::describe(const QString &path, const QString &name) {
    const auto file = std::make_shared<Photo>();
    file->albumID = Photo::NoAlbum;
    file->photoName = cleanupFileName(name);
    file->photoSource = QUrl::fromLocalFile(path).toString();
    // In kilobytes with a fraction, unlike the rounded progress text: 1536 bytes are 1.5.
    file->size = double(QFileInfo(path).size()) / 1024;
    file->dateUploaded = QString::number(device().now());
    return file;
}

Async<PhotoPtr> UploadFlow::announce(int studioID, PhotoPtr file) {
    const QList<PhotoPtr> announced = co_await service().uploadOnlineFile(studioID, file);
    // An ID of 0 or less counts as a refusal, because upload() needs the ID for the name in the
    // store.
    if (announced.isEmpty() || announced.first()->photoID <= 0)
        throw Stop{QStringLiteral("The online service hasn't accepted the file."),
                   QStringLiteral("Please try again.")};
    co_return announced.first();
}

Async<QString> UploadFlow::upload(QString owner, PhotoPtr file, QString path) {
    // Asked for at each upload, so a repeated attempt signs with data that has just been fetched.
    const ServiceAnswer answer = co_await service().getAWSData();
    const XmlElement data = answer.message().child("AWSData");
    application.setupAmazonS3(xml::text(data.child("first")), xml::text(data.child("second")),
                              xml::text(data.child("timestamp")));
    // Owner 12, ID 345 and Thumbnail.png give 12_345_Thumbnail.png. PhotoUpload builds the same
    // name for the client's record, so the two patterns have to change together.
    const QString name =
        QStringLiteral("%1_%2_%3").arg(owner).arg(file->photoID).arg(cleanupFileName(file->photoName));
    QNetworkRequest request(QUrl(setting(QStringLiteral("files")) + u'/' + QUrl::toPercentEncoding(name)));
    // Goes by the extension of the file that is sent, without looking into it.
    request.setRawHeader(
        "Content-Type",
        QMimeDatabase().mimeTypeForFile(path, QMimeDatabase::MatchExtension).name().toLatin1());
    request.setTransferTimeout(static_cast<int>(Patience.count()));
    // UNSIGNED-PAYLOAD tells the store that the signature doesn't cover the content, so the file
    // needn't be read through for a hash beforehand.
    sign(request, "PUT", "UNSIGNED-PAYLOAD", application.s3);

    QFile source(path);
    if (!source.open(QIODevice::ReadOnly))
        co_return source.errorString();
    const auto progress = [this](qint64 done, qint64 total) {
        tell(QStringLiteral("Uploading %1 kb of %2 kb ").arg(kilobytes(done), kilobytes(total)),
             double(done) / double(total));
    };
    // Declared after the source file, so the manager and the transfer are destroyed while the file
    // they read from still exists.
    QNetworkAccessManager network;
    Transfer transfer(network.put(request, &source), progress);
    const QString trouble = co_await transfer;
    co_return trouble;
}

Async<> SendToSupport::steps() {
    tell(QStringLiteral("Preparing Backup To Be Uploaded"), 0);
    // A name may hold what a file's name can't.
    const QString name = QString(application.studio->studioName).replace(u'/', u'_') + QStringLiteral(".sip");
    const QString path = QDir(KestrowMobilePOS::filePublic()).filePath(name);
    QDir().mkpath(KestrowMobilePOS::filePublic());
    // Packing runs aside, so its progress is queued to the application's thread, where the flow
    // may no longer exist.
    const auto progress = [flow = QPointer(this)](double share) {
        QMetaObject::invokeMethod(
            QCoreApplication::instance(),
            [=] {
                if (flow)
                    flow->tell(QStringLiteral("Processing Backup"), share);
            },
            Qt::QueuedConnection);
    };
    const auto pack = [&](const auto &done) {
        aside(
            this, [=] { return snapshot::pack(path, progress); }, done);
    };
    const QString trouble = co_await Called<QString>(pack);
    if (!trouble.isEmpty())
        throw Stop{QStringLiteral("The backup couldn't be made."), trouble};

    tell(QStringLiteral("Uploading Backup To Support"), 0);
    const QString support = setting(QStringLiteral("account"));
    // Announced once, before the attempts, so that they all write to the same name in the store
    // instead of registering the file anew.
    const PhotoPtr announced = co_await announce(support.toInt(), describe(path, name));
    QString failure;
    // The time runs from before the first attempt. At most 11 attempts are made, and none starts
    // once 299 seconds have passed, so one that waited out the store's silence isn't repeated,
    // while quick failures are.
    const QDeadlineTimer lastTry(Patience - 1s); // a long timer may ring a little early
    for (int attempt = 0; attempt <= MostRetries; ++attempt) {
        failure = co_await upload(support, announced, path);
        if (failure.isEmpty() || lastTry.hasExpired())
            break;
    }
    if (!failure.isEmpty())
        throw Stop{QStringLiteral("The backup couldn't be sent."), failure};
    tell(QStringLiteral("Backup Sent"), 1);
}

PhotoUpload::PhotoUpload(KestrowMobilePOS &application, UserPtr client, const QString &picture)
    : UploadFlow(application)
    , m_client(std::move(client))
    , m_picture(picture) {}

Async<> PhotoUpload::steps() {
    tell(QStringLiteral("Processing Image"), 0.25);
    if (QImageReader reader(m_picture); !reader.canRead())
        throw Stop{QStringLiteral("Image Loading Error"),
                   QStringLiteral("This file isn't a picture that can be read.")};
    // The folder is deleted together with this object, so it has to live until the upload of the
    // thumbnail is through.
    const QTemporaryDir folder;
    const QString small = folder.filePath(QStringLiteral("Thumbnail.png"));
    const auto shrink = [&](const auto &done) {
        const auto work = [small, picture = m_picture] { return thumbnail::of(picture).save(small, "PNG"); };
        aside(this, work, done);
    };
    const bool isSmaller = co_await Called<bool>(shrink);
    const QString path = isSmaller ? small : m_picture; // one that is small already goes as it is

    tell(QStringLiteral("Preparing For Upload"), 0.5);
    const int studioID = application.studio->studioID;
    // The record is named Thumbnail.png even if the original is sent. The extension below comes
    // from the real path, so pony.jpg gives jpg.
    const PhotoPtr file = describe(path, QStringLiteral("Thumbnail.png"));
    file->studioID = QString::number(studioID);
    file->extension = QFileInfo(path).suffix();
    const PhotoPtr announced = co_await announce(studioID, file);
    tell(QStringLiteral("Uploading Thumbnail"), 0.75);
    const QString trouble = co_await upload(QString::number(studioID), announced, path);
    if (!trouble.isEmpty())
        throw Stop{QStringLiteral("The photo couldn't be uploaded."), trouble};
    tell(QStringLiteral("Uploading Complete"), 1);

    // The record changes only after the upload has succeeded, so its image doesn't point to a file
    // that never arrived. The change is made on a copy, because the queue item takes the edited
    // record and the old one side by side.
    const UserPtr edited = m_client->copy();
    edited->image = QStringLiteral("%1/%2_%3_Thumbnail.png")
                        .arg(setting(QStringLiteral("files")))
                        .arg(studioID)
                        .arg(announced->photoID);
    edited->localModifiedOn = device().now();
    const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, edited, m_client);
    co_await Written(*application.userCache, &BaseDbCache::updateItem, item);
    // Taken over after the wait for the write, so an exception there leaves the old record in
    // place.
    m_client = edited;
}

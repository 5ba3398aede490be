/*
 * Carries the app from its saved login to an open database and back to an empty one. start()
 * finishes a pending restore or reads the saved studio and user, then initDatabase() copies the
 * seed if needed and opens the connection, and openDBResult() makes the caches and reports Ready.
 * Whatever swaps the database file goes through closeDB() first, which waits for the caches'
 * writes. Much of this ends in callbacks, so m_state tells which step the app is in, and
 * lookAround() and startAnew() act only when it is Ready.
 */
#include "app/KestrowMobilePOS.h"

#include "app/SavedValue.h"
#include "app/Snapshot.h"
#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/authentication/RoleDbCache.h"
#include "dbCache/calendar/CalendarFilterDbCache.h"
#include "dbCache/calendar/EquipmentDbCache.h"
#include "dbCache/calendar/LocationDbCache.h"
#include "dbCache/calendar/SessionDbCache.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "dbCache/financial/AccountDbCache.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "dbCache/financial/LedgerCategoryDbCache.h"
#include "dbCache/financial/LedgerEntryDbCache.h"
#include "dbCache/financial/LedgerEntryTypeDbCache.h"
#include "dbCache/global/StudioDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/products/ProductListDbCache.h"
#include "dbCache/tasks/TaskDbCache.h"
#include "dbCache/workflow/WorkflowCategoryDbCache.h"
#include "platform/async/Aside.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/sql/SqlFile.h"
#include "platform/text/Numbers.h"

#include <QDir>
#include <QFile>
#include <QHostAddress>
#include <QPointer>
#include <QTemporaryDir>
#include <QUrl>

namespace {

constexpr qint64 DatabaseVersion = 4;
// The name of the entry in the secret store, not a secret itself; writeDataObject() and
// restorePassword() must use the same one.
const QString Password = QStringLiteral("password");

const QString CantWrite = QStringLiteral(
    "Kestrow couldn't write to its folder on this device and changed nothing: please free some space, "
    "or allow the app to use its storage, and start it again.");
const QString BrokenInstallation = QStringLiteral(
    "A part of Kestrow is missing or damaged: please install the app again; your data stays on this device.");
const QString CantReadLogin =
    QStringLiteral("Your last login couldn't be read on this device: please log in again.");
const QString CantSave =
    QStringLiteral("Your latest login or choice couldn't be saved: please free some space on this device.");

QString storageFile(const QString &name) {
    return QDir(device().storageFolder()).filePath(name);
}

QString versionFile() {
    return storageFile(QStringLiteral("dbv.txt"));
}

QString damagedFolder() {
    return storageFile(QStringLiteral("damaged"));
}

// Gives the folder, or on iOS the one at that path in the user's folder.
QString platformFolder(const QString &folder, const char *onIOS) {
    // Takes the first word of the description, so "iOS 17" gives "iOS".
    const QString system = device().systemDescription().section(u' ', 0, 0);
    return system == QLatin1String("iOS") ? device().userFolder() + QLatin1String(onIOS) : folder;
}

QString openTrouble(const SqlError &error) {
    const QString advice = error.advice();
    return (advice.isEmpty() ? QStringLiteral("The studio's database can't be opened.") : advice) +
           QStringLiteral(" Nothing was changed. If trying again doesn't help, please ask support.");
}

// Shared by all that is waited for: calls when the last of them has ended, or was dropped.
struct Countdown {
    std::function<void()> ended;
    ~Countdown() { ended(); }
};

} // namespace

KestrowMobilePOS::KestrowMobilePOS(std::shared_ptr<SecretStore> secrets)
    : agendaVisibleDate(QDateTime::fromMSecsSinceEpoch(device().now()))
    , m_secrets(std::move(secrets)) {
    // No folder is watched yet: openDBResult() adds them once there is a database.
    connect(&m_folders, &QFileSystemWatcher::directoryChanged, this, &KestrowMobilePOS::lookAround);
}

KestrowMobilePOS::~KestrowMobilePOS() = default;

void KestrowMobilePOS::start() {
    setState(Starting);
    if (QFile::exists(snapshot::archive())) { // the app has ended in the middle of a restore
        startDbExtraction();
        return;
    }
    snapshot::forget();
    const StudioPtr business = restored<Studio>(getStudioFile());
    m_savedStudio = business ? business->studioName : QString();
    // A saved studio without a name, such as beginEmpty() writes, counts as no login and leaves
    // the current studio as it is.
    if (!m_savedStudio.isEmpty())
        studio = business;
    if (const UserPtr saved = restored<User>(getUserFile()))
        user = saved;
    initDatabase();
}

void KestrowMobilePOS::startDbExtraction() {
    emit extracting(true);
    const auto extract = [] { return snapshot::restore([](double) {}); };
    // start() runs whatever the restore returned, and reads the login and opens the database only
    // after it, since both may have been replaced.
    aside(this, extract, [this](bool) {
        emit extracting(false);
        start();
    });
}

void KestrowMobilePOS::setState(State state, const QString &trouble) {
    // Both values are set before the one signal that announces them. Leaving out the trouble
    // clears the last one.
    m_state = state;
    m_trouble = trouble;
    emit stateChanged();
}

void KestrowMobilePOS::setNotice(const QString &notice) {
    m_notice = notice;
    emit noticeChanged();
}

// The studio, the user and what is kept of them

StudioPtr KestrowMobilePOS::nobody() {
    const auto studio = std::make_shared<Studio>();
    studio->studioName = QStringLiteral("kestrow");
    return studio;
}

bool KestrowMobilePOS::isNobody() const {
    return studio->studioName.isEmpty() || studio->studioName == nobody()->studioName;
}

void KestrowMobilePOS::updateStudio(const StudioPtr &studio) {
    // Compared before the new studio is assigned. A fresh record of the same studio keeps the
    // lists and settings, but still reaches the caches below.
    if (studio->studioName != this->studio->studioName) {
        lists.clear();
        settings = {};
    }
    this->studio = studio;
    eachCache([&](auto &cache) {
        // The caches are null until the database has opened for the first time; openDBResult()
        // then makes them with the current studio.
        if (cache)
            cache->setDefaultStudio(studio);
    });
}

bool KestrowMobilePOS::isOnline() const {
    const QString host = QUrl(serverName).host();
    // A host name that isn't an IP address gives a null QHostAddress, which is no loopback; hence
    // "localhost" is compared by name.
    return device().isOnline() || host == QLatin1String("localhost") || QHostAddress(host).isLoopback();
}

void KestrowMobilePOS::setupAmazonS3(const QString &first, const QString &second, const QString &timestamp) {
    s3 = {first, second, numbers::toInt64(timestamp.toStdString())};
}

// Names the login to which a stored password belongs, so that it is used for no other.
QString KestrowMobilePOS::ownerOfPassword(const User &user) const {
    // The line breaks keep the parts apart: studio "ab" with user "c" differs from studio "a" with
    // user "bc".
    return QStringLiteral("%1\n%2\n").arg(studio->studioName, user.username);
}

void KestrowMobilePOS::restorePassword(QObject *asker, std::function<void()> done) {
    // The user and the owner's text are captured now, so if somebody else logs in before the store
    // answers, the password still goes to the user it was asked for.
    m_secrets->read(
        Password, asker,
        [user = user, owner = ownerOfPassword(*user), done = std::move(done)](const QString &secret) {
            // A password already typed is kept. For studio "north" and user "user1" the owner's
            // text has 12 characters, and the password is what follows them. A secret of another
            // login is ignored, and done() is called all the same.
            if (user->password.isEmpty() && secret.startsWith(owner))
                user->password = secret.mid(owner.size());
            done();
        });
}

QString KestrowMobilePOS::getStudioFile() const {
    return storageFile(QStringLiteral("business.obj"));
}

QString KestrowMobilePOS::getUserFile() const {
    return storageFile(QStringLiteral("user.obj"));
}

QueueValue KestrowMobilePOS::getDataObject(const QString &file) const {
    return savedValue::read(file);
}

bool KestrowMobilePOS::writeDataObject(const QueueValue &value, const QString &file) {
    // The file comes first: if it can't be written, the stored password stays as it was.
    if (!savedValue::write(value, file)) {
        setNotice(CantSave);
        return false;
    }
    // Other records and texts give null here and leave the secret alone. A user without a password
    // overwrites it with an empty text. The owner's text names the current studio, so
    // updateStudio() must come before a user is saved, or restorePassword() won't recognise the
    // password later.
    if (const auto user = std::dynamic_pointer_cast<User>(value.record()))
        m_secrets->write(Password,
                         user->password.isEmpty() ? QString() : ownerOfPassword(*user) + user->password);
    return true;
}

template <class R>
std::shared_ptr<R> KestrowMobilePOS::restored(const QString &file) {
    // Null if the file is missing, can't be read or holds another type of record. Only a file that
    // exists leads to a notice, so a first start stays quiet.
    const auto record = std::dynamic_pointer_cast<R>(getDataObject(file).record());
    if (!record && QFile::exists(file))
        setNotice(CantReadLogin);
    return record;
}

// The database

// Visits all long-lived caches, in the order in which they are made.
template <class Visit>
void KestrowMobilePOS::eachCache(Visit visit) {
    // Visitors get the pointers themselves, which openDBResult() fills. A cache missing from this
    // list would stay null, wouldn't learn of a new studio, and closeDB() wouldn't wait for its
    // writes.
    visit(userCache);
    visit(taskCache);
    visit(studioCache);
    visit(sessionCache);
    visit(calendarFilterDbCache);
    visit(sessionTypeDbCache);
    visit(equipmentDbCache);
    visit(locationDbCache);
    visit(productDbCache);
    visit(invoiceDbCache);
    visit(ledgerEntryDbCache);
    visit(accountDbCache);
    visit(dateTypeDbCache);
    visit(tagDbCache);
    visit(organizationDbCache);
    visit(relationshipTypeDbCache);
    visit(ledgerCategoryDbCache);
    visit(workflowCategoryDbCache);
    visit(ledgerEntryTypeDbCache);
    visit(productListDbCache);
    visit(roleDbCache);
}

QString KestrowMobilePOS::databaseFile() {
    return storageFile(QStringLiteral("db/Kestrow.s3db"));
}

QString KestrowMobilePOS::seedFile() {
    return device().installFolder() + QStringLiteral("/db/BaseKestrow.s3db");
}

void KestrowMobilePOS::initDatabase(bool fresh) {
    setState(Starting);
    // Read before openDBResult() writes the current number, so dbVersion tells which version the
    // last run left.
    dbVersion = getDbVersionNumber();
    const QString database = databaseFile();
    // If the app is launched twice at its very first start, only one launch makes the database.
    QDir().mkpath(QFileInfo(database).path());
    const auto oneAtATime = fresh || !QFile::exists(database) ? snapshot::lock() : nullptr;
    // Looks again now that the lock has been asked for: another launch may have made the database
    // in the meantime, and then it must not be copied over.
    isDBNew = fresh || !QFile::exists(database);
    if (const QString trouble = isDBNew ? copySeed(database) : QString(); !trouble.isEmpty()) {
        isDBNew = false;
        // A failed copy is fatal only if there is no database at all. Otherwise the old one is
        // opened and isDBNew stays false.
        if (!QFile::exists(database)) {
            setState(Failed, trouble);
            return;
        }
        setNotice(trouble); // and go on with the old database
    }
    m_resetting = false;
    // The same connection opens again, so the lists on the screens go on working. A screen's cache may keep
    // it alive for longer than the application lives.
    if (!dbConn) {
        // Made and connected only once, so reopening doesn't add a second connection to
        // startAnew().
        dbConn = std::make_shared<SqlConnection>();
        connect(dbConn.get(), &SqlConnection::replaced, this, &KestrowMobilePOS::startAnew);
    }
    const auto opened = [self = QPointer(this)](const SqlAnswer &answer) {
        if (!self)
            return;
        if (answer.error) {
            self->addLogFileContent(QStringLiteral("Unable to open database: ") + answer.error.toString());
            // Set before setState(), whose signal also announces isDamaged.
            self->m_isDamaged = answer.error.isDamage();
            self->setState(Failed, openTrouble(answer.error));
        } else {
            self->openDBResult();
        }
    };
    dbConn->open(database, opened, seedFile());
}

// Makes an empty database from the seed file. Returns what went wrong, or "".
QString KestrowMobilePOS::copySeed(const QString &database) {
    QFile seed(seedFile());
    // The seed is checked before anything is written, so a broken installation leaves the device's
    // data alone.
    if (SqlConnection::check(seed.fileName()) || !seed.open(QIODevice::ReadOnly))
        return BrokenInstallation;
    // The copy is written beside the database and takes its place only when complete, so a full
    // disk can't leave half a database under the real name.
    const QString copy = database + QStringLiteral(".new");
    if (!QDir().mkpath(QFileInfo(database).path()))
        return CantWrite;
    // Other users of this computer must not read the studio's data.
    QFile::setPermissions(device().storageFolder(), QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    if (!files::write(copy, seed.readAll()))
        return CantWrite;
    // Forgets the times of earlier syncs first, so that the empty database gets all records.
    const QDir storage(device().storageFolder());
    for (const QString &stamp : storage.entryList({QStringLiteral("*_timestamp.txt")}, QDir::Files))
        QFile::remove(storage.filePath(stamp));
    return sqlFile::replace(database, copy) ? QString() : CantWrite;
}

void KestrowMobilePOS::openDBResult() {
    // Assigning the new cache destroys the old one, so code that keeps a plain pointer to a cache
    // must fetch it again after a reopening.
    eachCache([this]<class Cache>(std::unique_ptr<Cache> &cache) {
        cache = std::make_unique<Cache>(
            dbConn, studio, QueueItem::Callback(),
            [this](const QueueItemPtr &item) { handleGenericFault(item); }, isDebug);
    });
    // On a first start dbVersion is 0, so 4 is written, and the next start reads 4 and writes
    // nothing. A failure only gives a notice.
    if (dbVersion != DatabaseVersion && !files::write(versionFile(), QByteArray::number(DatabaseVersion)))
        setNotice(CantWrite);
    // QFileSystemWatcher skips paths it already watches, so reopening adds none twice. Ready comes
    // last, when all caches exist.
    m_folders.addPaths({device().storageFolder(), QFileInfo(databaseFile()).path()});
    setState(Ready);
}

QString KestrowMobilePOS::savedStudio() const {
    // Unlike restored(), this gives no notice, since it runs at each change of the storage folder.
    const auto saved = std::dynamic_pointer_cast<Studio>(getDataObject(getStudioFile()).record());
    return saved ? saved->studioName : QString();
}

void KestrowMobilePOS::lookAround(const QString &folder) {
    // Changes made while the app itself starts, resets or replaces the database are ignored.
    if (m_state != Ready)
        return;
    if (folder != device().storageFolder()) { // each save passes here, so the saved login isn't read for it
        SqlSession(dbConn).run(QStringLiteral("SELECT 0;"), {}, {}, {}); // finds out whether it was replaced
        return;
    }
    const QString saved = savedStudio();
    // exchange() stands first so that the name last seen is updated on every pass. With "north"
    // seen and current, a saved "south" means another window has logged in elsewhere. If this
    // window has already made "south" current, nothing happens.
    const bool isOther = saved != std::exchange(m_savedStudio, saved) && saved != studio->studioName;
    if (isOther && !saved.isEmpty() && !isNobody())
        startAnew();
}

void KestrowMobilePOS::startAnew() {
    // start() leaves Ready at once, so a second report of the same replacement does nothing.
    if (m_state != Ready)
        return;
    updateStudio(nobody());
    updateUser(std::make_shared<User>());
    overrideAutoLoginB = true; // or two windows could replace each other's data in turn
    start();
    emit startedAnew();
}

qint64 KestrowMobilePOS::getDbVersionNumber() {
    QFile file(versionFile());
    // A missing file, as on the first start, counts as version 0, which differs from the current
    // one and makes openDBResult() write it.
    if (!file.open(QIODevice::ReadOnly)) {
        addLogFileContent(
            QStringLiteral("[KestrowDesktop:getDbVersionNumber] timestamp file does not exist yet"));
        return 0;
    }
    const QByteArray text = file.readAll();
    if (!text.trimmed().isEmpty() && !numbers::isNumber(text.toStdString()))
        addLogFileContent(
            QStringLiteral("[KestrowDesktop:getDbVersionNumber] Unable to convert to number: ") +
            QString::fromUtf8(text));
    return numbers::toInt64(text.toStdString());
}

void KestrowMobilePOS::closeDB(std::function<void()> closed) {
    // Runs from the destructor of Countdown, perhaps long after this call, so it first checks that
    // the application still exists.
    const auto close = [self = QPointer(this), closed = std::move(closed)] {
        if (!self)
            return;
        const auto done = [self, closed](const SqlAnswer &) {
            if (self && closed)
                closed();
        };
        // Without a connection there is nothing to close, and the caller goes on at once.
        if (self->dbConn)
            self->dbConn->close(done);
        else
            done({});
    };
    // The database is closed when the last cache has finished its writes.
    const std::shared_ptr<Countdown> writing(new Countdown{close});
    // Each callback holds a copy of the pointer, and so does this function. With all 21 caches,
    // the closing waits for 21 callbacks to be dropped and for this function to return; with no
    // caches, it begins on return.
    eachCache([&](auto &cache) {
        if (cache)
            cache->afterAll([writing] {});
    });
}

void KestrowMobilePOS::resetDB() {
    // A second reset while the first waits for the writes is ignored. initDatabase() clears the
    // flag, so that a later reset works again.
    if (std::exchange(m_resetting, true))
        return;
    setState(Starting);
    closeDB([this] { initDatabase(true); });
}

void KestrowMobilePOS::resetApp() {
    snapshot::removeAll();
    QDir(damagedFolder()).removeRecursively();
    beginEmpty();
}

void KestrowMobilePOS::beginEmpty() {
    // The empty records take the place of the saved login, and the user's empty password also
    // clears the stored one. The next start then finds no name and logs nobody in.
    writeDataObject(std::make_shared<Studio>(), getStudioFile());
    writeDataObject(std::make_shared<User>(), getUserFile());
    resetDB();
    updateStudio(nobody());
    updateUser(std::make_shared<User>());
}

void KestrowMobilePOS::replaceDatabase(const QString &file, std::function<void(bool)> done) {
    setState(Starting);
    closeDB([this, file, done = std::move(done)] {
        // QFile::rename() doesn't overwrite, so an archive left from before must go first.
        QFile::remove(snapshot::archive());
        // Under this name start() finds the archive, so the restore still takes place if the app
        // ends before the caller goes on.
        const bool replaced = QFile::rename(file, snapshot::archive());
        if (!replaced) {
            setNotice(CantWrite);
            initDatabase();
        }
        done(replaced);
    });
}

bool KestrowMobilePOS::hasDamaged() {
    // A folder that doesn't exist counts as empty.
    return !QDir(damagedFolder()).isEmpty();
}

void KestrowMobilePOS::setDamagedAside() {
    // Named by the time in milliseconds, such as 1700000000000.s3db, so that databases set aside
    // earlier are kept.
    const QString aside = QStringLiteral("%1/%2.s3db").arg(damagedFolder()).arg(device().now());
    closeDB([this, aside] {
        files::makeFolder(damagedFolder());
        // Only after the damaged file has moved away does beginEmpty() put a new database in its
        // place; if the move fails, the file stays where it is.
        if (QFile::rename(databaseFile(), aside))
            beginEmpty();
        else
            setState(Failed, CantWrite);
    });
}

void KestrowMobilePOS::handleGenericFault(const QueueItemPtr &item) {
    if (!item)
        return;
    const RecordPtr record = item->object.record();
    addLogFileContent(record ? reportXML(*record) : item->object.text());
}

// Small services for the screens

bool KestrowMobilePOS::buildHomeMenu(const Permissions &permissions) {
    const QVariantList before = homeMenu.acListData;
    homeMenu.admit(permissions);
    homeMenu.build();
    if (homeMenu.acListData != before)
        emit acListDataChanged();
    // Only losses count: a role that gains Tasks causes the signal but returns false, while one
    // that loses it returns true.
    return std::ranges::any_of(
        before, [&](const QVariant &section) { return !homeMenu.acListData.contains(section); });
}

void KestrowMobilePOS::switchViews(const QString &name) {
    // An unknown name gives an empty function, and nothing is shown.
    if (const auto show = views.value(name))
        show();
}

QString KestrowMobilePOS::getSyncID() {
    if (syncIDmacAddressStr.isEmpty()) {
        syncIDmacAddressStr = QStringLiteral("Mobile");
        // The last address that isn't blank wins, and "Mobile" stays if there is none. The result
        // is kept, so later IDs have the same middle part.
        for (const QString &address : device().hardwareAddresses())
            if (!address.trimmed().isEmpty())
                syncIDmacAddressStr = address.trimmed();
    }
    // The time and the random number tell apart the IDs of one device: with 0.25 drawn, the last
    // part is 2500000.
    return QStringLiteral("%1_%2_%3")
        .arg(device().now())
        .arg(syncIDmacAddressStr)
        .arg(qRound64(device().random() * 10'000'000));
}

QString KestrowMobilePOS::filePublic() {
    return platformFolder(device().documentsFolder(), "/Documents");
}

QString KestrowMobilePOS::filePrivate() {
    return platformFolder(device().storageFolder(), "/Library/PrivateDocuments");
}

QString KestrowMobilePOS::fileCache() {
    return platformFolder(device().storageFolder() + QStringLiteral("/Caches"), "/Library/Caches");
}

QString KestrowMobilePOS::fileTemp() {
    // Static, so every call gives the same path while the app runs; QTemporaryDir removes the
    // folder when the process ends normally.
    static const QTemporaryDir temporary;
    return platformFolder(temporary.path() + QStringLiteral("/tmp"), "/tmp");
}

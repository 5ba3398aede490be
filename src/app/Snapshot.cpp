#include "app/Snapshot.h"

#include "app/KestrowMobilePOS.h"
#include "app/SavedValue.h"
#include "dbCache/LocalChanges.h"
#include "platform/device/Device.h"
#include "platform/files/Files.h"
#include "platform/sql/SqlConnection.h"
#include "platform/sql/SqlFile.h"

#include <QDir>
#include <QRegularExpression>
#include <QSaveFile>
#include <QScopeGuard>

#include <quazip.h>
#include <quazipfile.h>

using namespace std::chrono_literals;

namespace {

const QString Database = QStringLiteral("Kestrow.s3db");
constexpr int Encrypted = 1;
constexpr qint64 Piece = 1 << 20;
const QString CantWrite =
    QStringLiteral("The backup couldn't be written on this device. Please free some space.");
const QString NoBackup = QStringLiteral("What was downloaded isn't a whole backup.");
const QString OthersBackup =
    QStringLiteral("What was downloaded holds nothing of this studio: please back it up again with Kestrow's "
                   "desktop software.");

QDir storage() {
    return QDir(device().storageFolder());
}

QDir databases() {
    return QDir(storage().filePath(QStringLiteral("db")));
}

// A backup's database, unpacked and checked, before it replaces the current one.
QString restoredDatabase() {
    return databases().filePath(QStringLiteral("Kestrow.restored"));
}

QString unpackedDatabase() {
    return databases().filePath(QStringLiteral("Kestrow.unpacked"));
}

QString lockFile() {
    return databases().filePath(QStringLiteral("Kestrow.s3db.lock"));
}

// The copy of the database for support. It exists only while a support archive is being made, or after that
// was cut off.
QString databaseForSupport() {
    return databases().filePath(QStringLiteral("Kestrow.support"));
}

// The lock file that is held while the copy for support is made.
QString supportLock() {
    return databaseForSupport() + QStringLiteral(".lock");
}

// Remembers the support archives in the documents folder: holds an empty file with the name of each.
QDir copiesForSupport() {
    return QDir(storage().filePath(QStringLiteral("support")));
}

const QString Unfinished = QStringLiteral(".unfinished");

void removeCopiesForSupport(const QStringList &endings) {
    for (const QString &name : copiesForSupport().entryList(QDir::Files | QDir::Hidden))
        for (const QString &ending : endings)
            QFile::remove(QDir(KestrowMobilePOS::filePublic()).filePath(name + ending));
    QFile::remove(databaseForSupport() + QStringLiteral("-journal"));
    QFile::remove(databaseForSupport()); // last: it tells that there is something to remove
}

bool copyAll(QIODevice &from, QIODevice &to) {
    QByteArray piece;
    while (!(piece = from.read(Piece)).isEmpty())
        if (to.write(piece) != piece.size())
            return false;
    return true;
}

// Unpacks the archive's current entry. A damaged one leaves the target as it was. Returns what went wrong,
// or "".
QString unpackEntry(QuaZip &zip, const QString &target) {
    QuaZipFile entry(&zip);
    QSaveFile file(target);
    if (!entry.open(QIODevice::ReadOnly))
        return NoBackup;
    if (!file.open(QIODevice::WriteOnly | QIODevice::Unbuffered) || !copyAll(entry, file))
        return CantWrite;
    const bool isWhole = entry.pos() == entry.usize();
    entry.close(); // compares the checksum
    if (!isWhole || entry.getZipError() != UNZ_OK)
        return NoBackup;
    return file.commit() ? QString() : CantWrite;
}

// The path to which an archive's entry is unpacked, or "" for entries that the app doesn't need, such as the
// backup's saved login.
QString targetOf(const QString &name) {
    static const QRegularExpression unused(
        QStringLiteral(R"(\A(\d*_(ci|css)|desktop\.ini|(?i:business|user)\.(?i:obj)|\.{0,2}|.*[/\\:].*)\z)"),
        QRegularExpression::DotMatchesEverythingOption);
    const QString suffix = QFileInfo(name).suffix().toLower();
    if (unused.match(name).hasMatch() || suffix == QLatin1String("db") || suffix == QLatin1String("sip"))
        return {};
    return (suffix == QLatin1String("s3db") ? databases() : storage()).filePath(name);
}

// Whether a database holds people or settings of the studio. They bear its name, or the one by which that
// database knows its number.
bool isOf(const Studio &studio, const QString &database) {
    const QString name = QString(studio.studioName).replace(u'\'', QLatin1String("''"));
    // The database compares, as it will when the studio's rows are read.
    const QString owned =
        QStringLiteral(
            "WITH names AS (SELECT '%1' UNION SELECT StudioName FROM tblstudios WHERE StudioID = %2) "
            "SELECT 1 FROM tblusers WHERE StudioID IN names UNION "
            "SELECT 1 FROM tblsettings WHERE StudioID IN names")
            .arg(name, QString::number(studio.studioID));
    return !sqlFile::read(database, owned).isEmpty();
}

bool isEncrypted(QuaZip &zip) {
    const QList<QuaZipFileInfo64> entries = zip.getFileInfoList64();
    return std::ranges::any_of(entries,
                               [](const QuaZipFileInfo64 &entry) { return entry.flags & Encrypted; });
}

// Removes the device's files, except for the saved login.
void clearFolders(QDir::Filters which) {
    const QString database = databases().filePath(Database);
    const QStringList kept{storage().filePath(QStringLiteral("business.obj")),
                           storage().filePath(QStringLiteral("user.obj")),
                           snapshot::archive(),
                           restoredDatabase(),
                           lockFile(),
                           database,
                           database + QStringLiteral("-journal"), // it may be in use
                           database + QStringLiteral("-wal"),
                           database + QStringLiteral("-shm")};
    for (QDir folder : {storage(), databases()})
        for (const QString &name : folder.entryList(which))
            if (!kept.contains(folder.filePath(name)))
                folder.remove(name);
}

struct Packed {
    QString path;
    QString name;
};

// Whether a file may hold passwords, whatever it is called: a backup may have brought anything.
bool mayHoldSecrets(const QFileInfo &info) {
    static const QByteArray beginnings[] = {
        "SQLite format 3",
        QByteArray::fromHex("d9d505f920a163d7"), // a journal, with what stood in a database
        QByteArray(8, '\0'),                     // one whose transaction has ended
        QByteArray::fromHex("377f0682"),         // what is to be written into a database, in either form
        QByteArray::fromHex("377f0683"),
        "PK\3\4", // an archive
    };
    // A saved login of another program; this app saves none with a password.
    if (info.fileName().contains(QLatin1String(".obj")) && !savedValue::read(info.filePath()))
        return true;
    QFile file(info.filePath());
    const QByteArray beginning = file.open(QIODevice::ReadOnly) ? file.read(16) : QByteArray();
    return std::ranges::any_of(beginnings,
                               [&](const QByteArray &known) { return beginning.startsWith(known); });
}

// Lists the files of the support archive. Its copy of the database holds no secrets.
QList<Packed> filesToPack() {
    QList<Packed> files{{databaseForSupport(), Database}};
    for (const QDir &folder : {storage(), databases()})
        for (const QFileInfo &file : folder.entryInfoList(QDir::Files | QDir::Hidden)) {
            const bool isLeftOut = file.fileName().startsWith(QLatin1String("Kestrow.")) ||
                                   QStringList{"DS_Store", "sip", "zip"}.contains(file.suffix()) ||
                                   file.suffix().toLower() == QLatin1String("s3db");
            if (!isLeftOut && !mayHoldSecrets(file) &&
                std::ranges::count(files, file.fileName(), &Packed::name) == 0)
                files.append({file.filePath(), file.fileName()});
        }
    return files;
}

} // namespace

QString snapshot::archive() {
    return storage().filePath(QStringLiteral("Kestrow_Backup_Database.sip"));
}

QString snapshot::download() {
    return storage().filePath(QStringLiteral("Kestrow_Download.sip"));
}

std::unique_ptr<QLockFile> snapshot::lock() {
    auto lock = std::make_unique<QLockFile>(lockFile());
    // An app that was killed may leave a lock file without its name, which counts as stale after a second. A
    // running app's lock can't be taken.
    lock->setStaleLockTime(1000);
    lock->lock();
    return lock;
}

void snapshot::forget() {
    for (const QString &file : {download(), unpackedDatabase(), restoredDatabase()})
        QFile::remove(file);
    if (!QFile::exists(databaseForSupport()))
        return;
    if (const auto held = sqlFile::hold(supportLock(), 0ms)) { // no other window is making it
        removeCopiesForSupport({Unfinished});
        QFile::remove(supportLock());
    }
}

void snapshot::removeAll() {
    removeCopiesForSupport({Unfinished, QString()});
    copiesForSupport().removeRecursively();
    clearFolders(QDir::Files | QDir::Hidden);
}

QString snapshot::unpackDatabase(const QString &file, const Studio *studio) {
    QuaZip zip(file);
    if (!zip.open(QuaZip::mdUnzip) || isEncrypted(zip) || !zip.setCurrentFile(Database, QuaZip::csSensitive))
        return NoBackup;
    const QString unpacked = unpackedDatabase();
    QString trouble = unpackEntry(zip, unpacked);
    if (trouble.isEmpty()) {
        const QString seed = KestrowMobilePOS::seedFile();
        const auto missing = sqlFile::missingTables(unpacked, seed);
        if (SqlConnection::check(unpacked) || !missing || missing->contains(QLatin1String("tblusers")))
            trouble = NoBackup;
        else if (sqlFile::complete(unpacked, seed, true) ||
                 sqlFile::change(unpacked, localChanges::statementsOfDoubt()))
            trouble = CantWrite;
        else if (studio && !isOf(*studio, unpacked))
            trouble = OthersBackup;
    }
    QFile::remove(restoredDatabase());
    if (trouble.isEmpty() && !QFile::rename(unpacked, restoredDatabase()))
        trouble = CantWrite;
    QFile::remove(unpacked);
    return trouble;
}

bool snapshot::restore(const Progress &progress) {
    const auto oneAtATime = lock();
    if (!QFile::exists(archive()))
        return true; // another window was faster
    bool isRestored = QFile::exists(restoredDatabase()) || unpackDatabase(archive()).isEmpty();
    if (isRestored) {
        clearFolders(QDir::Files);
        isRestored = sqlFile::replace(databases().filePath(Database), restoredDatabase());
    }
    if (isRestored) {
        QuaZip zip(archive());
        zip.open(QuaZip::mdUnzip);
        const int count = std::max(1, zip.getEntriesCount());
        int done = 0;
        for (bool more = zip.goToFirstFile(); more; more = zip.goToNextFile()) {
            progress(double(done++) / count);
            const QString name = zip.getCurrentFileName();
            const QString target = targetOf(name);
            if (!target.isEmpty() && name != Database)
                unpackEntry(zip, target);
        }
    }
    QFile::remove(archive());
    return isRestored;
}

QString snapshot::pack(const QString &file, const Progress &progress) {
    const auto oneAtATime = sqlFile::hold(supportLock(), 10min);
    if (!oneAtATime)
        return CantWrite;
    const QString name = QFileInfo(file).fileName();
    if (!files::makeFolder(copiesForSupport().path()) || !files::write(copiesForSupport().filePath(name), {}))
        return CantWrite;
    const auto tidy = qScopeGuard([&] {
        QFile::remove(file + Unfinished);
        removeCopiesForSupport({Unfinished});
    });
    // The last two hold versions of whole records.
    const SqlError error = sqlFile::copyWithout(
        {QStringLiteral("%password%"), QStringLiteral("%pin"), QStringLiteral("%creditcard%"),
         QStringLiteral("%cardnumber%"), QStringLiteral("processingxml"), QStringLiteral("base"),
         QStringLiteral("sent")},
        databases().filePath(Database), databaseForSupport());
    if (error)
        return error.advice().isEmpty() ? error.toString() : error.advice();

    QFile target(file + Unfinished);
    if (!target.open(QIODevice::WriteOnly) || !target.setPermissions(QFile::ReadOwner | QFile::WriteOwner))
        return CantWrite;
    QuaZip zip(&target);
    zip.setAutoClose(false);
    if (!zip.open(QuaZip::mdCreate))
        return CantWrite;
    const QList<Packed> files = filesToPack();
    for (qsizetype i = 0; i < files.size(); ++i) {
        progress(double(i) / files.size());
        QFile from(files[i].path);
        QuaZipFile entry(&zip);
        if (!from.open(QIODevice::ReadOnly))
            return QStringLiteral("“%1” couldn't be read.").arg(files[i].name);
        if (!entry.open(QIODevice::WriteOnly, QuaZipNewInfo(files[i].name)) || !copyAll(from, entry))
            return CantWrite;
        entry.close();
        if (entry.getZipError() != UNZ_OK)
            return CantWrite;
    }
    zip.close();
    target.close();
    const bool isWhole = zip.getZipError() == UNZ_OK && target.error() == QFile::NoError;
    const bool isWanted = copiesForSupport().exists(name); // no reset has come in between
    QFile::remove(file);
    return isWhole && isWanted && target.rename(file) ? QString() : CantWrite;
}

#pragma once

#include "app/HomeMenu.h"
#include "app/LookupLists.h"
#include "app/StudioSettings.h"
#include "app/Timeframe.h"
#include "platform/device/Setting.h"
#include "platform/http/FileStore.h"
#include "platform/secrets/SecretStore.h"
#include "platform/sql/SqlConnection.h"
#include "records/addressbook/User.h"
#include "records/global/Constants.h"
#include "records/global/Studio.h"
#include "records/queue/QueueItem.h"

#include <QFileSystemWatcher>
#include <QVariantList>

class AccountDbCache;
class CalendarFilterDbCache;
class DateTypeDbCache;
class EquipmentDbCache;
class InvoiceDbCache;
class LedgerCategoryDbCache;
class LedgerEntryDbCache;
class LedgerEntryTypeDbCache;
class LocationDbCache;
class ProductDbCache;
class ProductListDbCache;
class OrganizationDbCache;
class RelationshipTypeDbCache;
class RoleDbCache;
class SessionDbCache;
class SessionTypeDbCache;
class StudioDbCache;
class TagDbCache;
class TaskDbCache;
class WorkflowCategoryDbCache;
class UserDbCache;
struct TimeCard;

// The application: what lives as long as the app does and every screen may reach. It owns the database, the
// long-lived record caches, and the studio and the user who is logged in.
class KestrowMobilePOS : public QObject {
    Q_OBJECT
    Q_PROPERTY(State state READ state NOTIFY stateChanged)
    Q_PROPERTY(QString trouble READ trouble NOTIFY stateChanged)
    Q_PROPERTY(bool isDamaged MEMBER m_isDamaged NOTIFY stateChanged)
    Q_PROPERTY(QString notice READ notice WRITE setNotice NOTIFY noticeChanged)
    Q_PROPERTY(QVariantList acListData READ acListData NOTIFY acListDataChanged)

public:
    // The caches exist from the first Ready on. In any other state, they answer with faults.
    enum State { Starting, Ready, Failed };
    Q_ENUM(State)

    // The default store keeps secrets only while the app runs; a store with a keychain keeps them for
    // longer.
    explicit KestrowMobilePOS(std::shared_ptr<SecretStore> secrets = std::make_shared<SecretStore>());
    ~KestrowMobilePOS() override;

    // Brings back the last studio and user and opens the database.
    Q_INVOKABLE void start();

    State state() const { return m_state; }
    // Why the app can't go on, in words for the user.
    const QString &trouble() const { return m_trouble; }
    // A problem that doesn't stop the app, in words for the user; "" once it has been read.
    const QString &notice() const { return m_notice; }
    void setNotice(const QString &notice);

    // Makes a studio or a user current. A studio named "kestrow" means that nobody is logged in. With another
    // studio, the lists and settings of the last one are gone.
    void updateStudio(const StudioPtr &studio);
    void updateUser(const UserPtr &user) { this->user = user; }
    bool isNobody() const;
    // Whether the online service may be reached. One on this machine needs no network.
    bool isOnline() const;
    // Gives the current user the password kept for the automatic login. It isn't read any earlier, for the
    // keychain may be slow or ask the user.
    void restorePassword(QObject *asker, std::function<void()> done);

    // Values that are kept in files from one run to the next: records or texts. A user's password goes into
    // the secret store instead.
    QString getStudioFile() const;
    QString getUserFile() const;
    QueueValue getDataObject(const QString &file) const;
    bool writeDataObject(const QueueValue &value, const QString &file);

    static QString databaseFile();
    static QString seedFile();
    // Opens the working database. It is copied from the seed when there is none, or for a fresh start.
    void initDatabase(bool fresh = false);
    // Makes the caches anew once the database is open.
    void openDBResult();
    qint64 getDbVersionNumber();
    // Closes the database after the pending writes.
    void closeDB(std::function<void()> closed = {});
    // Starts again with an empty database.
    void resetDB();
    // Forgets the login and removes all that this device has of the studio, as on the app's first day on it.
    void resetApp();
    // Closes the database and hands over a downloaded archive, whose place must be in the storage folder, to
    // take its place. The database stays closed until initDatabase(); when the archive can't be handed over,
    // the old one opens again. See Snapshot.h for the rest.
    void replaceDatabase(const QString &file, std::function<void(bool replaced)> done);
    // Puts a downloaded archive in the place of the device's data, then starts again.
    void startDbExtraction();
    // Moves a damaged database into a folder, where it can still be repaired, and starts again with an empty
    // one.
    Q_INVOKABLE void setDamagedAside();
    // Whether such a database is still there.
    static bool hasDamaged();

    // Reads the look-up lists again.
    void loadMemoryVariables() { lists.load(*this); }

    // Rebuilds the home menu for a role. Returns whether a section has gone from it.
    bool buildHomeMenu(const Permissions &permissions);
    const QVariantList &acListData() const { return homeMenu.acListData; }

    // Shows the section of that name, by calling its entry in `views`, which the screens fill.
    Q_INVOKABLE void switchViews(const QString &name);
    QHash<QString, std::function<void()>> views;

    QString getSyncID();
    Timeframe setTimeframe(const QString &name) const { return Timeframe::named(name); }

    // Hooks for usage events and log texts, which are written nowhere.
    void recordPageView(const QString &) {}
    virtual void addLogFileContent(const QString &) {}

    static QString dateFormatter(const QDateTime &date) {
        return Constants::formatDateString(date, QStringLiteral("MM"), true, QStringLiteral("YYYY"));
    }
    static QString dateTimeFormatter(const QDateTime &) { return {}; }
    static QString padString(const QString &text, int length, const QString &padding,
                             const QString &side = QStringLiteral("left")) {
        return Constants::padString(text, padding, length, side.toLower() == QLatin1String("right"));
    }

    // The platform's folders for documents, the app's own data, and what may be deleted at any time.
    static QString filePublic();
    static QString filePrivate();
    static QString fileCache();
    static QString fileTemp();

    // The online service: a scheme and a host, and the folder of the services for the studio's records.
    const QString serverName = setting(QStringLiteral("service"));
    const QString serverDirectory = QStringLiteral("api/20130703");
    // The file store of uploads, with the keys and the time that the service has given.
    void setupAmazonS3(const QString &first, const QString &second, const QString &timestamp);
    FileStoreKeys s3;
    bool overrideAutoLoginB = false; // after a logout nobody is logged in without being asked

    StudioPtr studio = nobody();
    UserPtr user = std::make_shared<User>();
    std::shared_ptr<SqlConnection> dbConn;
    const bool isDebug = true;
    qint64 dbVersion = 0;
    bool isDBNew = false;
    QString syncIDmacAddressStr; // this device's part of sync IDs
    HomeMenu homeMenu;
    LookupLists lists;
    StudioSettings settings;
    QDateTime agendaVisibleDate; // the agenda's day, also while other sections are open
    QDate agendaDateChosenOn;    // the day when that was chosen
    std::shared_ptr<TimeCard>
        timeCard; // the user's, with the notes typed so far, also while other sections are open

    // The long-lived record caches; eachCache() lists them too.
    std::unique_ptr<TaskDbCache> taskCache;
    std::unique_ptr<SessionDbCache> sessionCache;
    std::unique_ptr<CalendarFilterDbCache> calendarFilterDbCache;
    std::unique_ptr<SessionTypeDbCache> sessionTypeDbCache;
    std::unique_ptr<EquipmentDbCache> equipmentDbCache;
    std::unique_ptr<LocationDbCache> locationDbCache;
    std::unique_ptr<ProductDbCache> productDbCache;
    std::unique_ptr<InvoiceDbCache> invoiceDbCache;
    std::unique_ptr<LedgerEntryDbCache> ledgerEntryDbCache;
    std::unique_ptr<AccountDbCache> accountDbCache;
    std::unique_ptr<UserDbCache> userCache;
    std::unique_ptr<StudioDbCache> studioCache;
    std::unique_ptr<DateTypeDbCache> dateTypeDbCache;
    std::unique_ptr<TagDbCache> tagDbCache;
    std::unique_ptr<OrganizationDbCache> organizationDbCache;
    std::unique_ptr<RelationshipTypeDbCache> relationshipTypeDbCache;
    std::unique_ptr<LedgerCategoryDbCache> ledgerCategoryDbCache;
    std::unique_ptr<WorkflowCategoryDbCache> workflowCategoryDbCache;
    std::unique_ptr<LedgerEntryTypeDbCache> ledgerEntryTypeDbCache;
    std::unique_ptr<ProductListDbCache> productListDbCache;
    std::unique_ptr<RoleDbCache> roleDbCache;

signals:
    void stateChanged();
    void noticeChanged();
    void acListDataChanged();
    void extracting(bool isRunning);
    // Emitted after another window has replaced the studio's data or logged another business in. Nobody is
    // logged in here any more.
    void startedAnew();

private:
    static StudioPtr nobody();
    QString ownerOfPassword(const User &user) const;
    template <class R>
    std::shared_ptr<R> restored(const QString &file);
    template <class Visit>
    void eachCache(Visit visit);
    void setState(State state, const QString &trouble = {});
    QString copySeed(const QString &database);
    QString savedStudio() const;
    void lookAround(const QString &folder);
    void startAnew();
    void beginEmpty();
    void handleGenericFault(const QueueItemPtr &item);

    const std::shared_ptr<SecretStore> m_secrets;
    State m_state = Starting;
    bool m_resetting = false;
    QString m_trouble;
    bool m_isDamaged = false; // the database file can't be read by anybody
    QString m_notice;
    QFileSystemWatcher m_folders; // notices what other windows write
    QString m_savedStudio;        // the name in the saved login, as last seen
};

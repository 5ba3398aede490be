#include "sync/StudioApp.h"

#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/calendar/LocationDbCache.h"
#include "dbCache/calendar/SessionDbCache.h"
#include "dbCache/financial/AccountDbCache.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "dbCache/financial/LedgerEntryDbCache.h"
#include "dbCache/financial/LedgerEntryTypeDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/tasks/TaskDbCache.h"
#include "records/RecordTable.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/Tag.h"
#include "records/calendar/Location.h"
#include "testing/DemoService.h"
#include "testing/TestDevice.h"

#include <random>

// Two tablets of one studio and its online service, on many days with bad lines: in the end all three hold
// the same, and whatever was typed is there or has given way to something typed over it. A long story, with
// the dice that threw up a fault:
//
//     KESTROW_ROUNDS=200 KESTROW_DICE=7 syncTests --gtest_filter='*TwoTablets*'
//     --gtest_also_run_disabled_tests

namespace {

// One kind of record. What names a record is never changed, so that it can be told among all copies.
struct Sort {
    const char *kind;
    RecordPtr (*make)();
    BaseDbCache *(*cache)(const KestrowMobilePOS &);
    const char *name;
    std::vector<const char *> typed = {};                             // texts and amounts
    std::vector<std::pair<const char *, const char *>> refersTo = {}; // fields, with the kinds that they name
};

template <class R, auto Member>
Sort sort(const char *name, std::vector<const char *> typed = {},
          std::vector<std::pair<const char *, const char *>> refersTo = {}) {
    return {R::describe().name,
            []() -> RecordPtr { return std::make_shared<R>(); },
            [](const KestrowMobilePOS &app) -> BaseDbCache * { return (app.*Member).get(); },
            name,
            std::move(typed),
            std::move(refersTo)};
}

using App = KestrowMobilePOS;
// Each with its changes going up.
const std::vector<Sort> Sorts{
    sort<User, &App::userCache>("lastName", {"firstName", "email", "notes", "businessName", "phones"},
                                {{"referredByID", "User"},
                                 {"tags", "Tag"},
                                 {"dates", "DateType"},
                                 {"organizations", "Organization"}}),
    sort<Session, &App::sessionCache>(
        "name", {"notes"}, {{"customers", "User"}, {"photographers", "User"}, {"locations", "Location"}}),
    sort<Task, &App::taskCache>("name", {"description"},
                                {{"userID", "User"}, {"employeeID", "User"}, {"sessionID", "Session"}}),
    sort<Product, &App::productDbCache>("name", {"description", "code", "price"}),
    sort<Invoice, &App::invoiceDbCache>(
        "albumName", {"note", "internalNote", "payments", "payments"},
        {{"customer", "User"}, {"sessions", "Session"}, {"employees", "User"}}),
    sort<Account, &App::accountDbCache>("name", {"description", "startingBalance"}),
    sort<LedgerEntry, &App::ledgerEntryDbCache>("checkNumber", {"note", "amount"},
                                                {{"account", "Account"}, {"entryType", "LedgerEntryType"}}),
    sort<LedgerEntryType, &App::ledgerEntryTypeDbCache>("name", {"description"}),
};
// What a tablet keeps to itself.
const std::vector<Sort> OwnSorts{
    sort<Tag, &App::tagDbCache>("name"),
    sort<DateType, &App::dateTypeDbCache>("name"),
    sort<Organization, &App::organizationDbCache>("name"),
    sort<Location, &App::locationDbCache>("name"),
};

std::vector<Sort> everySort() {
    std::vector<Sort> sorts = Sorts;
    sorts.insert(sorts.end(), OwnSorts.begin(), OwnSorts.end());
    return sorts;
}

Sort sortOf(const QString &kind) {
    for (const Sort &sort : everySort())
        if (kind == QLatin1String(sort.kind))
            return sort;
    qFatal("Nobody knows of %s", qPrintable(kind));
}

// A record's fields as texts, without anybody's clocks and own keys.
using Saying = QMap<QString, QString>;

QString reference(int id) {
    return id == 0 || id == -1 ? QString() : QStringLiteral("#%1").arg(id);
}

bool travels(const RecordTable &table, const Field &field) {
    static const QByteArrayList notes{
        "localModifiedBy",  "localModifiedOn", "localDeletedOn", "lastSentSynch", "lastReceivedSynch",
        "syncedWithServer", "modifiedBy",      "modifiedOn",     "deletedOn",     "syncID",
        "errorCode",        "person",          "personOther"}; // each tablet has payers of its own
    const auto isThere = [&](bool (Field::*way)() const) {
        return std::ranges::any_of(table.fields, [&](const Field &other) {
            return qstrcmp(other.element(), field.element()) == 0 && (other.*way)();
        });
    };
    return isThere(&Field::isRead) && isThere(&Field::isWritten) && !notes.contains(field.name);
}

Saying said(const Record &record);

// A row that belongs to a record says what it is; a record that stands for itself is only named.
QString saidInside(const Record &inner) {
    static const QByteArrayList rows{"UserTag",          "UserDate",       "OrganizationUser",
                                     "UserRelationship", "Phone",          "Address",
                                     "LedgerEntry",      "InvoiceProduct", "PackageProduct"};
    if (!rows.contains(inner.table().name))
        return reference(inner.getID());
    QStringList texts;
    const Saying saying = said(inner);
    for (const auto &[field, text] : saying.asKeyValueRange())
        if (!text.isEmpty() && text != u'0')
            texts.append(field + u'=' + text);
    return texts.join(u' ');
}

QString list(QStringList texts) {
    texts.removeAll(QString());
    texts.sort();
    return texts.join(QLatin1String(", "));
}

Saying said(const Record &record) {
    const RecordTable &table = record.table();
    Saying saying;
    for (const Field &field : table.fields) {
        if (!travels(table, field))
            continue;
        QString &text = saying[field.name];
        if (const auto *nested = std::get_if<Nested>(&field.member)) {
            QStringList inner;
            if (nested->list || field.column)
                for (const RecordPtr &entry : nested->get(record))
                    inner.append(saidInside(*entry));
            text = list(inner);
        } else if (const auto *numbers = std::get_if<QList<int> Record::*>(&field.member)) {
            QStringList ids;
            for (const int id : record.**numbers)
                ids.append(reference(id));
            text = list(ids);
        } else if (const auto *number = std::get_if<int Record::*>(&field.member);
                   number && field.rules.refersTo) {
            text = reference(record.**number);
        } else if (field.column && !(number && *number == table.id.member)) {
            text = columnValue(record, field).toText();
        }
    }
    return saying;
}

// Both tablets are this device, one after the other.
struct SharedDevice : TestDevice {
    qint64 now() const override { return Device::now() + ahead; }
    QString storageFolder() const override { return folder; }

    QString folder;
    qint64 ahead = 0;
};

struct Tablet {
    QString name;
    qint64 ahead; // of the true time
    QTemporaryDir folder = {};
    std::unique_ptr<StudioApp> studio = {};
};

// Something that was typed into a field.
struct Typed {
    QString text, over;
};

class Story {
public:
    Story(unsigned dice, const QString &habits)
        : m_dice(dice) {
        m_service.post("habits?" + habits);
        for (const Sort &sort : OwnSorts)
            for (const char *name : {"one", "two", "three"})
                m_service.write(QStringLiteral("<%1><name>%1 %2</name></%1>").arg(sort.kind, name));
        qputenv("KESTROW_SERVICE", m_service.address().toLatin1());
        for (Tablet &tablet : m_tablets) {
            use(tablet);
            tablet.studio = std::make_unique<StudioApp>();
            for (const Sort &sort : OwnSorts)
                create(sort);
            EXPECT_EQ(sync(), "");
        }
    }
    ~Story() { qunsetenv("KESTROW_SERVICE"); }

    void play(int rounds) {
        for (m_round = 1; m_round <= rounds; ++m_round) {
            use(m_tablets[static_cast<size_t>(any(2))]);
            for (int deeds = 1 + any(4); deeds > 0; --deeds)
                act();
            if (any(3) == 0)
                syncOnABadLine();
        }
    }

    // The lines work again, and both sync until nothing moves.
    bool comesToRest() {
        m_service.post("peace");
        for (int tries = 0; tries < 10; ++tries) {
            m_service.post("calls");
            QString troubles;
            for (Tablet &tablet : m_tablets) {
                use(tablet);
                if (const QString trouble = sync(); !trouble.isEmpty())
                    troubles += tablet.name + ": " + trouble + u'\n';
            }
            const QString calls = m_service.get("calls");
            if (!calls.contains(" create") && !calls.contains(" edit") && !calls.contains(" deleteItem")) {
                EXPECT_EQ(troubles.toStdString(), "");
                return true;
            }
        }
        return false;
    }

    void compare() {
        for (const Sort &sort : everySort())
            for (const char *deleted : {"", "&deleted"})
                for (const RecordPtr &record : atService(sort, deleted))
                    m_ids[text(*record, sort.name)] = reference(record->getID());
        for (const Sort &sort : Sorts) {
            const std::array copies{held(sort, m_tablets[0]), held(sort, m_tablets[1]),
                                    byName(sort, atService(sort))};
            QMap<QString, bool> names;
            for (const auto &place : copies)
                for (const QString &name : place.keys())
                    names[name] = true;
            for (const QString &name : m_typed.keys())
                if (name.startsWith(QLatin1String(sort.kind) + u' '))
                    names[name] = true;
            for (const QString &name : names.keys())
                compare(name, {copies[0].value(name), copies[1].value(name), copies[2].value(name)});
        }
    }

private:
    int any(int count) { return static_cast<int>(m_dice() % static_cast<unsigned>(count)); }
    template <class List>
    const auto &oneOf(const List &list) {
        return list[static_cast<decltype(list.size())>(any(static_cast<int>(list.size())))];
    }

    void use(Tablet &tablet) {
        m_tablet = &tablet;
        m_device.folder = tablet.folder.path();
        m_device.ahead = tablet.ahead;
    }

    // Syncs concern all records.
    void note(const QString &record, const QString &deed) {
        m_deeds.append({record, QStringLiteral("round %1, %2 %3").arg(m_round).arg(m_tablet->name, deed)});
    }
    QString historyOf(const QString &record) const {
        QStringList history;
        for (const auto &[concerned, deed] : m_deeds)
            if (concerned == record || (concerned.isEmpty() && !history.isEmpty()))
                history.append(deed);
        return history.join(QLatin1String("\n    "));
    }

    // What people do

    RecordList all(const Sort &sort, Tablet &tablet) {
        BaseDbCache &cache = *sort.cache(*tablet.studio->app);
        return CacheTest::answerOf<RecordList>(
            [&](auto callback) { cache.getData(tablet.studio->app->studio, callback); });
    }

    static QString text(const Record &record, const char *field) {
        return columnValue(record, *record.table().field(field)).toText();
    }

    void save(const Sort &sort, const RecordPtr &record, const RecordPtr &shown,
              const QString &action = QueueItem::UpdateConst) {
        EXPECT_TRUE(StudioApp::save(*sort.cache(*m_tablet->studio->app), record, shown, action));
    }

    void act() {
        const Sort &sort = oneOf(Sorts);
        const RecordList known = all(sort, *m_tablet);
        const int choice = any(12);
        if (known.isEmpty() || choice < 3) {
            create(sort);
            return;
        }
        const RecordPtr shown = oneOf(known);
        const RecordPtr edited = shown->copy();
        if (choice == 3) {
            remove(sort, shown);
        } else if (choice == 4) {
            forgetType();
        } else {
            if (choice < 7 && !sort.refersTo.empty())
                refer(*edited, text(*shown, sort.name), oneOf(sort.refersTo));
            else
                type(*edited, text(*shown, sort.name), oneOf(sort.typed));
            save(sort, edited, shown);
        }
    }

    // One of the studio's lists gets shorter on this tablet; whoever names the entry keeps it.
    void forgetType() {
        const Sort &sort = oneOf(OwnSorts);
        RecordList known = all(sort, *m_tablet);
        known.removeIf([](const RecordPtr &record) { return record->getID() < 0; });
        if (known.size() > 1)
            remove(sort, oneOf(known));
    }

    void create(const Sort &sort) {
        const RecordPtr record = sort.make();
        const QString name = newText(sort.kind);
        nameIt(*record, sort.name, name);
        note(name, "makes it");
        m_typed[name];
        for (const char *field : sort.typed)
            if (any(2) == 0)
                type(*record, name, field);
        save(sort, record, record);
    }

    static void nameIt(Record &record, const char *field, const QString &name) {
        record.*std::get<QString Record::*>(record.table().field(field)->member) = name;
    }
    QString newText(const char *what) {
        return QStringLiteral("%1 %2").arg(QLatin1String(what)).arg(++m_lastTyped);
    }

    void remove(const Sort &sort, const RecordPtr &shown) {
        const RecordPtr stamped = shown->copy();
        stamped->localModifiedOn = stamped->localDeletedOn = device().now();
        QStringList gone{text(*shown, sort.name)};
        if (const auto sale = std::dynamic_pointer_cast<Invoice>(shown))
            for (const LedgerEntryPtr &payment : sale->payments)
                gone.append(payment->checkNumber);
        for (const QString &name : gone) {
            m_deleted.insert(name);
            note(name, "deletes it");
        }
        save(sort, stamped, shown, QueueItem::DeleteConst);
    }

    void type(Record &record, const QString &name, const QByteArray &field) {
        if (field == "payments")
            pay(static_cast<Invoice &>(record), name);
        else if (field == "phones")
            callAnew(static_cast<User &>(record), name);
        else
            typeInto(record, name, field);
    }

    void typeInto(Record &record, const QString &name, const char *field) {
        const QString over = text(record, field);
        const Field::Member &member = record.table().field(field)->member;
        if (const auto *words = std::get_if<QString Record::*>(&member))
            record.**words = newText(field);
        else
            record.*std::get<double Record::*>(member) = ++m_lastTyped + 0.25;
        m_typed[name][field].append({text(record, field), over});
        note(name, QStringLiteral("types '%1' over '%2'").arg(text(record, field), over));
    }

    // Adds a payment or corrects one.
    void pay(Invoice &sale, const QString &name) {
        if (!sale.payments.isEmpty() && any(2) == 0) {
            const LedgerEntryPtr &payment = oneOf(sale.payments);
            typeInto(*payment, payment->checkNumber, "amount");
            return;
        }
        const auto &payment = sale.payments.emplaceBack(std::make_shared<LedgerEntry>());
        payment->checkNumber = newText("LedgerEntry");
        payment->dateOccurred = QString::number(device().now());
        payment->forRevenue = true;
        note(payment->checkNumber, "adds it to " + name);
        note(name, "adds " + payment->checkNumber);
        typeInto(*payment, payment->checkNumber, "amount");
    }

    // As the client's form lists the phones.
    void callAnew(User &person, const QString &name) {
        const PhonePtr phone = person.cellPhone;
        note(name, QStringLiteral("types a phone number over '%1'").arg(phone->regionalNumber));
        phone->regionalNumber = newText("phone");
        phone->type = QStringLiteral("Cell Phone");
        if (!person.phones.contains(phone))
            person.phones.append(phone);
    }

    // Lets a field name another record, or a list no longer name it. Each link comes once and goes once.
    void refer(Record &record, const QString &name, const std::pair<const char *, const char *> &reference) {
        const Sort sort = sortOf(reference.second);
        const RecordList known = all(sort, *m_tablet);
        if (known.isEmpty())
            return;
        const RecordPtr target = oneOf(known);
        const QString targetName = text(*target, sort.name);
        const Field &field = *record.table().field(reference.first);
        const auto *nested = std::get_if<Nested>(&field.member);
        const auto *numbers = std::get_if<QList<int> Record::*>(&field.member);
        if ((nested && nested->list) || numbers) {
            QMap<QString, bool> &links = m_links[name][field.name];
            const bool isThere = names(said(record)[field.name], target->getID());
            if (links.contains(targetName) ? !links[targetName] || !isThere : isThere)
                return;
            links[targetName] = !isThere;
            note(name, (isThere ? "takes away " : "adds ") + targetName + ::reference(target->getID()));
        } else {
            m_turned[name][field.name].append(targetName);
            note(name,
                 QStringLiteral("turns %1 to ").arg(field.name) + targetName + ::reference(target->getID()));
        }
        if (numbers) {
            if ((record.**numbers).removeAll(target->getID()) == 0)
                (record.**numbers).append(target->getID());
        } else if (nested) {
            RecordList entries = nested->list ? nested->get(record) : RecordList();
            if (entries.removeIf(
                    [&](const RecordPtr &entry) { return names(saidInside(*entry), target->getID()); }) == 0)
                entries.append(entryFor(*nested, target));
            nested->set(record, entries);
        } else {
            record.*std::get<int Record::*>(field.member) = target->getID();
            if (auto *person = dynamic_cast<User *>(&record))
                person->referredByType = User::REFERRED_USER;
        }
    }

    static bool names(const QString &said, int id) { return names(said, reference(id)); }
    static bool names(const QString &said, const QString &id) {
        return QString(said + u' ').replace(u',', u' ').contains(id + u' ');
    }

    static RecordPtr entryFor(const Nested &list, const RecordPtr &target) {
        const RecordPtr entry = list.make();
        if (&entry->table() == &target->table())
            return target;
        for (const Field &field : entry->table().fields) {
            const auto *nested = std::get_if<Nested>(&field.member);
            if (nested && &nested->make()->table() == &target->table())
                nested->set(*entry, {target});
            else if (const auto *number = std::get_if<int Record::*>(&field.member);
                     number && qstrcmp(field.rules.refersTo, target->table().name) == 0)
                entry.get()->**number = target->getID();
        }
        return entry;
    }

    QString sync() {
        const QString outcome = m_tablet->studio->sync();
        note({}, "syncs " + outcome);
        return outcome;
    }

    // After a cut the service has done what it was asked, after a loss it hasn't.
    void syncOnABadLine() {
        if (const int trouble = any(4); trouble < 2) {
            const QString order = QStringLiteral("kind=%1&operation=%2&every=%3&times=1")
                                      .arg(trouble == 0 ? "cut" : "lost")
                                      .arg(any(2) == 0 ? "create" : "edit")
                                      .arg(1 + any(3));
            note({}, "has trouble: " + order);
            m_service.post("trouble?" + order);
        }
        sync();
        m_service.post("peace");
    }

    // What is there in the end

    RecordList atService(const Sort &sort, const QString &more = {}) {
        const XmlDocument document =
            XmlDocument::parse(m_service.get(QStringLiteral("records?kind=") + sort.kind + more));
        RecordList records;
        for (const XmlElement element : document.root())
            records.emplaceBack(sort.make())->readXMLData(element);
        return records;
    }

    // Without what only this tablet can name.
    QMap<QString, Saying> held(const Sort &sort, Tablet &tablet) {
        use(tablet);
        QMap<QString, Saying> copies = byName(sort, all(sort, tablet));
        for (Saying &copy : copies)
            for (QString &text : copy) {
                QStringList entries = text.split(QLatin1String(", "));
                entries.removeIf([](const QString &entry) { return entry.contains(QLatin1String("#-")); });
                text = entries.join(QLatin1String(", "));
            }
        return copies;
    }

    static QMap<QString, Saying> byName(const Sort &sort, const RecordList &records) {
        QMap<QString, Saying> copies;
        for (const RecordPtr &record : records) {
            Saying &copy = copies[text(*record, sort.name)];
            const QString ids = copy.value("ID");
            copy = said(*record);
            copy["ID"] = ids + reference(record->getID()); // of all that bear the name
        }
        return copies;
    }

    void compare(const QString &name, const std::array<Saying, 3> &copies) {
        QMap<QString, bool> fields;
        for (const Saying &copy : copies)
            for (const QString &field : copy.keys())
                fields[field] = true;
        QStringList faults;
        const auto &service = copies[2];
        for (const QString &field : fields.keys()) {
            const auto isOther = [&](const Saying &copy) {
                return copy.value(field) != service.value(field);
            };
            if (std::ranges::any_of(copies, isOther) && (field == "ID" || !service.isEmpty()))
                faults.append(
                    QStringLiteral("%1 differs: A '%2', B '%3', the service '%4'")
                        .arg(field, copies[0].value(field), copies[1].value(field), service.value(field)));
        }
        if (service.isEmpty() && !m_deleted.contains(name))
            faults.append("The service has lost it");
        if (service.value("ID").count(u'#') > 1)
            faults.append("It is there several times");
        const auto typed = m_typed.value(name);
        for (const auto &[field, all] : typed.asKeyValueRange()) {
            const QString last = service.value(field);
            const auto isLast = [&](const Typed &typed) { return typed.text == last; };
            const auto isOver = [&](const Typed &typed) { return typed.over == last; };
            if (!service.isEmpty() && !m_deleted.contains(name) &&
                (std::ranges::none_of(all, isLast) || std::ranges::any_of(all, isOver)))
                faults.append(
                    QStringLiteral("What was typed into %1 is lost; it says '%2'").arg(field, last));
        }
        if (!service.isEmpty()) {
            const auto links = m_links.value(name);
            for (const auto &[field, named] : links.asKeyValueRange())
                for (const auto &[target, isThere] : named.asKeyValueRange())
                    if (const QString id = m_ids.value(target);
                        !id.isEmpty() && names(service.value(field), id) != isThere)
                        faults.append(QStringLiteral("%1 %2 %3")
                                          .arg(field, isThere ? "has lost" : "still names", target + id));
            const auto turned = m_turned.value(name);
            for (const auto &[field, targets] : turned.asKeyValueRange()) {
                QStringList ids;
                for (const QString &target : targets)
                    ids.append(m_ids.value(target));
                if (!ids.contains(service.value(field)))
                    faults.append(QStringLiteral("%1 names none of %2").arg(field, targets.join(u',')));
            }
        }
        if (!faults.isEmpty())
            ADD_FAILURE() << name.toStdString() << "\n  " << faults.join("\n  ").toStdString()
                          << "\n  its history:\n    " << historyOf(name).toStdString();
    }

    std::mt19937 m_dice;
    SharedDevice m_device;
    DemoService m_service;
    std::array<Tablet, 2> m_tablets{Tablet{"A", 0}, Tablet{"B", 90000}};
    Tablet *m_tablet = nullptr; // in use
    int m_round = 0;
    int m_lastTyped = 0;
    QMap<QString, QMap<QString, QList<Typed>>> m_typed; // by record and field
    QMap<QString, QString> m_ids;                       // at the service
    QMap<QString, QMap<QString, QMap<QString, bool>>>
        m_links;                                        // by record, field and what it names: still there?
    QMap<QString, QMap<QString, QStringList>> m_turned; // by record and field: whom it has named
    QSet<QString> m_deleted;
    QList<std::pair<QString, QString>> m_deeds; // records and what was done to them
};

struct TwoTabletsTest : testing::TestWithParam<const char *> {};

} // namespace

TEST_P(TwoTabletsTest, DISABLED_EndEachDayWithEqualData) {
    const int rounds = qEnvironmentVariableIntValue("KESTROW_ROUNDS");
    const int dice = qEnvironmentVariableIntValue("KESTROW_DICE");
    Story story(static_cast<unsigned>(dice), GetParam());
    story.play(rounds > 0 ? rounds : 20);
    EXPECT_TRUE(story.comesToRest());
    story.compare();
}

INSTANTIATE_TEST_SUITE_P(Habits, TwoTabletsTest, testing::Values("", "sparse=1", "unnumbered=1"));

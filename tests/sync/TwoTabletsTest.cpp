#include "sync/Saying.h"
#include "sync/StudioApp.h"

#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/calendar/LocationDbCache.h"
#include "dbCache/calendar/SessionDbCache.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "dbCache/financial/AccountDbCache.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "dbCache/financial/LedgerEntryDbCache.h"
#include "dbCache/financial/LedgerEntryTypeDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/tasks/TaskDbCache.h"
#include "dbCache/workflow/WorkflowCategoryDbCache.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/RelationshipType.h"
#include "records/addressbook/Tag.h"
#include "records/addressbook/UserDate.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/calendar/Location.h"
#include "records/financial/InvoiceProduct.h"
#include "testing/DemoService.h"
#include "testing/TestDevice.h"

#include <iostream>
#include <random>

// Two tablets of one studio and its online service, on many days with bad lines: in the end all three hold
// the same, and whatever was typed is there or has given way to something typed over it.
//
// KESTROW_ROUNDS=200 makes a long story, and KESTROW_DICE=7 tells the one again that these dice have made.

namespace {

using Fields = std::vector<const char *>;
using References = std::vector<std::pair<const char *, const char *>>; // fields and the kinds that they name

// One kind of record. What names a record is never changed, so that it can be told among all copies.
struct Sort {
    const char *kind;
    RecordPtr (*make)();
    BaseDbCache *(*cache)(const KestrowMobilePOS &);
    const char *name;
    Fields typed;
    References refersTo;
};

template <class R, auto Member>
Sort sort(const char *name, Fields typed = {}, References refersTo = {}) {
    return {R::describe().name,
            []() -> RecordPtr { return std::make_shared<R>(); },
            [](const KestrowMobilePOS &app) -> BaseDbCache * { return (app.*Member).get(); },
            name,
            std::move(typed),
            std::move(refersTo)};
}

using App = KestrowMobilePOS;
// Their changes go up.
const std::vector<Sort> Sorts{
    sort<User, &App::userCache>("lastName",
                                {"firstName", "email", "notes", "businessName", "leadDeadline", "phones"},
                                {{"referredByID", "User"},
                                 {"userRelationships", "User"},
                                 {"tags", "Tag"},
                                 {"dates", "DateType"},
                                 {"organizations", "Organization"}}),
    sort<Session, &App::sessionCache>("name", {"notes", "startDateTime", "endDateTime"},
                                      {{"customers", "User"},
                                       {"photographers", "User"},
                                       {"assistants", "User"},
                                       {"locations", "Location"},
                                       {"primarySessionType", "SessionType"}}),
    sort<Task, &App::taskCache>("name", {"description", "dueOn"},
                                {{"parentID", "Task"},
                                 {"userID", "User"},
                                 {"employeeID", "User"},
                                 {"sessionID", "Session"},
                                 {"workflowID", "WorkflowCategory"}}),
    sort<Product, &App::productDbCache>("name", {"description", "code", "price", "cost"}),
    sort<Invoice, &App::invoiceDbCache>(
        "albumName", {"note", "internalNote", "products", "payments", "payments"},
        {{"customer", "User"}, {"sessions", "Session"}, {"employees", "User"}}),
    sort<Account, &App::accountDbCache>("name", {"description", "startingBalance"}),
    sort<LedgerEntry, &App::ledgerEntryDbCache>("checkNumber", {"note", "amount"},
                                                {{"account", "Account"}, {"entryType", "LedgerEntryType"}}),
    sort<LedgerEntryType, &App::ledgerEntryTypeDbCache>("name", {"description"}),
};
// Each tablet has some of its own, which nobody else knows.
const std::vector<Sort> OwnSorts{
    sort<Tag, &App::tagDbCache>("name"),
    sort<DateType, &App::dateTypeDbCache>("name"),
    sort<Organization, &App::organizationDbCache>("name"),
    sort<Location, &App::locationDbCache>("name"),
    sort<RelationshipType, &App::relationshipTypeDbCache>("name"),
    sort<SessionType, &App::sessionTypeDbCache>("name"),
    sort<WorkflowCategory, &App::workflowCategoryDbCache>("name"),
};

const Sort &sortOf(const char *kind) {
    for (const auto *sorts : {&Sorts, &OwnSorts})
        for (const Sort &sort : *sorts)
            if (qstrcmp(sort.kind, kind) == 0)
                return sort;
    qFatal("Nobody knows of %s", kind);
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
    QMap<QString, QString> own = {}; // what it has made for itself, with the keys
};

// Something that happened to a record; a sync concerns all.
struct Deed {
    QString record;
    const Tablet *tablet;
    int round;
    QString text;
    bool isSync = false;
    bool hasSucceeded = true;
};

struct Typed {
    QString text, over;
};

using Copies = QMap<QString, Saying>; // by the records' names

class Story {
public:
    Story(int dice, const QString &habits)
        : m_dice(static_cast<unsigned>(dice)) {
        m_service.post("habits?" + habits + "=1");
        for (const Sort &sort : OwnSorts)
            for (const char *name : {"one", "two", "three"})
                m_service.write(QStringLiteral("<%1><name>%1 %2</name></%1>").arg(sort.kind, name));
        qputenv("KESTROW_SERVICE", m_service.address().toLatin1());
        for (Tablet &tablet : m_tablets) {
            use(tablet);
            tablet.studio = std::make_unique<StudioApp>();
            for (const Sort &sort : OwnSorts) {
                const RecordPtr made = create(sort);
                tablet.own[text(*made, sort.name)] = saying::reference(made->getID());
            }
            EXPECT_EQ(sync(), "");
        }
    }
    ~Story() { qunsetenv("KESTROW_SERVICE"); }

    // Leaves the tablets' data behind, for a look at it.
    void keep() {
        for (Tablet &tablet : m_tablets) {
            tablet.folder.setAutoRemove(false);
            std::cout << tablet.name.toStdString() << " is in " << tablet.folder.path().toStdString() << '\n';
        }
    }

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
    void comeToRest() {
        constexpr int Patience = 10;
        for (int i = 0; i < Patience; ++i) {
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
                return;
            }
        }
        ADD_FAILURE() << "They never come to rest:\n" << m_service.get("calls").toStdString();
    }

    void compare() {
        for (const auto *sorts : {&Sorts, &OwnSorts})
            for (const Sort &sort : *sorts)
                for (const char *which : {"", "&deleted"})
                    for (const RecordPtr &record : atService(sort, which))
                        m_ids[text(*record, sort.name)] = saying::reference(record->getID());
        for (const Sort &sort : Sorts) {
            std::array<Copies, 3> copies;
            for (size_t i = 0; i < m_tablets.size(); ++i) {
                use(m_tablets[i]);
                copies[i] = byName(sort, all(sort));
            }
            copies.back() = byName(sort, atService(sort));
            QMap<QString, bool> names;
            for (const QString &name : m_typed.keys())
                if (name.startsWith(QLatin1String(sort.kind) + u' '))
                    names[name] = true;
            for (const Copies &place : copies)
                for (const QString &name : place.keys())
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
    void note(const QString &record, const QString &deed) {
        m_deeds.append({record, m_tablet, m_round, deed});
    }

    // What people do

    RecordList all(const Sort &sort) {
        const KestrowMobilePOS &app = *m_tablet->studio->app;
        return CacheTest::answerOf<RecordList>(
            [&](auto callback) { sort.cache(app)->getData(app.studio, callback); });
    }
    // Those that the service has, too.
    RecordList known(const Sort &sort) {
        RecordList records = all(sort);
        records.removeIf([](const RecordPtr &record) { return record->getID() < 0; });
        return records;
    }
    static QString text(const Record &record, const char *field) {
        return columnValue(record, *record.table().field(field)).toText();
    }
    void save(const Sort &sort, const RecordPtr &record, const RecordPtr &shown,
              const QString &action = QueueItem::UpdateConst) {
        EXPECT_TRUE(StudioApp::save(*sort.cache(*m_tablet->studio->app), record, shown, action));
    }

    void act() {
        constexpr int Many = 5;
        const Sort &sort = oneOf(Sorts);
        const RecordList known = all(sort);
        const int choice = any(24);
        if (known.isEmpty() || choice < 2 || (choice < 12 && known.size() < Many)) {
            create(sort);
            return;
        }
        const RecordPtr shown = oneOf(known);
        if (choice == 2) {
            remove(sort, shown);
        } else if (choice == 3) {
            forgetType();
        } else {
            const RecordPtr edited = shown->copy();
            const QString name = text(*shown, sort.name);
            if (any(12) == 0) { // the form is open meanwhile
                syncOnABadLine();
                const auto isIt = [&](const RecordPtr &record) { return text(*record, sort.name) == name; };
                if (std::ranges::none_of(all(sort), isIt))
                    return; // what was deleted takes no edit
            }
            if (choice < 12 && !sort.refersTo.empty())
                refer(*edited, name, oneOf(sort.refersTo));
            else
                type(*edited, name, oneOf(sort.typed));
            save(sort, edited, shown);
        }
    }

    RecordPtr create(const Sort &sort) {
        const RecordPtr record = sort.make();
        const QString name = newText(sort.kind);
        record.get()->*std::get<QString Record::*>(record->table().field(sort.name)->member) = name;
        note(name, "makes it");
        m_typed[name];
        for (const char *field : sort.typed)
            if (any(2) == 0)
                type(*record, name, field);
        save(sort, record, record);
        return record;
    }

    void remove(const Sort &sort, const RecordPtr &shown) {
        const RecordPtr stamped = shown->copy();
        stamped->localModifiedOn = stamped->localDeletedOn = device().now();
        const QString name = text(*shown, sort.name);
        m_deleted[name] = m_deeds.size();
        note(name, "deletes it");
        if (const auto sale = std::dynamic_pointer_cast<Invoice>(shown))
            for (const LedgerEntryPtr &payment : sale->payments) {
                m_deleted[payment->checkNumber] = m_deeds.size();
                note(payment->checkNumber, "deletes it with " + name);
            }
        save(sort, stamped, shown, QueueItem::DeleteConst);
    }

    // One of the studio's lists gets shorter on this tablet; whoever names the entry keeps it.
    void forgetType() {
        const Sort &sort = oneOf(OwnSorts);
        if (const RecordList types = known(sort); types.size() > 1)
            remove(sort, oneOf(types));
    }

    QString newText(const QString &what) { return QStringLiteral("%1 %2").arg(what).arg(++m_lastTyped); }

    void type(Record &record, const QString &name, const QByteArray &field) {
        if (field == "payments")
            pay(static_cast<Invoice &>(record), name);
        else if (field == "products")
            sell(static_cast<Invoice &>(record), name);
        else if (field == "phones")
            callAnew(static_cast<User &>(record), name);
        else
            typeInto(record, name, field);
    }

    void typeInto(Record &record, const QString &name, const char *field) {
        const QString over = text(record, field);
        const Field::Member &member = record.table().field(field)->member;
        const qint64 time = device().now() + ++m_lastTyped;
        if (const auto *words = std::get_if<QString Record::*>(&member)) {
            const bool isTime = QByteArray(field).endsWith("Time") || QByteArray(field).endsWith("On");
            record.**words = isTime ? QString::number(time) : newText(field);
        } else if (const auto *number = std::get_if<qint64 Record::*>(&member)) {
            record.**number = time;
        } else {
            record.*std::get<double Record::*>(member) = m_lastTyped + 0.25;
        }
        m_typed[name][field].append({text(record, field), over});
        note(name, QStringLiteral("types %1 '%2' over '%3'").arg(field, text(record, field), over));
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
        payment->forRevenue = any(4) > 0;
        note(payment->checkNumber, "adds it to " + name);
        note(name, "adds " + payment->checkNumber);
        typeInto(*payment, payment->checkNumber, "amount");
    }

    // The lines and the total are one sum.
    void sell(Invoice &sale, const QString &name) {
        const auto &line = sale.products.emplaceBack(std::make_shared<InvoiceProduct>());
        line->name = newText("line");
        line->price = m_lastTyped;
        line->order = static_cast<int>(sale.products.size());
        sale.total = sale.calcTotal();
        note(name, QStringLiteral("sells %1, %2 in all").arg(line->name).arg(sale.total));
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
        const Sort &sort = sortOf(reference.second);
        RecordList known = all(sort);
        known.removeIf([&](const RecordPtr &other) { return other->getID() == record.getID(); });
        if (known.isEmpty())
            return;
        const RecordPtr target = oneOf(known);
        const QString targetName = text(*target, sort.name), key = saying::reference(target->getID());
        const Field &field = *record.table().field(reference.first);
        const auto *nested = std::get_if<Nested>(&field.member);
        const auto *numbers = std::get_if<QList<int> Record::*>(&field.member);
        const bool isList = numbers || (nested && nested->list);
        const bool isThere = isList && saying::names(saying::of(record)[field.name], key);
        if (isList) {
            QMap<QString, bool> &links = m_links[name][field.name];
            if (links.contains(targetName) ? !links[targetName] || !isThere : isThere)
                return;
            links[targetName] = !isThere;
            note(name, (isThere ? "takes away " : "adds ") + targetName + key);
        } else {
            m_turned[name][field.name].append(targetName);
            note(name, QStringLiteral("turns %1 to %2").arg(field.name, targetName + key));
        }
        if (numbers) {
            isThere ? void((record.**numbers).removeAll(target->getID()))
                    : (record.**numbers).append(target->getID());
        } else if (nested) {
            RecordList entries = nested->list ? nested->get(record) : RecordList();
            if (isThere)
                entries.removeIf(
                    [&](const RecordPtr &entry) { return saying::names(saying::inside(*entry), key); });
            else
                entries.append(entryFor(*nested, target));
            nested->set(record, entries);
        } else {
            record.*std::get<int Record::*>(field.member) = target->getID();
            if (auto *person = dynamic_cast<User *>(&record))
                person->referredByType = User::REFERRED_USER;
        }
    }

    RecordPtr entryFor(const Nested &holder, const RecordPtr &target) {
        const RecordPtr entry = holder.make();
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
        if (const auto date = std::dynamic_pointer_cast<UserDate>(entry))
            date->timestamp = device().now();
        if (const auto relation = std::dynamic_pointer_cast<UserRelationshipType>(entry)) {
            const RecordPtr type = oneOf(known(sortOf("RelationshipType")));
            relation->relationshipTypeID = type->getID();
            relation->relationshipTypeName = text(*type, "name");
            if (any(2) == 0) { // the way back
                relation->secondaryRelation = std::make_shared<UserRelationshipType>();
                relation->secondaryRelation->relationshipTypeID = type->getID();
            }
        }
        return entry;
    }

    // Gives why it has failed, or "".
    QString sync(const QString &line = {}, const QString &how = {}) {
        const QString trouble = m_tablet->studio->sync();
        const QString outcome = trouble.contains(QLatin1String("broke off")) ? line : trouble;
        const QString end = outcome.isEmpty() ? QStringLiteral(". ") : QStringLiteral(": %1. ").arg(outcome);
        m_deeds.append(
            {{}, m_tablet, m_round, m_tablet->name + " syncs" + how + end, true, trouble.isEmpty()});
        return trouble;
    }

    // After a cut the service has done what it was asked, after a loss it hasn't.
    void syncOnABadLine() {
        if (any(20) == 0) {
            m_service.post("clock?ahead=3600000");
            sync({}, " while the service's clock is ahead");
            m_service.post("clock?ahead=0");
            return;
        }
        QString line;
        if (any(2) == 0) {
            const QString trouble = oneOf(std::vector{"cut", "lost"});
            const QString operation = oneOf(std::vector{"create", "edit", "deleteItem"});
            line = trouble + u' ' + operation;
            m_service.post(QStringLiteral("trouble?kind=%1&operation=%2&every=%3&times=1")
                               .arg(trouble, operation)
                               .arg(1 + any(3)));
        }
        sync(line);
        m_service.post("peace");
    }

    // What is there in the end

    RecordList atService(const Sort &sort, const QString &which = {}) {
        const XmlDocument document =
            XmlDocument::parse(m_service.get(QStringLiteral("records?kind=") + sort.kind + which));
        RecordList records;
        for (const XmlElement element : document.root())
            records.emplaceBack(sort.make())->readXMLData(element);
        return records;
    }

    static Copies byName(const Sort &sort, const RecordList &records) {
        Copies copies;
        for (const RecordPtr &record : records) {
            Saying &copy = copies[text(*record, sort.name)];
            const QString others = copy.value("ID");
            copy = saying::of(*record);
            copy["ID"] = saying::joined({others, saying::reference(record->getID())});
        }
        return copies;
    }

    void compare(const QString &name, const std::array<Saying, 3> &copies) {
        const Saying &service = copies.back();
        QStringList faults = differences(copies);
        for (size_t i = 0; i < m_tablets.size(); ++i)
            if (copies[i].value("ID").contains(u'-'))
                faults.append(m_tablets[i].name + " has never sent " + copies[i]["ID"]);
        if (service.value("ID").contains(u','))
            faults.append("It is there several times");
        if (service.isEmpty() ? !m_deleted.contains(name) : isGoneForGood(name))
            faults.append(service.isEmpty() ? "It is lost"
                                            : "It was deleted, and nobody has brought it back");
        if (!service.isEmpty() && !m_deleted.contains(name))
            faults += losses(name, copies);
        if (!faults.isEmpty())
            ADD_FAILURE() << name.toStdString() << "\n  " << faults.join("\n  ").toStdString()
                          << "\n  its history:" << historyOf(name).toStdString();
    }

    // Of each field, what isn't said everywhere.
    static QStringList differences(const std::array<Saying, 3> &copies) {
        QMap<QString, std::array<QStringList, 3>> fields;
        for (size_t i = 0; i < copies.size(); ++i)
            for (const auto &[field, text] : copies[i].asKeyValueRange()) {
                QStringList entries = saying::entries(text);
                if (i < 2) // nobody else can know what the tablet has made for itself
                    entries.removeIf([](const QString &entry) { return entry.contains(u"#-"); });
                fields[field][i] = entries;
            }
        QStringList faults;
        for (auto [field, said] : fields.asKeyValueRange()) {
            const bool isMissing =
                std::ranges::any_of(copies, [](const Saying &copy) { return copy.isEmpty(); });
            for (size_t i = 0; i < 2; ++i) // it may show one of its own instead of what the others have
                if (copies[i].value(field).startsWith(saying::Own))
                    said[i] = said[2];
            if ((said[0] == said[1] && said[1] == said[2]) || (isMissing && field != "ID"))
                continue;
            for (const QString &entry : QStringList(said[0]))
                if (said[1].contains(entry) && said[2].contains(entry))
                    for (QStringList &place : said)
                        place.removeOne(entry);
            faults.append(QStringLiteral("%1 differs: A '%2', B '%3', the service '%4'")
                              .arg(field, said[0].join(u'|'), said[1].join(u'|'), said[2].join(u'|')));
        }
        return faults;
    }

    // Whether somebody has deleted it whom nobody else's edit could contradict.
    bool isGoneForGood(const QString &name) const {
        if (!m_deleted.contains(name))
            return false;
        const qsizetype deletion = m_deleted[name];
        if (m_deeds[deletion].text != "deletes it")
            return false; // it went with its sale, and may have come back with it
        bool isUp = true; // what the other one had typed before
        for (qsizetype i = 0; i < m_deeds.size(); ++i) {
            const Deed &deed = m_deeds[i];
            if (deed.tablet == m_deeds[deletion].tablet)
                continue;
            if (deed.record == name && i > deletion)
                return false;
            if (i < deletion)
                isUp = deed.isSync ? isUp || deed.hasSucceeded : isUp && deed.record != name;
        }
        return isUp;
    }

    // What was done to the record and can't be seen.
    QStringList losses(const QString &name, const std::array<Saying, 3> &copies) {
        const Saying &service = copies.back();
        QStringList faults;
        const auto typed = m_typed.value(name);
        for (const auto &[field, all] : typed.asKeyValueRange()) {
            const QString last = service.value(field);
            const auto isLast = [&](const Typed &typed) { return typed.text == last; };
            const auto isOver = [&](const Typed &typed) { return typed.over == last; };
            if (std::ranges::none_of(all, isLast) || std::ranges::any_of(all, isOver))
                faults.append(
                    QStringLiteral("What was typed into %1 is lost; it says '%2'").arg(field, last));
        }
        const auto turned = m_turned.value(name);
        for (const auto &[field, targets] : turned.asKeyValueRange()) {
            QStringList keys;
            for (const QString &target : targets)
                keys.append(m_ids.value(target));
            if (!keys.contains(service.value(field)))
                faults.append(QStringLiteral("%1 names none of %2").arg(field, targets.join(u',')));
        }
        const auto links = m_links.value(name);
        for (const auto &[field, targets] : links.asKeyValueRange())
            for (const auto &[target, isThere] : targets.asKeyValueRange())
                if (const QString key = m_ids.value(target);
                    !key.isEmpty() && saying::names(service.value(field), key) != isThere)
                    faults.append(field + (isThere ? " has lost " : " still names ") + target + key);
        for (size_t i = 0; i < m_tablets.size(); ++i)
            for (const auto &[target, key] : m_tablets[i].own.asKeyValueRange())
                for (const auto &[field, kind] : sortOf(name.section(u' ', 0, 0).toLatin1()).refersTo) {
                    const bool isMeant = links.value(field).value(target);
                    if (target.startsWith(QLatin1String(kind) + u' ') &&
                        saying::names(copies[i].value(field), key) != isMeant &&
                        !turned.value(field).contains(target))
                        faults.append(QStringLiteral("On %1, %2 %3 its own %4")
                                          .arg(m_tablets[i].name, field, isMeant ? "has lost" : "has got",
                                               target + key));
                }
        return faults;
    }

    // What was done to the record, with the syncs in between.
    QString historyOf(const QString &record) const {
        QString history;
        bool syncedLast = false;
        for (const Deed &deed : m_deeds) {
            if (deed.record != record && (!deed.isSync || history.isEmpty()))
                continue;
            if (!syncedLast || !deed.isSync)
                history += QStringLiteral("\n    round %1: ").arg(deed.round);
            history += deed.isSync ? deed.text : deed.tablet->name + u' ' + deed.text;
            syncedLast = deed.isSync;
        }
        return history;
    }

    std::mt19937 m_dice;
    SharedDevice m_device;
    DemoService m_service;
    std::array<Tablet, 2> m_tablets{Tablet{"A", 0}, Tablet{"B", 90000}};
    Tablet *m_tablet = nullptr; // in use
    int m_round = 0;
    int m_lastTyped = 0;
    QList<Deed> m_deeds;
    // By record and field: what was typed, whom it has named, and whom a list should still name.
    QMap<QString, QMap<QString, QList<Typed>>> m_typed;
    QMap<QString, QMap<QString, QStringList>> m_turned;
    QMap<QString, QMap<QString, QMap<QString, bool>>> m_links;
    QMap<QString, qsizetype> m_deleted; // records with the last deed that did it
    QMap<QString, QString> m_ids;       // the service's
};

// One story with each of the service's habits.
struct TwoTabletsTest : testing::TestWithParam<std::string> {};

} // namespace

TEST_P(TwoTabletsTest, EndEachDayWithEqualData) {
    const auto fromOutside = [](const char *name, int otherwise) {
        return qEnvironmentVariableIsSet(name) ? qEnvironmentVariableIntValue(name) : otherwise;
    };
    const int dice = fromOutside("KESTROW_DICE", 1);
    SCOPED_TRACE(testing::Message() << "KESTROW_DICE=" << dice << ", the service is " << GetParam());
    Story story(dice, QString::fromStdString(GetParam()));
    story.play(fromOutside("KESTROW_ROUNDS", 20));
    story.comeToRest();
    story.compare();
    if (HasFailure() && qEnvironmentVariableIsSet("KESTROW_DICE"))
        story.keep();
}

INSTANTIATE_TEST_SUITE_P(Service, TwoTabletsTest, testing::Values("full", "sparse", "unnumbered"),
                         [](const auto &info) { return info.param; });

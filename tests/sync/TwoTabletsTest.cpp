/*
 * Plays random deeds on two real apps in turn and checks the outcome against Memory, which is told
 * of the deeds as they are done. Story first fills the service, then play() lets rounds of edits,
 * restarts, backups and failing syncs go by, comeToRest() syncs until nothing moves, and compare()
 * asks Memory about each name at all three places. They have to run in that order. The throws all
 * come from any(), so a throw added or left out changes the rest of the story. A change that is
 * saved but not noted in Memory could later look like a fault.
 */
#include "sync/Memory.h"
#include "sync/StudioApp.h"

#include "app/Snapshot.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/UserDate.h"
#include "records/addressbook/UserRelationshipType.h"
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

// Both tablets are this device, one after the other.
struct SharedDevice : TestDevice {
    qint64 now() const override { return Device::now() + ahead; }
    QString storageFolder() const override { return folder; }

    QString folder;
    qint64 ahead = 0;
};

// The app of a tablet stays open while the other one is in use. The studio stands after the
// folder, so it's closed before the folder is removed.
struct Tablet {
    QString name;
    qint64 ahead; // of the true time
    QTemporaryDir folder = {};
    std::unique_ptr<StudioApp> studio = {};
};

class Story {
public:
    Story(int dice, const QString &habits)
        : m_dice(static_cast<unsigned>(dice)) {
        m_service.post("habits?" + habits + "=1");
        // The service gets three entries of each of these kinds before an app asks for them. Each
        // tablet then adds one of its own below.
        for (const Sort &sort : OwnSorts)
            for (const char *name : {"one", "two", "three"})
                m_service.write(QStringLiteral("<%1><name>%1 %2</name></%1>").arg(sort.kind, name));
        qputenv("KESTROW_SERVICE", m_service.address().toLatin1());
        for (Tablet &tablet : m_tablets) {
            use(tablet);
            startAnew();
            for (const Sort &sort : OwnSorts) {
                const RecordPtr made = create(sort);
                m_memory.own[tablet.name][text(*made, sort.name)] = saying::reference(made->getID());
            }
            EXPECT_EQ(sync(), "");
        }
    }
    ~Story() { qunsetenv("KESTROW_SERVICE"); }

    // Tells the whole story and leaves the tablets' data behind, for a look at it.
    void keep() {
        std::cout << m_memory.diary().toStdString() << '\n';
        for (Tablet &tablet : m_tablets) {
            tablet.folder.setAutoRemove(false);
            std::cout << tablet.name.toStdString() << " is in " << tablet.folder.path().toStdString() << '\n';
        }
    }

    void play(int rounds) {
        for (m_memory.round = 1; m_memory.round <= rounds; ++m_memory.round) {
            // A round is an hour. The time has to move before use(), which reckons the tablet's
            // clock from m_passed, and the service's clock has to follow it.
            m_passed += 3600000;
            setServiceClock();
            use(m_tablets[static_cast<size_t>(any(2))]);
            switch (any(12)) {
            case 0:
            case 1:
                startAnew();
                break;
            case 2:
                backUp();
                break;
            case 3:
                restore();
                break;
            }
            for (int deeds = 1 + any(4); deeds > 0; --deeds)
                act();
            // About two rounds out of three end without this sync, so changes pile up on both
            // tablets and meet later.
            if (any(3) == 0)
                syncOnABadLine();
        }
    }

    // The lines work again, and both sync until nothing moves.
    void comeToRest() {
        constexpr int Patience = 10;
        for (int i = 0; i < Patience; ++i) {
            // Empties the list, so that the calls read below are those of this pass.
            m_service.post("calls");
            QString troubles;
            for (Tablet &tablet : m_tablets) {
                use(tablet);
                if (const QString trouble = sync(); !trouble.isEmpty())
                    troubles += tablet.name + ": " + trouble + u'\n';
            }
            const QString calls = m_service.get("calls");
            // A pass has to be without changes, not merely without trouble: B syncs after A, so
            // what B sends can reach A in the next pass at the earliest. Troubles count in the
            // quiet pass alone, since the next sync may make up for earlier ones.
            if (!calls.contains(" create") && !calls.contains(" edit") && !calls.contains(" deleteItem")) {
                EXPECT_EQ(troubles.toStdString(), "");
                return;
            }
        }
        ADD_FAILURE() << "They never come to rest:\n" << m_service.get("calls").toStdString();
    }

    void compare() {
        // Gathers under each name the numbers that the service has for it, deleted records
        // included, before Memory is asked about the first name. A name can get more than one.
        for (const auto *sorts : {&Sorts, &OwnSorts})
            for (const Sort &sort : *sorts)
                for (const char *which : {"", "&deleted"})
                    for (const RecordPtr &record : atService(sort, which))
                        m_memory.ids[text(*record, sort.name)] += saying::reference(record->getID());
        for (const Sort &sort : Sorts) {
            QMap<QString, QMap<QString, Saying>> places; // what the records there say, by name
            for (Tablet &tablet : m_tablets) {
                use(tablet);
                places[tablet.name] = byName(sort, all(sort));
            }
            places[Memory::Service] = byName(sort, atService(sort));
            // Names come from Memory and from what was found, so a record that is lost everywhere
            // is asked about, and so is one that nobody made.
            QStringList names = m_memory.records(sort.kind);
            for (const auto &records : std::as_const(places))
                names += records.keys();
            names.removeDuplicates();
            for (const QString &name : std::as_const(names)) {
                Memory::Copies copies;
                for (const auto &[place, records] : places.asKeyValueRange())
                    copies[place] = records.value(name);
                if (const QStringList faults = m_memory.faults(name, copies); !faults.isEmpty())
                    ADD_FAILURE() << name.toStdString() << "\n  " << faults.join("\n  ").toStdString()
                                  << "\n  its history:" << m_memory.historyOf(name).toStdString();
            }
        }
    }

private:
    // Gives 0 to count - 1; count mustn't be 0. The C++ standard fixes the numbers of mt19937 but
    // not those of its distributions, so the plain remainder gives the same throws with every
    // standard library.
    int any(int count) { return static_cast<int>(m_dice() % static_cast<unsigned>(count)); }
    // The list mustn't be empty. The result is a reference into it, so what is taken from a
    // temporary list has to be copied at once.
    template <class List>
    const auto &oneOf(const List &list) {
        return list[static_cast<decltype(list.size())>(any(static_cast<int>(list.size())))];
    }

    // Has to come before whatever reads m_tablet, and again after m_passed has moved. In round 3,
    // tablet B is 3 * 3600000 + 90000 = 10890000 ms ahead of the true time.
    void use(Tablet &tablet) {
        m_tablet = &tablet;
        m_memory.who = tablet.name;
        m_device.folder = tablet.folder.path();
        m_device.ahead = m_passed + tablet.ahead;
    }
    void setServiceClock(qint64 ahead = 0) {
        m_service.post(QStringLiteral("clock?ahead=%1").arg(m_passed + ahead));
    }

    // What people do

    QString backup() const { return m_device.documents.filePath(m_tablet->name); }
    void backUp() {
        if (!waiting(sortOf("Account")).isEmpty())
            return; // the service doesn't date them, so nobody could tell later whose version is newer
        EXPECT_EQ(snapshot::pack(backup(), [](double) {}), "");
        // What still waits is noted with the backup, which will hold it as unsent even after it
        // has gone up.
        m_memory.noteBackup(waiting());
    }
    void restore() {
        // The order counts: without a backup no sync is made, and waiting() is asked after the
        // sync, when what could go up has gone. A tablet that gives up at waiting() has thus
        // synced all the same.
        if (!QFile::exists(backup()) || sync() != "" || !waiting().isEmpty())
            return; // what wasn't sent would be gone
        QFile::copy(backup(), snapshot::archive());
        startAnew();
        m_memory.noteRestore();
    }
    // The records with changes that the service doesn't have.
    QStringList waiting() {
        QStringList names;
        for (const Sort &sort : Sorts)
            for (const RecordPtr &record : waiting(sort))
                names.append(text(*record, sort.name));
        return names;
    }
    RecordList waiting(const Sort &sort) {
        RecordList records = all(sort);
        // Equal dates count as sent; a change waits when its local date is the later one.
        records.removeIf(
            [](const RecordPtr &record) { return record->localModifiedOn <= record->serviceModifiedOn(); });
        return records;
    }

    // The app is closed and opened.
    void startAnew() {
        // The assignment alone would make the new app before it let go of the old one, and two
        // apps would have the same folder open.
        m_tablet->studio.reset();
        m_tablet->studio = std::make_unique<StudioApp>();
        m_memory.noteSync(m_tablet->name + " starts anew. ", false); // nothing goes up
    }

    RecordList all(const Sort &sort) {
        const KestrowMobilePOS &app = *m_tablet->studio->app;
        return CacheTest::answerOf<RecordList>(
            [&](auto callback) { sort.cache(app)->getData(app.studio, callback); });
    }
    // Those that the service has, too.
    RecordList known(const Sort &sort) {
        RecordList records = all(sort);
        // A record has a number below 0 until the service has given it one.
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
        // Unlike the method of that name, this list holds unsent records as well.
        const RecordList known = all(sort);
        // With four records of a kind, 0 to 11 create one and 12 to 23 type. From five on, 0 and 1
        // create, 2 deletes, 3 shortens one of the studio's lists, 4 to 11 set a reference, if the
        // kind has any, and the rest type.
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
            // The form's state stays in shown, even if a sync changes the stored record meanwhile.
            // The save gets both, so what was typed here can be told from what came in.
            const RecordPtr edited = shown->copy();
            const QString name = text(*shown, sort.name);
            if (any(12) == 0) { // the form is open meanwhile
                syncOnABadLine();
                // The name is compared, not the number, which may be another after the sync.
                const auto isIt = [&](const RecordPtr &record) { return text(*record, sort.name) == name; };
                if (std::ranges::none_of(all(sort), isIt))
                    return; // what was deleted takes no edit
            }
            if (choice < 12 && !sort.refersTo.empty())
                refer(*edited, name, oneOf(sort.refersTo));
            else
                type(*edited, name, oneOf(sort.typed));
            if (edited->isLike(*shown))
                m_memory.note(name, "saves it as it was");          // which may bring it back, too
            // Comes after isLike(), which would otherwise find each sale changed.
            if (auto *sale = dynamic_cast<Invoice *>(edited.get())) // each save dates it anew
                sale->orderDate = QString::number(device().now() + ++m_lastTyped);
            save(sort, edited, shown);
        }
    }

    RecordPtr create(const Sort &sort) {
        const RecordPtr record = sort.make();
        const QString name = newText(sort.kind);
        // The table tells which member holds the name of this kind. The name is unique, and
        // compare() finds the record by it at all places.
        record.get()->*std::get<QString Record::*>(record->table().field(sort.name)->member) = name;
        m_memory.noteMaking(name);
        // Has to come before the references, as mayRefer() looks at the type and the split that
        // are set there.
        fillIn(*record);
        for (const auto &reference : sort.refersTo)
            if (any(4) == 0)
                refer(*record, name, reference);
        for (const char *field : sort.typed)
            if (any(2) == 0)
                type(*record, name, field);
        save(sort, record, record);
        return record;
    }

    // What the form of a new record notes by itself, and what never changes.
    void fillIn(Record &record) {
        const QString now = QString::number(device().now() + ++m_lastTyped);
        if (auto *session = dynamic_cast<Session *>(&record)) {
            session->syncID = m_tablet->studio->app->getSyncID();
        } else if (auto *task = dynamic_cast<Task *>(&record)) {
            task->createdOn = now;
        } else if (auto *sale = dynamic_cast<Invoice *>(&record)) {
            sale->orderDate = now;
            sell(*sale);
        } else if (auto *product = dynamic_cast<Product *>(&record)) {
            product->type = any(3) == 0 ? "Package" : "Photo";
        } else if (auto *entry = dynamic_cast<LedgerEntry *>(&record)) {
            entry->dateOccurred = now;
            entry->entryIsSplit = any(3) == 0;
        }
    }

    void remove(const Sort &sort, const RecordPtr &shown) {
        const RecordPtr stamped = shown->copy();
        stamped->localModifiedOn = stamped->localDeletedOn = device().now();
        const QString name = text(*shown, sort.name);
        m_memory.noteDeletion(name);
        // Payments have names of their own, so Memory has to hear that they go with their sale.
        if (const auto sale = std::dynamic_pointer_cast<Invoice>(shown))
            for (const LedgerEntryPtr &payment : sale->payments)
                m_memory.noteDeletion(payment->checkNumber, "deletes it with " + name);
        save(sort, stamped, shown, QueueItem::DeleteConst);
    }

    // One of the studio's lists gets shorter on this tablet; whoever names the entry keeps it.
    void forgetType() {
        const Sort &sort = oneOf(OwnSorts);
        // One entry is left, as giveType() has to find one to choose.
        if (const RecordList types = known(sort); types.size() > 1)
            remove(sort, oneOf(types));
    }

    // The counter goes up with each text, so no text comes twice and it can be told whose typing
    // has won.
    QString newText(const QString &what) { return QStringLiteral("%1 %2").arg(what).arg(++m_lastTyped); }

    void type(Record &record, const QString &name, const QByteArray &field) {
        if (field == "payments") {
            pay(static_cast<Invoice &>(record), name);
            return;
        }
        if (field == "phones") {
            callAnew(static_cast<User &>(record), name);
            return;
        }
        // Read before the change. "times" and "sum" go to methods that change several members, so
        // the old and the new text both come from saying::of() and not from a single field.
        const QString over = saying::of(record)[field];
        if (field == "times")
            move(static_cast<Session &>(record));
        else if (field == "sum")
            sell(static_cast<Invoice &>(record));
        else
            typeInto(record, field);
        m_memory.noteTyping(name, field, saying::of(record)[field], over);
    }

    // Picks the way to write by the member's type. A QString gets words, or a time for dueOn, a
    // qint64 gets a time, and a double a quarter more than the counter, such as 17.25, which
    // binary holds exactly. Another type would throw at the last line.
    void typeInto(Record &record, const QByteArray &field) {
        const Field::Member &member = record.table().field(field)->member;
        const qint64 time = device().now() + ++m_lastTyped;
        if (const auto *words = std::get_if<QString Record::*>(&member))
            record.**words = field == "dueOn" ? QString::number(time) : newText(field);
        else if (const auto *number = std::get_if<qint64 Record::*>(&member))
            record.**number = time;
        else
            record.*std::get<double Record::*>(member) = m_lastTyped + 0.25;
    }

    // Takes place at another time, or only takes longer.
    void move(Session &session) {
        const qint64 time = device().now() + ++m_lastTyped;
        if (session.startDateTime.isEmpty() || any(2) == 0)
            session.startDateTime = QString::number(time);
        session.endDateTime = QString::number(time + 3600000);
    }

    // Adds a payment or corrects one.
    void pay(Invoice &sale, const QString &name) {
        // If there is a payment, half of the throws give one a new amount. Payments go by their
        // check number, which serves as their name in Memory.
        if (!sale.payments.isEmpty() && any(2) == 0) {
            const LedgerEntryPtr &payment = oneOf(sale.payments);
            type(*payment, payment->checkNumber, "amount");
            return;
        }
        const auto &payment = sale.payments.emplaceBack(std::make_shared<LedgerEntry>());
        const QString number = payment->checkNumber = newText("LedgerEntry");
        m_memory.note(number, "adds it to " + name);
        m_memory.noteLink(name, "payments", number, {}, false);
        if (!sale.customer->lastName.isEmpty())
            m_memory.noteTyping(number, "payer", sale.customer->lastName, {});
        // Such payments agree in date and amount, so the number has to tell two of them apart; a
        // sync that matched them by the rest would merge them.
        if (any(2) == 0) { // many pay the same on the first of the month
            payment->dateOccurred = "1798761600000";
            payment->forRevenue = true;
            payment->amount = 50;
            m_memory.noteTyping(number, "amount", "50", "0");
        } else {
            payment->dateOccurred = QString::number(device().now());
            payment->forRevenue = any(4) > 0;
            type(*payment, number, "amount");
        }
    }

    void sell(Invoice &sale) {
        const auto &line = sale.products.emplaceBack(std::make_shared<InvoiceProduct>());
        line->name = newText("line");
        line->price = m_lastTyped;
        line->invoiceProductParentID = static_cast<int>(device().now() + m_lastTyped);
        line->order = static_cast<int>(sale.products.size());
        sale.total = sale.calcTotal();
    }

    // As the client's form lists the phones.
    void callAnew(User &person, const QString &name) {
        const PhonePtr phone = person.cellPhone;
        m_memory.note(name, QStringLiteral("types a phone number over '%1'").arg(phone->regionalNumber));
        phone->regionalNumber = newText("phone");
        phone->type = QStringLiteral("Cell Phone");
        if (!person.phones.contains(phone))
            person.phones.append(phone);
    }

    // Lets a field name another record, or a list no longer name it. Each link comes once and goes once.
    void refer(Record &record, const QString &name, const std::pair<const char *, const char *> &reference) {
        const Sort &sort = sortOf(reference.second);
        RecordList known = all(sort);
        known.removeIf([&](const RecordPtr &other) {
            return other->getID() == record.getID() || !mayRefer(record, *other);
        });
        if (known.isEmpty())
            return;
        const RecordPtr target = oneOf(known);
        const QString targetName = text(*target, sort.name), key = saying::reference(target->getID());
        const Field &field = *record.table().field(reference.first);
        const auto *nested = std::get_if<Nested>(&field.member);
        const auto *numbers = std::get_if<QList<int> Record::*>(&field.member);
        // A reference has one of three shapes: a list of numbers, nested records, or a single
        // number. Lists are switched: a target that is there is taken out, another is added. A
        // single reference is turned to the new target.
        const bool isList = numbers || (nested && nested->list);
        const bool isThere = isList && saying::names(saying::of(record)[field.name], key);
        if (isList) {
            if (!m_memory.noteLink(name, field.name, targetName, key, isThere))
                return;
        } else {
            m_memory.noteTurning(name, field.name, targetName, key);
        }
        if (numbers) {
            isThere ? void((record.**numbers).removeAll(target->getID()))
                    : (record.**numbers).append(target->getID());
        } else if (nested) {
            RecordList entries = nested->list ? nested->get(record) : RecordList();
            if (!isThere)
                entries.append(entryFor(*nested, target));
            // Goes over a copy, as entries gets shorter inside. With a list, entries about others
            // are passed over; the one in question was just added or is to go.
            for (const RecordPtr &entry : RecordList(entries)) {
                if (isList && !saying::names(saying::inside(*entry), key))
                    continue;
                if (const auto link = std::dynamic_pointer_cast<UserRelationshipType>(entry))
                    relateBack(*link, record, targetName, isThere);
                if (isThere)
                    entries.removeOne(entry);
            }
            nested->set(record, entries);
        } else {
            record.*std::get<int Record::*>(field.member) = target->getID();
            if (auto *person = dynamic_cast<User *>(&record))
                person->referredByType = User::REFERRED_USER;
        }
    }

    // A package has products, and a split entry of the books has parts, but neither is in another one.
    static bool mayRefer(const Record &record, const Record &other) {
        const auto *package = dynamic_cast<const Product *>(&record);
        const auto *product = dynamic_cast<const Product *>(&other);
        if (package && product)
            return package->type == "Package" && product->type != "Package";
        const auto *part = dynamic_cast<const LedgerEntry *>(&record);
        const auto *whole = dynamic_cast<const LedgerEntry *>(&other);
        // A part is neither split itself nor a payment of an invoice, and what it belongs to is
        // split, so these links go one level deep and can't form a ring.
        return !part || !whole || (!part->entryIsSplit && !part->forInvoice && whole->entryIsSplit);
    }

    RecordPtr entryFor(const Nested &holder, const RecordPtr &target) {
        const RecordPtr entry = holder.make();
        // If the holder lists such records themselves, the target is its own entry. Otherwise a
        // link is made, and its leading fields that fit the target's kind are filled, with the
        // record or with its number.
        if (&entry->table() == &target->table())
            return target;
        for (const Field &field : entry->table().fields) {
            if (!field.rules.leads)
                continue;
            const auto *nested = std::get_if<Nested>(&field.member);
            if (nested && &nested->make()->table() == &target->table())
                nested->set(*entry, {target});
            else if (const auto *number = std::get_if<int Record::*>(&field.member);
                     number && qstrcmp(field.rules.refersTo, target->table().name) == 0)
                entry.get()->**number = target->getID();
        }
        if (const auto date = std::dynamic_pointer_cast<UserDate>(entry))
            date->timestamp = device().now();
        if (const auto link = std::dynamic_pointer_cast<UserRelationshipType>(entry))
            giveType(*link);
        return entry;
    }

    void giveType(UserRelationshipType &link) {
        const RecordPtr type = oneOf(known(sortOf("RelationshipType")));
        link.relationshipTypeID = type->getID();
        link.relationshipTypeName = text(*type, "name");
    }

    // The other person may have a link in return, which comes with this one or was there before, and goes
    // with it.
    void relateBack(UserRelationshipType &link, const Record &person, const QString &other, bool isThere) {
        const QString name = text(person, "lastName"), key = saying::reference(person.getID());
        m_memory.note(other, "is changed with " + name);
        // In the second condition noteLink() comes last, since it notes what it allows. Asked
        // before the dice, it would note a link in return that is then not made.
        if (isThere && link.secondaryRelation) {
            m_memory.noteLink(other, "userRelationships", name, key, isThere);
        } else if (!isThere && any(2) == 0 &&
                   m_memory.noteLink(other, "userRelationships", name, key, isThere)) {
            link.secondaryRelation = std::make_shared<UserRelationshipType>();
            giveType(*link.secondaryRelation);
        }
    }

    // Gives why it has failed, or "".
    QString sync(const QString &line = {}, const QString &how = {}) {
        const QString trouble = m_tablet->studio->sync();
        const QString outcome = trouble.contains(QLatin1String("broke off")) ? line : trouble;
        const QString end = outcome.isEmpty() ? QStringLiteral(". ") : QStringLiteral(": %1. ").arg(outcome);
        m_memory.noteSync(m_tablet->name + " syncs" + how + end, trouble.isEmpty());
        return trouble;
    }

    // After a cut the service has done what it was asked, after a loss it hasn't.
    void syncOnABadLine() {
        if (any(20) == 0) {
            // An hour and a half, longer than a round: what the service dates now still lies half
            // an hour ahead when the next round begins.
            setServiceClock(5400000);
            sync({}, " while the service's clock is ahead");
            setServiceClock();
            return;
        }
        QString line;
        // The trouble is set for one time, at a call of the chosen operation. If the sync doesn't
        // get so far, the peace below takes it back, or it would strike in a later sync.
        if (any(2) == 0) {
            const QString trouble = oneOf(std::vector{"cut", "lost"});
            const QString operation = oneOf(std::vector{"create", "edit", "deleteItem"});
            line = trouble + u' ' + operation;
            m_service.post(QStringLiteral("trouble?kind=%1&operation=%2&every=%3&times=1")
                               .arg(trouble, operation)
                               .arg(1 + any(3)));
        }
        if (any(3) == 0)
            letColleagueType(oneOf(Sorts));
        sync(line);
        m_service.post("peace"); // also for the colleague, if he still waits
    }

    // While this tablet's edits go up, somebody at the office types into a record of which one waits.
    void letColleagueType(const Sort &sort) {
        const RecordList edited = waiting(sort);
        if (edited.isEmpty())
            return;
        const RecordPtr mine = oneOf(edited);
        RecordPtr theirs;
        // A record made here that hasn't gone up has no match at the service, and then the
        // colleague does nothing.
        for (const RecordPtr &record : atService(sort))
            if (record->getID() == mine->getID())
                theirs = record;
        if (!theirs)
            return;
        const char *remark = sort.typed.front();
        const QString name = text(*theirs, sort.name), typed = newText(remark), over = text(*theirs, remark);
        const bool isHasty = any(2) == 0; // he comes between the last look and the upload
        // The service does this typing itself while the sync runs, before or after the edit of
        // that kind. It's noted in Memory already now, under the colleague's name, which is why
        // who changes for a moment.
        m_service.post(QStringLiteral("colleague?kind=%1&id=%2&field=%3&moment=%4 %1 edit")
                           .arg(sort.kind)
                           .arg(theirs->getID())
                           .arg(theirs->table().field(remark)->element(), isHasty ? "before" : "after"),
                       typed);
        m_memory.who = "A colleague";
        isHasty ? m_memory.noteHastyTyping(name, remark, typed, over)
                : m_memory.noteTyping(name, remark, typed, over);
        m_memory.who = m_tablet->name;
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

    static QMap<QString, Saying> byName(const Sort &sort, const RecordList &records) {
        QMap<QString, Saying> copies;
        for (const RecordPtr &record : records) {
            // When two records have one name, their numbers are joined and the rest is that of the
            // last one. A record that was made twice thus shows by its two IDs.
            Saying &copy = copies[text(*record, sort.name)];
            const QString others = copy.value("ID");
            copy = saying::of(*record);
            copy["ID"] = saying::joined({others, saying::reference(record->getID())});
        }
        return copies;
    }

    // The tablets stand after the device and the service, so both are there before the first app
    // and still there when the last one closes.
    std::mt19937 m_dice;
    SharedDevice m_device;
    DemoService m_service;
    // B's clock is 90 seconds fast, so of two edits close together the later one may have the
    // earlier date.
    std::array<Tablet, 2> m_tablets{Tablet{"A", 0}, Tablet{"B", 90000}};
    Tablet *m_tablet = nullptr; // in use
    qint64 m_passed = 0;        // for all of them, since the story began
    // Goes into texts and is added to times, which keeps two edits of the same millisecond apart.
    int m_lastTyped = 0;
    Memory m_memory;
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
    // The folders are left on the disk only when the dice were chosen from outside. The story has
    // to be alive for this, as its end removes them.
    if (HasFailure() && qEnvironmentVariableIsSet("KESTROW_DICE"))
        story.keep();
}

// The values serve both as the service's habits and as the ends of the tests' names, where
// GoogleTest takes letters, digits and underscores alone.
INSTANTIATE_TEST_SUITE_P(Service, TwoTabletsTest, testing::Values("full", "sparse", "unnumbered"),
                         [](const auto &info) { return info.param; });

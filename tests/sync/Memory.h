#pragma once

#include "sync/Saying.h"
#include "sync/Sorts.h"

// What was done in a story of two tablets, and what of it must be seen in the end, on both and at the
// service. Records are known by their names.
class Memory {
public:
    using Copies = QMap<QString, Saying>; // of one record, by place; an empty one where it isn't
    static inline const QString Service = QStringLiteral("the service");

    QString who; // does what is noted
    int round = 0;
    QMap<QString, QStringList> ids;            // the service's; several, where a backup brought one again
    QMap<QString, QMap<QString, QString>> own; // by tablet: what it has made for itself, with the keys

    void note(const QString &record, const QString &deed) { m_deeds.append({record, who, round, deed}); }
    void noteSync(const QString &text, bool hasSucceeded) {
        m_deeds.append({{}, who, round, text, true, hasSucceeded});
    }
    void noteMaking(const QString &record) {
        note(record, "makes it");
        m_typed[record];
    }
    void noteTyping(const QString &record, const char *field, const QString &text, const QString &over) {
        m_typed[record][field].append({text, over, m_deeds.size()});
        note(record, QStringLiteral("types %1 '%2' over '%3'").arg(field, text, over));
    }
    // What may be gone: nobody could know of it when the record was sent.
    void noteHastyTyping(const QString &record, const char *field, const QString &text, const QString &over) {
        noteTyping(record, field, text, Nothing);
        m_typed[record][field].append({over, Nothing, m_deeds.size()});
    }
    // Keeps in mind what the tablet has, with the records whose changes still have to go up.
    void noteBackup(const QStringList &waiting) { m_backups[who] = {waiting, m_links, m_deeds.size()}; }
    // The tablet has again what it had then.
    void noteRestore() {
        const Backup &backup = m_backups[who];
        noteSync(who + " takes back its backup. ", false);
        for (const QString &name : backup.waiting) {
            note(name, "takes it back as it was before it was sent");
            m_unsure[name] = std::min(backup.time, m_unsure.value(name, backup.time));
        }
        for (const auto &[record, fields] : m_links.asKeyValueRange())
            for (const auto &[field, targets] : fields.asKeyValueRange())
                for (const QString &target : own[who].keys())
                    if (const auto then = backup.links[record][field]; then.contains(target))
                        targets[target] = then[target];
                    else
                        targets.remove(target);
    }
    void noteTurning(const QString &record, const char *field, const QString &target, const QString &key) {
        m_turned[record][field].append(target);
        note(record, QStringLiteral("turns %1 to %2").arg(field, target + key));
    }
    void noteDeletion(const QString &record, const QString &how = Alone) {
        m_deleted[record] = m_deeds.size();
        note(record, how);
    }
    // Each link comes once and goes once. Gives whether this one may, and notes it then.
    bool noteLink(const QString &record, const char *field, const QString &target, const QString &key,
                  bool isThere) {
        QMap<QString, bool> &links = m_links[record][field];
        if (links.contains(target) ? !links[target] || !isThere : isThere)
            return false;
        links[target] = !isThere;
        note(record, (isThere ? "takes away " : "adds ") + target + key);
        return true;
    }

    // Those that were made here.
    QStringList records(const char *kind) const {
        QStringList names = m_typed.keys();
        names.removeIf([=](const QString &name) { return !name.startsWith(QLatin1String(kind) + u' '); });
        return names;
    }

    // What is wrong with a record's copies.
    QStringList faults(const QString &name, const Copies &copies) const {
        const Saying service = copies[Service];
        QStringList faults = differences(name, copies);
        if (isUnsure(name))
            return faults;
        for (const auto &[place, copy] : copies.asKeyValueRange())
            if (copy.value("ID").contains(u'-'))
                faults.append(place + " has never sent " + copy["ID"]);
        if (service.value("ID").contains(u','))
            faults.append("It is there several times");
        if (service.isEmpty() ? !m_deleted.contains(name) : isGoneForGood(name))
            faults.append(service.isEmpty() ? "It is lost"
                                            : "It was deleted, and nobody has brought it back");
        if (!service.isEmpty() && !m_deleted.contains(name))
            faults += losses(name, copies);
        if (const QStringList unknown = unknownPayments(name); service.isEmpty() && !unknown.isEmpty())
            faults.append("It was deleted with what its deleter didn't know: " + unknown.join(", "));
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
            history += deed.isSync ? deed.text : deed.who + u' ' + deed.text;
            syncedLast = deed.isSync;
        }
        return history;
    }

    // All that was done, a line each.
    QString diary() const {
        QStringList lines;
        for (const Deed &deed : m_deeds)
            lines.append(deed.isSync
                             ? QStringLiteral("round %1: %2").arg(deed.round).arg(deed.text)
                             : QStringLiteral("round %1, %2: %3 %4")
                                   .arg(QString::number(deed.round), deed.record, deed.who, deed.text));
        return lines.join(u'\n');
    }

private:
    // Something that happened to a record; a sync concerns all.
    struct Deed {
        QString record, who;
        int round;
        QString text;
        bool isSync = false;
        bool hasSucceeded = true;
    };
    struct Typed {
        QString text, over;
        qsizetype time; // the number of deeds before it
    };
    using Links = QMap<QString, QMap<QString, QMap<QString, bool>>>;
    struct Backup {
        QStringList waiting;
        Links links;
        qsizetype time;
    };
    static inline const QString Alone = QStringLiteral("deletes it"), Nothing = QStringLiteral("anything");

    // Of each field, what isn't said everywhere.
    QStringList differences(const QString &name, const Copies &copies) const {
        const bool isMissing = std::ranges::any_of(copies, [](const Saying &copy) { return copy.isEmpty(); });
        QStringList fields = isMissing ? QStringList("ID") : copies[Service].keys();
        if (!m_typed[name].contains("payer")) // the sale's later client may count as the one who has paid
            fields.removeOne("payer");
        QStringList faults;
        for (const QString &field : std::as_const(fields)) {
            QMap<QString, QStringList> said;
            for (const auto &[place, copy] : copies.asKeyValueRange()) {
                // A tablet may show one of its own, which nobody else can know, instead of what the others
                // have.
                const bool isOwn = copy.value(field).startsWith(saying::Own);
                said[place] = saying::entries(isOwn ? copies[Service][field] : copy.value(field));
                said[place].removeIf([](const QString &entry) { return entry.contains(u"#-"); });
            }
            if (std::ranges::all_of(said, [&](const auto &entries) { return entries == said.first(); }))
                continue;
            QStringList parts;
            for (const auto &[place, entries] : said.asKeyValueRange()) {
                QStringList others = entries;
                others.removeIf([&](const QString &entry) {
                    return std::ranges::all_of(said, [&](const auto &all) { return all.contains(entry); });
                });
                parts.append(QStringLiteral("%1 '%2'").arg(place, others.join(u'|')));
            }
            faults.append(QStringLiteral("%1 differs: %2").arg(field, parts.join(QLatin1String(", "))));
        }
        return faults;
    }

    // A sale's payments that nobody has deleted, with it or alone. They take its deletion back.
    QStringList unknownPayments(const QString &sale) const {
        QStringList payments = m_links[sale]["payments"].keys();
        payments.removeIf([this](const QString &payment) { return m_deleted.contains(payment); });
        return payments;
    }

    // Whether somebody has deleted it whom nobody else's edit could contradict.
    bool isGoneForGood(const QString &name) const {
        if (!m_deleted.contains(name) || !unknownPayments(name).isEmpty())
            return false;
        const qsizetype deletion = m_deleted[name];
        if (m_deeds[deletion].text != Alone)
            return false; // it went with its sale, and may have come back with it
        // A sale that is changed goes up with its payments.
        const auto isMeant = [&](const Deed &deed) {
            return deed.record == name || m_links[deed.record]["payments"].contains(name);
        };
        bool isUp = true; // what the other one had typed before
        for (qsizetype i = 0; i < m_deeds.size(); ++i) {
            const Deed &deed = m_deeds[i];
            if (isMeant(deed) && i > deletion)
                return false;
            if (deed.who == m_deeds[deletion].who)
                continue;
            if (i < deletion)
                isUp = deed.isSync ? isUp || deed.hasSucceeded : isUp && !isMeant(deed);
        }
        return isUp;
    }

    // Whether a record that was taken back unsent may count as another one than the one that had gone up, for
    // what identifies it was changed since.
    bool isUnsure(const QString &name) const {
        const RecordPtr record = sortOf(name.section(u' ', 0, 0).toLatin1()).make();
        const QByteArrayList &identifying = record->table().knownInBackupBy;
        const auto typed = m_typed.value(name);
        return m_unsure.contains(name) && std::ranges::any_of(identifying, [&](const QByteArray &field) {
                   return std::ranges::any_of(
                       typed[field], [&](const Typed &typed) { return typed.time >= m_unsure[name]; });
               });
    }

    // What was done to the record and can't be seen.
    QStringList losses(const QString &name, const Copies &copies) const {
        const Saying service = copies[Service];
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
                keys += ids.value(target, {QString()}); // a tablet's own is none there
            if (!keys.contains(service.value(field)))
                faults.append(QStringLiteral("%1 names none of %2").arg(field, targets.join(u',')));
        }
        const auto links = m_links.value(name);
        for (const auto &[field, targets] : links.asKeyValueRange())
            for (const auto &[target, isThere] : targets.asKeyValueRange())
                if (const QStringList keys = ids.value(target); !keys.isEmpty()) {
                    const bool isNamed = std::ranges::any_of(
                        keys, [&](const QString &key) { return saying::names(service[field], key); });
                    if (isNamed != isThere && (field != "payments" || !m_deleted.contains(target)))
                        faults.append(field + (isThere ? " has lost " : " still names ") + target +
                                      keys.join(u','));
                }
        for (const auto &[tablet, targets] : own.asKeyValueRange())
            for (const auto &[target, key] : targets.asKeyValueRange())
                for (const auto &[field, kind] : sortOf(name.section(u' ', 0, 0).toLatin1()).refersTo) {
                    const bool isMeant = links.value(field).value(target);
                    if (target.startsWith(QLatin1String(kind) + u' ') &&
                        saying::names(copies[tablet].value(field), key) != isMeant &&
                        !turned.value(field).contains(target))
                        faults.append(
                            QStringLiteral("On %1, %2 %3 its own %4")
                                .arg(tablet, field, isMeant ? "has lost" : "has got", target + key));
                }
        return faults;
    }

    QList<Deed> m_deeds;
    // By record and field: what was typed, whom it has named, and whom a list should still name.
    QMap<QString, QMap<QString, QList<Typed>>> m_typed;
    QMap<QString, QMap<QString, QStringList>> m_turned;
    Links m_links;
    QMap<QString, qsizetype> m_deleted; // records with the last deed that did it
    QMap<QString, Backup> m_backups;    // by tablet
    QMap<QString, qsizetype> m_unsure;  // records that were taken back unsent, with the time of the backup
};

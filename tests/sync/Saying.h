#pragma once

#include "records/RecordTable.h"
#include "records/calendar/Session.h"
#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerPerson.h"

#include <QMap>

// What a record says, field by field, as a user would compare it with another copy: without anybody's clocks,
// and without its own key. Another record is named by its key, "#12".
using Saying = QMap<QString, QString>;

namespace saying {

inline QString reference(int id) {
    return id == 0 || id == -1 ? QString() : QStringLiteral("#%1").arg(id);
}

// Begins a field that names a single record, and that one is the device's own.
inline const QString Own = QStringLiteral("own ");

// What stands in each list, as texts between commas.
inline QStringList entries(const QString &text) {
    return text.split(QLatin1String(", "), Qt::SkipEmptyParts);
}

inline QString joined(QStringList texts) {
    texts.removeAll(QString());
    texts.sort();
    return texts.join(QLatin1String(", "));
}

inline bool names(const QString &text, const QString &reference) {
    return QString(text + u' ').replace(u',', u' ').contains(reference + u' ');
}

// Whether the service gets the field and gives it back.
inline bool travels(const RecordTable &table, const Field &field) {
    static const QByteArrayList notes{"localModifiedBy", "localModifiedOn",   "localDeletedOn",
                                      "lastSentSynch",   "lastReceivedSynch", "syncedWithServer",
                                      "modifiedBy",      "modifiedOn",        "deletedOn",
                                      "syncID",          "errorCode"};
    // What the other end of a link is called is said there. Each tablet has payers of its own.
    static const QByteArrayList others{
        "tagName", "tagDescription", "organization", "user", "relationshipTypeName",
        "person",  "personOther",    "studio"};
    if (notes.contains(field.name) || others.contains(field.name))
        return false;
    const auto isThere = [&](bool (Field::*way)() const) {
        return std::ranges::any_of(table.fields, [&](const Field &other) {
            return qstrcmp(other.element(), field.element()) == 0 && (other.*way)();
        });
    };
    return isThere(&Field::isRead) && isThere(&Field::isWritten);
}

Saying of(const Record &record);

// A row that belongs to a record says what it is; a record that stands for itself is only named.
inline QString inside(const Record &inner) {
    static const QByteArrayList rows{"UserTag", "UserDate", "OrganizationUser", "UserRelationship",
                                     "Phone",   "Address",  "InvoiceProduct",   "PackageProduct"};
    if (!rows.contains(inner.table().name))
        return reference(inner.getID());
    QStringList texts;
    const Saying said = of(inner);
    for (const auto &[field, text] : said.asKeyValueRange())
        if (!text.isEmpty() && text != u'0')
            texts.append(field + u'=' + text);
    return texts.join(u' ');
}

inline Saying of(const Record &record) {
    const RecordTable &table = record.table();
    Saying said;
    for (const Field &field : table.fields) {
        if (!travels(table, field))
            continue;
        QString &text = said[field.name];
        const auto *number = std::get_if<int Record::*>(&field.member);
        if (const auto *nested = std::get_if<Nested>(&field.member)) {
            QStringList inner;
            for (const RecordPtr &entry : nested->get(record))
                inner.append(inside(*entry));
            text = joined(inner);
            if (!nested->list && text.startsWith(QLatin1String("#-")))
                text.prepend(Own);
        } else if (const auto *numbers = std::get_if<QList<int> Record::*>(&field.member)) {
            QStringList ids;
            for (const int id : record.**numbers)
                ids.append(reference(id));
            text = joined(ids);
        } else if (number && field.rules.refersTo) {
            text = reference(record.**number);
            if (text.startsWith(QLatin1String("#-")))
                text.prepend(Own);
        } else if (field.column && !(number && *number == table.id.member)) {
            text = columnValue(record, field).toText();
        }
    }
    // Whoever has paid may be a row on one device and a text on the other. The family name is enough.
    if (const auto *payment = dynamic_cast<const LedgerEntry *>(&record)) {
        const QString &name = payment->person->name;
        said["payer"] = (name.isEmpty() ? payment->personOther : name).section(u',', 0, 0);
    }
    // What only makes sense together: a session's start and end, a sale's lines and total.
    if (const auto *session = dynamic_cast<const Session *>(&record))
        said["times"] = session->startDateTime + QLatin1String(" to ") + session->endDateTime;
    if (const auto *sale = dynamic_cast<const Invoice *>(&record)) {
        QStringList lines;
        for (const auto &line : sale->products)
            lines.append(line->name);
        said["sum"] = QStringLiteral("%1 for %2").arg(joined(lines)).arg(sale->total);
    }
    return said;
}

} // namespace saying

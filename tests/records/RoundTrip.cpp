/*
 * Runs the same checks over each record kind handed in by the instantiating macros. A record is
 * filled with telling values by way of its saved JSON, sent through XML or a database row into a
 * second, new record, and the two saved forms are compared field by field. The field table drives
 * all of it, so a field added to a record's table is covered without a new test, unless it is
 * nested, special or excepted.
 */
#include "records/RoundTrip.h"

#include "testing/Database.h"

#include <QJsonArray>
#include <QJsonObject>

// GoogleTest finds this by argument-dependent lookup, so it must stay in the namespace of
// RoundTripKind; otherwise failures would show the parameter as raw bytes.
void PrintTo(const RoundTripKind &kind, std::ostream *out) {
    *out << kind.name;
}

std::vector<RoundTripKind> storedKinds(std::vector<RoundTripKind> kinds) {
    std::erase_if(kinds, [](const RoundTripKind &kind) { return !kind.sqlTable; });
    return kinds;
}

namespace {

bool isPlain(const Field &field) {
    return !std::holds_alternative<Nested>(field.member) && !std::holds_alternative<Special>(field.member);
}

// A value that no other field has, and no new record either.
QJsonValue someValue(const Field &field, const QJsonValue &ofNewRecord, int number) {
    // The JSON type of the default value picks the branch, and the member type then refines it. A
    // yes-or-no value can only be flipped.
    if (ofNewRecord.isBool())
        return !ofNewRecord.toBool();
    // A JSON string may belong to a member that isn't a QString; that one gets digits, such as
    // "101".
    if (ofNewRecord.isString())
        return std::holds_alternative<QString Record::*>(field.member)
                   ? QStringLiteral("%1 <&> \"Zoë\"").arg(QLatin1String(field.name))
                   : QString::number(number);
    if (ofNewRecord.isArray())
        return QJsonArray{QLatin1String(field.name), QString::number(number)};
    // Too large for 32 bits, so a narrowing on the way would show.
    if (std::holds_alternative<qint64 Record::*>(field.member))
        return qint64(1372930205000) + number;
    // A quarter is exact in binary, so the values can be compared for equality.
    return std::holds_alternative<double Record::*>(field.member) ? number + 0.25 : number;
}

RecordPtr filled(const RoundTripKind &kind) {
    const RecordPtr record = kind.make();
    // Starting from a new record's values gives each field a default whose type someValue can
    // follow. Secret fields keep that default.
    QJsonObject values = record->toSaved();
    int number = 100;
    for (const Field &field : record->table().fields)
        if (isPlain(field) && !field.rules.secret)
            values[QLatin1String(field.name)] = someValue(field, values[QLatin1String(field.name)], ++number);
    record->fromSaved(values);
    return record;
}

template <class Travels>
void expectSame(const RoundTripKind &kind, const Record &sent, const Record &received, Travels travels) {
    const QJsonObject before = sent.toSaved(), after = received.toSaved();
    for (const Field &field : sent.table().fields) {
        // The travels predicate names the fields that the tested route carries; the others may
        // differ.
        if (!isPlain(field) || !travels(field) || kind.except.contains(field.name))
            continue;
        const QLatin1String name(field.name);
        EXPECT_EQ(after[name], before[name]) << field.name;
    }
}

} // namespace

TEST_P(RoundTripTest, ListsOnlyFieldsThatItHas) {
    const RecordPtr record = GetParam().make();
    for (const QByteArray &name : record->table().text + record->table().few)
        EXPECT_TRUE(record->table().field(name)) << name.constData();
}

TEST_P(RoundTripTest, ComesBackFromTheServicesXML) {
    const RecordPtr record = filled(GetParam()), read = GetParam().make();
    const XmlDocument sent = XmlDocument::parse(xml::markup(record->toXML().root()));
    // Stops here with the parser's reason, since reading from an empty root would only give a list
    // of misleading field differences.
    ASSERT_TRUE(sent.root()) << sent.error().toStdString();
    read->readXMLData(sent.root());
    expectSame(GetParam(), *record, *read,
               [](const Field &field) { return field.isRead() && field.isWritten(); });
}

TEST_P(RowRoundTripTest, ComesBackFromItsRow) {
    const RecordPtr record = filled(GetParam()), read = GetParam().make();
    const QJsonObject values = record->toSaved();
    QStringList columns;
    QList<SqlValue> bound;
    for (const Field &field : record->table().fields) {
        // Two fields may share a column, and SQL ignores case in column names, so only the first
        // of them is inserted.
        if (!field.column || !isPlain(field) ||
            columns.contains(QLatin1String(field.column), Qt::CaseInsensitive))
            continue;
        const QJsonValue value = values[QLatin1String(field.name)];
        columns.append(QLatin1String(field.column));
        if (value.isBool())
            bound.append(value.toBool());
        else if (value.isDouble())
            bound.append(value.toDouble());
        else if (value.isArray())
            bound.append(value.toVariant().toStringList().join(QLatin1Char(',')));
        else
            bound.append(value.toString());
    }
    Database database;
    // Three columns give "?,?,?," and, with the last comma cut, "?,?,?".
    const QString marks = QStringLiteral("?,").repeated(columns.size()).chopped(1);
    const QString table = QLatin1String(GetParam().sqlTable);
    const SqlAnswer inserted = database.run(
        QStringLiteral("INSERT INTO %1 (%2) VALUES (%3)").arg(table, columns.join(QLatin1Char(',')), marks),
        bound);
    ASSERT_FALSE(inserted.error) << inserted.error.toString().toStdString();
    const SqlAnswer stored = database.run(QStringLiteral("SELECT * FROM %1").arg(table));
    // Takes the first row as the inserted one, so the table must hold no other rows.
    read->fromDB((*stored.rows)[0]);
    expectSame(GetParam(), *record, *read,
               [](const Field &field) { return field.column && !field.rules.unread; });
}

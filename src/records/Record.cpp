#include "records/Record.h"

#include "platform/text/Numbers.h"
#include "records/RecordTable.h"

#include <QHash>
#include <QJsonArray>
#include <QJsonObject>

namespace {

template <class... Cases>
struct Overloaded : Cases... {
    using Cases::operator()...;
};

// A field's value as the service's XML and the text form show it.
QString textOf(const Record &record, const Field &field) {
    return std::visit(
        Overloaded{
            [&](int Record::*member) { return numbers::toText(qint64(record.*member)); },
            [&](qint64 Record::*member) { return numbers::toText(record.*member); },
            [&](double Record::*member) { return numbers::toText(record.*member); },
            [&](bool Record::*member) {
                if (field.rules.numberFlag)
                    return record.*member ? QStringLiteral("1") : QStringLiteral("0");
                return record.*member ? QStringLiteral("true") : QStringLiteral("false");
            },
            [&](QString Record::*member) { return record.*member; },
            [&](QStringList Record::*member) { return (record.*member).join(QLatin1Char(',')); },
            [&](QList<int> Record::*member) {
                QStringList texts;
                for (const int number : record.*member)
                    texts.append(QString::number(number));
                return texts.join(QLatin1Char(','));
            },
            [&](const Nested &nested) {
                const QList<RecordPtr> inner = nested.shown(record);
                if (nested.list)
                    return QString::number(inner.size());
                return inner.isEmpty() ? QString() : inner.first()->toString();
            },
        },
        field.member);
}

QList<int> numbersIn(const QString &text) {
    QList<int> values;
    for (const QString &part : text.split(QLatin1Char(','), Qt::SkipEmptyParts))
        values.append(numbers::toInt(part.toStdString()));
    return values;
}

bool hasChildElements(XmlElement element) {
    return element.find_child([](XmlElement child) { return child.type() == pugi::node_element; });
}

void readElement(Record &record, const Field &field, XmlElement element) {
    std::string joined;
    const auto bytes = [&] { return xml::bytes(element, joined); };
    std::visit(Overloaded{
                   [&](int Record::*member) { record.*member = numbers::toInt(bytes()); },
                   [&](qint64 Record::*member) { record.*member = numbers::toInt64(bytes()); },
                   [&](double Record::*member) { record.*member = numbers::toDouble(bytes()); },
                   [&](bool Record::*member) {
                       const std::string_view text = bytes();
                       const bool set = text == (field.rules.numberFlag ? "1" : "true");
                       if (!field.rules.keepUnlessSaid || set || text == "false")
                           record.*member = set;
                   },
                   [&](QString Record::*member) {
                       const bool takesMarkup = field.rules.markup && hasChildElements(element);
                       record.*member = takesMarkup ? xml::markup(element) : xml::text(element);
                   },
                   [&](QStringList Record::*member) {
                       if (const QString text = xml::text(element); !text.isEmpty())
                           record.*member = text.split(QLatin1Char(','));
                   },
                   [&](QList<int> Record::*member) { record.*member = numbersIn(xml::text(element)); },
                   [&](const Nested &nested) {
                       if (!element)
                           return;
                       QList<RecordPtr> inner;
                       if (nested.list) {
                           if (!field.rules.replaces)
                               inner = nested.get(record);
                           for (const XmlElement child : element) {
                               if (child.type() == pugi::node_element)
                                   inner.emplaceBack(nested.make())->readXMLData(child);
                           }
                       } else {
                           inner = nested.get(record);
                           if (inner.isEmpty())
                               inner.append(nested.make());
                           inner.first()->readXMLData(element);
                       }
                       nested.set(record, inner);
                   },
               },
               field.member);
}

void writeElement(const Record &record, const Field &field, XmlElement parent) {
    const auto *nested = std::get_if<Nested>(&field.member);
    if (!nested) {
        xml::add(parent, field.element(), textOf(record, field));
        return;
    }
    const QList<RecordPtr> inner = nested->shown(record);
    if (nested->list || inner.isEmpty()) {
        const XmlElement wrapper = parent.append_child(field.element());
        for (const RecordPtr &entry : inner)
            entry->addXML(wrapper);
    } else {
        inner.first()->addXML(parent).set_name(field.element());
    }
}

// The row's columns for each field, found once per result.
std::vector<int> columnsOf(const RecordTable &table, const SqlRows &rows) {
    std::vector<int> columns;
    for (const Field &field : table.fields)
        columns.push_back(field.column ? rows.column(field.column) : -1);
    return columns;
}

void readColumn(Record &record, const Field &field, const SqlRow &row, int column) {
    std::visit(Overloaded{
                   [&](int Record::*member) {
                       const int64_t value = row.integer(column);
                       record.*member = value == static_cast<int>(value) ? static_cast<int>(value) : 0;
                   },
                   [&](qint64 Record::*member) { record.*member = row.integer(column); },
                   [&](double Record::*member) { record.*member = row.real(column); },
                   [&](bool Record::*member) {
                       const int64_t value = row.integer(column);
                       record.*member = field.rules.anyNonZero ? value != 0 : value == 1;
                   },
                   [&](QString Record::*member) { record.*member = row.text(column); },
                   [&](QStringList Record::*member) {
                       record.*member = row.text(column).split(QLatin1Char(','), Qt::SkipEmptyParts);
                   },
                   [&](QList<int> Record::*member) { record.*member = numbersIn(row.text(column)); },
                   [](const Nested &) {},
               },
               field.member);
}

QJsonValue savedValue(const Record &record, const Field &field) {
    return std::visit(Overloaded{
                          [&](int Record::*member) { return QJsonValue(record.*member); },
                          [&](qint64 Record::*member) { return QJsonValue(record.*member); },
                          [&](double Record::*member) { return QJsonValue(record.*member); },
                          [&](bool Record::*member) { return QJsonValue(record.*member); },
                          [&](QString Record::*member) { return QJsonValue(record.*member); },
                          [&](QStringList Record::*member) {
                              return QJsonValue(QJsonArray::fromStringList(record.*member));
                          },
                          [&](QList<int> Record::*) { return QJsonValue(textOf(record, field)); },
                          [&](const Nested &nested) {
                              QJsonArray inner;
                              for (const RecordPtr &entry : nested.get(record))
                                  inner.append(entry->toSaved());
                              return QJsonValue(inner);
                          },
                      },
                      field.member);
}

void restoreValue(Record &record, const Field &field, const QJsonValue &saved) {
    std::visit(Overloaded{
                   [&](int Record::*member) { record.*member = saved.toInt(); },
                   [&](qint64 Record::*member) { record.*member = saved.toInteger(); },
                   [&](double Record::*member) { record.*member = saved.toDouble(); },
                   [&](bool Record::*member) { record.*member = saved.toBool(); },
                   [&](QString Record::*member) { record.*member = saved.toString(); },
                   [&](QStringList Record::*member) {
                       (record.*member).clear();
                       for (const QJsonValue &text : saved.toArray())
                           (record.*member).append(text.toString());
                   },
                   [&](QList<int> Record::*member) { record.*member = numbersIn(saved.toString()); },
                   [&](const Nested &nested) {
                       QList<RecordPtr> inner;
                       for (const QJsonValue &entry : saved.toArray())
                           inner.emplaceBack(nested.make())->fromSaved(entry.toObject());
                       nested.set(record, inner);
                   },
               },
               field.member);
}

} // namespace

const Field *RecordTable::field(QByteArrayView name) const {
    for (const Field &field : fields)
        if (name == field.name)
            return &field;
    return nullptr;
}

int Record::getID() const {
    const auto id = table().id.member;
    return id ? this->*id : 0;
}

void Record::setID(int id) {
    if (const auto own = table().id.member)
        this->*own = id;
}

int Record::getLocalID() const {
    const auto id = table().localID.member;
    return id ? this->*id : 0;
}

void Record::fromDB(const SqlRow &row) {
    const RecordTable &described = table();
    const std::vector<int> &columns =
        row.rows().places(&described, [&] { return columnsOf(described, row.rows()); });
    for (size_t i = 0; i < columns.size(); ++i)
        if (described.fields[i].column)
            readColumn(*this, described.fields[i], row, columns[i]);
    if (described.tracksChanges)
        syncedWithServer = localModifiedOn > modifiedOn ? 0 : 1;
}

void Record::readXMLData(XmlElement element) {
    if (!element)
        return;
    // The service writes its elements in the order of the table, so the next one is nearly always the child
    // after the last one found.
    XmlElement next = element.first_child();
    for (const Field &field : table().fields) {
        if (!field.isRead())
            continue;
        while (next && next.type() != pugi::node_element)
            next = next.next_sibling();
        const bool expected = next && std::string_view(next.name()) == field.element();
        const XmlElement found = expected ? next : element.child(field.element());
        readElement(*this, field, found);
        if (found)
            next = found.next_sibling();
    }
}

XmlDocument Record::toXML() const {
    XmlDocument document;
    addXML(document.top());
    return document;
}

XmlElement Record::addXML(XmlElement parent) const {
    const RecordTable &described = table();
    XmlElement element = parent.append_child(described.name);
    if (described.idAttribute)
        xml::setAttribute(element, "id", QLatin1String(described.idPrefix) + QString::number(getID()));
    for (const Field &field : described.fields)
        if (field.isWritten())
            writeElement(*this, field, element);
    return element;
}

void Record::writeXMLData(XmlElement parent) const {
    const RecordTable &described = table();
    const QByteArray name = QByteArray(described.name) + '_' + QByteArray::number(getID());
    XmlElement element = parent.child(name.constData());
    if (!element)
        element = parent.append_child(name.constData());
    for (const QByteArray &field : described.few)
        if (const Field *known = described.field(field))
            writeElement(*this, *known, element);
}

QString Record::toString() const {
    const RecordTable &described = table();
    QStringList pairs;
    for (const QByteArray &name : described.text)
        if (const Field *field = described.field(name); field && !field->rules.secret)
            pairs.append(QLatin1String(name) + QLatin1Char('=') + textOf(*this, *field));
    return QLatin1String(described.name) + QLatin1Char(described.textBrackets[0]) +
           pairs.join(QLatin1String(", ")) + QLatin1Char(described.textBrackets[1]);
}

RecordPtr Record::copy() const {
    QHash<const Record *, RecordPtr> copies;
    const std::function<RecordPtr(const Record &)> deep = [&](const Record &original) {
        if (const auto known = copies.constFind(&original); known != copies.constEnd())
            return *known;
        const RecordPtr made = original.shallowCopy();
        copies.insert(&original, made);
        for (const Field &field : original.table().fields) {
            const auto *nested = std::get_if<Nested>(&field.member);
            if (!nested)
                continue;
            QList<RecordPtr> inner = nested->get(*made);
            for (RecordPtr &entry : inner)
                entry = deep(*entry);
            nested->set(*made, inner);
        }
        return made;
    };
    return deep(*this);
}

QJsonObject Record::toSaved() const {
    QJsonObject saved;
    for (const Field &field : table().fields)
        if (!field.rules.secret)
            saved.insert(QLatin1String(field.name), savedValue(*this, field));
    return saved;
}

void Record::fromSaved(const QJsonObject &saved) {
    for (const Field &field : table().fields)
        if (const auto value = saved.constFind(QLatin1String(field.name)); value != saved.constEnd())
            restoreValue(*this, field, *value);
}

void Record::keepUncarried(const Record &stored) {
    const RecordPtr untouched = blank();
    for (const Field &field : table().fields) {
        if (field.column && !field.isRead() && savedValue(*this, field) == savedValue(*untouched, field))
            restoreValue(*this, field, savedValue(stored, field));
    }
}

QString reportXML(const Record &record) {
    const XmlDocument document = record.toXML();
    const std::function<void(XmlElement)> clean = [&](XmlElement element) {
        for (XmlElement child = element.first_child(); child;) {
            const XmlElement next = child.next_sibling();
            const std::string_view name = child.name();
            const bool ofCard = std::string_view(element.name()) == "CreditCard";
            if (name == "password" || (ofCard && (name == "number" || name == "iv")))
                element.remove_child(child);
            else
                clean(child);
            child = next;
        }
    };
    clean(document.top());
    return xml::markup(document.root());
}

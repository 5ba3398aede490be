/*
 * Moves a record's values between its members and XML, database rows, saved JSON and plain text,
 * led by the field list of its table(). For each form, the Record methods loop over fields and
 * call a helper that visits the field's member by type. Nested records go back through the Record
 * methods, so a whole tree is handled by recursion. Reading XML works from the list that
 * elementsOf() derives from the fields, and leaves behind in m_brought which elements were there,
 * for brings() to answer.
 */
#include "records/Record.h"

#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/tools/StringHelper.h"

#include <QJsonArray>
#include <QJsonObject>

#include <cstring>

namespace {

// A list's values as texts.
QStringList textsOf(const Record &record, const Field &field) {
    // Expects a list of texts or of ints; for a member of another type the std::get below throws.
    if (const auto *texts = std::get_if<QStringList Record::*>(&field.member))
        return record.**texts;
    QStringList texts;
    for (const int number : record.*std::get<QList<int> Record::*>(field.member))
        texts.append(QString::number(number));
    return texts;
}

// A field's value as the service's XML and the text form show it.
QString textOf(const Record &record, const Field &field) {
    return std::visit(Overloaded{
                          [&](int Record::*member) { return numbers::toText(qint64(record.*member)); },
                          [&](qint64 Record::*member) { return numbers::toText(record.*member); },
                          [&](double Record::*member) { return numbers::toText(record.*member); },
                          [&](bool Record::*member) {
                              // readElement() goes by the same rule, so a flag written as "1" is
                              // also looked for as "1".
                              if (field.rules.numberFlag)
                                  return record.*member ? QStringLiteral("1") : QStringLiteral("0");
                              return record.*member ? QStringLiteral("true") : QStringLiteral("false");
                          },
                          [&](QString Record::*member) { return record.*member; },
                          [&](const Nested &nested) {
                              // A list shows only its size. A single record shows its own text,
                              // and "" is left for a plain pointer that holds nothing, since
                              // shown() puts a new record in place of other absent ones.
                              const QList<RecordPtr> inner = nested.shown(record);
                              if (nested.list)
                                  return QString::number(inner.size());
                              return inner.isEmpty() ? QString() : inner.first()->toString();
                          },
                          [](const Special &) { return QString(); },
                          [&](auto) { return textsOf(record, field).join(QLatin1Char(',')); },
                      },
                      field.member);
}

QList<int> numbersIn(const QString &text) {
    QList<int> values;
    // Empty parts vanish, but a part that isn't a number counts as 0: "1,,x,3" gives 1, 0, 3.
    for (const QString &part : text.split(QLatin1Char(','), Qt::SkipEmptyParts))
        values.append(numbers::toInt(part.toStdString()));
    return values;
}

QStringList textsIn(XmlElement list, bool entities) {
    QStringList texts;
    for (const XmlElement entry : list) {
        const QString text = xml::text(entry);
        // The parser keeps blanks between elements as text nodes, which are no entries. Empty
        // elements are left out as well.
        if (entry.type() == pugi::node_element && !text.isEmpty())
            texts.append(entities ? StringHelper().fromHtmlEntities(text) : text);
    }
    return texts;
}

// A missing element arrives here as an empty one. Numbers then become 0 and texts "", while flags,
// lists and nested records may keep what they hold, depending on the field's rules.
void readElement(Record &record, const Field &field, XmlElement element) {
    // Has to outlive the views that bytes() returns, for they may point into it when the text
    // stands in several pieces.
    std::string joined;
    const auto bytes = [&] { return xml::bytes(element, joined); };
    std::visit(Overloaded{
                   [&](int Record::*member) {
                       // "12 h" gives 12 with leadingNumber and 0 without it.
                       record.*member =
                           field.rules.leadingNumber ? numbers::leadingInt(bytes()) : numbers::toInt(bytes());
                   },
                   [&](qint64 Record::*member) { record.*member = numbers::toInt64(bytes()); },
                   [&](double Record::*member) { record.*member = numbers::toDouble(bytes()); },
                   [&](bool Record::*member) {
                       const std::string_view text = bytes();
                       const bool set = text == (field.rules.numberFlag ? "1" : "true");
                       // With onlySets a flag that is true stays true whatever the element says.
                       // With keepUnlessSaid just the text "false" clears it, so an empty or
                       // missing element changes nothing.
                       const bool keeps =
                           field.rules.onlySets || (field.rules.keepUnlessSaid && text != "false");
                       if (set || !keeps)
                           record.*member = set;
                   },
                   [&](QString Record::*member) {
                       // An element with child elements is kept as its whole markup, own tag
                       // included. The asElement branch of writeElement() can turn such a text
                       // back into elements.
                       const bool takesMarkup = field.rules.markup && xml::hasChildElements(element);
                       record.*member = takesMarkup ? xml::markup(element) : xml::text(element);
                       if (field.rules.entities)
                           record.*member = StringHelper().fromHtmlEntities(record.*member);
                   },
                   [&](QStringList Record::*member) {
                       // Without this rule the entries are added to those that the list already
                       // has, so reading twice into one record would double them. A text with
                       // commas replaces the list in any case, unless it is empty.
                       if (field.rules.replaces)
                           (record.*member).clear();
                       if (field.rules.entry)
                           record.*member += textsIn(element, field.rules.entities);
                       else if (const QString text = xml::text(element); !text.isEmpty())
                           record.*member = text.split(QLatin1Char(','));
                   },
                   [&](QList<int> Record::*member) {
                       if (field.rules.replaces)
                           (record.*member).clear();
                       // Unlike a list of texts, this one is emptied by an empty or missing
                       // element even without the replaces rule.
                       if (!field.rules.entry)
                           record.*member = numbersIn(xml::text(element));
                       else
                           for (const XmlElement entry : element)
                               if (entry.type() == pugi::node_element)
                                   (record.*member).append(numbers::toInt(xml::bytes(entry, joined)));
                   },
                   [&](const Nested &nested) {
                       // Comes before the test for a missing element, so that with this rule a
                       // missing element empties the member. Without it the old records stay.
                       if (field.rules.replaces)
                           nested.set(record, {});
                       if (!element)
                           return;
                       // Reads into the record that is already there, so others who hold the same
                       // record see the new values.
                       if (!nested.list)
                           return nested.toRead(record).readXMLData(element);
                       // Each child element becomes a new entry at the end of the list, whatever
                       // its name is.
                       for (const XmlElement child : element)
                           if (child.type() == pugi::node_element)
                               nested.toRead(record).readXMLData(child);
                   },
                   [&](const Special &special) {
                       if (element)
                           special.read(record, element);
                   },
               },
               field.member);
}

// The rules are tried in a fixed order and the first that applies writes the field: entry,
// asElement, Special, plain value, nested record.
void writeElement(const Record &record, const Field &field, XmlElement parent) {
    // The wrapper is written for an empty list too, just without entries.
    if (field.rules.entry) {
        const XmlElement wrapper = parent.append_child(field.element());
        for (const QString &text : textsOf(record, field))
            xml::add(wrapper, field.rules.entry, text);
        return;
    }
    if (field.rules.asElement) {
        const QString text = textOf(record, field);
        // Text that is the markup of an element with the field's own name is copied in as
        // elements. Anything else, such as plain text, which has no root and so an empty name, is
        // added as escaped text. Empty text writes nothing.
        const XmlDocument document = XmlDocument::parse(text);
        if (std::string_view(document.root().name()) == field.element())
            parent.append_copy(document.root());
        else if (!text.isEmpty())
            xml::add(parent, field.element(), text);
        return;
    }
    if (const auto *special = std::get_if<Special>(&field.member)) {
        special->write(record, parent.append_child(field.element()));
        return;
    }
    const auto *nested = std::get_if<Nested>(&field.member);
    if (!nested) {
        const QString text = textOf(record, field);
        // A null text and an empty one differ here: the first is written as the word null, the
        // second as an empty element. readColumn() makes the null text from a NULL column under
        // the same rule.
        const bool isAbsent = field.rules.canBeAbsent && text.isNull();
        xml::add(parent, field.element(), isAbsent ? QStringLiteral("null") : text);
        return;
    }
    const QList<RecordPtr> inner = nested->shown(record);
    // A list puts its records inside the wrapper. A single record that is absent leaves the
    // wrapper empty.
    if (nested->list || inner.isEmpty()) {
        const XmlElement wrapper = parent.append_child(field.element());
        for (const RecordPtr &entry : inner)
            entry->addXML(wrapper);
    } else if (const RecordPtr &entry = inner.first();
               field.column && !entry->table().isPart && entry->isNew() && entry->listName().isEmpty()) {
        // A reference to nothing is written with its ID alone, without the values of a new record.
        const auto &fields = entry->table().fields;
        // The ID field may have any name, so it is found by comparing pointers to members. This
        // relies on the table listing its ID among the fields.
        const auto id = std::ranges::find_if(fields, [&](const Field &other) {
            const auto *number = std::get_if<int Record::*>(&other.member);
            return number && *number == entry->table().id.member;
        });
        entry->addFields(parent.append_child(field.element()), {id->name});
    } else {
        // addXML() names the element after the record's table; inside another record it carries
        // the field's name instead.
        inner.first()->addXML(parent).set_name(field.element());
    }
}

// The row's columns for each field, found once per result.
std::vector<int> columnsOf(const RecordTable &table, const SqlColumns &given) {
    // Has one place for each field, -1 where there is no column, since fromDB() uses the same
    // index for both lists.
    std::vector<int> columns;
    for (const Field &field : table.fields)
        columns.push_back(field.column ? given.find(field.column) : -1);
    return columns;
}

SqlRow emptyRow() {
    static const SqlRows none(std::make_shared<SqlColumns>(std::vector<std::string>()));
    return {none, nullptr};
}

void readColumn(Record &record, const Field &field, const SqlRow &row, int column) {
    std::visit(Overloaded{
                   [&](int Record::*member) { record.*member = numbers::toInt(row.integer(column)); },
                   [&](qint64 Record::*member) { record.*member = row.integer(column); },
                   [&](double Record::*member) { record.*member = row.real(column); },
                   [&](bool Record::*member) {
                       const int64_t value = row.integer(column);
                       // By default just 1 means true, so a stored 2 reads as false. With
                       // anyNonZero it reads as true.
                       record.*member = field.rules.anyNonZero ? value != 0 : value == 1;
                   },
                   [&](QString Record::*member) {
                       // Keeps NULL apart from "", as a null text, for fields that can be absent.
                       const bool isAbsent = field.rules.canBeAbsent && row.isNull(column);
                       record.*member = isAbsent ? QString() : row.text(column);
                   },
                   [&](QStringList Record::*member) {
                       const QString text = row.text(column);
                       // Splitting an empty text would give a list with one empty entry.
                       record.*member = text.isEmpty() ? QStringList() : text.split(QLatin1Char(','));
                   },
                   [&](QList<int> Record::*member) { record.*member = numbersIn(row.text(column)); },
                   [&](const Nested &nested) {
                       // The column holds the inner record's ID, and 0 means that there is none. A
                       // plain pointer then stays empty, while a holder that always has a record
                       // gets a new one.
                       const int id = numbers::toInt(row.integer(column));
                       nested.set(record, {}); // so that a reference owns the record that follows
                       if (id == 0 && !nested.always)
                           return;
                       const RecordPtr inner = nested.make();
                       // The inner record reads the same row, taking from it the columns that its
                       // own table names. If it is still new after that, it gets the ID from this
                       // column.
                       if (id != 0) {
                           // When only the ID is known, all else is read as empty, not left as in a new
                           // record.
                           inner->fromDB(field.rules.onlyID ? emptyRow() : row);
                           if (inner->isNew())
                               inner->setID(id);
                       }
                       nested.set(record, {inner});
                   },
                   [](const Special &) {},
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
                              // Single records are saved as an array as well, with one entry or
                              // none, so that restoreValue() needs no second case.
                              QJsonArray inner;
                              // A record that somebody else owns isn't saved here, since restoring
                              // it would make a second copy. Its array stays empty.
                              if (nested.owns(record))
                                  for (const RecordPtr &entry : nested.get(record))
                                      inner.append(entry->toSaved());
                              return QJsonValue(inner);
                          },
                          [](const Special &) { return QJsonValue(QJsonValue::Undefined); },
                      },
                      field.member);
}

void restoreValue(Record &record, const Field &field, const QJsonValue &saved) {
    // A saved value of an unexpected type does no harm to the rest: the conversions fall back to
    // 0, false or an empty text.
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
                       // The records are made anew and replace what the member held, also when the
                       // saved array is empty. A holder of a single record takes the first entry.
                       QList<RecordPtr> inner;
                       for (const QJsonValue &entry : saved.toArray())
                           inner.emplaceBack(nested.make())->fromSaved(entry.toObject());
                       nested.set(record, inner);
                   },
                   [](const Special &) {},
               },
               field.member);
}

} // namespace

SqlValue columnValue(const Record &record, const Field &field) {
    return std::visit(Overloaded{
                          [&](int Record::*member) { return SqlValue(record.*member); },
                          [&](qint64 Record::*member) { return SqlValue(record.*member); },
                          [&](double Record::*member) { return SqlValue(record.*member); },
                          [&](bool Record::*member) { return SqlValue(record.*member); },
                          [&](const Nested &nested) {
                              // A nested record is stored as its ID, and an absent one as 0, which
                              // readColumn() takes for none. get() is used rather than shown(), so
                              // no record is made just to learn that it has no ID.
                              const QList<RecordPtr> inner = nested.get(record);
                              return SqlValue(inner.isEmpty() ? 0 : inner.first()->getID());
                          },
                          [&](const auto &) { return SqlValue(textOf(record, field)); },
                      },
                      field.member);
}

// Lists the element names that readXMLData() may meet, in the order of the fields, each with the
// index of the field that reads it.
std::vector<Element> elementsOf(const std::vector<Field> &fields) {
    const auto reads = [&](std::string_view name) {
        return std::ranges::any_of(
            fields, [&](const Field &field) { return field.isRead() && name == field.element(); });
    };
    std::vector<Element> elements;
    for (size_t i = 0; i < fields.size(); ++i)
        if (fields[i].isRead())
            elements.push_back({fields[i].element(), static_cast<int>(i)});
        else if (fields[i].isWritten() && !reads(fields[i].element()))
            elements.push_back({fields[i].element(), -1});
    return elements;
}

// Names are compared exactly, and an unknown one gives nullptr. Callers that can't do without the
// field use at().
const Field *RecordTable::field(QByteArrayView name) const {
    for (const Field &field : fields)
        if (name == field.name)
            return &field;
    return nullptr;
}

const Field &RecordTable::at(QByteArrayView name) const {
    const Field *const found = field(name);
    // qFatal() ends the program, so names passed to at() have to come from the code and not from
    // input.
    if (!found)
        qFatal("%s has no field %s", this->name, name.toByteArray().constData());
    return *found;
}

int Record::getID() const {
    // A table may have no ID. Then this gives 0 and setID() does nothing.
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

qint64 &Record::serviceModifiedOn() {
    // Needs a table that names its modifiedOn member; there is no fallback as in getID(), since a
    // reference has to refer to something.
    return this->*table().modifiedOn.member;
}

void Record::fromDB(const SqlRow &row) {
    const RecordTable &described = table();
    // Nested records read the same row by tables of their own, so the places are asked for by
    // table.
    const std::vector<int> &columns =
        row.columns().places(&described, [&] { return columnsOf(described, row.columns()); });
    // Fields without a column and those marked unread keep the values they have.
    for (size_t i = 0; i < columns.size(); ++i)
        if (described.fields[i].column && !described.fields[i].rules.unread)
            readColumn(*this, described.fields[i], row, columns[i]);
    // Has to follow the loop, which reads both times. A local change at 200 against 100 at the
    // service gives 0, not synced; equal times give 1.
    if (described.tracksChanges)
        syncedWithServer = localModifiedOn > this->*described.modifiedOn.member ? 0 : 1;
}

void Record::readXMLData(XmlElement element) {
    // A missing element leaves the record as it is. One that is there but empty goes on, and its
    // fields are read as missing.
    if (!element)
        return;
    const RecordTable &described = table();
    const std::vector<Element> &known = described.elements;
    // An entry without a field stores nothing, yet the loop still marks it as brought.
    const auto read = [&](const Element &known, XmlElement from) {
        if (known.field >= 0)
            readElement(*this, described.fields[static_cast<size_t>(known.field)], from);
    };
    // The service writes its elements in the order of the table, so the one expected is nearly always the
    // next. Of several with one name, the first counts.
    m_brought.reset();
    // With a, b, c in the table and a, c in the document, a matches at once, c is compared with b,
    // then searched and found, and the next child is expected behind c. A second a would be found
    // again but skipped as already brought.
    size_t expected = 0;
    for (XmlElement child = element.first_child(); xml::exists(child); child = child.next_sibling()) {
        const char *const name = child.name();
        // The size is tested first, because after the last known element there is no entry to
        // compare with.
        if (expected == known.size() || std::strcmp(name, known[expected].name) != 0) {
            const auto match = std::ranges::find(known, std::string_view(name), &Element::name);
            // Unknown elements, and text nodes with their empty name, leave the expected place
            // unchanged.
            if (match == known.end())
                continue;
            expected = static_cast<size_t>(match - known.begin());
        }
        if (!m_brought[expected]) {
            m_brought.set(expected);
            read(known[expected], child);
        }
        ++expected;
    }
    // Elements that didn't come are read as empty ones, so that values from an earlier reading
    // don't linger where the rules want them reset.
    for (size_t i = 0; i < known.size(); ++i)
        if (!m_brought[i])
            read(known[i], {});
}

bool Record::brings(std::string_view element) const {
    // Tells about the latest readXMLData(). An element counts even if it was empty; a name that
    // the table doesn't know gives false.
    const std::vector<Element> &known = table().elements;
    for (size_t i = 0; i < known.size(); ++i)
        if (element == known[i].name)
            return m_brought[i];
    return false;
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
    // The order of the fields in the table is the order of the elements.
    for (const Field &field : described.fields)
        if (field.isWritten())
            writeElement(*this, field, element);
    return element;
}

void Record::writeXMLData(XmlElement parent) const {
    // The short form: just the fields listed in `few`, and nested records write their own short
    // form in turn.
    writeFields(parent, table().few);
}

void Record::writeFields(XmlElement parent, const QByteArrayList &names) const {
    const RecordTable &described = table();
    const char *const kind = described.fewName ? described.fewName : described.name;
    // The ID is part of the element's name: for ID 12 it ends in "_12".
    const QByteArray name = QByteArray(kind) + '_' + QByteArray::number(getID());
    // A second call for the same record and parent adds its fields to the element that the first
    // one made.
    XmlElement element = parent.child(name.constData());
    if (!element)
        element = parent.append_child(name.constData());
    for (const QByteArray &field : names) {
        const auto *nested = std::get_if<Nested>(&described.at(field).member);
        if (!nested) {
            addFields(element, {field});
            continue;
        }
        // The wrapper is named after the field itself, not after its element() as in
        // writeElement().
        const XmlElement wrapper = element.append_child(field.constData());
        for (const RecordPtr &inner : nested->shown(*this))
            inner->writeXMLData(wrapper);
    }
}

void Record::addFields(XmlElement element, const QByteArrayList &names) const {
    // Writes the named fields in the order given, without asking isWritten().
    for (const QByteArray &name : names)
        writeElement(*this, table().at(name), element);
}

QString Record::toString() const {
    return textWith(table().text);
}

QString Record::textWith(const QByteArrayList &names) const {
    const RecordTable &described = table();
    // The first character goes in front and the rest behind: "[]" around a gives [a]. Without
    // brackets the text stays as it is.
    const auto between = [](const char *brackets, const QString &text) {
        return brackets ? QLatin1Char(brackets[0]) + text + QLatin1String(brackets + 1) : text;
    };
    QStringList pairs;
    // Secret fields are left out even when they are named. A list with entries shows their number,
    // so three texts appear as 3.
    for (const QByteArray &name : names)
        if (const Field &field = described.at(name); !field.rules.secret)
            pairs.append(QLatin1String(name) + QLatin1Char('=') +
                         between(field.rules.around, field.rules.entry
                                                         ? QString::number(textsOf(*this, field).size())
                                                         : textOf(*this, field)));
    return QLatin1String(described.name) + between(described.textBrackets, pairs.join(QLatin1String(", ")));
}

QString Record::listName() const {
    // A table without a field called "name" gives an empty text, and named() then leaves its
    // records out.
    const Field *name = table().field("name");
    return name ? textOf(*this, *name) : QString();
}

QJsonObject Record::toSaved() const {
    QJsonObject saved;
    // Special fields don't get into the object either: their value is Undefined, which insert()
    // doesn't store.
    for (const Field &field : table().fields)
        if (!field.rules.secret)
            saved.insert(QLatin1String(field.name), savedValue(*this, field));
    return saved;
}

void Record::fromSaved(const QJsonObject &saved) {
    // Fields that the saved object lacks keep their present values, which includes the secret ones
    // that toSaved() leaves out.
    for (const Field &field : table().fields)
        if (const auto value = saved.constFind(QLatin1String(field.name)); value != saved.constEnd())
            restoreValue(*this, field, *value);
}

QString reportXML(const Record &record) {
    const XmlDocument document = record.toXML();
    // A std::function, because the lambda has to call itself for the children.
    const std::function<void(XmlElement)> clean = [&](XmlElement element) {
        for (XmlElement child = element.first_child(); child;) {
            // Fetched before the child may be removed, since a removed node can't lead to its
            // sibling any more.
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
    // Starts above the root, so that the root is checked like any other child.
    clean(document.top());
    return xml::markup(document.root());
}

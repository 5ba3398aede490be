#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

#include <QStringList>

#include <functional>
#include <variant>
#include <vector>

// Which way a field travels in the service's XML.
enum class Xml { InOut, In, Out, No };

// What is special about one field. Most fields have none of it.
struct FieldRules {
    const char *element = nullptr; // when the element isn't named like the field
    bool anyNonZero = false;       // a flag whose column counts as set with any value but 0
    bool numberFlag = false;       // a flag that travels as "1" and "0"
    bool keepUnlessSaid = false;   // a flag that only "true" and "false" change; anything else leaves it
    bool markup = false;           // a document held as text: child elements are taken with all their markup
    bool replaces = false;         // a list that an element replaces; others are appended to
    bool secret = false;           // never in a text form or a saved file
};

// A record inside a record, or a list of them, whatever their class.
struct Nested {
    bool list = false;
    bool always = false; // an absent record counts as a new one
    std::function<RecordPtr()> make;
    std::function<QList<RecordPtr>(const Record &)> get;
    std::function<void(Record &, const QList<RecordPtr> &)> set;

    // What is written and shown: as get(), with the new record in place of an absent one.
    QList<RecordPtr> shown(const Record &record) const {
        const QList<RecordPtr> inner = get(record);
        return inner.isEmpty() && always ? QList<RecordPtr>{make()} : inner;
    }
};

// One row of a record's table: the member, its name, its column. The rows stand in the order in which the
// record's XML has its elements.
struct Field {
    using Member = std::variant<int Record::*, qint64 Record::*, double Record::*, bool Record::*,
                                QString Record::*, QStringList Record::*, QList<int> Record::*, Nested>;

    template <class R, class Value>
    Field(Value R::*member, const char *name, const char *column = nullptr, Xml xml = Xml::InOut,
          FieldRules rules = {})
        : member(erase(member))
        , name(name)
        , column(column)
        , xml(xml)
        , rules(rules) {}

    const char *element() const { return rules.element ? rules.element : name; }
    bool isRead() const { return xml == Xml::InOut || xml == Xml::In; }
    bool isWritten() const { return xml == Xml::InOut || xml == Xml::Out; }

    Member member;
    const char *name;
    const char *column;
    Xml xml;
    FieldRules rules;

private:
    // A pointer to a member of the record's class, seen from the base: the engine needs no code per class.
    template <class R, class Value>
    static Member erase(Value R::*member) {
        return static_cast<Value Record::*>(member);
    }
    template <class R, class Inner>
    static Member erase(std::shared_ptr<Inner> R::*member) {
        return Nested{.make = [] { return std::make_shared<Inner>(); },
                      .get =
                          [member](const Record &record) {
                              const auto &inner = static_cast<const R &>(record).*member;
                              return inner ? QList<RecordPtr>{inner} : QList<RecordPtr>();
                          },
                      .set =
                          [member](Record &record, const QList<RecordPtr> &inner) {
                              static_cast<R &>(record).*member =
                                  inner.isEmpty() ? nullptr : std::static_pointer_cast<Inner>(inner.first());
                          }};
    }
    template <class R, class Inner>
    static Member erase(Lazy<Inner> R::*member) {
        return Nested{.always = true,
                      .make = [] { return std::make_shared<Inner>(); },
                      .get =
                          [member](const Record &record) {
                              const auto &inner = static_cast<const R &>(record).*member;
                              return inner.isMade() ? QList<RecordPtr>{inner.get()} : QList<RecordPtr>();
                          },
                      .set =
                          [member](Record &record, const QList<RecordPtr> &inner) {
                              static_cast<R &>(record).*member =
                                  inner.isEmpty() ? nullptr : std::static_pointer_cast<Inner>(inner.first());
                          }};
    }
    template <class R, class Inner>
    static Member erase(QList<std::shared_ptr<Inner>> R::*member) {
        return Nested{.list = true,
                      .make = [] { return std::make_shared<Inner>(); },
                      .get =
                          [member](const Record &record) {
                              const auto &inner = static_cast<const R &>(record).*member;
                              return QList<RecordPtr>(inner.begin(), inner.end());
                          },
                      .set =
                          [member](Record &record, const QList<RecordPtr> &inner) {
                              auto &list = static_cast<R &>(record).*member;
                              list.clear();
                              for (const RecordPtr &entry : inner)
                                  list.append(std::static_pointer_cast<Inner>(entry));
                          }};
    }
};

struct IDMember {
    IDMember() = default;
    template <class R>
    IDMember(int R::*member)
        : member(static_cast<int Record::*>(member)) {}
    int Record::*member = nullptr;
};

// A record class, described.
struct RecordTable {
    const char *name; // of the class and of its XML element
    std::vector<Field> fields;
    QByteArrayList text = {};  // the fields of the text form, in order
    QByteArrayList few = {};   // the fields that writeXMLData writes
    IDMember id = {};          // holds the record's own ID
    IDMember localID = {};     // holds the ID that it had on the device
    const char *idPrefix = ""; // in front of the ID in the attribute "id"
    bool idAttribute = true;   // whether there is that attribute
    const char *textBrackets = "[]";
    bool tracksChanges = true; // whether a row says by its two times if the device holds a newer change

    const Field *field(QByteArrayView name) const;
};

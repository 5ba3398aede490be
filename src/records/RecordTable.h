#pragma once

#include "platform/sql/SqlValue.h"
#include "records/Nested.h"

#include <QStringList>

#include <variant>
#include <vector>

// One function for each type that a variant may hold.
template <class... Cases>
struct Overloaded : Cases... {
    using Cases::operator()...;
};
template <class... Cases>
Overloaded(Cases...) -> Overloaded<Cases...>;

// Which way a field travels in the service's XML.
enum class Xml { InOut, In, Out, No };

// Exceptional properties of a field. Most fields have none of them.
struct FieldRules {
    const char *element = nullptr;  // when the element isn't named like the field
    bool unread = false;            // a column that is written and never read
    bool leadingNumber = false;     // a whole number that other text may follow
    bool anyNonZero = false;        // a flag whose column counts as set with any value but 0
    bool numberFlag = false;        // a flag that travels as "1" and "0"
    bool onlySets = false;          // a flag that "true" sets and nothing clears
    bool keepUnlessSaid = false;    // a flag that only "true" and "false" change; anything else leaves it
    bool markup = false;            // a document held as text: child elements are taken with all their markup
    bool asElement = false;         // a document whose markup also goes back as it came; "" isn't written
    bool replaces = false;          // starts afresh with each reading; otherwise lists are appended to
    bool entities = false;          // text that arrives escaped once more than XML asks for
    bool canBeAbsent = false;       // a text that may be missing, not only empty; it then travels as "null"
    const char *entry = nullptr;    // a list that travels as child elements of this name, one for each value
    const char *around = nullptr;   // brackets around the value in the text form; the first character opens
    bool onlyID = false;            // a nested record that is in no joined row; its column gives the ID
    bool secret = false;            // never in a text form or a saved file
    const char *refersTo = nullptr; // a number that is the ID of a record of that class
    int none = 0;                   // what such a number is when it refers to nothing
    bool given = false;             // where such a number is 0, the service gives one
    bool leads = false;             // the entry of a list is nothing without the record that this refers to
    bool together = false;          // edits of these fields count as one, since they make up one sum
};

// An element that no single member holds. The functions get the element itself.
struct Special {
    void (*read)(Record &, XmlElement);
    void (*write)(const Record &, XmlElement);
};

// One row of a record's table: the member, its name, its column. The rows stand in the order in which the
// record's XML has its elements. The column of a nested record is the one with its ID; the rest of it is read
// from the same row.
struct Field {
    using Member =
        std::variant<int Record::*, qint64 Record::*, double Record::*, bool Record::*, QString Record::*,
                     QStringList Record::*, QList<int> Record::*, Nested, Special>;

    template <class R, class Value>
    Field(Value R::*member, const char *name, const char *column = nullptr, Xml xml = Xml::InOut,
          FieldRules rules = {})
        : member(erase(static_cast<Value Record::*>(member)))
        , name(name)
        , column(column)
        , xml(xml)
        , rules(rules) {}

    // An absent element isn't read.
    Field(const char *element, void (*read)(Record &, XmlElement), void (*write)(const Record &, XmlElement))
        : member(Special{read, write})
        , name(element)
        , column(nullptr)
        , xml(!write  ? Xml::In
              : !read ? Xml::Out
                      : Xml::InOut) {}

    const char *element() const { return rules.element ? rules.element : name; }
    bool isRead() const { return xml == Xml::InOut || xml == Xml::In; }
    bool isWritten() const { return xml == Xml::InOut || xml == Xml::Out; }

    Member member;
    const char *name;
    const char *column;
    Xml xml;
    FieldRules rules;

private:
    // The member, seen from the base: the engine needs no code per class.
    template <class Value>
    static Member erase(Value Record::*member) {
        if constexpr (std::is_constructible_v<Member, Value Record::*>)
            return member;
        else
            return Nested(member);
    }
};

struct IDMember {
    IDMember() = default;
    template <class R>
    IDMember(int R::*member)
        : member(static_cast<int Record::*>(member)) {}
    int Record::*member = nullptr;
};

// The time at which the service last changed the record; some records have a field of their own for it.
struct TimeMember {
    TimeMember() = default;
    template <class R>
    TimeMember(qint64 R::*member)
        : member(static_cast<qint64 Record::*>(member)) {}
    qint64 Record::*member = &Record::modifiedOn;
};

// An element of a record's XML, for reading. Elements that are only written are listed, too, so that they can
// be skipped.
struct Element {
    const char *name;
    int field; // its place in the table, or -1
};
std::vector<Element> elementsOf(const std::vector<Field> &fields);

// A record class, described.
struct RecordTable {
    const char *name; // of the class and of its XML element
    std::vector<Field> fields;
    std::vector<Element> elements = elementsOf(fields);
    QByteArrayList text = {};      // the fields of the text form, in order
    QByteArrayList few = {};       // the fields that writeXMLData writes
    const char *fewName = nullptr; // when their element isn't named after the record
    IDMember id = {};              // holds the record's own ID
    IDMember localID = {};         // holds the ID that it had on the device
    // The fields that identify a record which has no ID of the service, where nothing surer does. One from a
    // backup may have changed since, so that fewer fields may have to do.
    QByteArrayList knownBy = {};
    QByteArrayList knownInBackupBy = knownBy;
    // Whether it exists inside other records, with which it is compared, merged and sent. All else that
    // stands in a record is only named there, by its ID.
    bool isPart = false;
    const char *idPrefix = ""; // in front of the ID in the attribute "id"
    bool idAttribute = true;   // whether there is that attribute
    const char *textBrackets = "[]";
    bool tracksChanges = true; // whether a row says by its two times if the device holds a newer change
    TimeMember modifiedOn = {};

    const Field *field(QByteArrayView name) const;
    // For names in other tables: one that isn't here stops the program, which says it.
    const Field &at(QByteArrayView name) const;
};

// A field's value as its column stores it.
SqlValue columnValue(const Record &record, const Field &field);
// Whether two records of one kind have the same values in these fields.
bool agreeIn(const QByteArrayList &names, const Record &one, const Record &other);
// Whether a single field says the same in both; of a nested record that isn't a part, only its ID counts.
bool isSame(const Record &one, const Record &other, const Field &field);
// Takes a single field over; nested records are shared then.
void take(Record &record, const Record &other, const Field &field);
// Whether the field is a list that is stored in rows of its own.
bool isList(const Field &field);

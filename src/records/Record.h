#pragma once

#include "platform/sql/SqlRows.h"
#include "platform/xml/Xml.h"

#include <QList>
#include <QString>

#include <bitset>
#include <memory>

class QJsonObject;
class Record;
struct RecordTable;
struct Studio;

using RecordPtr = std::shared_ptr<Record>;

// One business object: plain public fields, and beside its class a table that says what each field is
// called in the database and on the wire. Everything below works from that table. A record whose table
// can't say it all overrides the operation, calls it, and adds the rest.
//
// Records have identity: a list row, a form and a cache hold the very same object.
class Record {
public:
    virtual ~Record() = default;

    virtual const RecordTable &table() const = 0;

    int getID() const;
    void setID(int id);
    // The ID that the record had on the device, in the service's answer to its upload.
    int getLocalID() const;
    // Whether the record isn't stored yet. Some kinds say so with -1.
    bool isNew() const { return getID() == 0 || getID() == -1; }
    bool isDeleted() const { return localDeletedOn != 0 || deletedOn != 0; }
    // When the service last changed the record; some kinds have a field of their own for it.
    qint64 &serviceModifiedOn();

    // Fills the record from a row of its table.
    virtual void fromDB(const SqlRow &row);
    // Fills the record from an element of the service's XML; a missing element changes nothing.
    virtual void readXMLData(XmlElement element);
    // Whether that element was there. A list that came empty is empty; of one that didn't come, nothing is
    // known.
    bool brings(std::string_view element) const;

    // The record as the service's XML: a document of its own, or a child of another element.
    XmlDocument toXML() const;
    virtual XmlElement addXML(XmlElement parent) const;
    // Writes a few of the fields into a child named after the record and its ID; nested records do the same.
    void writeXMLData(XmlElement parent) const;

    // One line for traces; never with a credential.
    virtual QString toString() const;

    // What lists show the record by, and what they sort and group it by.
    virtual QString listName() const;
    virtual QString sortName() const { return listName(); }

    // Writes the named fields into the element, in this order: for documents that hold a part of the record.
    void addFields(XmlElement element, const QByteArrayList &names) const;
    // Takes over the named fields of another record of the same class; nested records are shared with it.
    void copyFields(const Record &other, const QByteArrayList &names);

    // Takes over everything from another record of the same class; nested records are shared with it.
    void takeAll(const Record &other);
    // Only what is never saved.
    void takeSecrets(const Record &other);

    // The records that it refers to and that somebody else owns.
    QList<RecordPtr> pointedTo() const;

    // Whether the other says the same in all fields, also of the records inside.
    bool isLike(const Record &other) const;

    // The same for the fields that make up one sum, whoever has numbered their lines.
    bool hasSameSum(const Record &other) const;

    // A copy that shares nothing with the record. Objects that refer back to each other do so in the copy.
    RecordPtr copy() const;
    // A new record of the same class.
    virtual RecordPtr blank() const = 0;

    // Everything that is saved in a file: all fields and nested records, no credential.
    QJsonObject toSaved() const;
    void fromSaved(const QJsonObject &saved);

    // For each of the records, its version among others of the same kind, or nullptr: the one with the same
    // ID; where one of them has no ID of the service, a part that is known by the same. Each is the version
    // of one.
    static QList<RecordPtr> versionsOf(const QList<RecordPtr> &records, const QList<RecordPtr> &others);
    // Takes over from the stored version who changed the record when, where that is blank here.
    virtual void keepBlanks(const Record &stored);
    // In the answer to an upload, a list that came empty although something was sent in it counts as one that
    // didn't come.
    void doubtEmpty(const Record &sent);
    // Completes a copy from the service: takes over from the stored version the lists that didn't come, what
    // the service's XML has no element for, and whatever leads to records that only this device has. A field
    // that already holds something else than a new record's value stays as it is.
    virtual void keepUncarried(const Record &stored);
    // Completes an edit: takes over from the stored version what is the same here and in the record as it was
    // read, so that an edit changes only what the user changed. Lists are completed entry by entry. What the
    // service may have got of the edit before is `sent`: that isn't the stored version's own.
    virtual void keepUnedited(const Record &read, const Record &stored, const Record *sent = nullptr);

    // A key that a device has given means nothing elsewhere. Takes out what leads to records that only this
    // device has, before the record is sent. Gives whether one of them is of the record's own kind.
    bool leaveOutLocal();
    // The same for a record that another device has sent, with the keys that it gave to the record's parts.
    void forgetOtherDevice();

    // The service has given its ID to a record of that class: whatever in this one refers to it, or is it,
    // follows.
    void follow(const QByteArray &kind, int localID, int id);

    // Who changed the record when, on the device and on the service, in milliseconds since 1970; 0 is never.
    QString syncID;
    QString localModifiedBy;
    qint64 localModifiedOn = 0;
    qint64 localDeletedOn = 0;
    qint64 lastSentSynch = 0;
    qint64 lastReceivedSynch = 0;
    int syncedWithServer = 1; // 0 while the device holds a newer change
    qint64 deletedOn = 0;
    QString modifiedBy;
    qint64 modifiedOn = 0;
    int errorCode = 0; // the service's answer when it refused the record
    bool selected = false;
    qint64 serverTime = 0; // when the service answered, where it says so

protected:
    friend struct RecordTable;
    // Writes the fields into the child of writeXMLData.
    void writeFields(XmlElement parent, const QByteArrayList &names) const;
    // The text form with these fields.
    QString textWith(const QByteArrayList &names) const;
    virtual RecordPtr shallowCopy() const = 0;

private:
    void keepLocal(const Record &stored);

    static constexpr size_t MostElements = 128;
    std::bitset<MostElements> m_brought; // by the element's place in the table
};

// What a record class derives from: `struct Tag : RecordOf<Tag>`. The class has a static `describe()` that
// returns its table.
template <class R, class Base = Record>
class RecordOf : public Base {
public:
    const RecordTable &table() const override { return R::describe(); }
    std::shared_ptr<R> copy() const { return std::static_pointer_cast<R>(Record::copy()); }
    RecordPtr blank() const override { return std::make_shared<R>(); }

    using Base::fromDB;
    // Also gives the record its studio, where there is one.
    void fromDB(const SqlRow &row, const std::shared_ptr<Studio> &owner) {
        this->fromDB(row);
        if (owner)
            static_cast<R &>(*this).studio = owner;
    }

protected:
    RecordPtr shallowCopy() const override { return std::make_shared<R>(static_cast<const R &>(*this)); }
};

// The records of a result, one per row, in row order.
template <class R>
QList<std::shared_ptr<R>> recordsOf(const SqlRows *rows) {
    QList<std::shared_ptr<R>> records;
    const int count = rows ? rows->count() : 0;
    records.reserve(count);
    for (int i = 0; i < count; ++i)
        records.emplaceBack(std::make_shared<R>())->fromDB((*rows)[i]);
    return records;
}

// The records of an answer: those of the parent's children that bear the name. Each is let go as soon as it
// is read, so the memory of a large answer passes over to its records.
template <class R>
QList<std::shared_ptr<R>> recordsOf(XmlElement parent, const char *name) {
    QList<std::shared_ptr<R>> records;
    for (XmlElement element = parent.child(name); element;) {
        records.emplaceBack(std::make_shared<R>())->readXMLData(element);
        const XmlElement next = element.next_sibling(name);
        parent.remove_child(element);
        element = next;
    }
    return records;
}

// The record's XML for fault reports and logs, without any password or card number at any depth.
QString reportXML(const Record &record);

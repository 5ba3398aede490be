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
    // Whether the XML had this element. A list without entries is known to be empty only then.
    bool brings(std::string_view element) const;

    // The record as the service's XML: a document of its own, or a child of another element.
    XmlDocument toXML() const;
    virtual XmlElement addXML(XmlElement parent) const;
    // Writes a few of the fields into a child named after the record and its ID; nested records do the same.
    void writeXMLData(XmlElement parent) const;

    // One line for traces; never with a credential.
    virtual QString toString() const;

    // The name that lists show, and the text by which they sort and group.
    virtual QString listName() const;
    virtual QString sortName() const { return listName(); }

    // Writes the named fields into the element, in this order: for documents that hold a part of the record.
    void addFields(XmlElement element, const QByteArrayList &names) const;
    // Takes over the named fields of another record of the same class; nested records are shared with it.
    void copyFields(const Record &other, const QByteArrayList &names);

    // Copies all fields from another record of the same class; nested records are shared with it.
    void takeAll(const Record &other);
    // Copies only the fields that are never saved.
    void takeSecrets(const Record &other);

    // The records to which this one refers without owning them.
    QList<RecordPtr> pointedTo() const;

    // Whether all fields are equal, also those of the records inside.
    bool isLike(const Record &other) const;

    // Whether the fields that make up a sum are equal, such as a sale's lines, discount and total. The lines'
    // IDs don't count.
    bool hasSameSum(const Record &other) const;

    // A copy that shares nothing with the record. Objects that refer back to each other do so in the copy.
    RecordPtr copy() const;
    // A new record of the same class.
    virtual RecordPtr blank() const = 0;

    // All fields and nested records, without credentials, for a file.
    QJsonObject toSaved() const;
    void fromSaved(const QJsonObject &saved);

    // Finds for each record that came from the service the one here that it is, or null. It is known
    //  1. by the service's ID,
    //  2. by the key that this device gave it, which only the answer to its upload brings back,
    //  3. by what nobody edits: its syncID, the time of sending, or a part that keeps when it was added,
    //  4. by the fields that identify its kind, if ours was sent and one of both has no ID of the service.
    // None is known twice.
    static QList<RecordPtr> knownAgain(const QList<RecordPtr> &came, const QList<RecordPtr> &ours);
    // Whether both say by what nobody edits that they are the same.
    bool wasMadeWith(const Record &other) const;
    // Takes over from the stored version who changed the record and when, where that is blank here.
    virtual void keepBlanks(const Record &stored);
    // Treats a list that is empty in the answer to an upload as missing, if entries of it were sent.
    void doubtEmpty(const Record &sent);
    // Completes a copy from the service: takes over from the stored version the lists that didn't come, what
    // the service's XML has no element for, and whatever leads to records that only this device has. A field
    // that already holds something else than a new record's value stays as it is.
    virtual void keepUncarried(const Record &stored);
    // Completes an edit: takes over from the stored version all that is the same here and in the record as it
    // was read, so that an edit changes only what the user changed. Lists are merged entry by entry. `sent`
    // is the version that was uploaded meanwhile and may have arrived, if there is one. Gives whether the sum
    // is the one of this record.
    virtual bool keepUnedited(const Record &read, const Record &stored, const Record *sent = nullptr);

    // Removes links to records that only this device has, before the record is sent: local keys mean nothing
    // elsewhere. Gives whether one of them led to a record of the same kind.
    bool leaveOutLocal();
    // Removes them from its lists only: of such entries, the service's versions of the record know nothing.
    void leaveOutLocalEntries();
    // Removes the same links from a record that comes from the service, the keys that some device has given
    // to it and its parts, and the time at which it was deleted there. Only the answer to an upload brings
    // those of this device: what was `sent`.
    void forgetOtherDevice(const Record *sent = nullptr);

    // Replaces the local ID of a record of that class by the service's, in links to it and in the record
    // itself.
    void follow(const QByteArray &kind, int localID, int id);

    // The time of sending of a record that a backup has brought, or that came without an ID: the real one
    // isn't known.
    static constexpr qint64 SentSometime = 1;

    // Who changed the record and when, on the device and on the service, in milliseconds since 1970; 0 is
    // never.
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

    // Whether both have a part that keeps when it was added.
    virtual bool sharesPart(const Record &) const { return false; }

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
    std::bitset<MostElements> m_brought; // the elements that the XML had, by their place in the table
};

// Base of a record class: `struct Tag : RecordOf<Tag>`. The class has a static `describe()` that returns its
// table.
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

// Reads the records of an answer: the parent's children with that name. Each element is removed once it is
// read, so that a large answer isn't in memory twice.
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

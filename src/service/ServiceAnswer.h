#pragma once

#include "platform/xml/Xml.h"
#include "records/RecordTable.h"

// The answer of a service to one operation: a code, and a message that holds a text or records.
class ServiceAnswer {
public:
    // Throws a SoapFault when the document isn't the answer to that operation.
    static ServiceAnswer read(const QString &document, const QString &operation);

    int code = 0; // 0 is success

    // The text, or all markup when there is any.
    QString text() const;
    // The elements of that name, wherever the service has put them.
    template <class R>
    QList<std::shared_ptr<R>> records(const char *name = R::describe().name) const {
        return recordsOf<R>(m_message, name);
    }
    // The first of them; a new record when there is none.
    template <class R>
    std::shared_ptr<R> record(const char *name = R::describe().name) const {
        const auto record = std::make_shared<R>();
        record->readXMLData(m_message.child(name));
        return record;
    }
    XmlElement message() const { return m_message; }

private:
    XmlDocument m_document;
    XmlDocument m_inner; // the message, when it comes as the text of a document of its own
    XmlElement m_message;
};

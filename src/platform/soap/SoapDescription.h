#pragma once

#include "platform/xml/Xml.h"

#include <QHash>
#include <QUrl>

// One argument of a call: a text, or markup that goes into the request as it is.
struct SoapArgument {
    SoapArgument(const QString &text)
        : text(text) {}
    SoapArgument(qint64 number);

    static SoapArgument markup(const QString &xml) {
        SoapArgument argument(xml);
        argument.isMarkup = true;
        return argument;
    }

    QString text;
    bool isMarkup = false;
};
using SoapArguments = QList<SoapArgument>;

// How a service wants to be called, read from the document in which it describes itself (WSDL 1.1).
class SoapDescription {
public:
    // Reads a description that came from that address. Throws a SoapFault when the document is none.
    static SoapDescription read(const XmlDocument &document, const QUrl &address);

    // The body of a call. Arguments are given in the order in which the service names them.
    QByteArray request(const QString &operation, const SoapArguments &arguments) const;
    // The `SOAPAction` of a call.
    QByteArray action(const QString &operation) const;
    // Reads the result from the answer to a call. Throws a SoapFault when the service has refused it, or when
    // the answer can't be read.
    static QString result(QByteArray answer);

    QUrl endpoint;

private:
    struct Parameter {
        QString name;
        QString type; // one of XML Schema's, where values have to say theirs
    };
    struct Operation {
        QString action;
        QString space; // the namespace of the element that holds the arguments
        bool argumentsInSpace = false;
        bool isEncoded = false; // each value says its type
        QList<Parameter> parameters = {};
    };
    const Operation &known(const QString &operation) const;

    QHash<QString, Operation> m_operations;
};

#pragma once

#include <QString>

#include <stdexcept>

// A request to an online service that has no answer: no connection, no answer in time, an answer that can't
// be read, or the service's own word that it can't do it.
struct SoapFault : std::runtime_error {
    enum Kind {
        Other,
        BrokeOff,   // the service was there, and may be at the next try
        Unreadable, // it has answered, but not in XML; another question may do better
    };

    explicit SoapFault(const QString &text, Kind kind = Other)
        : std::runtime_error(text.toStdString())
        , kind(kind) {}

    QString text() const { return QString::fromUtf8(what()); }

    const Kind kind;
};

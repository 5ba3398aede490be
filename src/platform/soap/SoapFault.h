#pragma once

#include <QString>

#include <stdexcept>

// A request to an online service that has no answer: no connection, no answer in time, an answer that can't
// be read, or the service's own word that it can't do it.
struct SoapFault : std::runtime_error {
    explicit SoapFault(const QString &text, bool brokeOff = false)
        : std::runtime_error(text.toStdString())
        , brokeOff(brokeOff) {}

    QString text() const { return QString::fromUtf8(what()); }

    const bool brokeOff; // the service was there, and may be at the next try
};

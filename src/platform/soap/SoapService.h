#pragma once

#include "platform/soap/SoapDescription.h"

#include <QNetworkAccessManager>

#include "platform/async/Async.h"

#include <chrono>
#include <optional>

// One online service: where it describes itself, and the way to call it once that has been read. Every
// request ends once, in its answer or in a SoapFault; dropping the flow that waits for it ends it, too.
class SoapService {
public:
    SoapService(QNetworkAccessManager &network, const QUrl &address)
        : m_network(network)
        , m_address(address) {}

    Async<> load(std::chrono::milliseconds patience);
    bool isReady() const { return m_description.has_value(); }

    Async<QString> call(QString operation, SoapArguments arguments, std::chrono::milliseconds patience);

private:
    QNetworkAccessManager &m_network;
    const QUrl m_address;
    std::optional<SoapDescription> m_description;
};

#pragma once

#include "platform/soap/SoapService.h"
#include "service/ServiceAnswer.h"

struct TimeCard;

// The service that keeps the employees' time cards. Its description is read with the first call, so that a
// device without a network hears so at once. Every call ends in its answer or in a SoapFault.
class TimecardWS {
public:
    // The server is a scheme and a host, the folder the one of the services on it.
    TimecardWS(const QString &server, const QString &folder);

    // The user's open card; one without an ID when there is none.
    Async<std::shared_ptr<TimeCard>> getLatestTimeCard(int studioID, int userID);
    // Clocks in with "create" and out with "edit". A refused card has an error code.
    Async<std::shared_ptr<TimeCard>> write(QString operation, int studioID, std::shared_ptr<TimeCard> card);

private:
    Async<ServiceAnswer> ask(QString operation, SoapArguments arguments);

    QNetworkAccessManager m_network;
    SoapService m_service;
};

#pragma once

#include "platform/soap/SoapService.h"
#include "service/ServiceAnswer.h"

struct Auth;
struct Photo;
struct Studio;

// How long to wait for the online service.
struct ServicePatience {
    std::chrono::milliseconds answer = std::chrono::minutes(1);
    std::chrono::milliseconds longAnswer = std::chrono::minutes(15); // of invoices and products
    std::chrono::milliseconds description = std::chrono::minutes(1); // also for a call that waits for it
    std::chrono::milliseconds retry = std::chrono::seconds(30);
};

// The studio's account on the online service. Its services describe themselves one after another, from the
// start on; a call waits for the description that it needs. Every call ends in its answer or in a SoapFault.
class WebServiceCache : public QObject {
    Q_OBJECT

public:
    // In the order in which their descriptions are read.
    enum Service {
        StudioWS,
        UserWS,
        UtilWS,
        AuthenticationWS,
        TimecardWS,
        TaskWS,
        SessionWS,
        SessionTypeWS,
        OnlineGalleryWS,
        EquipmentWS,
        LocationWS,
        CalendarFilterWS,
        InvoiceWS,
        ProductWS,
        LedgerEntryWS,
        AccountWS,
        LedgerEntryTypeWS,
        ProductListWS,
        TagWS,
        DateTypeWS,
        RelationshipTypeWS,
        OrganizationWS,
        WorkflowCategoryWS,
        RoleWS,
    };

    // The server is a scheme and a host, the folder the one of the services on it.
    WebServiceCache(const QString &server, const QString &folder, ServicePatience patience = {});
    ~WebServiceCache() override;

    Async<ServiceAnswer> ask(Service service, QString operation, SoapArguments arguments = {});

    // Who may log in; a refusal isn't `authenticated`.
    Async<std::shared_ptr<Auth>> getLogin(QString business, QString username, QString password);
    // In milliseconds since 1970; 0 when the service has told something else.
    Async<qint64> getServerTime();
    // An element with `first`, the key's name, `second`, the key, and `timestamp`, the file store's time.
    Async<ServiceAnswer> getAWSData();
    // Announces a file. Gives it as the service has registered it, with the ID under which it is to be
    // stored.
    Async<QList<std::shared_ptr<Photo>>> uploadOnlineFile(int studioID, std::shared_ptr<Photo> file);
    Async<ServiceAnswer> setupStudio(std::shared_ptr<Studio> studio, QString password);

signals:
    void tried();       // to read a description
    void unreachable(); // a call waits on, for the next try may succeed

private:
    Async<> readDescriptions();

    const ServicePatience m_patience;
    QNetworkAccessManager m_network;
    std::vector<SoapService> m_services;
    bool m_lastTryFailed = false;
    Async<> m_reading;
};

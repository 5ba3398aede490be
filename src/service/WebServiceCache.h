#pragma once

#include "platform/soap/SoapService.h"
#include "service/ServiceAnswer.h"

struct Auth;
struct Email;
struct Photo;
struct Product;
struct ProductList;
struct Studio;
struct User;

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
    // Whether a call waits for a description, as all do while the service can't be reached.
    bool isWaiting() const { return m_waiting > 0; }

    // Checks who logs in. After a refusal, the answer isn't `authenticated`.
    Async<std::shared_ptr<Auth>> getLogin(QString business, QString username, QString password);
    // In milliseconds since 1970; 0 when the service has told something else.
    Async<qint64> getServerTime();
    // An element with `first`, the key's name, `second`, the key, and `timestamp`, the file store's time.
    Async<ServiceAnswer> getAWSData();
    // Announces a file. Gives it as the service has registered it, with the ID under which it is to be
    // stored.
    Async<QList<std::shared_ptr<Photo>>> uploadOnlineFile(int studioID, std::shared_ptr<Photo> file);
    Async<ServiceAnswer> setupStudio(std::shared_ptr<Studio> studio, QString password);

    // Whether the account's keys for the file store are in order: a code, and an `AWSData` element for each.
    Async<ServiceAnswer> checkAccount(int studioID);
    Async<std::shared_ptr<Studio>> getStudio(int studioID);
    Async<QList<std::shared_ptr<Studio>>> getPagedStudios(int start, int count);
    Async<QList<std::shared_ptr<Studio>>> getPagedStudiosForConference(int start, int count);
    Async<int> getTotalStudioCount();
    Async<int> studioEnterContest(int studioID);
    // Whether there is such a studio.
    Async<bool> verifyStudioByName(QString name);
    Async<bool> verifyStudioByID(int studioID);

    Async<QList<std::shared_ptr<User>>> getAllUsers(int studioID);
    Async<std::shared_ptr<User>> getUser(int studioID, int userID);
    // A user who isn't found is blank, with the code 101 or 102 if the service has sent one.
    Async<std::shared_ptr<User>> searchUser(int studioID, QString name);
    Async<std::shared_ptr<User>> searchUserByEmail(int studioID, QString email);
    Async<std::shared_ptr<User>> searchUserByUsername(int studioID, QString username);
    // Gives the service's own text.
    Async<QString> updatePassword(int studioID, int userID, QString password);

    Async<std::shared_ptr<Email>> sendEmail(int studioID, std::shared_ptr<Email> email);

    Async<QList<std::shared_ptr<Product>>> getProducts(int studioID);
    Async<std::shared_ptr<ProductList>> getProductList(int studioID, int productListID);
    Async<std::shared_ptr<ProductList>> getDefaultProductList(int studioID);

    // An operation that every service has, for finding out whether it can be reached.
    Async<ServiceAnswer> TestWsdl(Service service);

signals:
    void tried();       // after each try to read a description
    void unreachable(); // while a call waits for the next try

private:
    Async<> readDescriptions();
    template <class R>
    Async<std::shared_ptr<R>> readOne(Service service, QString operation, SoapArguments arguments);
    template <class R>
    Async<QList<std::shared_ptr<R>>> readAll(Service service, QString operation, SoapArguments arguments);
    Async<int> readNumber(Service service, QString operation, SoapArguments arguments);
    Async<bool> isConfirmed(Service service, QString operation, SoapArguments arguments);
    Async<std::shared_ptr<User>> search(QString operation, SoapArguments arguments);

    const ServicePatience m_patience;
    QNetworkAccessManager m_network;
    std::vector<SoapService> m_services;
    bool m_lastTryFailed = false;
    int m_waiting = 0; // calls without a description
    Async<> m_reading;
};

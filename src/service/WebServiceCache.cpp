#include "service/WebServiceCache.h"

#include "platform/async/Emitted.h"
#include "platform/async/Pause.h"
#include "platform/soap/SoapFault.h"
#include "platform/text/Numbers.h"
#include "records/authentication/Auth.h"
#include "records/gallery/Photo.h"
#include "records/global/Studio.h"

#include <QDeadlineTimer>
#include <QLoggingCategory>

Q_LOGGING_CATEGORY(serviceTrace, "kestrow.service", QtWarningMsg)

namespace {

// In the order of the services.
constexpr const char *Files[] = {
    "StudioDAO",
    "UserDAO",
    "Util",
    "AuthenticationDAO",
    "TimeCardDAO",
    "TaskDAO",
    "SessionDAO",
    "SessionTypeDAO",
    "OnlineGalleryDAO",
    "EquipmentDAO",
    "LocationDAO",
    "CalendarFilterDAO",
    "InvoiceDAO",
    "ProductDAO",
    "LedgerEntryDAO",
    "AccountDAO",
    "LedgerEntryTypeDAO",
    "ProductListDAO",
    "TagDAO",
    "DateTypeDAO",
    "RelationshipTypeDAO",
    "OrganizationsDAO",
    "WorkflowCategoryDAO",
    "RoleDAO",
};
static_assert(std::size(Files) == WebServiceCache::RoleWS + 1);

} // namespace

WebServiceCache::WebServiceCache(const QString &server, const QString &folder, ServicePatience patience)
    : m_patience(patience) {
    for (const char *file : Files)
        m_services.emplace_back(
            m_network, QUrl(QStringLiteral("%1/%2/%3.php?wsdl").arg(server, folder, QLatin1String(file))));
    m_reading = readDescriptions();
    m_reading.handle().resume();
}

WebServiceCache::~WebServiceCache() = default;

Async<> WebServiceCache::readDescriptions() {
    for (SoapService &service : m_services) {
        while (!service.isReady()) {
            QString trouble;
            try {
                co_await service.load(m_patience.description);
            } catch (const SoapFault &fault) {
                trouble = fault.text();
            }
            m_lastTryFailed = !service.isReady();
            emit tried();
            if (service.isReady())
                break;
            qCDebug(serviceTrace).noquote() << Files[&service - m_services.data()] << trouble;
            co_await Pause(m_patience.retry);
        }
    }
}

Async<ServiceAnswer> WebServiceCache::ask(Service service, QString operation, SoapArguments arguments) {
    SoapService &asked = m_services[service];
    QDeadlineTimer end(m_patience.description);
    while (!asked.isReady()) {
        if (m_lastTryFailed)
            emit unreachable();
        else
            end = QDeadlineTimer(m_patience.description);
        const auto left = std::chrono::milliseconds(end.remainingTime());
        const bool goesOn = co_await Emitted(this, &WebServiceCache::tried, left);
        if (!goesOn)
            throw SoapFault(QStringLiteral("The online service can't be reached"));
    }
    const bool takesLong = service == InvoiceWS || service == ProductWS;
    const auto patience = takesLong ? m_patience.longAnswer : m_patience.answer;
    qCDebug(serviceTrace) << Files[service] << operation;
    const QString answer = co_await asked.call(operation, arguments, patience);
    co_return ServiceAnswer::read(answer, operation);
}

Async<AuthPtr> WebServiceCache::getLogin(QString business, QString username, QString password) {
    const SoapArguments arguments{business, username, password};
    const ServiceAnswer answer = co_await ask(AuthenticationWS, QStringLiteral("getLogin"), arguments);
    co_return answer.code == 0 ? answer.record<Auth>() : std::make_shared<Auth>();
}

Async<qint64> WebServiceCache::getServerTime() {
    const ServiceAnswer answer = co_await ask(UtilWS, QStringLiteral("getServerTime"));
    co_return numbers::toInt64(answer.text().toStdString());
}

Async<ServiceAnswer> WebServiceCache::getAWSData() {
    return ask(StudioWS, QStringLiteral("getAWSData"));
}

Async<QList<PhotoPtr>> WebServiceCache::uploadOnlineFile(int studioID, PhotoPtr file) {
    const SoapArguments arguments{studioID, xml::markup(file->basicPhotoToXML().root())};
    const ServiceAnswer answer = co_await ask(OnlineGalleryWS, QStringLiteral("uploadOnlineFile"), arguments);
    co_return answer.records<Photo>("Image");
}

Async<ServiceAnswer> WebServiceCache::setupStudio(StudioPtr studio, QString password) {
    return ask(StudioWS, QStringLiteral("setupStudio"), {xml::markup(studio->toXML().root()), password});
}

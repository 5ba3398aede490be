/*
 * Sends the calls to the online service and, beside them, reads the descriptions that they need.
 * The constructor starts a loop that loads these in turn and repeats a failed one until it
 * succeeds. After each try the loop sets m_lastTryFailed and emits tried. The typed calls all end
 * in ask, which sleeps on that signal until its own service is ready, then sends the operation.
 * Small helpers turn the answer into a record, a list, a number or a yes or no.
 */
#include "service/WebServiceCache.h"

#include "platform/async/Emitted.h"
#include "platform/async/Pause.h"
#include "platform/soap/SoapFault.h"
#include "platform/text/Numbers.h"
#include "records/addressbook/User.h"
#include "records/authentication/Auth.h"
#include "records/gallery/Photo.h"
#include "records/global/Studio.h"
#include "records/mail/Email.h"
#include "records/products/Product.h"
#include "records/products/ProductList.h"

#include <QDeadlineTimer>
#include <QLoggingCategory>
#include <QScopeGuard>

// The category starts at warnings, so the debug lines below appear only when logging rules turn
// them on.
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
// A Service value is the index into both Files and m_services. This catches a service that is
// inserted without its file, but not two that are swapped, and it needs RoleWS to stay last: 23 +
// 1 = 24 names.
static_assert(std::size(Files) == WebServiceCache::RoleWS + 1);

} // namespace

WebServiceCache::WebServiceCache(const QString &server, const QString &folder, ServicePatience patience)
    : m_patience(patience) {
    for (const char *file : Files)
        m_services.emplace_back(
            m_network, QUrl(QStringLiteral("%1/%2/%3.php?wsdl").arg(server, folder, QLatin1String(file))));
    // The vector has to be complete by now: the loop holds a reference to the service that it
    // loads, and a later addition could move the elements. Nobody awaits the loop, so it is
    // resumed by hand.
    m_reading = readDescriptions();
    m_reading.handle().resume();
}

// m_reading is declared last and so is destroyed first, before the services and the network
// manager that its loop uses.
WebServiceCache::~WebServiceCache() = default;

// A service that can't be loaded holds up those behind it: while UserDAO fails, Util isn't tried.
// The loop ends once all are ready.
Async<> WebServiceCache::readDescriptions() {
    for (SoapService &service : m_services) {
        while (!service.isReady()) {
            QString trouble;
            // The fault is only noted here, because a coroutine can't co_await inside a catch
            // block and the pause has to come later.
            try {
                co_await service.load(m_patience.description);
            } catch (const SoapFault &fault) {
                trouble = fault.text();
            }
            // Set before the signal, since a call that wakes up looks at it in its next pass.
            m_lastTryFailed = !service.isReady();
            emit tried();
            // Without this, each description that was read would cost a retry pause before the
            // next one.
            if (service.isReady())
                break;
            // The distance from the first element gives the index: for the third service it is 2,
            // hence "Util".
            qCDebug(serviceTrace).noquote() << Files[&service - m_services.data()] << trouble;
            co_await Pause(m_patience.retry);
        }
    }
}

Async<ServiceAnswer> WebServiceCache::ask(Service service, QString operation, SoapArguments arguments) {
    SoapService &asked = m_services[service];
    // The time runs only while tries fail. After a successful one, each pass renews it, so a call
    // can wait behind many slow but working services. With the default patience, a call made at 0
    // s that sees tries fail at 5 s and 35 s has 55 s and then 25 s left, and gives up at 60 s,
    // before the try at 65 s.
    QDeadlineTimer end(m_patience.description);
    while (!asked.isReady()) {
        // A failing service makes this fire again in each pass, so listeners may hear it several
        // times for one call.
        if (m_lastTryFailed)
            emit unreachable();
        else
            end = QDeadlineTimer(m_patience.description);
        const auto left = std::chrono::milliseconds(end.remainingTime());
        // Counts a single wait, not the whole call: the guard takes it back at the end of each
        // pass and also when the throw below leaves the loop.
        ++m_waiting;
        const auto waited = qScopeGuard([this] { --m_waiting; }); // also when the call is dropped
        const bool goesOn = co_await Emitted(this, &WebServiceCache::tried, left);
        if (!goesOn)
            throw SoapFault(QStringLiteral("The online service can't be reached"));
    }
    // ProductListWS isn't among the slow ones and gets the ordinary time.
    const bool takesLong = service == InvoiceWS || service == ProductWS;
    const auto patience = takesLong ? m_patience.longAnswer : m_patience.answer;
    // The arguments stay out of the trace; those of getLogin hold a password.
    qCDebug(serviceTrace) << Files[service] << operation;
    try {
        const QString answer = co_await asked.call(operation, arguments, patience);
        co_return ServiceAnswer::read(answer, operation);
    } catch (const SoapFault &fault) {
        qCDebug(serviceTrace).noquote() << "[WebServiceCache:handleFault]" << fault.text();
        throw;
    }
}

Async<AuthPtr> WebServiceCache::getLogin(QString business, QString username, QString password) {
    const SoapArguments arguments{business, username, password};
    const ServiceAnswer answer = co_await ask(AuthenticationWS, QStringLiteral("getLogin"), arguments);
    // The record is read only with code 0. Any other code gives a fresh Auth, whatever came with
    // it.
    co_return answer.code == 0 ? answer.record<Auth>() : std::make_shared<Auth>();
}

Async<qint64> WebServiceCache::getServerTime() {
    const ServiceAnswer answer = co_await ask(UtilWS, QStringLiteral("getServerTime"));
    co_return numbers::toInt64(answer.text().toStdString());
}

// Not a coroutine itself, but hands on the one of ask. That takes its parameters by value, so they
// live in its frame until the answer is there.
Async<ServiceAnswer> WebServiceCache::getAWSData() {
    return ask(StudioWS, QStringLiteral("getAWSData"));
}

Async<QList<PhotoPtr>> WebServiceCache::uploadOnlineFile(int studioID, PhotoPtr file) {
    // The markup goes up as an ordinary text argument here, unlike the card in TimecardWS.
    const SoapArguments arguments{studioID, xml::markup(file->basicPhotoToXML().root())};
    const ServiceAnswer answer = co_await ask(OnlineGalleryWS, QStringLiteral("uploadOnlineFile"), arguments);
    co_return answer.records<Photo>("Image");
}

Async<ServiceAnswer> WebServiceCache::setupStudio(StudioPtr studio, QString password) {
    return ask(StudioWS, QStringLiteral("setupStudio"), {xml::markup(studio->toXML().root()), password});
}

// Doesn't look at the code, unlike getLogin and search, so a refused answer is read as a record
// too. The template can stay in this file because only methods in it use it.
template <class R>
Async<std::shared_ptr<R>> WebServiceCache::readOne(Service service, QString operation,
                                                   SoapArguments arguments) {
    const ServiceAnswer answer = co_await ask(service, operation, arguments);
    co_return answer.record<R>();
}

template <class R>
Async<QList<std::shared_ptr<R>>> WebServiceCache::readAll(Service service, QString operation,
                                                          SoapArguments arguments) {
    const ServiceAnswer answer = co_await ask(service, operation, arguments);
    co_return answer.records<R>();
}

// Goes by the answer's text and not by its code.
Async<int> WebServiceCache::readNumber(Service service, QString operation, SoapArguments arguments) {
    const ServiceAnswer answer = co_await ask(service, operation, arguments);
    co_return numbers::leadingInt(answer.text().toStdString());
}

// Any code but 0 means no. A service that can't be reached gives no false but a SoapFault, so
// callers have to handle three outcomes.
Async<bool> WebServiceCache::isConfirmed(Service service, QString operation, SoapArguments arguments) {
    const ServiceAnswer answer = co_await ask(service, operation, arguments);
    co_return answer.code == 0;
}

// Only 101 and 102 are passed on. Code 102 gives a blank user with errorCode 102; code 5 gives a
// blank user without that code, so a caller can't take a missing code for a find.
Async<UserPtr> WebServiceCache::search(QString operation, SoapArguments arguments) {
    const ServiceAnswer answer = co_await ask(UserWS, operation, arguments);
    const UserPtr user = answer.code == 0 ? answer.record<User>() : std::make_shared<User>();
    if (answer.code == 101 || answer.code == 102)
        user->errorCode = answer.code;
    co_return user;
}

Async<ServiceAnswer> WebServiceCache::checkAccount(int studioID) {
    return ask(StudioWS, QStringLiteral("checkAccount"), {studioID});
}

Async<StudioPtr> WebServiceCache::getStudio(int studioID) {
    return readOne<Studio>(StudioWS, QStringLiteral("getStudio"), {studioID});
}

Async<QList<StudioPtr>> WebServiceCache::getPagedStudios(int start, int count) {
    return readAll<Studio>(StudioWS, QStringLiteral("getPagedStudios"), {start, count});
}

Async<QList<StudioPtr>> WebServiceCache::getPagedStudiosForConference(int start, int count) {
    return readAll<Studio>(StudioWS, QStringLiteral("getPagedStudiosForConference"), {start, count});
}

Async<int> WebServiceCache::getTotalStudioCount() {
    return readNumber(StudioWS, QStringLiteral("getTotalStudioCount"), {});
}

Async<int> WebServiceCache::studioEnterContest(int studioID) {
    return readNumber(StudioWS, QStringLiteral("studioEnterContest"), {studioID});
}

Async<bool> WebServiceCache::verifyStudioByName(QString name) {
    return isConfirmed(StudioWS, QStringLiteral("verifyStudioByName"), {name});
}

Async<bool> WebServiceCache::verifyStudioByID(int studioID) {
    return isConfirmed(StudioWS, QStringLiteral("verifyStudioByID"), {studioID});
}

Async<QList<UserPtr>> WebServiceCache::getAllUsers(int studioID) {
    return readAll<User>(UserWS, QStringLiteral("getAllUsers"), {studioID});
}

Async<UserPtr> WebServiceCache::getUser(int studioID, int userID) {
    return readOne<User>(UserWS, QStringLiteral("getUser"), {studioID, userID});
}

Async<UserPtr> WebServiceCache::searchUser(int studioID, QString name) {
    return search(QStringLiteral("searchUser"), {studioID, name});
}

Async<UserPtr> WebServiceCache::searchUserByEmail(int studioID, QString email) {
    return search(QStringLiteral("searchUserByEmail"), {studioID, email});
}

Async<UserPtr> WebServiceCache::searchUserByUsername(int studioID, QString username) {
    return search(QStringLiteral("searchUserByUsername"), {studioID, username});
}

Async<QString> WebServiceCache::updatePassword(int studioID, int userID, QString password) {
    const SoapArguments arguments{studioID, userID, password};
    const ServiceAnswer answer = co_await ask(UserWS, QStringLiteral("updatePassword"), arguments);
    // The code is ignored, so the text of a refusal comes back in the same way as that of a
    // success.
    co_return answer.text();
}

Async<EmailPtr> WebServiceCache::sendEmail(int studioID, EmailPtr email) {
    return readOne<Email>(UtilWS, QStringLiteral("sendEmail"),
                          {studioID, xml::markup(email->toXML().root())});
}

Async<QList<ProductPtr>> WebServiceCache::getProducts(int studioID) {
    return readAll<Product>(ProductWS, QStringLiteral("getProducts"), {studioID});
}

// Asks ProductWS and not ProductListWS, and so has the long time for its answer.
Async<ProductListPtr> WebServiceCache::getProductList(int studioID, int productListID) {
    return readOne<ProductList>(ProductWS, QStringLiteral("getProductList"), {studioID, productListID});
}

Async<ProductListPtr> WebServiceCache::getDefaultProductList(int studioID) {
    return readOne<ProductList>(ProductWS, QStringLiteral("getDefaultProductList"), {studioID});
}

// Waits for the description like other calls, so an unreachable service shows itself by a
// SoapFault only after that wait.
Async<ServiceAnswer> WebServiceCache::TestWsdl(Service service) {
    return ask(service, QStringLiteral("TestWsdl"));
}

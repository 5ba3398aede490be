/*
 * Reads and writes an employee's time card over SOAP; both calls pass through ask, which loads the
 * service's description if it isn't there yet, sends the operation and reads the reply into a
 * ServiceAnswer.
 */
#include "service/TimecardWS.h"

#include "records/employee/TimeCard.h"

namespace {

constexpr std::chrono::minutes Patience{1};

} // namespace

TimecardWS::TimecardWS(const QString &server, const QString &folder)
    : m_service(m_network, QUrl(server + u'/' + folder + QStringLiteral("/TimeCardDAO.php?wsdl"))) {}

Async<ServiceAnswer> TimecardWS::ask(QString operation, SoapArguments arguments) {
    // Loading and calling have a minute each, so a call that has to load first may take two.
    if (!m_service.isReady())
        co_await m_service.load(Patience);
    const QString answer = co_await m_service.call(operation, arguments, Patience);
    co_return ServiceAnswer::read(answer, operation);
}

Async<TimeCardPtr> TimecardWS::getLatestTimeCard(int studioID, int userID) {
    const SoapArguments arguments{studioID, userID};
    const ServiceAnswer answer = co_await ask(QStringLiteral("getLatestTimeCard"), arguments);
    co_return answer.record<TimeCard>();
}

Async<TimeCardPtr> TimecardWS::write(QString operation, int studioID, TimeCardPtr card) {
    // This service alone takes the record as markup.
    const SoapArguments arguments{studioID, SoapArgument::markup(xml::markup(card->toXML().root()))};
    const ServiceAnswer answer = co_await ask(operation, arguments);
    // After a refusal the card is blank but for the code; an accepted one keeps the errorCode that
    // it was read with.
    const TimeCardPtr written = answer.code == 0 ? answer.record<TimeCard>() : std::make_shared<TimeCard>();
    if (answer.code != 0)
        written->errorCode = answer.code;
    co_return written;
}

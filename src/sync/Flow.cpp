/*
 * Keeps the state that screens show for a long task and turns the way it ended into words. `begin`
 * resets the last outcome, the steps report through `tell` and `ask`, and then either `end` or
 * `stop` closes the run. State is always set before a signal goes out, because listeners read it
 * at once.
 */
#include "sync/Flow.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/RequestLine.h"
#include "platform/async/Called.h"
#include "platform/soap/SoapFault.h"
#include "service/WebServiceCache.h"

Flow::Flow(KestrowMobilePOS &application)
    : application(application) {}

Flow::~Flow() = default;

WebServiceCache &Flow::service() {
    if (!m_service) {
        m_service = std::make_unique<WebServiceCache>(application.serverName, application.serverDirectory);
        connect(m_service.get(), &WebServiceCache::unreachable, this,
                [this] { tell(QStringLiteral("The online service can't be reached. Trying again…")); });
    }
    return *m_service;
}

bool Flow::waitsForService() const {
    return m_service && m_service->isWaiting();
}

void Flow::tell(const QString &text, double share) {
    m_text = text;
    if (share >= 0)
        m_share = share;
    emit changed();
}

Async<bool> Flow::ask(Question question) {
    // Captures by reference, which holds because `question` stays in the coroutine's frame until
    // the answer comes.
    const auto open = [&](const std::function<void(bool)> &answer) {
        question.answer = answer;
        emit asked(question);
    };
    const bool yes = co_await Called<bool>(open);
    co_return yes;
}

void Flow::begin() {
    m_isRunning = true;
    m_hasFailed = m_wasEndedByUser = false;
    m_advice.clear();
    emit changed();
}

// Rethrows the fault to sort it by type; null means success.
void Flow::end(std::exception_ptr fault) {
    try {
        if (fault)
            std::rethrow_exception(fault);
        finish(true);
        return;
    } catch (const Stop &stop) {
        // Set before `tell`, whose signal makes screens read the advice. The share of 0 empties
        // the bar, while the other two failures leave it standing.
        m_advice = stop.advice;
        m_wasEndedByUser = stop.byUser;
        tell(stop.text, 0);
    } catch (const SoapFault &fault) {
        m_advice = fault.text();
        tell(QStringLiteral("Server Communication Error"));
    } catch (const Fault &fault) {
        const QString advice = fault.answer.error.advice();
        m_advice = advice.isEmpty() ? fault.answer.error.toString() : advice;
        tell(QStringLiteral("The studio's data couldn't be read or written on this device."));
    }
    finish(false);
}

void Flow::stop(const QString &why) {
    // A flow that has already ended keeps its outcome.
    if (!m_isRunning)
        return;
    m_isRunning = false;
    m_hasFailed = true;
    tell(why);
}

void Flow::finish(bool succeeded) {
    m_isRunning = false;
    m_hasFailed = !succeeded;
    emit changed();
    emit ended(succeeded);
}

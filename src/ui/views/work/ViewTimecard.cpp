/*
 * Shows the user's latest time card and writes a new or finished one to the service. Each request
 * goes through run(), which admits one at a time and turns a SoapFault into the Trouble state.
 * Cards received from the service reach the view through take(), which decides whether clocking in
 * or out is offered.
 */
#include "ui/views/work/ViewTimecard.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Device.h"
#include "platform/soap/SoapFault.h"
#include "records/employee/TimeCard.h"
#include "ui/Shell.h"

ViewTimecard::ViewTimecard(Shell &shell)
    : m_shell(shell)
    , m_service(shell.application.serverName, shell.application.serverDirectory) {
    ask();
}

QString ViewTimecard::timeIn() const {
    return m_card
               ? m_shell.application.settings.formatDateTime(QDateTime::fromMSecsSinceEpoch(m_card->timeIn))
               : QString();
}

QString ViewTimecard::notes() const {
    return m_card ? m_card->notes : QString();
}

void ViewTimecard::setNotes(const QString &notes) {
    if (m_card)
        m_card->notes = notes;
}

void ViewTimecard::show(State state, const QString &message) {
    m_state = state;
    m_message = message;
    emit changed();
}

// Runs one request at a time, so that a double tap doesn't make two cards.
void ViewTimecard::run(WorkLine::Work work) {
    // A request made while another runs is dropped, not queued.
    if (m_line.isBusy())
        return;
    // The fault arrives as a pointer and has to be thrown again to be sorted by its type.
    m_line.add(std::move(work), [this](std::exception_ptr fault) {
        try {
            if (fault)
                std::rethrow_exception(fault);
        } catch (const SoapFault &trouble) {
            // The service may have done what it was asked, so it is asked for the card before anything else.
            show(Trouble, trouble.text());
        }
        emit changed();
    });
    // Tells the view that `busy` may have changed; the callback does the same at the end.
    emit changed();
}

void ViewTimecard::ask() {
    run([this] { return showLatest(); });
}

Async<> ViewTimecard::showLatest() {
    show(ShowMessage, QStringLiteral("Asking the online service for your time card…"));
    const KestrowMobilePOS &application = m_shell.application;
    take(co_await m_service.getLatestTimeCard(application.studio->studioID, application.user->userID));
}

void ViewTimecard::take(const TimeCardPtr &card) {
    // The application holds the same card object as m_card, so typed notes outlive this view.
    const TimeCardPtr known = std::exchange(m_shell.application.timeCard, card);
    // If card 31 comes back as 31, the notes typed meanwhile replace the received ones. Card 32
    // would keep its own.
    if (known && known->timeCardID == card->timeCardID)
        card->notes = known->notes;
    m_card = card;
    show(card->timeCardID > 0 ? ShowClockOut : ShowClockIn);
}

void ViewTimecard::clockIn() {
    const auto card = std::make_shared<TimeCard>();
    card->studioID = m_shell.application.studio->studioName;
    card->userID = m_shell.application.user->userID;
    card->timeIn = device().now();
    run([=, this] { return write(QStringLiteral("create"), card); });
}

void ViewTimecard::clockOut() {
    // Needs a card, which the ShowClockOut state implies, since only take() leads there. The copy
    // leaves the shown card open until the service has answered.
    const auto card = m_card->copy();
    card->studioID = m_shell.application.studio->studioName;
    card->timeOut = device().now();
    run([=, this] { return write(QStringLiteral("edit"), card); });
}

Async<> ViewTimecard::write(QString operation, TimeCardPtr card) {
    const TimeCardPtr written =
        co_await m_service.write(operation, m_shell.application.studio->studioID, card);
    // A created card with a positive ID can be shown at once. After an edit or a refused creation,
    // the latest card is asked for instead.
    if (operation == QLatin1String("create") && written->timeCardID > 0) {
        take(written);
        co_return;
    }
    co_await showLatest();
    // Comes after showLatest(), whose own show() would otherwise clear the message. The state just
    // found is kept, so the right button is offered.
    if (written->errorCode != 0)
        show(m_state, QStringLiteral("The online service has refused this. Please try again."));
}

/*
 * Connects the application, the flows, the clock and the user's input with the stack of screens
 * and the pop-ups. A new stack begins through restart, which also clears away what belonged to the
 * old one. Messages that come by themselves wait in a list, which tellAll empties when the typing,
 * a flow or another message gives it a chance. Questions become pop-ups whose click calls back
 * whoever asked.
 */
#include "ui/Shell.h"

#include "app/KestrowMobilePOS.h"
#include "platform/text/Numbers.h"
#include "ui/callouts/Callout.h"
#include "ui/views/DetailSectionView.h"
#include "ui/views/home/DetailMainView.h"
#include "ui/views/sync/FlowView.h"
#include "ui/views/sync/InitialLogin.h"

#include <QDesktopServices>
#include <QHash>
#include <QPointer>
#include <QUrl>

#include <limits>

namespace {

const QString SaveFirst = QStringLiteral("Please save this first, or leave it.");

} // namespace

Shell::Shell(KestrowMobilePOS &application)
    : application(application) {
    m_hintEnd.setSingleShot(true);
    m_hintEnd.setInterval(4000);
    connect(&m_hintEnd, &QTimer::timeout, this, [this] { setHint({}); });

    // The functions keep a reference to their section, so the sections must last as long as the
    // functions can be called.
    for (const Section &section : sections())
        application.views.insert(QLatin1String(section.name), [this, &section] { open(section); });
    // A new top screen or pop-up counts as a change of scene, so that the second tap of a double
    // tap doesn't land on it.
    connect(&callouts, &ViewNavigator::topChanged, &taps, &Taps::sceneChanged);
    connect(&popUps, &PopUps::currentChanged, &taps, &Taps::sceneChanged);

    connect(&typing, &Typing::ended, this, &Shell::tellAll);
    connect(&application, &KestrowMobilePOS::noticeChanged, this, &Shell::showNotice);
    // A notice set before the connection above has sent its signal already, so it is fetched here.
    showNotice();
    connect(&application, &KestrowMobilePOS::extracting, this, [this](bool isRunning) {
        static const QString title = QStringLiteral("Restoring Snapshot");
        if (isRunning)
            m_extraction = popUps.open(std::make_unique<PopUpMessageNoClose>(
                title, QStringLiteral("Restore your database can take up to 20 minutes.")));
        else
            popUps.close(m_extraction);
    });
    connect(&application, &KestrowMobilePOS::startedAnew, this, [this] {
        flows.stopAll();
        taps.closedByItself();
        showLogin();
    });
    connect(&flows, &FlowLine::asked, this, [this](const Question &question) {
        // The question is copied into the connection, which ends after one call: it is asked once,
        // when the typing has ended.
        if (typing.isOn())
            connect(
                &typing, &Typing::ended, this, [=, this] { ask(question); }, Qt::SingleShotConnection);
        else
            ask(question);
    });
    connect(&flows, &FlowLine::ended, this, [this] {
        navigator.uncover();
        tellAll();
    });
    connect(&clock, &Clock::daysChanged, this, [this] { navigator.uncover(); });
    showLogin();
}

void Shell::restart(std::unique_ptr<View> view, const View *above) {
    // A leave that still waits in whenSaved would otherwise replace the new stack later on.
    m_leaving.stop();
    if (m_hint == SaveFirst)
        setHint({});
    while (callouts.top())
        callouts.pop(callouts.top());
    navigator.restart(std::move(view), above);
}

void Shell::showLogin() {
    restart(std::make_unique<InitialLogin>(*this));
}

void Shell::showHome(const View *above) {
    restart(std::make_unique<DetailMainView>(*this), above);
}

void Shell::logOut() {
    application.overrideAutoLoginB = true;
    if (application.state() == KestrowMobilePOS::Ready)
        flows.stopAll();
    else
        flows.silence();
    m_untold.clear();
    showLogin();
}

// Looks at once and then every 500 milliseconds. An open pop-up or callout makes it wait for the
// next look. `leave` has to come to restart, which stops the timer; without that, it would be
// called again at each look.
void Shell::whenSaved(const std::function<void()> &leave) {
    const auto look = [=, this](bool isFirst) {
        if (popUps.current() || callouts.top())
            return;
        if (!navigator.isEdited()) {
            taps.closedByItself();
            leave();
        } else if (navigator.showEdited() || isFirst)
            showHint(SaveFirst);
    };
    // Drops the look of an earlier call, so that the last `leave` is the one that counts.
    m_leaving.disconnect();
    m_leaving.callOnTimeout(this, [=] { look(false); });
    // The timer starts before the first look, since that may call `leave` at once and so stop it.
    // Started afterwards, it would go on in the new stack.
    m_leaving.start(500);
    look(true);
}

void Shell::mainPopUpWindow(const QString &title, const QString &message) {
    popUps.open(std::make_unique<PopUpError>(title, message));
}

void Shell::tell(const QString &title, const QString &message) {
    m_untold.append({title, message, application.user});
    tellAll();
}

void Shell::tellFailure(const Flow &flow, const QString &refusal, const View *screen) {
    // The screen may be deleted before the flow ends; the QPointer is null then, and the failure
    // is told. The flow itself is used just while it sends its own signal.
    connect(&flow, &Flow::ended, this, [=, this, flow = &flow, screen = QPointer(screen)](bool succeeded) {
        if (succeeded || flow->wasEndedByUser() || (screen && screen->isSeen()))
            return;
        const QString why = flow->advice().isEmpty() ? flow->text() : flow->advice();
        if (why != application.trouble()) // which the whole window says
            tell(QStringLiteral("Error"), refusal + QStringLiteral("\n\n") + why);
    });
}

void Shell::tellAll() {
    const auto *login = qobject_cast<FlowView *>(navigator.top()); // perhaps of the next user
    if (typing.isOn() || (login && login->isLoggingIn()))
        return;
    const User &user = *application.user;
    // The list is emptied before the first pop-up opens, so a call from within the loop repeats
    // nothing. What isn't for the present user is lost with it: a message kept for user 7 is
    // dropped when user 8 is logged in. A reader with the userID 0 fits whoever is there.
    for (const auto &[title, text, reader] : std::exchange(m_untold, {}))
        if (reader->userID == 0 || (reader->userID == user.userID && reader->username == user.username))
            mainPopUpWindow(title, text);
}

void Shell::ask(const Question &question) {
    auto box = std::make_unique<PopUpYesNo>(question.title, question.text);
    box->yesText = question.yes;
    box->noText = question.no;
    box->destructive = question.destructive;
    // Any click other than yes counts as no.
    connect(box.get(), &PopUp::clicked, this,
            [answer = question.answer](const QString &type) { answer(type == PopUpYesNoEvent::YES_CLICK); });
    popUps.open(std::move(box));
}

void Shell::leave(const QString &unsaved, const std::function<void(bool)> &answer) {
    if (unsaved.isEmpty()) {
        answer(true);
        return;
    }
    ask({
        .title = QStringLiteral("Payment Not Saved"),
        .text = unsaved + QStringLiteral(" Leave without saving it?"),
        .yes = QStringLiteral("Leave"),
        .no = QStringLiteral("Stay"),
        .destructive = true,
        .answer =
            [=, this](bool leaves) {
                if (!leaves && !callouts.top()) {
                    if (View *home = navigator.wayHome())
                        home->back(); // as soon as all is saved
                    navigator.showEdited();
                }
                answer(leaves);
            },
    });
}

void Shell::open(const Section &section) {
    // Something is still being entered and whenSaved waits for it, so no further screen may cover
    // it.
    if (m_leaving.isActive() && navigator.isEdited()) {
        showHint(SaveFirst);
        return;
    }
    std::unique_ptr<View> screen =
        section.screen ? section.screen(*this) : std::make_unique<DetailSectionView>(*this, section);
    screen->setObjectName(QLatin1String(section.view));
    navigator.push(std::move(screen));
}

void Shell::offerEmptyDatabase() {
    ask({
        .title = QStringLiteral("Corruption"),
        .text = QStringLiteral("The damaged database is set aside on this device, and Kestrow starts with an "
                               "empty one. Please login "
                               "then to re-download your data. Changes that haven't been synced are only in "
                               "the damaged database: "
                               "support may be able to save them."),
        .yes = QStringLiteral("Start Empty"),
        .no = QStringLiteral("Cancel"),
        .answer =
            [this](bool yes) {
                if (!yes)
                    return;
                // The flows end before the database is set aside, so that none of them runs on
                // across the change.
                flows.stopAll();
                application.setDamagedAside();
                showLogin();
            },
    });
}

void Shell::edited() {
    typing.note();
    if (auto *callout = qobject_cast<Callout *>(callouts.top()))
        callout->edited = true;
}

double Shell::typed(const QString &text) const {
    // Not a number rather than 0, which the user may have typed. It equals nothing, not even
    // itself, so callers must test for it with isNaN.
    return numbers::typed(text).value_or(std::numeric_limits<double>::quiet_NaN());
}

QObject *Shell::applicationObject() const {
    return &application;
}

void Shell::showNotice() {
    // Clearing the notice may lead back here through noticeChanged; the empty text ends that.
    if (const QString notice = application.notice(); !notice.isEmpty()) {
        tell(QStringLiteral("Please Note"), notice);
        application.setNotice({});
    }
}

void Shell::openOutside(const QUrl &address) {
    static const QHash<QString, QString> missing{
        {QStringLiteral("tel"), QStringLiteral("This device has no program for calls.")},
        {QStringLiteral("sms"), QStringLiteral("This device has no program for text messages.")},
        {QStringLiteral("mailto"), QStringLiteral("This device has no program for e-mails.")}};
    // QUrl gives the scheme in lower case, as the keys are. An empty address has none and gets the
    // general text.
    if (address.isEmpty() || !QDesktopServices::openUrl(address))
        showHint(
            missing.value(address.scheme(), QStringLiteral("This page can't be opened on this device.")));
}

void Shell::showHint(const QString &hint) {
    setHint(hint);
    // Starts the four seconds anew, so a hint that follows another one closely shows for its full
    // time.
    m_hintEnd.start();
}

void Shell::setHint(const QString &hint) {
    m_hint = hint;
    emit hintChanged();
}

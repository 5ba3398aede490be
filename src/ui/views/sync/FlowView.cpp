#include "ui/views/sync/FlowView.h"

#include "app/KestrowMobilePOS.h"
#include "sync/LoginFlow.h"
#include "sync/SyncFlows.h"
#include "sync/Uploads.h"
#include "ui/Shell.h"

namespace {

const QString NotSynced = QStringLiteral("Kestrow was unable to successfully sync. Please try again");

template <class F>
std::shared_ptr<F> make(Shell &shell) {
    return std::make_shared<F>(shell.application);
}

std::unique_ptr<FlowView> ofAccount(Shell &shell, const std::shared_ptr<AccountFlow> &flow,
                                    const QString &title) {
    auto view = std::make_unique<FlowView>(shell, flow, title);
    flow->mayLeave = [&shell](const auto &answer) { shell.leave(shell.navigator.unsaved(), answer); };
    FlowView::connect(flow.get(), &AccountFlow::loggedIn, &shell,
                      [&shell, view = QPointer(view.get())](bool isOtherStudio, bool hasClosed) {
                          const bool isSeen = view && view == shell.navigator.top();
                          if (view)
                              view->hasLoggedIn = true;
                          if (isOtherStudio)
                              shell.showHome(isSeen ? view : nullptr); // the rest belongs to the last one
                          else if (hasClosed && !isSeen)
                              shell.whenSaved([&shell] { shell.showHome(); });
                      });
    return view;
}

std::unique_ptr<FlowView> withLogin(Shell &shell, const std::shared_ptr<AccountFlow> &flow,
                                    const QString &title) {
    auto view = ofAccount(shell, flow, title);
    view->asksLogin = true;
    if (!shell.application.overrideAutoLoginB) // else whoever is here now would get in as the last user
        flow->fillIn([](bool) {});
    return view;
}

} // namespace

void FlowView::start() {
    if (m_flow->isRunning())
        return;
    // While another flow is replacing the database, this one waits for it instead of ending it.
    if (runsAlone && m_shell.application.state() == KestrowMobilePOS::Ready)
        m_shell.flows.addAlone(m_flow);
    else
        m_shell.flows.add(m_flow);
}

void FlowView::back() {
    if (hasLoggedIn)
        m_shell.whenSaved([&shell = m_shell] { shell.showHome(); });
    else
        View::back();
}

void FlowView::leaveAtEnd(const QString &refusal) {
    m_shell.tellFailure(*m_flow, refusal);
    connect(m_flow.get(), &Flow::ended, this, [this] {
        if (navigator()->top() == this)
            m_shell.taps.closedByItself();
        back();
    });
}

std::unique_ptr<View> FlowView::quickSync(Shell &shell) {
    const auto flow = make<QuickSync>(shell);
    auto view = std::make_unique<FlowView>(shell, flow, QStringLiteral("Sync"));
    view->leaveAtEnd(NotSynced);
    connect(flow.get(), &Flow::ended, &shell, [&shell, flow = flow.get()] {
        if (flow->closesSections)
            shell.whenSaved([&shell] { shell.showHome(); });
        if (flow->endsLogin)
            shell.whenSaved([&shell, user = shell.application.user] {
                if (user != shell.application.user) { // somebody else has logged in meanwhile
                    shell.showHome();
                    return;
                }
                shell.logOut();
                shell.mainPopUpWindow(
                    QStringLiteral("Access Denied"),
                    QStringLiteral("Your account no longer lets you work with %1 on this device.")
                        .arg(shell.application.studio->studioName));
            });
    });
    view->start();
    return view;
}

std::unique_ptr<View> FlowView::finishDownload(Shell &shell) {
    const auto flow = make<LoginFlow>(shell);
    flow->asksOnlyService = true;
    auto view = ofAccount(shell, flow, QStringLiteral("Your Studio"));
    view->runsAlone = true;
    view->leaveAtEnd(QStringLiteral("Your studio's data couldn't be downloaded."));
    flow->fillIn([&shell, view = QPointer(view.get())](bool) {
        if (view && shell.navigator.holds(view)) // else the user has left, or logged out
            view->start();
    });
    return view;
}

std::unique_ptr<View> FlowView::loginToSync(Shell &shell) {
    auto view = withLogin(shell, make<LoginToSync>(shell), QStringLiteral("Sync"));
    view->intro =
        QStringLiteral("Log in at the online service once more, with a new password for example, and sync "
                       "this device with your account.");
    view->startText = QStringLiteral("Login And Sync");
    shell.tellFailure(*view->m_flow, NotSynced, view.get());
    return view;
}

std::unique_ptr<View> FlowView::syncSection(Shell &shell) {
    std::unique_ptr<View> view = loginToSync(shell);
    static_cast<FlowView &>(*view).isSection = true;
    return view;
}

std::unique_ptr<View> FlowView::loginToRestore(Shell &shell) {
    auto view = withLogin(shell, make<LoginToRestore>(shell), QStringLiteral("Restore Snapshot"));
    view->asksLogin = false;
    view->intro =
        QStringLiteral("This replaces the data on this device with the last backup of your studio. What only "
                       "this device has is sent to your account first, or you are asked.");
    view->startText = QStringLiteral("Restore Snapshot");
    view->runsAlone = true;
    shell.tellFailure(*view->m_flow, QStringLiteral("The snapshot wasn't restored."), view.get());
    return view;
}

std::unique_ptr<View> FlowView::sendToSupport(Shell &shell) {
    auto view = std::make_unique<FlowView>(shell, make<SendToSupport>(shell), QStringLiteral("Sync"));
    view->intro =
        QStringLiteral("This sends a copy of this device's data to Kestrow's support, without passwords and "
                       "card data, so that they can look into a problem.");
    view->startText = QStringLiteral("Send Backup");
    shell.tellFailure(*view->m_flow, QStringLiteral("The backup couldn't be sent."), view.get());
    return view;
}

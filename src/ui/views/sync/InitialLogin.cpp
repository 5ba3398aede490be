/*
 * Runs the first screen's login, both the one the user starts and the one tried without asking.
 * The constructor and every state change lead to logInAgain(), which passes its guard once, fills
 * in the flow and has the database compared with the seed in the background. A database with all
 * its tables, together with complete login data, leads on to beginSync(); one with missing tables
 * leads to a pop-up. When the flow succeeds, the screen gives way to home.
 */
#include "ui/views/sync/InitialLogin.h"

#include "app/KestrowMobilePOS.h"
#include "platform/async/Aside.h"
#include "platform/device/Device.h"
#include "platform/sql/SqlFile.h"
#include "ui/Shell.h"
#include "ui/views/home/CreateAccountView.h"
#include "ui/views/sync/FlowView.h"

InitialLogin::InitialLogin(Shell &shell)
    : m_shell(shell)
    , m_flow(std::make_shared<LoginFlow>(shell.application)) {
    connect(m_flow.get(), &Flow::ended, this, [this](bool succeeded) {
        if (succeeded) {
            m_shell.taps.closedByItself();
            m_shell.showHome();
        }
    });
    connect(&shell.application, &KestrowMobilePOS::stateChanged, this, &InitialLogin::logInAgain);
    logInAgain();
}

bool InitialLogin::isReady() const {
    return m_shell.application.state() == KestrowMobilePOS::Ready;
}

void InitialLogin::logInAgain() {
    emit isReadyChanged();
    // Readiness is tested first, so state changes before Ready don't use up the single try. A set
    // overrideAutoLoginB does use it up, because the exchange has already happened by then.
    if (!isReady() || std::exchange(m_hasTried, true) || m_shell.application.overrideAutoLoginB)
        return;
    m_flow->fillIn([this](bool isComplete) { checkDatabaseIntegrity(isComplete); });
}

void InitialLogin::checkDatabaseIntegrity(bool logsIn) {
    const QString database = KestrowMobilePOS::databaseFile(), seed = KestrowMobilePOS::seedFile();
    const auto look = [=] { return sqlFile::missingTables(database, seed); };
    aside(this, look, [this, logsIn](const std::optional<QStringList> &missing) {
        if (m_flow->isRunning())
            return; // the user was faster
        // An absent result differs from an empty list, so it goes on to the pop-up just as a list
        // with names does.
        if (missing == QStringList()) {
            if (logsIn)
                beginSync();
            return;
        }
        m_flow->asksOnlyService = true;
        m_shell.popUps.open(std::make_unique<PopUpError>(
            QStringLiteral("Corruption"),
            QStringLiteral(
                "Corruption was detected in your local database.  This commonly occurs if you login and "
                "during the login process your device locks or the app crashes.  Please login to "
                "re-download your data.")));
    });
}

void InitialLogin::beginSync() {
    if (isReady() && !m_flow->isRunning())
        m_shell.flows.addAlone(m_flow);
}

void InitialLogin::createAccount() {
    navigator()->push(std::make_unique<CreateAccountView>(m_shell));
}

void InitialLogin::syncWithLogin() {
    navigator()->push(FlowView::loginToSync(m_shell));
}

/*
 * Checks what was typed for a new account, runs the sign-up and reports how it ended. submit()
 * fills the shared flow and adds it to the shell's sign-ups; when the flow ends, outcome() picks
 * the message. The handler belongs to the shell, so the result is reported even after the user has
 * left the screen.
 */
#include "ui/views/home/CreateAccountView.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Setting.h"
#include "ui/Shell.h"

#include <QPointer>
#include <QRegularExpression>

namespace {

// The title and text of the message that tells the user the outcome.
std::pair<QString, QString> outcome(const SignUp &flow, bool succeeded) {
    const QString contact = u' ' + setting(QStringLiteral("email"));
    // Comes before the code, which counts only when the flow itself succeeded; a flow can succeed
    // and still end in a refusal, with a code other than 0.
    if (!succeeded)
        return {QStringLiteral("Error During Registration"),
                QStringLiteral("There was an error while processing your registration.  Please try again. If "
                               "this problem continues please contact") +
                    contact};
    switch (flow.code) {
    case 0:
        return {QStringLiteral("Success"),
                QStringLiteral("You have successfully signed up for a Kestrow account.  You will receive an "
                               "email shortly to validate your account.")};
    case 1:
        return {QStringLiteral("Error Signing Up"),
                QStringLiteral("Please fill out the required fields before registering.")};
    case 2:
        return {QStringLiteral("Error Signing Up"), flow.message};
    default:
        return {QStringLiteral("Error Signing Up"),
                QStringLiteral("There was an error while registering for a Kestrow account.  Please try "
                               "again.  If the problem persists please contact") +
                    contact};
    }
}

} // namespace

CreateAccountView::CreateAccountView(Shell &shell)
    : m_shell(shell)
    , m_flow(std::make_shared<SignUp>(shell.application)) {
    // Holds the flow as a plain pointer: a shared one, kept in the flow's own connection, would
    // keep the flow alive for good. The view is a QPointer because it may be destroyed first.
    const auto ended = [&shell, flow = m_flow.get(), view = QPointer(this)](bool succeeded) {
        if (succeeded && flow->code == 0) {
            shell.application.recordPageView(QStringLiteral("createNewAccount_") + flow->username);
            if (view)
                view->back(); // first, so that the message gives the keyboard back to the log-in
        }
        const auto [title, message] = outcome(*flow, succeeded);
        shell.popUps.open(std::make_unique<PopUpError>(title, message));
    };
    connect(m_flow.get(), &Flow::ended, &shell, ended); // also when this screen has been left
}

void CreateAccountView::show(const QString &title, const QString &message) {
    m_shell.popUps.open(std::make_unique<PopUpError>(title, message));
}

void CreateAccountView::submit(const QString &email, const QString &username, const QString &password) {
    static const QRegularExpression address(QStringLiteral(R"(\A[^@\s]+@[^@\s]+\.[^@\s]+\z)"));
    const QString missing = QStringLiteral("Missing Fields");
    // The checks run in order and stop at the first failure, so the user sees one message at a
    // time.
    if (!address.match(email).hasMatch()) {
        show(missing, QStringLiteral("A valid email account is required to setup an account."));
    } else if (username.isEmpty()) {
        show(missing, QStringLiteral("A username is required to setup an account."));
    } else if (password.isEmpty()) {
        show(missing, QStringLiteral("A password is required to setup an account."));
    } else if (!m_flow->isRunning()) {
        m_flow->email = email;
        m_flow->username = username;
        m_flow->password = password;
        m_shell.signUps.add(m_flow);
    }
}

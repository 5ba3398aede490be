#include "ui/views/home/CreateAccountView.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Setting.h"
#include "ui/Shell.h"

#include <QRegularExpression>

CreateAccountView::CreateAccountView(Shell &shell)
    : m_shell(shell)
    , m_flow(std::make_shared<SignUp>(shell.application)) {
    connect(m_flow.get(), &Flow::ended, this, &CreateAccountView::ended);
}

void CreateAccountView::show(const QString &title, const QString &message) {
    m_shell.popUps.open(std::make_unique<PopUpError>(title, message));
}

void CreateAccountView::submit(const QString &email, const QString &username, const QString &password) {
    static const QRegularExpression address(QStringLiteral(R"(\A[^@\s]+@[^@\s]+\.[^@\s]+\z)"));
    const QString missing = QStringLiteral("Missing Fields");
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
        m_shell.flows.add(m_flow);
    }
}

void CreateAccountView::ended(bool succeeded) {
    const QString contact = u' ' + setting(QStringLiteral("email"));
    if (!succeeded) {
        show(QStringLiteral("Error During Registration"),
             QStringLiteral(
                 "There was an error while processing your registration.  Please try again. If this "
                 "problem continues please contact") +
                 contact);
    } else if (m_flow->code == 0) {
        m_shell.application.recordPageView(QStringLiteral("createNewAccount_") + m_flow->username);
        back(); // first, so that the message gives the keyboard back to the log-in
        show(QStringLiteral("Success"),
             QStringLiteral(
                 "You have successfully signed up for a Kestrow account.  You will receive an email "
                 "shortly to validate your account."));
    } else if (m_flow->code == 1) {
        show(QStringLiteral("Error Signing Up"),
             QStringLiteral("Please fill out the required fields before registering."));
    } else if (m_flow->code == 2) {
        show(QStringLiteral("Error Signing Up"), m_flow->message);
    } else {
        show(QStringLiteral("Error Signing Up"),
             QStringLiteral(
                 "There was an error while registering for a Kestrow account.  Please try again.  If the "
                 "problem persists please contact") +
                 contact);
    }
}

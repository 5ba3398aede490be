/*
 * Lets a QML page hand an email, username and password to submit() and watch the SignUp flow
 * through a constant property.
 */
#pragma once

#include "sync/SignUp.h"
#include "ui/navigation/View.h"

class Shell;

// Signs a new studio up for an account.
class CreateAccountView : public View {
    Q_OBJECT
    Q_PROPERTY(Flow *flow READ flowObject CONSTANT)

public:
    explicit CreateAccountView(Shell &shell);

    QString qml() const override { return QStringLiteral("views/home/CreateAccountView.qml"); }
    QString title() const override { return QStringLiteral("Create Account"); }

    Q_INVOKABLE void submit(const QString &email, const QString &username, const QString &password);

private:
    // QML gets a bare pointer, while m_flow is const and keeps the flow alive as long as the view.
    Flow *flowObject() const { return m_flow.get(); }
    void show(const QString &title, const QString &message);

    Shell &m_shell;
    const std::shared_ptr<SignUp> m_flow;
};

#pragma once

#include "sync/LoginFlow.h"
#include "ui/navigation/View.h"

class Shell;

// The first screen, which asks for a login. When the app starts, it logs the last user in again by itself.
class InitialLogin : public View {
    Q_OBJECT
    Q_PROPERTY(Flow *flow READ flowObject CONSTANT)
    Q_PROPERTY(bool isReady READ isReady NOTIFY isReadyChanged)

public:
    explicit InitialLogin(Shell &shell);

    QString qml() const override { return QStringLiteral("views/sync/InitialLogin.qml"); }
    QString title() const override { return QStringLiteral("Welcome To Kestrow"); }
    // The database is open.
    bool isReady() const;

    Q_INVOKABLE void beginSync();
    Q_INVOKABLE void createAccount();
    Q_INVOKABLE void syncWithLogin();

signals:
    void isReadyChanged();

private:
    Flow *flowObject() const { return m_flow.get(); }
    void logInAgain();
    // Checks that the database has all tables, since its creation may have been cut off. If it has and
    // `logsIn` is set, logs the last user in.
    void checkDatabaseIntegrity(bool logsIn);

    Shell &m_shell;
    const std::shared_ptr<LoginFlow> m_flow;
    bool m_hasTried = false; // to log in by itself
};

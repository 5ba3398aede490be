#pragma once

#include "sync/FlowLine.h"
#include "ui/navigation/View.h"

class Shell;

// The screen of a flow: its title, the login that it may need, and its progress. The flow runs on when the
// screen is left.
class FlowView : public View {
    Q_OBJECT
    Q_PROPERTY(Flow *flow READ flowObject CONSTANT)
    Q_PROPERTY(QString intro MEMBER intro CONSTANT)
    Q_PROPERTY(QString startText MEMBER startText CONSTANT)
    Q_PROPERTY(bool asksLogin MEMBER asksLogin CONSTANT)
    Q_PROPERTY(bool isSection MEMBER isSection CONSTANT)

public:
    FlowView(Shell &shell, FlowPtr flow, const QString &title)
        : m_shell(shell)
        , m_flow(std::move(flow))
        , m_title(title) {}

    static std::unique_ptr<View> quickSync(Shell &shell);
    // Downloads the rest of the data after a log-in's download was cut off.
    static std::unique_ptr<View> finishDownload(Shell &shell);
    static std::unique_ptr<View> loginToSync(Shell &shell);
    static std::unique_ptr<View> syncSection(Shell &shell);
    static std::unique_ptr<View> loginToRestore(Shell &shell);
    static std::unique_ptr<View> sendToSupport(Shell &shell);

    QString qml() const override { return QStringLiteral("views/sync/FlowView.qml"); }
    QString title() const override { return m_title; }

    Q_INVOKABLE void start();
    // Leaves the screen; after a login at the service, for the home screen, since the user's role may lack
    // the sections below. What is being entered there comes first.
    void back() override;
    bool leadsHome() const override { return hasLoggedIn; }
    bool isLoggingIn() const { return asksLogin && !hasLoggedIn && m_flow->isRunning(); }

    QString intro;
    QString startText;      // "": the flow starts by itself
    bool asksLogin = false; // shows the fields of an AccountFlow
    bool isSection = false; // offers the way to the other sections
    bool runsAlone = false; // and ends what else runs
    bool hasLoggedIn = false;

protected:
    Shell &m_shell;

private:
    // Gives way to the screen below, above which it says what has gone wrong.
    void leaveAtEnd(const QString &refusal);
    Flow *flowObject() const { return m_flow.get(); }

    const FlowPtr m_flow;
    const QString m_title;
};

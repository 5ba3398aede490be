#pragma once

#include "sync/FlowLine.h"
#include "ui/Clock.h"
#include "ui/Taps.h"
#include "ui/Typing.h"
#include "ui/navigation/ViewNavigator.h"
#include "ui/popups/PopUp.h"

#include <QTimer>

class Flow;
class KestrowMobilePOS;
struct Section;
struct User;

// Shared by all screens: the application, the stack they stand on, the pop-ups above them.
class Shell : public QObject {
    Q_OBJECT
    Q_PROPERTY(QObject *application READ applicationObject CONSTANT)
    Q_PROPERTY(ViewNavigator *navigator READ navigatorObject CONSTANT)
    Q_PROPERTY(ViewNavigator *callouts READ calloutsObject CONSTANT)
    Q_PROPERTY(PopUps *popUps READ popUpsObject CONSTANT)
    Q_PROPERTY(Taps *taps READ tapsObject CONSTANT)
    Q_PROPERTY(QString hint READ hint NOTIFY hintChanged)

public:
    // The application must outlive the shell. Its first screen comes when it is ready.
    explicit Shell(KestrowMobilePOS &application);

    // The log-in and the home screen each begin a new stack: no way leads back past them. `above` stays.
    void showLogin();
    void showHome(const View *above = nullptr);
    // Logs out. Flows and reads that began before can't log anybody in, fill in a password or open a screen
    // afterwards. The next start of the app logs the same user in again.
    void logOut();
    // Calls `leave`, which begins a new stack, as soon as nothing is being entered or asked: it can be saved
    // or answered first. Until then, the user is led back to what is being entered, and no section opens.
    void whenSaved(const std::function<void()> &leave);

    // Shows a message that the user must confirm.
    void mainPopUpWindow(const QString &title, const QString &message);
    // The same for what has happened by itself: it waits until the user isn't typing. The next one never gets
    // it.
    void tell(const QString &title, const QString &message);
    // When the flow fails, tells what it couldn't do, and why. Whoever sees that on its screen isn't told.
    void tellFailure(const Flow &flow, const QString &refusal, const View *screen = nullptr);
    void ask(const Question &question);
    // Asks whether to leave what isn't saved, and leads to it if not. Answers yes at once if there is
    // nothing.
    void leave(const QString &unsaved, const std::function<void(bool leaves)> &answer);
    // Asks whether to go on without a database that nobody can read.
    Q_INVOKABLE void offerEmptyDatabase();

    // Controls call this when the user has changed their value.
    Q_INVOKABLE void edited();
    // The number that the user has typed; not a number for any other text.
    Q_INVOKABLE double typed(const QString &text) const;

    // Hands an address to the program that takes it, or says that this device has none.
    Q_INVOKABLE void openOutside(const QUrl &address);

    // A line that shows for a moment at the bottom of the window.
    void showHint(const QString &hint);
    const QString &hint() const { return m_hint; }

    KestrowMobilePOS &application;
    Clock clock;
    FlowLine flows;   // they run on when their screens are left
    FlowLine signUps; // apart from `flows`, which a log-out or a restore ends
    ViewNavigator navigator;
    ViewNavigator callouts; // above the screens
    Taps taps;
    Typing typing;
    PopUps popUps;

signals:
    void hintChanged();

private:
    QObject *applicationObject() const;
    ViewNavigator *navigatorObject() { return &navigator; }
    ViewNavigator *calloutsObject() { return &callouts; }
    Taps *tapsObject() { return &taps; }
    PopUps *popUpsObject() { return &popUps; }
    void showNotice();
    void tellAll();
    void open(const Section &section);
    void restart(std::unique_ptr<View> view, const View *above = nullptr);
    void setHint(const QString &hint);

    struct Message {
        QString title, text;
        std::shared_ptr<User> reader;
    };
    QList<Message> m_untold;
    PopUp *m_extraction = nullptr;
    QTimer m_leaving; // looks whether all is saved
    QString m_hint;
    QTimer m_hintEnd;
};

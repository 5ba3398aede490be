#pragma once

#include "ui/navigation/View.h"

#include "platform/async/WorkLine.h"
#include "service/TimecardWS.h"

class Shell;

// Clocks the user in and out. The card is kept by the online service alone, which is asked for it each time.
class ViewTimecard : public View {
    Q_OBJECT
    Q_PROPERTY(State state READ state NOTIFY changed)
    Q_PROPERTY(QString message READ message NOTIFY changed)
    Q_PROPERTY(QString timeIn READ timeIn NOTIFY changed)
    Q_PROPERTY(QString notes READ notes WRITE setNotes NOTIFY changed)
    Q_PROPERTY(bool busy READ busy NOTIFY changed)

public:
    // Trouble: the service couldn't be asked, so nobody knows whether a card is open.
    enum State { ShowMessage, ShowClockIn, ShowClockOut, Trouble };
    Q_ENUM(State)

    explicit ViewTimecard(Shell &shell);

    QString qml() const override { return QStringLiteral("views/work/ViewTimecard.qml"); }
    QString title() const override { return QStringLiteral("Clock In/Out"); }

    State state() const { return m_state; }
    const QString &message() const { return m_message; }
    QString timeIn() const;
    // What the user has typed for the card. It stays until the service has taken it.
    QString notes() const;
    void setNotes(const QString &notes);
    bool busy() const { return m_line.isBusy(); }

    Q_INVOKABLE void clockIn();
    Q_INVOKABLE void clockOut();
    // Asks for the user's latest card.
    Q_INVOKABLE void ask();

signals:
    void changed();

private:
    void show(State state, const QString &message = {});
    void run(WorkLine::Work work);
    Async<> showLatest();
    void take(const std::shared_ptr<TimeCard> &card);
    Async<> write(QString operation, std::shared_ptr<TimeCard> card);

    Shell &m_shell;
    TimecardWS m_service;
    WorkLine m_line;
    State m_state = ShowMessage;
    QString m_message;
    std::shared_ptr<TimeCard> m_card; // the last one received
};

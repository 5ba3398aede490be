#pragma once

#include <QObject>

#include "platform/async/Async.h"

#include <functional>
#include <memory>

class KestrowMobilePOS;
class WebServiceCache;

// A question that the user must answer before a flow goes on.
struct Question {
    QString title;
    QString text;
    QString yes;
    QString no;
    bool destructive = false;
    std::function<void(bool yes)> answer;
};

// A long task that needs the online service, such as a sync. It ends exactly once. Screens show its progress
// and may be left while it runs.
class Flow : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString text READ text NOTIFY changed)
    Q_PROPERTY(QString advice READ advice NOTIFY changed)
    Q_PROPERTY(double share READ share NOTIFY changed)
    Q_PROPERTY(bool isRunning READ isRunning NOTIFY changed)
    Q_PROPERTY(bool hasFailed MEMBER m_hasFailed NOTIFY changed)

public:
    // Thrown to end a flow: a sentence for the user, and what can be done about it.
    struct Stop {
        QString text;
        QString advice = {};
        bool byUser = false; // who has chosen so himself
    };

    explicit Flow(KestrowMobilePOS &application);
    ~Flow() override;

    const QString &text() const { return m_text; }
    const QString &advice() const { return m_advice; } // after a failure, what the user can do about it
    double share() const { return m_share; }           // from 0 to 1
    bool isRunning() const { return m_isRunning; }
    bool wasEndedByUser() const { return m_wasEndedByUser; }

    // Shows what is being done; a share below 0 leaves the bar as it is.
    void tell(const QString &text, double share = -1);
    // Waits for the user's answer.
    Async<bool> ask(Question question);

    // Whether a new flow does all that this one does.
    virtual bool givesWayTo(const Flow &) const { return false; }
    // Whether it hasn't got through to the service.
    bool waitsForService() const;

    // For FlowLine, which runs it.
    virtual Async<> steps() = 0;
    void begin();
    void end(std::exception_ptr fault);
    void stop(const QString &why); // by the user, so nobody is told that it has ended

signals:
    void changed();
    void ended(bool succeeded);
    void asked(const Question &question);

protected:
    // This flow's own client of the online service, made when it is first needed.
    WebServiceCache &service();

    KestrowMobilePOS &application;

private:
    void finish(bool succeeded);

    std::unique_ptr<WebServiceCache> m_service;
    QString m_text;
    QString m_advice;
    double m_share = 0;
    bool m_isRunning = false;
    bool m_hasFailed = false; // the last time
    bool m_wasEndedByUser = false;
};

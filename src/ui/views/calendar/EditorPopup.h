#pragma once

#include "records/calendar/Session.h"
#include "ui/callouts/Callout.h"

#include <QDateTime>
#include <QStringList>

class Shell;

// Asks for everything about one session. It works on a copy, and hands that over to be stored.
class EditorPopup : public CalloutFor<SessionPtr> {
    Q_OBJECT
    Q_PROPERTY(QString trouble MEMBER m_trouble CONSTANT)
    Q_PROPERTY(QString name READ name WRITE setName NOTIFY nameChanged)
    Q_PROPERTY(QString start READ start NOTIFY changed)
    Q_PROPERTY(QString end READ end NOTIFY changed)
    Q_PROPERTY(QString client READ client NOTIFY changed)
    Q_PROPERTY(QString employees READ employees NOTIFY changed)
    Q_PROPERTY(QString equipment READ equipment NOTIFY changed)
    Q_PROPERTY(QString locations READ locations NOTIFY changed)
    Q_PROPERTY(QString notes READ notes NOTIFY changed)
    Q_PROPERTY(QStringList primaryTypes READ primaryTypes CONSTANT)
    Q_PROPERTY(QStringList subTypes READ subTypes NOTIFY typeChanged)
    Q_PROPERTY(int primaryType READ primaryType NOTIFY typeChanged)
    Q_PROPERTY(int subType READ subType NOTIFY typeChanged)

public:
    // A session that is to be created has its times already. `trouble` tells why it couldn't be stored
    // before.
    EditorPopup(Shell &shell, const SessionPtr &session, bool isCreation, const QString &trouble,
                SelectCallback<SessionPtr> committed);

    QString qml() const override { return QStringLiteral("views/calendar/EditorPopup.qml"); }
    QString title() const override {
        return isCreation ? QStringLiteral("New Session") : QStringLiteral("Edit Session");
    }

    const QString &name() const { return m_session->name; }
    void setName(const QString &name);
    QString start() const { return timeText(m_start); }
    QString end() const { return timeText(m_end); }
    QString client() const;
    QString employees() const;
    QString equipment() const;
    QString locations() const;
    const QString &notes() const { return m_session->notes; }

    // The wheels: a type, and one of its sub-types; -1 where nothing is chosen.
    QStringList primaryTypes() const;
    QStringList subTypes() const;
    int primaryType() const { return m_primaryType; }
    int subType() const { return m_subType; }
    Q_INVOKABLE void selectPrimaryType(int index);
    Q_INVOKABLE void selectSubType(int index);

    // The end goes along with the start, so that the session keeps its length.
    Q_INVOKABLE void chooseStart();
    Q_INVOKABLE void chooseEnd();
    Q_INVOKABLE void chooseClient();
    Q_INVOKABLE void chooseEmployees();
    Q_INVOKABLE void chooseEquipment();
    Q_INVOKABLE void chooseLocations();
    Q_INVOKABLE void writeNotes();
    Q_INVOKABLE void save();

    const bool isCreation;
    std::shared_ptr<User> selectedClient; // picked here

signals:
    void nameChanged();
    void typeChanged();
    void changed();

private:
    QString timeText(qint64 time) const;
    void chooseTime(qint64 time, std::function<void(const QDateTime &)> take);
    template <class R>
    void choose(const QString &title, const QList<std::shared_ptr<R>> &from,
                QList<std::shared_ptr<R>> Session::*chosen);
    void turnTo(int primaryType);
    // The name that a session gets from its type and its client.
    QString getSessionName() const;

    Shell &m_shell;
    const SessionPtr m_session;
    const QString m_trouble;
    qint64 m_start; // milliseconds, which stay the same moment in any time zone
    qint64 m_end;
    const QList<std::shared_ptr<SessionType>> m_primaryTypes;
    QList<std::shared_ptr<SessionType>> m_subTypes; // of the primary type
    int m_primaryType = -1;
    int m_subType = -1;
    bool m_typesTouched = false;
};

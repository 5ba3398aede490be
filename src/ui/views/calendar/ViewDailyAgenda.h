#pragma once

#include "ui/controls/AgendaDateGroupedList.h"
#include "ui/views/calendar/SessionsView.h"

// The sessions of one day in a list. The application keeps the day while other sections are open.
class ViewDailyAgenda : public SessionsView {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)
    Q_PROPERTY(QString day READ day NOTIFY dayChanged)

public:
    explicit ViewDailyAgenda(Shell &shell);

    QString qml() const override { return QStringLiteral("views/calendar/ViewDailyAgenda.qml"); }

    QString day() const; // as in "Wed Apr 12 2006"
    Q_INVOKABLE void previous() { move(-1); }
    Q_INVOKABLE void next() { move(1); }
    Q_INVOKABLE void chooseDate();
    // A session of an hour, from now on the clock of the day that is shown.
    Q_INVOKABLE void create();

    AgendaDateGroupedList list;

signals:
    void dayChanged();

protected:
    std::pair<qint64, qint64> visibleRange() const override;
    void populateData(const QList<SessionPtr> &sessions) override;
    void readFailed(const SqlError &error) override { list.readFailed(QStringLiteral("sessions"), error); }

private:
    RecordRows *rowsObject() { return &list; }
    QDate date() const;
    void show(const QDate &date);
    void move(int days) { show(date().addDays(days)); }
};

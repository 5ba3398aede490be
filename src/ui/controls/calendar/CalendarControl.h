#pragma once

#include "ui/Clock.h"
#include "ui/controls/calendar/CalendarPieces.h"

#include <QColor>
#include <QVariantList>

// The header of a column.
struct ColumnHeader {
    QString label;
    QRgb backgroundColor = 0;
    QRgb fontColor = 0x333333;
};

// A column of the day and week views, with the items in it.
class CalendarColumn : public CalendarPieces {
    Q_OBJECT
    Q_PROPERTY(QString label READ label NOTIFY headerChanged)
    Q_PROPERTY(QColor color READ color NOTIFY headerChanged)

public:
    void setHeader(const ColumnHeader &header);
    QString label() const { return m_header.label; }
    QColor color() const { return QColor(m_header.backgroundColor); }

signals:
    void headerChanged();

private:
    ColumnHeader m_header;
};

// A calendar of a day, a week or a month, whose days can be divided into columns. It shows the items that it
// is given, tells which time it shows, and what was tapped.
class CalendarControl : public QObject {
    Q_OBJECT
    Q_PROPERTY(bool isWeek READ isWeek NOTIFY viewChanged)
    Q_PROPERTY(bool isMonth READ isMonth NOTIFY viewChanged)
    Q_PROPERTY(bool divided READ isDivided NOTIFY viewChanged)
    Q_PROPERTY(QString title READ title NOTIFY daysChanged)
    Q_PROPERTY(QVariantList days READ days NOTIFY daysChanged)
    Q_PROPERTY(int columnsPerDay READ columnsPerDay NOTIFY columnsChanged)
    Q_PROPERTY(QList<QObject *> columns READ columns NOTIFY columnsChanged)
    Q_PROPERTY(CalendarPieces *lines READ lines CONSTANT)
    Q_PROPERTY(CalendarPieces *behindSign READ behindSign CONSTANT)
    Q_PROPERTY(int minute READ minute NOTIFY minuteChanged)
    Q_PROPERTY(int laneCount MEMBER m_laneCount WRITE setLaneCount NOTIFY roomChanged)
    Q_PROPERTY(int lineCount MEMBER m_lineCount WRITE setLineCount NOTIFY roomChanged)

public:
    enum View { Day, Week, Month };

    CalendarControl();
    ~CalendarControl() override;

    // Shows the days of a view, undivided or with the columns.
    void setView(View view, bool divided = false);
    View view() const { return m_view; }
    bool isWeek() const { return m_view == Week; }
    bool isMonth() const { return m_view == Month; }
    bool isDivided() const { return m_divided; }
    // How many columns a divided day has, at least one; their headers are read anew.
    void setColumnCount(int count);
    int columnsPerDay() const { return m_divided && m_view != Month ? m_columnCount : 1; }

    // A day that is shown, with the others of its week or month.
    void setCurrentDate(const QDate &date);
    QDate currentDate() const { return m_date; }
    Q_INVOKABLE void previous() { move(-1); }
    Q_INVOKABLE void next() { move(1); }

    // The time that is shown: from the first midnight up to the last second.
    qint64 visibleStart() const;
    qint64 visibleEnd() const;

    void setItems(QList<CalendarItem> items);

    // Give an item's column within a divided day, and the header of each column.
    std::function<int(const CalendarItem &)> columnFunction = [](const CalendarItem &item) {
        return item.column;
    };
    std::function<ColumnHeader(int)> columnHeaderFunction = [](int) { return ColumnHeader(); };

    // For the view. Columns are counted over all days.
    QString title() const;
    QVariantList days() const; // maps of "name", "number", "isToday" and "inMonth"
    QList<QObject *> columns() const;
    CalendarPieces *lines() { return &m_lines; }           // of the month, or above the hours
    CalendarPieces *behindSign() { return &m_behindSign; } // the items of the sign that was tapped last
    int minute() const;                                    // of the day, now
    void setLaneCount(int count);
    void setLineCount(int count);
    // The first column of the current date, which a narrow screen shows first.
    Q_INVOKABLE int currentColumn() const;
    // Empty time was tapped, or chosen by dragging from one minute, or day of the month, to another.
    Q_INVOKABLE void tapTime(int column, int minute);
    Q_INVOKABLE void chooseTime(int column, int from, int to);
    Q_INVOKABLE void tapDay(int day);
    Q_INVOKABLE void chooseDays(int from, int to);

signals:
    void rangeChanged(); // the time that is shown
    void itemTapped(const CalendarItem &item);
    void itemHeld(const CalendarItem &item);
    void timeChosen(const QDateTime &start, const QDateTime &end, int column);

    void dateChosen();
    void viewChanged();
    void daysChanged();
    void columnsChanged();
    void minuteChanged();
    void roomChanged();
    void signOpened();

private:
    QDate firstDay() const;
    int dayCount() const;
    CalendarGrid grid() const;
    void move(int steps);
    // Makes a change, and tells the range if it is another one then.
    void change(const std::function<void()> &make);
    void layOut();
    void listen(CalendarPieces &pieces);
    void tapped(const CalendarPiece &piece);
    void followClock(const QDate &before, const QDate &today);

    View m_view = Week;
    bool m_divided = false;
    int m_columnCount = 1;
    QDate m_date = Clock::now().date();
    QDate m_today = m_date;
    QList<CalendarItem> m_items;
    int m_laneCount = 3;
    int m_lineCount = 4;
    std::vector<std::unique_ptr<CalendarColumn>> m_columns; // the first ones are shown
    int m_shownColumns = 0;
    CalendarPieces m_lines;
    CalendarPieces m_behindSign;
    Clock m_clock;
};

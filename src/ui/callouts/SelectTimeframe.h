#pragma once

#include "app/Timeframe.h"
#include "ui/callouts/Callout.h"

class KestrowMobilePOS;
class Shell;

// A time frame as it was chosen: a name, and for "Custom" the two dates in the order in which they were
// picked.
struct ChosenTimeframe {
    QString name;
    QDateTime startDate;
    QDateTime endDate;

    // The days that a list reads: for picked dates, both and all between them.
    Timeframe span() const;
};

// Asks which time frame a list shows.
class SelectTimeframe : public CalloutFor<ChosenTimeframe> {
    Q_OBJECT
    Q_PROPERTY(QStringList names READ names CONSTANT)
    Q_PROPERTY(QString name READ name NOTIFY changed)
    Q_PROPERTY(QString startText READ startText NOTIFY changed)
    Q_PROPERTY(QString endText READ endText NOTIFY changed)

public:
    static inline const QString Custom = QStringLiteral("Custom");

    SelectTimeframe(Shell &shell, SelectCallback<ChosenTimeframe> committed)
        : CalloutFor(std::move(committed))
        , m_shell(shell) {}

    QString qml() const override { return QStringLiteral("callouts/SelectTimeframe.qml"); }
    QString title() const override { return QStringLiteral("Time Frame"); }

    // The file that remembers the last named choice; "" for none.
    QString saveToFile;
    // The remembered choice; "Today" when there is none.
    static ChosenTimeframe remembered(const KestrowMobilePOS &application, const QString &saveToFile);
    // Picked dates are shown again. Otherwise the callout starts with the remembered choice, or with "Today".
    void initApp(const QString &name = QStringLiteral("Today"), const QDateTime &start = {},
                 const QDateTime &end = {});

    QStringList names() const;
    const QString &name() const { return m_chosen.name; }
    QString startText() const;
    QString endText() const;

    Q_INVOKABLE void choose(const QString &name);
    Q_INVOKABLE void pickStart() { pick(&ChosenTimeframe::startDate); }
    Q_INVOKABLE void pickEnd() { pick(&ChosenTimeframe::endDate); }
    Q_INVOKABLE void ok();

signals:
    void changed();

private:
    void pick(QDateTime ChosenTimeframe::*date);

    Shell &m_shell;
    ChosenTimeframe m_chosen;
    ChosenTimeframe m_picked; // kept while a named frame is chosen
};

/*
 * Keeps two choices side by side: m_chosen, which ok() answers with, and m_picked, the custom
 * dates that survive a switch to a named frame. Picking a date updates m_picked and then goes
 * through choose(), which copies it to m_chosen and tells the screen. Set saveToFile before
 * initApp(), which reads the remembered name from that file.
 */
#include "ui/callouts/SelectTimeframe.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Device.h"
#include "ui/Shell.h"
#include "ui/callouts/SelectDate.h"

#include <QDir>

namespace {

QString fileOf(const QString &saveToFile) {
    return QDir(device().storageFolder()).filePath(saveToFile + QLatin1String(".obj"));
}

} // namespace

Timeframe ChosenTimeframe::span() const {
    if (name != SelectTimeframe::Custom)
        return Timeframe::named(name);
    // The dates may have been picked in either order. The end is the start of the day after the
    // later one: 9 March and 5 March give 5 March 0:00 to 10 March 0:00, so all of the 9th is
    // included.
    const auto [first, last] = std::minmax({startDate.date(), endDate.date()});
    return {first.startOfDay(), last.addDays(1).startOfDay()};
}

QStringList SelectTimeframe::names() const {
    return {QStringLiteral("Today"),      QStringLiteral("Yesterday"),  QStringLiteral("Last 30 Days"),
            QStringLiteral("This Month"), QStringLiteral("Last Month"), QStringLiteral("This Year"),
            QStringLiteral("Last Year"),  QStringLiteral("All Time"),   Custom};
}

ChosenTimeframe SelectTimeframe::remembered(const KestrowMobilePOS &application, const QString &saveToFile) {
    QString name = saveToFile.isEmpty() ? QString() : application.getDataObject(fileOf(saveToFile)).text();
    if (name.isEmpty())
        name = QStringLiteral("Today");
    const Timeframe frame = Timeframe::named(name);
    return {name, frame.startDate, frame.endDate};
}

void SelectTimeframe::initApp(const QString &name, const QDateTime &start, const QDateTime &end) {
    const QDateTime now = QDateTime::fromMSecsSinceEpoch(device().now());
    // Both custom dates start with now, so that the date callout and the texts have something
    // valid to show before anything is picked.
    m_picked = {Custom, now, now};
    if (name == Custom && start.isValid() && end.isValid()) {
        m_chosen = m_picked = {Custom, start, end};
        return;
    }
    m_chosen = remembered(m_shell.application, saveToFile);
}

void SelectTimeframe::choose(const QString &name) {
    const Timeframe frame = Timeframe::named(name);
    m_chosen = name == Custom ? m_picked : ChosenTimeframe{name, frame.startDate, frame.endDate};
    edited = true;
    emit changed();
}

// The member pointer says which of the two dates is meant, so start and end share this code. The
// new day selects "Custom" as well.
void SelectTimeframe::pick(QDateTime ChosenTimeframe::*date) {
    const auto picked = [=, this](const QDateTime &day) {
        m_picked.*date = day;
        choose(Custom);
    };
    m_shell.callouts.push(
        std::make_unique<SelectDate>(SelectCallback<QDateTime>{this, picked}, m_picked.*date));
}

QString SelectTimeframe::startText() const {
    return m_shell.application.settings.intFormatter(m_picked.startDate.toMSecsSinceEpoch());
}

QString SelectTimeframe::endText() const {
    return m_shell.application.settings.intFormatter(m_picked.endDate.toMSecsSinceEpoch());
}

void SelectTimeframe::ok() {
    // Custom dates aren't remembered, as the file holds just a name.
    if (!saveToFile.isEmpty() && m_chosen.name != Custom)
        m_shell.application.writeDataObject(m_chosen.name, fileOf(saveToFile));
    commit(m_chosen);
}

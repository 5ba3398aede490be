/*
 * Sorts sessions by their start, puts a header above each run with the same header text, and
 * passes taps and menu items to the owner's functions. The owner must set headerText before it
 * refreshes with sessions, and both click functions before a row can be used, because calling an
 * empty std::function throws.
 */
#include "ui/controls/AgendaDateGroupedList.h"

#include <QDateTime>

namespace {

const QString Edit = QStringLiteral("Edit Session");
const QString Delete = QStringLiteral("Delete Session");

// The half hour in which the session begins.
QDateTime slotOf(const Session &session) {
    const QDateTime start = QDateTime::fromMSecsSinceEpoch(session.startDateTime.toLongLong());
    // For 10:47, 47 % 30 is 17, and 17 minutes back is 10:30. Seconds are kept.
    return start.addSecs(-60 * (start.time().minute() % 30));
}

} // namespace

AgendaDateGroupedList::AgendaDateGroupedList(Shell &shell)
    : ContextableList(shell) {
    contextMenuItems = {Edit, Delete};
    const auto session = [](const RecordPtr &record) { return std::static_pointer_cast<Session>(record); };
    connect(this, &RecordRows::chosen, this,
            [=, this](const RecordPtr &record) { regularClick(session(record)); });
    connect(this, &ContextableList::contextMenuItemClick, this,
            [=, this](const QString &item, const RecordPtr &record) {
                (item == Edit ? regularClick : longClick)(session(record));
            });
}

void AgendaDateGroupedList::refresh(QList<std::shared_ptr<Session>> sessions, const QString &none) {
    std::ranges::stable_sort(sessions, {}, [](const std::shared_ptr<Session> &session) {
        return session->startDateTime.toLongLong();
    });
    std::vector<Row> rows;
    QString group;
    for (const std::shared_ptr<Session> &session : sessions) {
        // The empty check gives the first session its header even if the text is empty, as `group`
        // is at the start.
        if (const QString text = headerText(slotOf(*session)); rows.empty() || text != group) {
            group = text;
            rows.emplace_back(SectionTitleLabel{group});
        }
        rows.emplace_back(session);
    }
    ended(none, {});
    updateRows(std::move(rows));
}

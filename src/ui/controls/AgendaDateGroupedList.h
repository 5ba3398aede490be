#pragma once

#include "records/calendar/Session.h"
#include "ui/controls/ContextableList.h"

// Sessions in the order of their times, under a header for each half hour, or for each day where the headers
// name days. A tap opens a session; holding it offers to edit or to delete it.
class AgendaDateGroupedList : public ContextableList {
    Q_OBJECT

public:
    explicit AgendaDateGroupedList(Shell &shell);

    // Sorts the sessions, groups them and shows them; or says `none`.
    void refresh(QList<std::shared_ptr<Session>> sessions, const QString &none = {});

    // The text above the sessions of a half hour that begins then.
    std::function<QString(const QDateTime &slot)> headerText;
    std::function<void(const std::shared_ptr<Session> &)> regularClick; // opens a session
    std::function<void(const std::shared_ptr<Session> &)> longClick;    // deletes it
};

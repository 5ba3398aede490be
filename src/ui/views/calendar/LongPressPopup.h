#pragma once

#include "ui/callouts/ContextMenu.h"

// The menu of a session that was held on a calendar.
struct LongPressPopup : ContextMenu {
    static inline const QString EditEvent = QStringLiteral("Edit Event");
    static inline const QString DeleteEvent = QStringLiteral("Delete Event");

    LongPressPopup(const QString &session, SelectCallback<QString> chosen)
        : ContextMenu(session, {EditEvent, DeleteEvent}, std::move(chosen)) {}
};

#pragma once

#include "ui/controls/RecordRows.h"

#include <QStringList>

class Shell;

// A list that offers actions on a record whose row is held.
class ContextableList : public RecordRows {
    Q_OBJECT

public:
    explicit ContextableList(Shell &shell);

    QStringList contextMenuItems; // without any, there is no menu
    bool hasMenu() const override { return !contextMenuItems.isEmpty(); }

signals:
    void contextMenuItemClick(const QString &item, const RecordPtr &record, int row);

private:
    void openMenu(const RecordPtr &record, int row);

    Shell &m_shell;
};

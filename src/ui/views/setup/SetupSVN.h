#pragma once

#include "ui/views/SplitView.h"
#include "ui/views/setup/SetupKind.h"

class SetupView;
class Shell;

// The container of one setup list.
class SetupSVN : public SplitView {
    Q_OBJECT

public:
    SetupSVN(Shell &shell, const SetupKind &kind);

    QString qml() const override { return QStringLiteral("views/setup/SetupSVN.qml"); }
    QString title() const override { return kind.title; }
    bool hasDetails() const override;

    // A record was chosen in the list.
    void updateDetailPanel(const RecordPtr &record);
    void createNew();
    void edit(const RecordPtr &record);
    void refreshBrowser();
    // Something was saved or deleted.
    void changed();

    // The record that the details or a form show, or 0.
    int shownID() const;

    Shell &shell;
    const SetupKind &kind;
    RecordPtr selectedItem;

private:
    SetupView *m_list;
};

#pragma once

#include "ui/navigation/ViewNavigator.h"
#include "ui/views/setup/SetupKind.h"

class SetupView;
class Shell;

// The container of one setup list: the list beside the details of the record chosen in it. Held upright, the
// details have the screen and the list opens over them.
class SetupSVN : public View {
    Q_OBJECT
    Q_PROPERTY(ViewNavigator *listNavigator READ listNavigatorObject CONSTANT)
    Q_PROPERTY(ViewNavigator *detailsNavigator READ detailsNavigatorObject CONSTANT)
    Q_PROPERTY(bool listOpen READ listOpen WRITE setListOpen NOTIFY listOpenChanged)

public:
    SetupSVN(Shell &shell, const SetupKind &kind);

    QString qml() const override { return QStringLiteral("views/setup/SetupSVN.qml"); }
    QString title() const override { return kind.title; }

    // Held upright: whether the list lies over the details.
    bool listOpen() const { return m_listOpen; }
    void setListOpen(bool open);

    // A record was chosen in the list.
    void updateDetailPanel(const RecordPtr &record);
    // Something was saved or deleted.
    void refreshBrowser();

    // The record that the details show, or 0.
    int shownID() const;

    Shell &shell;
    const SetupKind &kind;
    ViewNavigator listNavigator;
    ViewNavigator detailsNavigator;
    RecordPtr selectedItem;

signals:
    void listOpenChanged();
    void shownChanged();

private:
    ViewNavigator *listNavigatorObject() { return &listNavigator; }
    ViewNavigator *detailsNavigatorObject() { return &detailsNavigator; }

    SetupView *m_list;
    bool m_listOpen = false;
};

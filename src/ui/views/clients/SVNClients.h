#pragma once

#include "records/addressbook/User.h"
#include "ui/views/SplitView.h"

#include <QPointer>

class Shell;
class ViewClientDetails;
class ViewClients;

// The section of the clients: their list beside the details of one.
class SVNClients : public SplitView {
    Q_OBJECT

public:
    explicit SVNClients(Shell &shell)
        : SVNClients(shell, false) {}

    QString qml() const override { return QStringLiteral("views/clients/SVNClients.qml"); }
    bool hasDetails() const override;

    // Shows a client that was chosen in the list; with none, a new search begins. A form that is open stays,
    // and the user is told.
    void updateDetailPanel(const UserPtr &user);
    // Shows a person as it is stored now, in the details and in the list.
    void showStored(const UserPtr &user);
    void refreshlistofclients();
    // Opens the form for a new client.
    void createNew();

    // The client that the details or a form show, or 0.
    int shownID() const;

    Shell &shell;
    const bool prospective;
    UserPtr selectedUser;

protected:
    SVNClients(Shell &shell, bool prospective);

private:
    ViewClientDetails *m_details;
    ViewClients *m_list;
    QPointer<View> m_warned; // the form over which a search has told that it is open
};

// The section of the people who may become clients.
class SVNProspectiveClients : public SVNClients {
public:
    explicit SVNProspectiveClients(Shell &shell)
        : SVNClients(shell, true) {}
};

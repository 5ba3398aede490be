/*
 * Runs the two panes of the client section: a navigator with the details and the forms above them,
 * and one with the list. A choice in the list reaches the details through updateDetailPanel(), and
 * a finished save comes back through showStored().
 */
#include "ui/views/clients/SVNClients.h"

#include "ui/Shell.h"
#include "ui/views/clients/EditClientDetails.h"
#include "ui/views/clients/ViewClientDetails.h"
#include "ui/views/clients/ViewClients.h"

SVNClients::SVNClients(Shell &shell, bool prospective)
    : shell(shell)
    , prospective(prospective) {
    auto details = std::make_unique<ViewClientDetails>(*this);
    m_details = details.get();
    detailsNavigator.push(std::move(details));
    auto list = std::make_unique<ViewClients>(*this);
    m_list = list.get();
    listNavigator.push(std::move(list));
}

bool SVNClients::hasDetails() const {
    // A form counts as details even when its client has no ID yet, as a new one may.
    return detailsNavigator.depth() > 1 || shownID() != 0;
}

int SVNClients::shownID() const {
    const auto *screen = qobject_cast<ClientScreen *>(detailsNavigator.top());
    return screen && screen->user() ? screen->user()->userID : 0;
}

void SVNClients::updateDetailPanel(const UserPtr &user) {
    selectedUser = user;
    View *top = detailsNavigator.top();
    if (auto *details = qobject_cast<ViewClientDetails *>(top)) {
        m_warned = nullptr;
        details->setupViewClientDetails(user);
    } else if (user || m_warned != top) {
        m_warned = top;
        shell.popUps.open(std::make_unique<PopUpError>(
            QStringLiteral("Edit In Progress"),
            QStringLiteral("A client can not be displayed when another client is being created or edited.")));
    }
    if (user)
        setListOpen(false);
}

void SVNClients::showStored(const UserPtr &user) {
    // m_details may lie beneath a form here; it is updated only if it shows the same person.
    if (m_details->user() && m_details->user()->userID == user->userID)
        m_details->setupViewClientDetails(user);
    refreshlistofclients();
}

void SVNClients::refreshlistofclients() {
    m_list->search.refresh();
}

void SVNClients::createNew() {
    const auto user = std::make_shared<User>();
    user->prospective = prospective;
    detailsNavigator.push(std::make_unique<EditClientDetails>(*this, user));
    setListOpen(false);
}

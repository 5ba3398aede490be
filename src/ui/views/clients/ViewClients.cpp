/*
 * Connects the client search with the details pane: a tapped entry is read first and then handed
 * to the container. The start of a search reports that no client is chosen, and the container's
 * shownChanged lets the list mark the right entry.
 */
#include "ui/views/clients/ViewClients.h"

#include "ui/Shell.h"
#include "ui/views/clients/SVNClients.h"

ViewClients::ViewClients(SVNClients &container)
    : search(container.shell.application, container.prospective)
    , m_container(container) {
    connect(&search, &PagedSearch::began, this, [this] { m_container.updateDetailPanel(nullptr); });
    connect(&search.list, &PagedAlphaGroupedList::chosen, this, &ViewClients::show);
    connect(&container, &SVNClients::shownChanged, this, &ViewClients::chosenIDChanged);
}

int ViewClients::chosenID() const {
    return m_container.shownID();
}

void ViewClients::createNew() {
    m_container.createNew();
}

void ViewClients::show(const RecordPtr &tapped) {
    search.read(tapped, {this, [this](const UserPtr &user) {
                             // Without a client the pane stays as it is, and only a hint appears.
                             if (user)
                                 m_container.updateDetailPanel(user);
                             else
                                 m_container.shell.showHint(QStringLiteral("This client couldn't be read."));
                         }});
}

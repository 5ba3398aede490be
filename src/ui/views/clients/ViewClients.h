#pragma once

#include "ui/controls/ClientSearch.h"
#include "ui/navigation/View.h"

class SVNClients;

// The list pane of the clients; in the section of those who may become clients, ViewProspectiveClients.
class ViewClients : public View {
    Q_OBJECT
    Q_PROPERTY(PagedSearch *search READ searchObject CONSTANT)
    Q_PROPERTY(int chosenID READ chosenID NOTIFY chosenIDChanged)

public:
    explicit ViewClients(SVNClients &container);

    QString qml() const override { return QStringLiteral("views/clients/ViewClients.qml"); }
    int chosenID() const;

    Q_INVOKABLE void createNew();

    ClientSearch search;

signals:
    void chosenIDChanged();

protected:
    void read() override { search.refresh(); }

private:
    PagedSearch *searchObject() { return &search; }
    void show(const RecordPtr &tapped);

    SVNClients &m_container;
};

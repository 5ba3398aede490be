/*
 * Lets the user search for a client and answers with the full record. The search starts in the
 * constructor; a tapped row goes through choose(), which reads the client before it commits.
 */
#pragma once

#include "records/addressbook/User.h"
#include "ui/callouts/Callout.h"
#include "ui/controls/ClientSearch.h"

// Asks for a client. It answers with all that belongs to the client, phones included.
class ClientStepperCallout : public CalloutFor<UserPtr> {
    Q_OBJECT
    Q_PROPERTY(PagedSearch *search READ search CONSTANT)

public:
    ClientStepperCallout(const KestrowMobilePOS &application, SelectCallback<UserPtr> committed)
        : CalloutFor(std::move(committed))
        , m_search(application) {
        connect(&m_search.list, &PagedAlphaGroupedList::chosen, this, &ClientStepperCallout::choose);
        m_search.wayToNew = QStringLiteral("in the section Clients");
        m_search.search();
    }

    QString qml() const override { return QStringLiteral("callouts/ClientStepperCallout.qml"); }
    QString title() const override { return QStringLiteral("Select Client"); }

private:
    PagedSearch *search() { return &m_search; }
    // The tapped row is only the start of a read, whose result arrives in the callback. Without a
    // client the callout closes unanswered. If the callout was left meanwhile, commit() finds that
    // it is no longer held and does nothing.
    void choose(const RecordPtr &tapped) {
        m_search.read(tapped, {this, [this](const UserPtr &client) {
                                   if (client)
                                       commit(client);
                                   else
                                       back();
                               }});
    }

    ClientSearch m_search;
};

/*
 * Offers a client's fields as a text form and stores what was typed. fields() and save() both go
 * by ClientField::ofClient(), so the texts must come back in the order in which the fields were
 * shown.
 */
#include "ui/views/clients/EditClientDetails.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/views/clients/ClientFields.h"
#include "ui/views/clients/SVNClients.h"

QString EditClientDetails::title() const {
    return user()->isNew() ? QStringLiteral("New Client") : QStringLiteral("Edit Client");
}

QVariantList EditClientDetails::fields() const {
    return ClientField::show(ClientField::ofClient(), *user());
}

void EditClientDetails::save(const QStringList &texts) {
    const UserPtr edited = user()->copy();
    ClientField::take(ClientField::ofClient(), texts, *edited);
    KestrowMobilePOS &application = m_container.shell.application;
    // Checked on the copy after the texts were taken over, so a refusal leaves the shown client
    // unchanged.
    if (edited->firstName.isEmpty() || edited->lastName.isEmpty()) {
        m_container.shell.popUps.open(
            std::make_unique<PopUpError>(QStringLiteral("Missing Name"),
                                         QStringLiteral("The first name and last name are required fields")));
        return;
    }
    // Must follow take(): from here on the copy's lists hold the phones and address of the form.
    listPhones(*edited);
    listAddress(*edited);
    if (edited->isNew())
        edited->syncID = application.getSyncID();
    ClientScreen::save(edited, [this, &application](const UserPtr &stored) {
        application.recordPageView(QStringLiteral("createClient"));
        navigator()->pop(this, stored);
    });
}

/*
 * Opens a menu for a held row and passes the picked item on as contextMenuItemClick. The row stays
 * marked as held for as long as the menu object exists.
 */
#include "ui/controls/ContextableList.h"

#include "app/KestrowMobilePOS.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/calendar/Session.h"
#include "records/financial/Invoice.h"
#include "ui/Shell.h"
#include "ui/callouts/ContextMenu.h"

namespace {

// The heading of a record's menu: its row's text, or a description if the row has only a technical text.
QString menuTitle(const Record &record, const QString &label) {
    if (label != record.toString())
        return label;
    if (const auto *invoice = dynamic_cast<const Invoice *>(&record))
        return QStringLiteral("Invoice #%1").arg(invoice->invoiceNumber);
    if (const auto *session = dynamic_cast<const Session *>(&record))
        return QStringLiteral("Session ") + session->name;
    if (const auto *relation = dynamic_cast<const UserRelationshipType *>(&record))
        return QStringLiteral("Relationship ") + relation->clientName;
    return label;
}

} // namespace

ContextableList::ContextableList(Shell &shell)
    : m_shell(shell) {
    // This is only a default that an owner may replace; menuTitle() recognises an unchanged label
    // by comparing it with toString().
    labelFunction = &Record::toString;
    connect(this, &RecordRows::held, this, &ContextableList::openMenu);
    connect(shell.application.dbConn.get(), &SqlConnection::rekeyed, this, &RecordRows::follow);
}

void ContextableList::openMenu(const RecordPtr &record, int row) {
    if (!hasMenu())
        return;
    // Record and row are copied as they were when the menu opened. If the list changes meanwhile,
    // the record is still the held one, but the row may no longer be its place.
    const auto chosen = [=, this](const QString &item) { emit contextMenuItemClick(item, record, row); };
    auto menu = std::make_unique<ContextMenu>(menuTitle(*record, labelFunction(*record)), contextMenuItems,
                                              SelectCallback<QString>{this, chosen});
    setHeldRow(row);
    // Tied to the menu's destruction, the mark goes whether an item was picked or not. This must
    // precede the push, which moves the pointer away.
    connect(menu.get(), &QObject::destroyed, this, [this] { setHeldRow(-1); });
    m_shell.callouts.push(std::move(menu));
}

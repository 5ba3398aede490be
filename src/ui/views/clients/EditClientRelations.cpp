/*
 * Lists a client's relationships and lets the user add, change or delete them. Adding and changing
 * happen in AddRelationship, which is pushed on top and may hand back a client through
 * uncovered(); deleting is done here, on a copy. Either way setUser() emits clientChanged, which
 * rebuilds the rows. A client is required, since buildRows() reads it without a check.
 */
#include "ui/views/clients/EditClientRelations.h"

#include "app/KestrowMobilePOS.h"
#include "platform/text/Names.h"
#include "records/Named.h"
#include "records/addressbook/UserRelationshipType.h"
#include "ui/Shell.h"
#include "ui/views/clients/AddRelationship.h"
#include "ui/views/clients/SVNClients.h"

namespace {

// These texts are both the menu's labels and what the click handler compares; every item other
// than Edit deletes, so a third item needs its own branch.
const QString Edit = QStringLiteral("Edit Relationship");
const QString Delete = QStringLiteral("Delete Relationship");

} // namespace

EditClientRelations::EditClientRelations(SVNClients &container, const UserPtr &user)
    : ClientScreen(container, user)
    , m_rows(container.shell) {
    m_rows.contextMenuItems = {Edit, Delete};
    connect(&m_rows, &RecordRows::chosen, this, &EditClientRelations::edit);
    connect(&m_rows, &ContextableList::contextMenuItemClick, this,
            [this](const QString &item, const RecordPtr &relation) {
                if (item == Edit)
                    edit(relation);
                else
                    remove(relation);
            });
    connect(this, &ClientScreen::clientChanged, this, &EditClientRelations::buildRows);
    // The base constructor sets the client without emitting clientChanged, so the first rows are
    // built by hand.
    buildRows();
}

void EditClientRelations::buildRows() {
    QList<UserRelationshipTypePtr> relations = named(user()->userRelationships);
    std::ranges::stable_sort(relations, names::before, &UserRelationshipType::clientName);
    m_rows.setRecords({relations.begin(), relations.end()});
}

void EditClientRelations::uncovered(const RecordPtr &handedBack) {
    if (handedBack)
        setUser(std::static_pointer_cast<User>(handedBack));
}

void EditClientRelations::leave() {
    navigator()->pop(this, user());
}

void EditClientRelations::createNew() {
    if (!m_saving.busy())
        navigator()->push(std::make_unique<AddRelationship>(m_container, user()));
}

void EditClientRelations::edit(const RecordPtr &relation) {
    if (!m_saving.busy())
        navigator()->push(std::make_unique<AddRelationship>(
            m_container, user(), std::static_pointer_cast<UserRelationshipType>(relation)));
}

void EditClientRelations::remove(const RecordPtr &relation) {
    // While a save runs, the shown client is still the state before it, and a second copy made
    // from that would lack the first change.
    if (m_saving.busy())
        return;
    const UserPtr edited = user()->copy();
    edited->userRelationships.removeIf(
        [&](const UserRelationshipTypePtr &known) { return known->userRelationshipID == relation->getID(); });
    save(edited, [this](const UserPtr &stored) {
        m_container.shell.application.recordPageView(QStringLiteral("updateDates"));
        setUser(stored);
    });
}

/*
 * Shows one client and starts everything that can be done with it. Clients arrive from the
 * container, from a form that is popped, or from read(), and pass through setUser(), whose
 * clientChanged refreshes the labels and tells the container. Larger edits open a screen on top;
 * tags and organizations are picked in a callout and stored from here. Actions that edit or delete
 * first check that there is a client and that no save is running.
 */
#include "ui/views/clients/ViewClientDetails.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "platform/text/Names.h"
#include "records/Named.h"
#include "records/addressbook/Address.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/OrganizationUser.h"
#include "records/addressbook/Tag.h"
#include "records/addressbook/UserDate.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/addressbook/UserTag.h"
#include "ui/Shell.h"
#include "ui/callouts/ListCallout.h"
#include "ui/views/clients/EditClientDates.h"
#include "ui/views/clients/EditClientDetails.h"
#include "ui/views/clients/EditClientRelations.h"
#include "ui/views/clients/SVNClients.h"
#include "ui/views/sync/UploadView.h"

#include <QRegularExpression>
#include <QUrl>

namespace {

using Line = std::pair<QString, QString>;

// Maps for the screen, in the order of one of the two texts.
QVariantList sorted(QList<Line> lines, QString Line::*by) {
    // `by` names the member to sort by, so one function serves dates, by label, and relations, by
    // text. Lines that compare equal keep their order.
    std::ranges::stable_sort(lines, names::before, by);
    QVariantList maps;
    for (const auto &[label, text] : lines)
        maps.append(QVariantMap{{"label", label}, {"text", text}});
    return maps;
}

} // namespace

ViewClientDetails::ViewClientDetails(SVNClients &container)
    : ClientScreen(container, nullptr) {
    // Passes each change on to the list pane, which listens to shownChanged to mark the client
    // shown.
    connect(this, &ClientScreen::clientChanged, &container, &SVNClients::shownChanged);
}

void ViewClientDetails::setupViewClientDetails(const UserPtr &user) {
    if (user)
        setUser(user);
}

void ViewClientDetails::uncovered(const RecordPtr &handedBack) {
    if (handedBack)
        setUser(std::static_pointer_cast<User>(handedBack));
    else
        read();
}

void ViewClientDetails::read() {
    if (!user())
        return;
    const KestrowMobilePOS &application = m_container.shell.application;
    const auto found = [this, shown = user()](const QList<UserPtr> &users) {
        // The answer comes later. If the pane holds another client by then, or a newer copy of
        // this one, the pointers differ and the answer is dropped; an empty answer changes nothing
        // either.
        if (user() != shown || users.isEmpty())
            return;
        setUser(users.first()->isDeleted() ? nullptr : users.first());
    };
    // A failed read is passed over in silence, and the client stays as it was last shown.
    application.userCache->getItemByID(application.studio, user()->userID,
                                       {this, found, [](const SqlError &) {}});
}

void ViewClientDetails::reach(const QString &scheme, const QString &address) {
    // Cuts off what follows a number or address: it could fill in a message that nobody typed here.
    static const QRegularExpression end(QStringLiteral("[?&;]"));
    // An e-mail address is encoded whole apart from the @, so a ? in it becomes %3F and can't
    // begin a subject or body. Numbers are cut first and keep their usual signs: "+1 (555) 0100;9"
    // becomes "+1%20(555)%200100".
    const QByteArray whom = scheme == QLatin1String("mailto")
                                ? QUrl::toPercentEncoding(address, "@")
                                : QUrl::toPercentEncoding(address.section(end, 0, 0), "+*()");
    // The text is already percent-encoded, hence fromEncoded().
    m_container.shell.openOutside(QUrl::fromEncoded(scheme.toLatin1() + ':' + whom));
}

QString ViewClientDetails::name() const {
    return user() ? user()->listName() : QString();
}

QString ViewClientDetails::cityLabel() const {
    if (!user())
        return {};
    const Address &home = *user()->homeAddress;
    // City "Reno", state "NV" and zip code "89501" give "Reno, NV 89501"; without the state it is
    // "Reno 89501".
    QString line = home.city;
    if (!home.state.isEmpty())
        line += QStringLiteral(", ") + home.state;
    if (!home.zipCode.isEmpty())
        line += u' ' + home.zipCode;
    return line;
}

QVariantList ViewClientDetails::dates() const {
    QList<Line> lines;
    if (user())
        for (const UserDatePtr &date : named(user()->dates))
            lines.append(
                {date->type->name, m_container.shell.application.settings.intFormatter(date->timestamp)});
    return sorted(lines, &Line::first);
}

QVariantList ViewClientDetails::relations() const {
    QList<Line> lines;
    if (user())
        for (const UserRelationshipTypePtr &relation : named(user()->userRelationships))
            lines.append({relation->relationshipTypeName, relation->clientName});
    return sorted(lines, &Line::second);
}

QString ViewClientDetails::tagsLabel() const {
    return user() ? namesOf(user()->tags) : QString();
}

QString ViewClientDetails::organizationsLabel() const {
    return user() ? namesOf(user()->organizations) : QString();
}

void ViewClientDetails::showList() {
    m_container.setListOpen(true);
}

void ViewClientDetails::createNew() {
    m_container.createNew();
}

template <class Screen>
void ViewClientDetails::open() {
    // A form works on a copy of the client it is given, so one opened during a save would start
    // from the state before that save.
    if (user() && !m_saving.busy())
        navigator()->push(std::make_unique<Screen>(m_container, user()));
}

void ViewClientDetails::edit() {
    open<EditClientDetails>();
}

void ViewClientDetails::addPhoto() {
    navigator()->push(std::make_unique<UploadView>(m_container.shell, user()));
}

void ViewClientDetails::editDates() {
    open<EditClientDates>();
}

void ViewClientDetails::editRelationships() {
    open<EditClientRelations>();
}

// Lets the user choose among `offered` and turns the choice into links of the client. `links` is
// the client's list to change, `itemID` the link's field that holds the item's ID, and `makeLink`
// builds a link for a newly chosen item. With items 1 and 2 linked and 2 and 3 chosen, link 1
// goes, link 2 stays as it is and link 3 is made.
template <class Item, class Link>
void ViewClientDetails::pick(const QString &title, const QList<std::shared_ptr<Item>> &offered,
                             QList<std::shared_ptr<Link>> User::*links, int Link::*itemID,
                             std::function<std::shared_ptr<Link>(const Item &, const User &)> makeLink) {
    if (!user() || m_saving.busy())
        return;
    // Holds on to the client for whom the callout was opened, so the choice is stored for that one
    // even if the pane shows another by then.
    const auto picked = [=, this, shown = user()](const QList<RecordPtr> &chosen) {
        const UserPtr edited = shown->copy();
        QList<std::shared_ptr<Link>> &kept = (*edited).*links;
        const auto leadsTo = [=](int id) {
            return [=](const std::shared_ptr<Link> &link) { return (*link).*itemID == id; };
        };
        // Links that are still wanted are kept rather than made anew, so whatever else their
        // records hold survives.
        kept.removeIf([&](const std::shared_ptr<Link> &link) {
            return std::ranges::find(chosen, (*link).*itemID, &Record::getID) == chosen.end();
        });
        for (const RecordPtr &item : chosen)
            if (std::ranges::none_of(kept, leadsTo(item->getID())))
                kept.append(makeLink(static_cast<const Item &>(*item), *shown));
        // The container shows it, unless another client stands here by then.
        store(edited, shown, [](const UserPtr &) {});
    };
    // The links know their items by ID, so blank items that carry just the ID tell the callout
    // what is chosen already.
    QList<std::shared_ptr<Item>> chosen;
    for (const std::shared_ptr<Link> &link : (*user()).*links)
        chosen.emplaceBack(std::make_shared<Item>())->setID((*link).*itemID);
    auto callout = std::make_unique<ListCallout>(title, SelectCallback<QList<RecordPtr>>{this, picked});
    callout->show(offered, chosen);
    m_container.shell.callouts.push(std::move(callout));
}

void ViewClientDetails::editTags() {
    pick<Tag, UserTag>(QStringLiteral("Tags"), m_container.shell.application.lists.tagsA, &User::tags,
                       &UserTag::tagID, [](const Tag &tag, const User &client) {
                           const auto link = std::make_shared<UserTag>();
                           link->importTag(tag, client.userID);
                           return link;
                       });
}

void ViewClientDetails::editOrganizations() {
    pick<Organization, OrganizationUser>(QStringLiteral("Organizations"),
                                         m_container.shell.application.lists.organizationsA,
                                         &User::organizations, &OrganizationUser::organizationID,
                                         [](const Organization &organization, const User &client) {
                                             const auto link = std::make_shared<OrganizationUser>();
                                             // The link carries the names of both sides besides
                                             // their IDs.
                                             link->organization = organization.name;
                                             link->organizationID = organization.organizationID;
                                             link->user = client.nameForSorting();
                                             link->userID = client.userID;
                                             return link;
                                         });
}

void ViewClientDetails::remove() {
    if (!user() || m_saving.busy())
        return;
    auto question = std::make_unique<PopUpYesNo>(
        QStringLiteral("Delete Client"), QStringLiteral("Are you sure you want to delete this client?"));
    question->destructive = true;
    // With this pane as the receiver, Qt drops the connection when the pane is destroyed, and a
    // late answer does nothing.
    connect(m_container.shell.popUps.open(std::move(question)), &PopUp::clicked, this,
            [this](const QString &type) {
                if (type == PopUpYesNoEvent::YES_CLICK)
                    deleteClient();
            });
}

void ViewClientDetails::deleteClient() {
    if (!user())
        return; // somebody else was faster
    SVNClients *container = &m_container;
    const QPointer<ViewClientDetails> pane(this);
    const auto deleted = [container, pane](const RecordPtr &client) {
        container->shell.application.recordPageView(QStringLiteral("deleteClient"));
        // The pane may be gone or show another client by the time the deletion ends; it is emptied
        // only if it still shows the deleted one. The list is refreshed in either case.
        if (pane && pane->user() && pane->user()->userID == client->getID())
            pane->setUser(nullptr);
        container->refreshlistofclients();
    };
    m_saving.remove(*container->shell.application.userCache, user(), QStringLiteral("client"),
                    {container, deleted});
}

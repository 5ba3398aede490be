/*
 * Turns a fixed table of rows into the home screen's list and carries out the row that QML names.
 * actions() sends each row's type out with its text and icon, and open() gets that type back and
 * pushes a view, opens an address, shows a pop-up or logs out. The view holds no data of its own:
 * isIncomplete() is worked out from the shell's application and the stored time stamps on each
 * call.
 */
#include "ui/views/home/DetailMainView.h"

#include "app/KestrowMobilePOS.h"
#include "platform/device/Setting.h"
#include "sync/SyncChain.h"
#include "sync/TimeStamps.h"
#include "ui/Shell.h"
#include "ui/views/home/InformationView.h"
#include "ui/views/sync/FlowView.h"

#include <QDesktopServices>
#include <QUrl>

namespace {

struct Action {
    const char *type, *details, *icon;
};

// The first string of a row is the key that open() compares, so a new or renamed row needs the
// same change there. A type without a branch does nothing.
constexpr Action rows[] = {
    {"Help", "Help! How Do I Use This App?", "help_outline"},
    {"KestrowForum", "Need Support? Visit Kestrow's Customer Web Site", "forum"},
    {"Kestrow", "Get Kestrow's Desktop Business Program For Free", "desktop_windows"},
    {"Restore", "Restore Your Backup From Kestrow's Cloud Storage", "cloud_download"},
    {"Send", "Send Backup To Kestrow Support", "cloud_upload"},
    {"Login", "View Login Credentials", "badge"},
    {"Logout", "Logout", "logout"},
};

} // namespace

QVariantList DetailMainView::actions() const {
    QVariantList actions;
    for (const Action &row : rows)
        actions.append(QVariantMap{{"type", row.type}, {"details", row.details}, {"icon", row.icon}});
    return actions;
}

// A backup that is due counts even after a completed sync. With BackupDue 0 and Completed 0 the
// result hangs on hasBroughtAll(), which isn't asked once Completed is set. The studio is
// dereferenced before isNobody() is checked, so it must be there even when nobody is logged in.
bool DetailMainView::isIncomplete() const {
    const int studioID = m_shell.application.studio->studioID;
    const TimeStamps stamps(studioID);
    return !m_shell.application.isNobody() &&
           (stamps.read(TimeStamps::BackupDue) > 0 ||
            (stamps.read(TimeStamps::Completed) == 0 && !SyncChain::hasBroughtAll(studioID)));
}

void DetailMainView::open(const QString &type) {
    if (type == QLatin1String("Help"))
        visit(setting(QStringLiteral("manual")));
    else if (type == QLatin1String("KestrowForum"))
        visit(setting(QStringLiteral("customers")));
    else if (type == QLatin1String("Kestrow"))
        m_shell.navigator.push(InformationView::freeSoftware());
    else if (type == QLatin1String("Restore"))
        m_shell.navigator.push(FlowView::loginToRestore(m_shell));
    else if (type == QLatin1String("Send"))
        m_shell.navigator.push(FlowView::sendToSupport(m_shell));
    else if (type == QLatin1String("Login"))
        showLogin();
    else if (type == QLatin1String("Logout"))
        m_shell.leave(m_shell.navigator.unsaved(), [&shell = m_shell](bool leaves) {
            // The callback captures the shell and not this view, so it doesn't depend on the view
            // still being there when the answer comes.
            if (leaves)
                shell.logOut();
        });
}

void DetailMainView::visit(const QString &address) {
    m_shell.openOutside(address);
}

// Both values go into one arg() call, which fills the places in a single pass: a studio name that
// contains "%2" stays as it is.
void DetailMainView::showLogin() {
    const KestrowMobilePOS &application = m_shell.application;
    m_shell.popUps.open(
        std::make_unique<PopUpError>(QStringLiteral("Login Credentails"),
                                     QStringLiteral("Business id:%1\r\nUsername: %2 ")
                                         .arg(application.studio->studioName, application.user->username)));
}

void DetailMainView::sync() {
    m_shell.navigator.push(FlowView::quickSync(m_shell));
}

void DetailMainView::finishDownload() {
    m_shell.navigator.push(FlowView::finishDownload(m_shell));
}

#include "ui/views/setup/SetupSVN.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupEditDetails.h"
#include "ui/views/setup/SetupEmptyPage.h"
#include "ui/views/setup/SetupView.h"
#include "ui/views/setup/SetupViewDetails.h"

SetupSVN::SetupSVN(Shell &shell, const SetupKind &kind)
    : shell(shell)
    , kind(kind) {
    setObjectName(QLatin1String(kind.name));
    auto list = std::make_unique<SetupView>(*this);
    m_list = list.get();
    listNavigator.push(std::move(list));
    detailsNavigator.push(std::make_unique<SetupViewDetails>(*this));
}

int SetupSVN::shownID() const {
    const View *screen = detailsNavigator.top();
    return screen ? screen->property("recordID").toInt() : 0;
}

bool SetupSVN::hasDetails() const {
    const auto *details = qobject_cast<SetupViewDetails *>(detailsNavigator.top());
    return !details || details->hasRecord();
}

void SetupSVN::updateDetailPanel(const RecordPtr &record) {
    selectedItem = record;
    if (auto *details = qobject_cast<SetupViewDetails *>(detailsNavigator.top()))
        details->setupDetails(record);
    else
        detailsNavigator.push(std::make_unique<SetupViewDetails>(*this, record, detailsNavigator.top()));
    setListOpen(false);
}

void SetupSVN::createNew() {
    edit(kind.records.make());
    setListOpen(false);
}

void SetupSVN::edit(const RecordPtr &record) {
    if (kind.hasForm)
        detailsNavigator.push(std::make_unique<SetupEditDetails>(*this, record));
    else
        detailsNavigator.push(std::make_unique<SetupEmptyPage>(kind.editTitle));
}

void SetupSVN::refreshBrowser() {
    m_list->search.refresh();
}

void SetupSVN::changed() {
    refreshBrowser();
    if (kind.isLookedUp)
        shell.application.loadMemoryVariables();
}

#include "ui/views/setup/SetupSVN.h"

#include "ui/views/setup/SetupEditDetails.h"
#include "ui/views/setup/SetupView.h"
#include "ui/views/setup/SetupViewDetails.h"

SetupSVN::SetupSVN(Shell &shell, const SetupKind &kind)
    : shell(shell)
    , kind(kind) {
    auto list = std::make_unique<SetupView>(*this);
    m_list = list.get();
    listNavigator.push(std::move(list));
    detailsNavigator.push(std::make_unique<SetupViewDetails>(*this));
}

int SetupSVN::shownID() const {
    const auto *details = qobject_cast<SetupViewDetails *>(detailsNavigator.top());
    return details ? details->recordID() : 0;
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
    detailsNavigator.push(std::make_unique<SetupEditDetails>(*this, kind.makeRecord()));
    setListOpen(false);
}

void SetupSVN::refreshBrowser() {
    m_list->search.refresh();
}

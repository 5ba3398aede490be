#include "ui/views/setup/SetupSVN.h"

#include "ui/views/setup/SetupView.h"
#include "ui/views/setup/SetupViewDetails.h"

SetupSVN::SetupSVN(Shell &shell, const SetupKind &kind)
    : shell(shell)
    , kind(kind) {
    auto list = std::make_unique<SetupView>(*this);
    m_list = list.get();
    listNavigator.push(std::move(list));
    detailsNavigator.push(std::make_unique<SetupViewDetails>(*this));
    connect(&detailsNavigator, &ViewNavigator::topChanged, this, &SetupSVN::shownChanged);
}

int SetupSVN::shownID() const {
    const auto *details = qobject_cast<SetupViewDetails *>(detailsNavigator.top());
    return details ? details->recordID() : 0;
}

void SetupSVN::updateDetailPanel(const RecordPtr &record) {
    selectedItem = record;
    if (auto *details = qobject_cast<SetupViewDetails *>(detailsNavigator.top()))
        details->setupDetails(record);
    else
        detailsNavigator.push(std::make_unique<SetupViewDetails>(*this, record));
    setListOpen(false);
}

void SetupSVN::setListOpen(bool open) {
    m_listOpen = open;
    emit listOpenChanged();
}

void SetupSVN::refreshBrowser() {
    m_list->searchDataGrid();
}

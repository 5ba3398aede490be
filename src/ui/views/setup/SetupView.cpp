#include "ui/views/setup/SetupView.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupSVN.h"

SetupView::SetupView(SetupSVN &container)
    : search(PagedSearch::namesIn(container.kind.records.listCache(container.shell.application),
                                  container.shell.application.studio, container.kind.one, container.kind.many,
                                  container.kind.filter))
    , m_container(container) {
    connect(&search.list, &PagedAlphaGroupedList::chosen, &m_container, &SetupSVN::updateDetailPanel);
    connect(&m_container, &SetupSVN::shownChanged, this, &SetupView::chosenIDChanged);
}

int SetupView::chosenID() const {
    return m_container.shownID();
}

QString SetupView::kindName() const {
    return m_container.kind.one;
}

bool SetupView::hasPictures() const {
    return m_container.kind.hasPictures;
}

void SetupView::createNew() {
    m_container.createNew();
}

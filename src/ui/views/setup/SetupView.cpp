#include "ui/views/setup/SetupView.h"

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupSVN.h"

SetupView::SetupView(SetupSVN &container)
    : m_container(container)
    , m_cache(container.kind.makeListCache(container.shell.application)) {
    connect(this, &SetupView::searchTextChanged, this, &SetupView::searchDataGrid);
    connect(&list, &PagedAlphaGroupedList::requestData, this, [this](int offset) {
        if (!m_searching) // else the list is about to begin anew
            getPagedData(offset);
    });
    connect(&list, &PagedAlphaGroupedList::chosen, &m_container, &SetupSVN::updateDetailPanel);
    connect(&m_container, &SetupSVN::shownChanged, this, &SetupView::chosenIDChanged);
    searchDataGrid();
}

SetupView::~SetupView() = default;

QString SetupView::prompt() const {
    return QStringLiteral("Search %1").arg(m_container.kind.many);
}

int SetupView::chosenID() const {
    return m_container.shownID();
}

void SetupView::searchDataGrid() {
    if (m_searching) {
        m_searchAgain = true;
        return;
    }
    m_searching = true;
    emit searchingChanged();
    m_term = m_searchText.section(QLatin1Char(' '), 0, 0);
    m_cache->getCountFindByNamePaged(m_container.shell.application.studio, m_term,
                                     {this,
                                      [this](int count) {
                                          m_found = count;
                                          getPagedData(0);
                                      },
                                      [this](const SqlError &error) { readFailed(0, error); }});
}

void SetupView::getPagedData(int offset) {
    m_searching = true;
    m_cache->findByNamePaged(
        m_container.shell.application.studio, m_term, offset, list.limit,
        {this,
         [this, offset](const RecordList &page) {
             // The old rows stay until there are new ones: an empty list in between would flicker.
             if (offset == 0)
                 list.updateTotalItems(m_found);
             list.receiveResults(page);
             readEnded(
                 m_term.isEmpty()
                     ? QStringLiteral("No %1 yet. Create the first one with New.").arg(m_container.kind.many)
                     : QStringLiteral("No %1 with “%2” in the name.").arg(m_container.kind.one, m_term));
         },
         [this, offset](const SqlError &error) { readFailed(offset, error); }});
}

void SetupView::readFailed(int offset, const SqlError &error) {
    if (offset == 0)
        list.updateTotalItems(0);
    else
        list.pageFailed();
    readEnded(
        QStringLiteral("The %1 couldn't be read. %2").arg(m_container.kind.many, error.advice()).trimmed());
}

void SetupView::readEnded(const QString &emptyText) {
    m_emptyText = emptyText;
    m_searching = false;
    emit searchingChanged();
    if (std::exchange(m_searchAgain, false))
        searchDataGrid();
}

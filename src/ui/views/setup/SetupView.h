#pragma once

#include "dbCache/BaseDbCache.h"
#include "ui/controls/PagedAlphaGroupedList.h"
#include "ui/navigation/View.h"

class SetupSVN;

// The list pane: a search field over the records, read page by page.
class SetupView : public View {
    Q_OBJECT
    Q_PROPERTY(PagedAlphaGroupedList *list READ listObject CONSTANT)
    Q_PROPERTY(QString searchText MEMBER m_searchText NOTIFY searchTextChanged)
    Q_PROPERTY(QString prompt READ prompt CONSTANT)
    Q_PROPERTY(int chosenID READ chosenID NOTIFY chosenIDChanged)
    Q_PROPERTY(bool searching MEMBER m_searching NOTIFY searchingChanged)
    // What stands in place of the rows: that there are none, or that they couldn't be read.
    Q_PROPERTY(QString emptyText MEMBER m_emptyText NOTIFY searchingChanged)

public:
    explicit SetupView(SetupSVN &container);
    ~SetupView() override;

    QString qml() const override { return QStringLiteral("views/setup/SetupView.qml"); }
    QString prompt() const;
    int chosenID() const;

    // Counts the records that match and reads the first page. Asked for during a read, it starts when that
    // has ended.
    Q_INVOKABLE void searchDataGrid();

    PagedAlphaGroupedList list;

signals:
    void searchTextChanged();
    void chosenIDChanged();
    void searchingChanged();

private:
    PagedAlphaGroupedList *listObject() { return &list; }
    void getPagedData(int offset);
    void readEnded(const QString &emptyText);
    void readFailed(int offset, const SqlError &error);

    SetupSVN &m_container;
    const std::unique_ptr<BaseDbCache> m_cache;
    QString m_searchText;
    QString m_term;  // of the search whose pages are being read
    int m_found = 0; // how many records match it
    QString m_emptyText;
    bool m_searching = false;
    bool m_searchAgain = false;
};

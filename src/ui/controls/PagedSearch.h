#pragma once

#include "dbCache/BaseDbCache.h"
#include "ui/controls/PagedAlphaGroupedList.h"

// A search field over a list that is read page by page. Typing searches at once; it ends with the records for
// the last text, however fast it was typed.
class PagedSearch : public QObject {
    Q_OBJECT
    Q_PROPERTY(PagedAlphaGroupedList *list READ listObject CONSTANT)
    Q_PROPERTY(QString text MEMBER m_text NOTIFY textChanged)
    Q_PROPERTY(QString prompt READ prompt CONSTANT)
    Q_PROPERTY(bool searching MEMBER m_searching NOTIFY searchingChanged)
    // The text in place of the rows: that there are none, or that they couldn't be read.
    Q_PROPERTY(QString emptyText MEMBER m_emptyText NOTIFY searchingChanged)

public:
    // The records to search, and how to count and read them. The term is the first word that was typed.
    struct Source {
        QString one, many; // what the user calls the records
        QString prompt;
        std::shared_ptr<BaseDbCache> cache; // used for nothing else
        std::function<void(const QString &term, SelectCallback<int>)> count;
        std::function<void(const QString &term, const PageStart &start, int limit,
                           SelectCallback<RecordList>)>
            page;
    };
    explicit PagedSearch(Source source);
    // Searches the names of a cache's records, without deleted ones.
    static Source namesIn(std::shared_ptr<BaseDbCache> cache, const StudioPtr &studio, const QString &one,
                          const QString &many, const SearchFilter &filter = {});

    const QString &prompt() const { return m_source.prompt; }

    // Counts the records that match and reads the first page. A read that still runs is cut short.
    Q_INVOKABLE void search();
    // Something was stored or deleted: reads again what is listed, and the list stays where it is scrolled.
    void refresh();

    PagedAlphaGroupedList list;
    QString wayToNew = QStringLiteral("with New"); // how the user gets the first record

signals:
    void textChanged();
    void searchingChanged();
    void began(); // a search
    void aboutToRefresh();
    void refreshed();

private:
    PagedAlphaGroupedList *listObject() { return &list; }
    void start();
    void readPage(int offset);
    void readFailed(int offset, const SqlError &error);
    void ended(const QString &emptyText);

    const Source m_source;
    QString m_text;
    QString m_term;  // of the search whose pages are being read
    int m_found = 0; // how many records match it
    QString m_emptyText;
    bool m_searching = false;
    bool m_searchAgain = false;
    bool m_refreshing = false;
};

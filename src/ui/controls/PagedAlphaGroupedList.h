#pragma once

#include "ui/controls/RecordRows.h"

#include <QSet>

// The rows of a list that is filled page by page: records under the letters that their names begin with. It
// never reads the database; whoever owns it counts the records, hands over the pages and is asked for the
// next one when the last row has come into view.
class PagedAlphaGroupedList : public RecordRows {
    Q_OBJECT
    Q_PROPERTY(bool isLoadingData READ isLoadingData NOTIFY isLoadingDataChanged)
    Q_PROPERTY(bool hasFailed MEMBER m_hasFailed NOTIFY isLoadingDataChanged) // a page wasn't read

public:
    using RecordRows::RecordRows;

    // Empties the list for a new result with so many records.
    void updateTotalItems(int count);
    void receiveResults(QList<RecordPtr> page);
    // The next page couldn't be read; it can be asked for again.
    void pageFailed() { setLoading(false, true); }

    void follow(const QByteArray &kind, int localID, int id) override;

    // The record behind which the next page begins.
    RecordPtr last() const { return record(rowCount() - 1); }
    int listed() const { return static_cast<int>(m_listed.size()); }
    bool isLoadingData() const { return m_isLoadingData; }

    // For the view: the last row can be seen.
    Q_INVOKABLE void lastRowShown();

    int limit = 25;

signals:
    void requestData(int offset, int pageSize);
    void isLoadingDataChanged();

private:
    void setLoading(bool loading, bool hasFailed = false);

    QSet<int> m_listed; // the IDs of the records in the list
    int m_totalItems = 0;
    bool m_mayGoOn = false; // the last page was full: records may have been added since they were counted
    QString m_lastHeader;
    bool m_isLoadingData = false;
    bool m_hasFailed = false;
};

#pragma once

#include "records/Record.h"

#include <QAbstractListModel>
#include <QSet>

#include <variant>

// A header row of a letter-grouped list.
struct SectionTitleLabel {
    QString label;
};

// The rows of a list that is filled page by page: records under the letters that their names begin with. It
// never reads the database; whoever owns it counts the records, hands over the pages and is asked for the
// next one when the last row has come into view.
class PagedAlphaGroupedList : public QAbstractListModel {
    Q_OBJECT
    Q_PROPERTY(bool isLoadingData READ isLoadingData NOTIFY isLoadingDataChanged)
    Q_PROPERTY(int count READ rowCount NOTIFY countChanged)

public:
    using QAbstractListModel::QAbstractListModel;

    // Starts a new result that will have so many records.
    void updateTotalItems(int count);
    void receiveResults(QList<RecordPtr> page);
    // The next page couldn't be read; it can be asked for again.
    void pageFailed() { setLoading(false); }

    bool isLoadingData() const { return m_isLoadingData; }
    // The record of a row; none for a header.
    RecordPtr record(int row) const;

    // For the view: the last row can be seen; a row was tapped.
    Q_INVOKABLE void lastRowShown();
    Q_INVOKABLE void tap(int row);

    int rowCount(const QModelIndex &parent = {}) const override {
        return parent.isValid() ? 0 : static_cast<int>(m_listData.size());
    }
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    int limit = 25;

signals:
    void requestData(int offset, int pageSize);
    void chosen(const RecordPtr &record);
    void isLoadingDataChanged();
    void countChanged();

private:
    enum Role { Label = Qt::UserRole, IsHeader, RecordID };
    using Row = std::variant<SectionTitleLabel, RecordPtr>;

    void setLoading(bool loading);

    std::vector<Row> m_listData;
    QSet<int> m_listed; // the IDs of the records in the list
    int m_totalItems = 0;
    QString m_lastHeader;
    bool m_isLoadingData = false;
};

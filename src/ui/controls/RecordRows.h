#pragma once

#include "records/Record.h"

#include <QAbstractListModel>

#include <functional>
#include <variant>

// A header row of a list.
struct SectionTitleLabel {
    QString label;
};

// The rows of a list on the screen: records, and headers between them. A tap on a record chooses it.
class RecordRows : public QAbstractListModel {
    Q_OBJECT
    Q_PROPERTY(int count READ rowCount NOTIFY countChanged)
    Q_PROPERTY(int heldRow MEMBER m_heldRow NOTIFY heldRowChanged)

public:
    using QAbstractListModel::QAbstractListModel;
    using Row = std::variant<SectionTitleLabel, RecordPtr>;

    void setRows(std::vector<Row> rows);
    void setRecords(const QList<RecordPtr> &records);
    // The same list after a change. Rows that stay keep their place on the screen.
    void updateRecords(const QList<RecordPtr> &records);
    void append(std::vector<Row> rows);
    // The record of a row; none for a header.
    RecordPtr record(int row) const;

    // A record has the service's ID now.
    virtual void follow(const QByteArray &kind, int localID, int id);

    // The text of a record's row; its name unless the owner says something else.
    std::function<QString(const Record &)> labelFunction = &Record::listName;
    // What the slots of the row find in `fields`; all fields of the record unless the owner says something
    // else.
    std::function<QVariantMap(const Record &)> fieldsFunction;

    // For the view. A row can be tapped, or held for a while.
    Q_INVOKABLE void tap(int row);
    Q_INVOKABLE void hold(int row);
    // The box in front of a row was tapped: its record is `selected` or no longer.
    Q_INVOKABLE void tick(int row);
    // The header under which a row stands.
    Q_INVOKABLE QString headerAbove(int row) const;

    int rowCount(const QModelIndex &parent = {}) const override {
        return parent.isValid() ? 0 : static_cast<int>(m_rows.size());
    }
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void chosen(const RecordPtr &record);
    void held(const RecordPtr &record, int row);
    void countChanged();
    void heldRowChanged();

protected:
    // The row that stands out while a menu for it is open.
    void setHeldRow(int row);

private:
    enum Role { Label = Qt::UserRole, IsHeader, RecordID, IsTicked, Fields };

    std::vector<Row> m_rows;
    int m_heldRow = -1;
};

#pragma once

#include "dbCache/SelectCallback.h"
#include "platform/text/Names.h"
#include "records/Record.h"

#include <QAbstractListModel>

#include <algorithm>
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
    // The text shown when there are no rows, or when they couldn't be read.
    Q_PROPERTY(QString note READ note NOTIFY countChanged)
    Q_PROPERTY(bool reading MEMBER m_reading NOTIFY countChanged)
    Q_PROPERTY(int heldRow MEMBER m_heldRow NOTIFY heldRowChanged)

public:
    using QAbstractListModel::QAbstractListModel;
    using Row = std::variant<SectionTitleLabel, RecordPtr>;

    // Replaces all rows. `none` is the text shown when there are no rows; leave it out while they are still
    // to come.
    void setRows(std::vector<Row> rows, const QString &none = {});
    void setRecords(const QList<RecordPtr> &records, const QString &none = {});
    // The callbacks for a read of the whole list, which then shows the records or the fault. `many` is what
    // the user calls the records.
    template <class R>
    SelectCallback<QList<std::shared_ptr<R>>> shown(const QString &many, const QString &none) {
        const auto show = [=, this](const QList<std::shared_ptr<R>> &records) {
            ended(none, {});
            updateRecords({records.begin(), records.end()});
        };
        m_reading = true;
        emit countChanged();
        return {this, show, [=, this](const SqlError &error) { readFailed(many, error); }};
    }
    // The same, in the order of the names.
    template <class R>
    SelectCallback<QList<std::shared_ptr<R>>> shownByName(const QString &many, const QString &none) {
        using Records = QList<std::shared_ptr<R>>;
        return shown<R>(many, none).template from<Records>([](Records records) {
            std::ranges::stable_sort(records, names::before, &Record::listName);
            return records;
        });
    }
    // Shows the fault above the old rows.
    void readFailed(const QString &many, const SqlError &error);
    QString note() const { return m_rows.empty() && m_trouble.isEmpty() ? m_none : m_trouble; }
    // Shows the same list after a change. Rows that stay keep their place on the screen.
    void updateRows(std::vector<Row> rows);
    void updateRecords(const QList<RecordPtr> &records) { updateRows({records.begin(), records.end()}); }
    void append(std::vector<Row> rows);
    // Replaces as many rows from `first` on, so that nothing moves on the screen.
    void overwrite(int first, std::vector<Row> rows);
    // Keeps only the first rows, so many.
    void cut(int count);
    // The record of a row; none for a header.
    RecordPtr record(int row) const;

    // Replaces a record's local ID by the one that the service has given.
    virtual void follow(const QByteArray &kind, int localID, int id);

    // The text of a record's row; its name unless the owner says something else.
    std::function<QString(const Record &)> labelFunction = &Record::listName;
    // The values that the row's slots find in `fields`; all fields of the record unless the owner says
    // something else.
    std::function<QVariantMap(const Record &)> fieldsFunction;

    // For the view. A row can be tapped, or held for a while.
    Q_INVOKABLE void tap(int row);
    Q_INVOKABLE void hold(int row);
    // Whether holding a row opens a menu. Else it is a slow tap.
    Q_INVOKABLE virtual bool hasMenu() const { return false; }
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
    void ended(const QString &none, const QString &trouble);

private:
    enum Role { Label = Qt::UserRole, IsHeader, RecordID, IsTicked, Fields };

    std::vector<Row> m_rows;
    QString m_none, m_trouble;
    bool m_reading = false;
    int m_heldRow = -1;
};

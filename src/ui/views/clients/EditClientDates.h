#pragma once

#include "ui/views/clients/ClientScreen.h"

#include <QVariantList>

#include <vector>

class DateTypeDbCache;
struct DateType;
struct UserDate;

// The form of a client's dates: a row for each kind of date, and one for each further date of that kind.
class EditClientDates : public ClientScreen {
    Q_OBJECT
    Q_PROPERTY(QVariantList rows READ rows NOTIFY rowsChanged)
    // Saving without the kinds would delete all dates.
    Q_PROPERTY(bool canSave MEMBER m_canSave NOTIFY rowsChanged)
    Q_PROPERTY(QString emptyText MEMBER m_emptyText NOTIFY rowsChanged)

public:
    EditClientDates(SVNClients &container, const UserPtr &user);
    ~EditClientDates() override;

    QString qml() const override { return QStringLiteral("views/clients/EditClientDates.qml"); }
    QString title() const override { return QStringLiteral("Manage Dates"); }
    // Maps of "name", "ticked" and "date".
    QVariantList rows() const;

    Q_INVOKABLE void tick(int row);
    Q_INVOKABLE void pickDate(int row);
    Q_INVOKABLE void save();

signals:
    void rowsChanged();

private:
    struct Row {
        std::shared_ptr<DateType> type;
        std::shared_ptr<UserDate> stored; // none for a date that the client doesn't have yet
        bool selectedB = false;
        qint64 epochTime = 0; // 0: no date has been chosen
    };
    void buildRows(const QList<std::shared_ptr<DateType>> &types);

    const std::unique_ptr<DateTypeDbCache> m_types;
    std::vector<Row> m_rows;
    bool m_canSave = false;
    QString m_emptyText;
};

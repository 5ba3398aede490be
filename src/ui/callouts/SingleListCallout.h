#pragma once

#include "ui/callouts/ListCallout.h"

// Asks for one of the records that the opener hands over, or for none.
class SingleListCallout : public ListCallout {
    Q_OBJECT
    Q_PROPERTY(int chosenID READ chosenID CONSTANT)

public:
    SingleListCallout(const QString &title, SelectCallback<QList<RecordPtr>> committed)
        : ListCallout(title, std::move(committed)) {
        connect(&rows, &RecordRows::chosen, this, [this](const RecordPtr &record) { commit({record}); });
    }

    QString qml() const override { return QStringLiteral("callouts/SingleListCallout.qml"); }

    // The ID of the record that is chosen already, or 0.
    int chosenID() const {
        for (int row = 0; row < rows.rowCount(); ++row)
            if (rows.record(row)->selected)
                return rows.record(row)->getID();
        return 0;
    }

    Q_INVOKABLE void clear() { commit({}); }
};

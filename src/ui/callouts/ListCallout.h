#pragma once

#include "ui/callouts/Callout.h"
#include "ui/controls/RecordRows.h"

// Asks for some of the records that the opener hands over. It marks them as `selected` and answers with
// those very records. Records that were chosen before but aren't offered stay in the answer.
class ListCallout : public CalloutFor<QList<RecordPtr>> {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)

public:
    ListCallout(const QString &title, SelectCallback<QList<RecordPtr>> committed)
        : CalloutFor(std::move(committed))
        , m_title(title) {}

    QString qml() const override { return QStringLiteral("callouts/ListCallout.qml"); }
    QString title() const override { return m_title; }

    // The records to choose from, and those that are chosen already, which may be other copies. The records
    // stand in falling order of their names; people, who have no `name`, as they come.
    template <class R>
    void show(const QList<std::shared_ptr<R>> &listAC,
              const QList<std::shared_ptr<R>> &selectedItemsAC = {}) {
        show(QList<RecordPtr>(listAC.begin(), listAC.end()),
             QList<RecordPtr>(selectedItemsAC.begin(), selectedItemsAC.end()));
    }
    void show(QList<RecordPtr> listAC, const QList<RecordPtr> &selectedItemsAC);

    Q_INVOKABLE void ok();

protected:
    RecordRows rows;

private:
    RecordRows *rowsObject() { return &rows; }

    const QString m_title;
    QList<RecordPtr> m_notOffered;
};

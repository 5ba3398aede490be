#pragma once

#include "ui/controls/RecordRows.h"
#include "ui/navigation/View.h"

class DetailBookkeepingView;
class Shell;

// The list of the studio's accounts.
class ViewAccounts : public View {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)
    Q_PROPERTY(int chosenID MEMBER m_chosenID NOTIFY chosenIDChanged)

public:
    ViewAccounts(Shell &shell, DetailBookkeepingView &container);

    QString qml() const override { return QStringLiteral("views/books/ViewAccounts.qml"); }
    QString title() const override { return QStringLiteral("Accounts"); }

    // The chosen one, or none.
    QList<int> getSelectedAccounts() const { return m_chosenID == 0 ? QList<int>() : QList<int>{m_chosenID}; }

signals:
    void chosenIDChanged();

protected:
    void uncovered(const RecordPtr &) override { read(); }

private:
    RecordRows *rowsObject() { return &m_rows; }
    void read();

    Shell &m_shell;
    RecordRows m_rows;
    int m_chosenID = 0;
};

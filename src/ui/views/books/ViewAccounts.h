#pragma once

#include "ui/controls/RecordRows.h"
#include "ui/navigation/View.h"

class DetailBookkeepingView;
class Shell;

// The list of the studio's accounts.
class ViewAccounts : public View {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)
    Q_PROPERTY(int chosenID READ chosenID NOTIFY chosenChanged)
    Q_PROPERTY(bool choosesAll READ choosesAll NOTIFY chosenChanged)

public:
    ViewAccounts(Shell &shell, DetailBookkeepingView &container);

    QString qml() const override { return QStringLiteral("views/books/ViewAccounts.qml"); }
    QString title() const override { return QStringLiteral("Accounts"); }

    // The ID of the chosen account; an empty list stands for all accounts.
    QList<int> getSelectedAccounts() const { return m_chosen ? QList<int>{chosenID()} : QList<int>(); }
    QString chosenName() const { return m_chosen ? m_chosen->listName() : QStringLiteral("All accounts"); }
    bool choosesAll() const { return m_hasChoice && !m_chosen; }
    bool hasChoice() const { return m_hasChoice; }

    // The entries of all accounts, and those that are in none.
    Q_INVOKABLE void chooseAll() { choose(nullptr); }

signals:
    void chosenChanged();

protected:
    void read() override;

private:
    RecordRows *rowsObject() { return &m_rows; }
    void choose(const RecordPtr &account);
    int chosenID() const { return m_chosen ? m_chosen->getID() : 0; }

    Shell &m_shell;
    DetailBookkeepingView &m_container;
    RecordRows m_rows;
    RecordPtr m_chosen;
    bool m_hasChoice = false;
};

#pragma once

#include "ui/controls/ContextableList.h"
#include "ui/views/clients/ClientScreen.h"

// The people to whom a client is related.
class EditClientRelations : public ClientScreen {
    Q_OBJECT
    Q_PROPERTY(RecordRows *rows READ rowsObject CONSTANT)

public:
    EditClientRelations(SVNClients &container, const UserPtr &user);

    QString qml() const override { return QStringLiteral("views/clients/EditClientRelations.qml"); }
    QString title() const override { return QStringLiteral("Manage Relations"); }
    bool isEdited() const override { return false; } // each change is stored at once

    // Leaves the screen and hands back the client, which may have been changed meanwhile.
    Q_INVOKABLE void leave();
    Q_INVOKABLE void createNew();

protected:
    void uncovered(const RecordPtr &handedBack) override;

private:
    RecordRows *rowsObject() { return &m_rows; }
    void buildRows();
    void edit(const RecordPtr &relation);
    void remove(const RecordPtr &relation);

    ContextableList m_rows;
};

#pragma once

#include "ui/callouts/Callout.h"
#include "ui/views/sales/OpenInvoice.h"

#include <QVariantMap>

class Shell;

// Sets who the open sale is for, who worked on it, and its note. Each choice holds at once.
class InvoiceOptionsCallout : public Callout {
    Q_OBJECT
    Q_PROPERTY(QVariantMap options READ options NOTIFY changed)

public:
    InvoiceOptionsCallout(Shell &shell, OpenInvoicePtr sale);

    QString qml() const override { return QStringLiteral("callouts/sales/InvoiceOptionsCallout.qml"); }
    QString title() const override { return QStringLiteral("Options"); }
    // The texts of "client", "employees" and "note".
    QVariantMap options() const;

    // The client can be chosen without the other options, too.
    static void selectClient(Shell &shell, const OpenInvoicePtr &sale);
    Q_INVOKABLE void selectClient() { selectClient(m_shell, m_sale); }
    Q_INVOKABLE void selectEmployees();
    Q_INVOKABLE void editNote();

signals:
    void changed();

private:
    // Employees who have left the studio come with their IDs and without names.
    QList<std::shared_ptr<User>> selectedEmployees() const;

    Shell &m_shell;
    const OpenInvoicePtr m_sale;
};

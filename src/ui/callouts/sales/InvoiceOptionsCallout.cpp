/*
 * Reads the client, employees and note from the open sale and lets the user change each in a
 * callout of its own. Employees and note are written into the invoice and followed by
 * calculateTotal(); the client goes through setClient(). The screen reads options() again when the
 * sale emits changed().
 */
#include "ui/callouts/sales/InvoiceOptionsCallout.h"

#include "app/KestrowMobilePOS.h"
#include "records/Named.h"
#include "ui/Shell.h"
#include "ui/callouts/ClientStepperCallout.h"
#include "ui/callouts/ListCallout.h"
#include "ui/callouts/NotesCallout.h"

InvoiceOptionsCallout::InvoiceOptionsCallout(Shell &shell, OpenInvoicePtr sale)
    : m_shell(shell)
    , m_sale(std::move(sale)) {
    connect(m_sale.get(), &OpenInvoice::changed, this, &InvoiceOptionsCallout::changed);
}

QVariantMap InvoiceOptionsCallout::options() const {
    return {{"client", m_sale->clientName()},
            {"employees", namesOf(selectedEmployees())},
            {"note", m_sale->invoice->note}};
}

void InvoiceOptionsCallout::selectClient(Shell &shell, const OpenInvoicePtr &sale) {
    // The sale itself is the object that asks, as there may be no options callout here. The plain
    // pointer will do, since the answer comes only while the sale exists.
    const auto chosen = [sale = sale.get()](const UserPtr &client) { sale->setClient(client); };
    shell.callouts.push(std::make_unique<ClientStepperCallout>(shell.application,
                                                               SelectCallback<UserPtr>{sale.get(), chosen}));
}

QList<UserPtr> InvoiceOptionsCallout::selectedEmployees() const {
    const QList<UserPtr> &employees = m_shell.application.lists.employees;
    QList<UserPtr> selected;
    for (const int id : m_sale->invoice->employees) {
        const auto known = std::ranges::find(employees, id, &User::userID);
        if (known == employees.end())
            selected.emplaceBack(std::make_shared<User>())->userID = id;
        else
            selected.append(*known);
    }
    return selected;
}

void InvoiceOptionsCallout::selectEmployees() {
    const auto chosen = [this](const QList<RecordPtr> &employees) {
        // The answer is the complete selection, so it replaces the old IDs; with nothing ticked
        // and nobody unknown, the list ends up empty.
        m_sale->invoice->employees.clear();
        for (const RecordPtr &employee : employees)
            m_sale->invoice->employees.append(employee->getID());
        m_sale->calculateTotal();
    };
    auto callout = std::make_unique<ListCallout>(QStringLiteral("Employees"),
                                                 SelectCallback<QList<RecordPtr>>{this, chosen});
    callout->show(m_shell.application.lists.employees, selectedEmployees());
    m_shell.callouts.push(std::move(callout));
}

void InvoiceOptionsCallout::editNote() {
    const auto written = [this](const QString &note) {
        m_sale->invoice->note = note;
        m_sale->calculateTotal();
    };
    auto callout = std::make_unique<NotesCallout>(SelectCallback<QString>{this, written});
    callout->init(m_sale->invoice->note);
    m_shell.callouts.push(std::move(callout));
}

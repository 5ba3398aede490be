#include "ui/callouts/sales/InvoiceOptionsCallout.h"

#include "app/KestrowMobilePOS.h"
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
    QStringList employees;
    for (const UserPtr &employee : selectedEmployees())
        employees.append(OpenInvoice::nameOf(*employee));
    return {{"client", m_sale->clientName()},
            {"employees", employees.join(QLatin1String(", "))},
            {"note", m_sale->invoice->note}};
}

void InvoiceOptionsCallout::selectClient(Shell &shell, const OpenInvoicePtr &sale) {
    const auto chosen = [sale = sale.get()](const UserPtr &client) {
        sale->invoice->customer = client;
        sale->invoice->customerName = OpenInvoice::nameOf(*client);
        sale->calculateTotal();
    };
    shell.callouts.push(std::make_unique<ClientStepperCallout>(shell.application,
                                                               SelectCallback<UserPtr>{sale.get(), chosen}));
}

QList<UserPtr> InvoiceOptionsCallout::selectedEmployees() const {
    QList<UserPtr> selected;
    for (const int id : m_sale->invoice->employees)
        for (const UserPtr &employee : m_shell.application.lists.employees)
            if (employee->userID == id)
                selected.append(employee);
    return selected;
}

void InvoiceOptionsCallout::selectEmployees() {
    const auto chosen = [this](const QList<RecordPtr> &employees) {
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

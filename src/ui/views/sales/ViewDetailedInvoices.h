#pragma once

#include "records/financial/Invoice.h"
#include "ui/Saving.h"
#include "ui/callouts/SelectTimeframe.h"
#include "ui/controls/ContextableList.h"
#include "ui/navigation/View.h"
#include "ui/views/sales/SaleKind.h"

#include <array>
#include <optional>

// The invoices or the estimates of a time frame, the latest first. The list remembers the frame, and reads
// again whenever it can be seen again.
class ViewDetailedInvoices : public View {
    Q_OBJECT
    Q_PROPERTY(RecordRows *invoices READ invoices CONSTANT)
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)
    Q_PROPERTY(QString currentTimeFrame READ currentTimeFrame NOTIFY changed)
    Q_PROPERTY(bool loading MEMBER m_loading NOTIFY changed)
    Q_PROPERTY(QString loadingText READ loadingText CONSTANT)
    Q_PROPERTY(QString newText READ newText CONSTANT)
    Q_PROPERTY(QString emptyText MEMBER m_emptyText NOTIFY changed)

public:
    ViewDetailedInvoices(Shell &shell, const SaleKind &kind);

    QString qml() const override { return QStringLiteral("views/sales/ViewDetailedInvoices.qml"); }
    const QString &currentTimeFrame() const { return m_frame.name; }
    const QString &loadingText() const { return m_kind.loadingText; }
    const QString &newText() const { return m_kind.newTitle; }

    // Reads the time frame, over the rows that are there.
    void getData();
    Q_INVOKABLE void selectTimeframe();
    Q_INVOKABLE void createNew() { edit(0); }

signals:
    void changed();

protected:
    void read() override;

private:
    RecordRows *invoices() { return &m_invoices; }
    Saving *savingObject() { return &m_saving; }
    QVariantMap fieldsOf(const Invoice &invoice) const;
    void readPages(qint64 to, int offset);
    void receivePages(const QList<InvoicePtr> &page);
    void ended(const QString &emptyText);
    void edit(int invoiceID);
    void remove(int invoiceID);

    Shell &m_shell;
    const SaleKind &m_kind;
    ContextableList m_invoices;
    Saving m_saving;
    ChosenTimeframe m_frame;
    std::unique_ptr<QObject> m_reader; // gets the current read's answers; a new read replaces it
    int m_rowsRead = 0;                // by the current read
    std::array<std::optional<QList<InvoicePtr>>, 2> m_pages; // of the current read
    bool m_loading = false;                                  // until the first rows are there
    QString m_emptyText;
};

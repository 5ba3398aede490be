/*
 * Fills a temporary copy of the seed database with generated invoices, then times reading them
 * into records and calculating their balances. Sales turns the asynchronous connection into plain
 * calls: it starts a statement, then runs its event loop until the callback has the answer. The
 * totalling side reads once before its timing starts, while the reading side queries the same
 * database again in each pass.
 */
#include "platform/sql/SqlConnection.h"
#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"

#include <QEventLoop>
#include <QFile>
#include <QTemporaryDir>

#include <benchmark/benchmark.h>

// Lists total every invoice that they show. That must not take longer than it took to read them.

namespace {

// A year of a busy studio: 1000 invoices of 20 lines, with taxes and discounts of every kind.
class Sales {
public:
    Sales() {
        const QString path = m_folder.filePath(QStringLiteral("Kestrow.s3db"));
        QFile::copy(QStringLiteral(KESTROW_SEED), path);
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner);
        m_connection->open(path, [this](const SqlAnswer &) { m_loop.quit(); });
        m_loop.exec();
        // Invoice 17, for example, gets a discount of 2 in 'currency', 17.5 for shipping and a 1
        // in PiggyFirstSecond.
        run("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 1000) "
            "INSERT INTO tblinvoices (InvoiceID, InvoiceNumber, StudioID, CustomerID, OrderDate, "
            "InvoiceDiscount, "
            "InvoiceDiscountType, InvoiceShipping, InvoiceNote, FirstTaxName, FirstTaxValue, SecondTaxName, "
            "SecondTaxValue, PiggyFirstSecond) SELECT i, 1000 + i, 'north', i % 300, 1372930205000 + i, i % "
            "15, "
            "CASE i % 3 WHEN 0 THEN 'percentage' WHEN 1 THEN 'percentageLine' ELSE 'currency' END, i % 20 + "
            "0.5, "
            "'Call before delivery', 'State', 8.25, 'City', 1.5, i % 2 FROM n");
        run("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 20000) "
            "INSERT INTO jtblinvoiceproduct (InvoiceProductID, InvoiceID, ProductID, Quantity, ProductName, "
            "ProductDescription, ProductPrice, ProductCost, ProductTaxStatus, InvoiceOrder, DiscountAmount, "
            "DiscountType, DiscountApplied) SELECT i, (i + 19) / 20, i % 80, i % 4 + 1, 'Print ' || i % 80, "
            "'Matt paper, mounted', i * 7919 % 50000 / 100.0, i % 50, i % 5 = 0, i % 20, i % 3 * 5, i % 7 = "
            "0, "
            "i % 3 FROM n");
    }

    QList<InvoicePtr> read() {
        const QList<InvoicePtr> invoices = recordsOf<Invoice>(run("SELECT * FROM tblinvoices").rows.get());
        const SqlAnswer lines = run("SELECT * FROM jtblinvoiceproduct ORDER BY InvoiceID, InvoiceOrder");
        // The place in the list stands for the ID: invoice 1 is at 0. This relies on IDs that run
        // from 1 without gaps, in order.
        for (const InvoiceProductPtr &line : recordsOf<InvoiceProduct>(lines.rows.get()))
            invoices[line->invoiceID - 1]->products.append(line);
        return invoices;
    }

private:
    SqlAnswer run(const char *text) {
        SqlSession session(m_connection);
        SqlAnswer answer;
        // The callback writes into this frame, which stays alive because the loop below doesn't
        // return before quit().
        session.run(QString::fromLatin1(text), {}, {}, [&](const SqlAnswer &given) {
            answer = given;
            m_loop.quit();
        });
        m_loop.exec();
        if (answer.error)
            qFatal("%s", qPrintable(answer.error.toString()));
        return answer;
    }

    // Declared first, so destroyed last: the folder goes after this object has let go of its
    // connection.
    QTemporaryDir m_folder;
    QEventLoop m_loop;
    std::shared_ptr<SqlConnection> m_connection = std::make_shared<SqlConnection>();
};

void total(benchmark::State &state) {
    // The temporary Sales is gone after this line; just the records are left to be totalled.
    const QList<InvoicePtr> invoices = Sales().read();
    for (auto _ : state)
        for (const InvoicePtr &invoice : invoices)
            benchmark::DoNotOptimize(invoice->calcBalance());
}

void read(benchmark::State &state) {
    Sales sales;
    for (auto _ : state)
        benchmark::DoNotOptimize(sales.read());
}

} // namespace

BENCHMARK(total)
    ->Name("1000 invoices (less than once)/totalling")
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);
// Wall time counts what is spent waiting in the event loop, which the thread's CPU time would
// leave out.
BENCHMARK(read)->Name("1000 invoices (less than once)/reading")->UseRealTime()->Unit(benchmark::kMillisecond);

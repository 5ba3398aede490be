/*
 * Fills in the words, titles and file names by which the shared sales screens tell invoices from
 * estimates. Both objects are built at program start, so initialisers of globals in other source
 * files can't rely on them.
 */
#include "ui/views/sales/SaleKind.h"

// A field that is left out here would silently be empty, so a new one needs a value in both
// objects. The %1 in numberTitle stays open for the number.
const SaleKind SaleKind::Invoices{
    .isEstimate = false,
    .one = QStringLiteral("invoice"),
    .many = QStringLiteral("invoices"),
    .loadingText = QStringLiteral("Loading Invoices"),
    .timeframeFile = QStringLiteral("SaveInvoiceTime"),
    .editItem = QStringLiteral("Edit Invoice"),
    .deleteItem = QStringLiteral("Delete Invoice"),
    .newTitle = QStringLiteral("New Invoice"),
    .numberTitle = QStringLiteral("Invoice # %1"),
    .missingClient = QStringLiteral("Please select a client for this invoice."),
    .pageView = QStringLiteral("createInvoice"),
};

const SaleKind SaleKind::Estimates{
    .isEstimate = true,
    .one = QStringLiteral("estimate"),
    .many = QStringLiteral("estimates"),
    .loadingText = QStringLiteral("Loading Estiamtes"),
    .timeframeFile = QStringLiteral("SaveEstimateTime"),
    .editItem = QStringLiteral("Edit Estimate"),
    .deleteItem = QStringLiteral("Delete Estimate"),
    .newTitle = QStringLiteral("New Estimate"),
    .numberTitle = QStringLiteral("Estimate # %1"),
    .missingClient = QStringLiteral("Please select a client for this estimate."),
    .pageView = QStringLiteral("createEstimate"),
};

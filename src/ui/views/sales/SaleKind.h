#pragma once

#include <QString>

// The differences between invoices and estimates, which have the same screens.
struct SaleKind {
    static const SaleKind Invoices;  // ViewInvoices, with the editor ViewNewInvoice
    static const SaleKind Estimates; // ViewEstimates, with the editor ViewNewEstimate

    bool isEstimate;
    QString one; // what the user calls it
    QString many;
    QString loadingText;
    QString timeframeFile; // where the list remembers its time frame
    QString editItem;      // in the menu of the list
    QString deleteItem;
    QString newTitle;
    QString numberTitle;
    QString missingClient;
    QString pageView;
};

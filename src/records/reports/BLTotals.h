#pragma once

#include "records/Record.h"

// The totals of a bottom-line report, and what they are made of.
struct BLTotals {
    void removeAll() { sales = outstanding = payments = refunds = {}; }
    void refresh() {}

    double totalSales = 0;
    double totalOutstanding = 0;
    double totalPayments = 0;
    double totalRefunds = 0;
    QList<RecordPtr> sales;
    QList<RecordPtr> outstanding;
    QList<RecordPtr> payments;
    QList<RecordPtr> refunds;
};

#pragma once

#include "records/Record.h"

// A named set of taxes to choose from for an invoice. It lives on the device only.
struct TaxProfile : RecordOf<TaxProfile> {
    static const RecordTable &describe();

    int localID = 0;
    int taxProfileID = 0;
    QString name;
    QString description;
    QString firstTaxName;
    double firstTaxValue = 0; // in percent, as are the other two
    QString secondTaxName;
    double secondTaxValue = 0;
    QString thirdTaxName;
    double thirdTaxValue = 0;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
    int error = 0;
};

using TaxProfilePtr = std::shared_ptr<TaxProfile>;

// Copies the names and rates of the taxes between two kinds of record.
template <class From, class To>
void copyTaxes(const From &from, To &to) {
    to.firstTaxName = from.firstTaxName;
    to.firstTaxValue = from.firstTaxValue;
    to.secondTaxName = from.secondTaxName;
    to.secondTaxValue = from.secondTaxValue;
    to.thirdTaxName = from.thirdTaxName;
    to.thirdTaxValue = from.thirdTaxValue;
}

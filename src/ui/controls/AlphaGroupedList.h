#pragma once

#include "records/products/ProductListProduct.h"
#include "ui/controls/RecordRows.h"

// All items of one price list at once, under the first letters of their products' names.
class AlphaGroupedList : public RecordRows {
    Q_OBJECT

public:
    using RecordRows::RecordRows;

    // Sorts the items and shows them, or `none` when there are none. The rows are a list of their own:
    // `listData` never holds a header.
    void refresh(const QString &none = {});

    QList<ProductListProductPtr> listData;
    QByteArray headerField = "name"; // the field to sort by
    bool headerFieldIsNumeric = false;
};

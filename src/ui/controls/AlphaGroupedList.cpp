/*
 * Sorts listData in place by headerField, then builds the rows with a header wherever a product's
 * name leaves the current letter. The letters come from the product's name whatever the sort field
 * is, so another field can bring the same letter up more than once.
 */
#include "ui/controls/AlphaGroupedList.h"

#include "platform/text/Names.h"
#include "records/RecordTable.h"
#include "records/products/Product.h"

void AlphaGroupedList::refresh(const QString &none) {
    const auto key = [this](const ProductListProductPtr &item) {
        const Field *field = item->table().field(headerField);
        // Items without the field get equal, empty keys, and the stable sort keeps their order.
        return field ? columnValue(*item, *field).toText() : QString();
    };
    std::ranges::stable_sort(
        listData,
        [&](const QString &a, const QString &b) {
            return headerFieldIsNumeric ? a.toDouble() < b.toDouble() : names::compare(a, b) < 0;
        },
        key);

    std::vector<Row> rows;
    QString letter;
    for (const ProductListProductPtr &item : listData) {
        if (!names::standsUnder(letter, item->product->name)) {
            letter = names::initial(item->product->name);
            rows.emplace_back(SectionTitleLabel{letter});
        }
        rows.emplace_back(item);
    }
    setRows(std::move(rows), none);
}

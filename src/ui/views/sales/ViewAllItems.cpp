/*
 * Finds products by name and shows them, or one of the studio's price lists, as rows that add
 * themselves to the sale when tapped. search() reads the matching products, populateData() turns
 * them into the catalogue list and then reads the price lists, and showPriceList() puts the chosen
 * list on screen. Only one product search runs at a time, and searchEnded() has to follow each
 * one, whether it succeeded or failed.
 */
#include "ui/views/sales/ViewAllItems.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/products/ProductListDbCache.h"
#include "records/Named.h"
#include "records/products/ProductListProduct.h"

namespace {

// Translates the two stored types that users know by another name: "Photo" reads "Product" and
// "Session" reads "Service". Other types, such as "Package", are shown as they are.
QString kindOf(const Product &product) {
    if (product.type == QLatin1String("Photo"))
        return QStringLiteral("Product");
    return product.type == QLatin1String("Session") ? QStringLiteral("Service") : product.type;
}

} // namespace

// The cache is built from m_sale, because the parameter has been moved from by then. That needs
// m_sale to be declared before m_cache.
ViewAllItems::ViewAllItems(OpenInvoicePtr sale)
    : m_sale(std::move(sale))
    , m_cache(std::make_unique<ProductListDbCache>(m_sale->application.dbConn, m_sale->application.studio,
                                                   nullptr, nullptr, m_sale->application.isDebug)) {
    m_allItems->name = QStringLiteral("All Products, Services, and Packages");
    m_items.labelFunction = [this](const Record &record) {
        return formatProduct(static_cast<const ProductListProduct &>(record));
    };
    m_items.fieldsFunction = [this](const Record &record) {
        const auto &item = static_cast<const ProductListProduct &>(record);
        return QVariantMap{{"name", item.product->name},
                           {"kind", kindOf(*item.product)},
                           {"price", m_sale->money(item.price)}};
    };
    connect(&m_items, &RecordRows::chosen, this, [this](const RecordPtr &tapped) {
        m_sale->addItemToInvoice(static_cast<const ProductListProduct &>(*tapped));
    });
    search();
}

// Defined here, where ProductListDbCache is a complete type: the header only declares it, and the
// unique_ptr has to delete it.
ViewAllItems::~ViewAllItems() = default;

QString ViewAllItems::formatProduct(const ProductListProduct &item) const {
    return kindOf(*item.product) + QLatin1String(": ") + item.product->name + u' ' +
           m_sale->money(item.price);
}

void ViewAllItems::search() {
    if (m_searching) {
        // Further calls only set this flag. Three letters typed during a search lead to one more
        // search, with the latest text.
        m_searchAgain = true;
        return;
    }
    const KestrowMobilePOS &application = m_sale->application;
    // Returns before m_searching is set, so a later call can still start a search.
    if (!application.productDbCache)
        return;
    m_searching = true;
    const auto failed = [this](const SqlError &error) {
        m_items.readFailed(QStringLiteral("items"), error);
        searchEnded();
    };
    application.productDbCache->findByName(
        application.studio, m_text.section(u' ', 0, 0),
        {this, [this](const QList<ProductPtr> &products) { populateData(products); }, failed},
        ProductDbCache::ofTypes(
            {QStringLiteral("Photo"), QStringLiteral("Session"), QStringLiteral("Package")}));
}

void ViewAllItems::populateData(const QList<ProductPtr> &products) {
    m_allItems->products.clear();
    for (const ProductPtr &product : products)
        m_allItems->products.emplaceBack(std::make_shared<ProductListProduct>())->importFromProduct(product);
    // A new search returns to the catalogue, since the typed text doesn't filter the price lists.
    showPriceList(0);
    const KestrowMobilePOS &application = m_sale->application;
    const auto read = [this](const QList<ProductListPtr> &lists) {
        m_stored = lists;
        // The new lists may be fewer: with list 3 chosen and only 2 left, the index would point
        // past the end.
        if (m_priceList > m_stored.size())
            showPriceList(0);
        emit priceListsChanged();
    };
    const auto failed = [this](const SqlError &error) {
        m_items.readFailed(QStringLiteral("price lists"), error);
    };
    m_cache->getData(application.studio, {this, read, failed});
    searchEnded();
}

void ViewAllItems::searchEnded() {
    // Cleared before search() is called, which would otherwise only ask for yet another search.
    m_searching = false;
    if (std::exchange(m_searchAgain, false))
        search();
}

QStringList ViewAllItems::priceLists() const {
    QStringList names{m_allItems->name};
    for (const ProductListPtr &list : m_stored)
        names.append(list->name);
    return names;
}

void ViewAllItems::setPriceList(int priceList) {
    // Each showPriceList() emits priceListsChanged, so a control that answers by writing the same
    // index back stops here.
    if (priceList != m_priceList)
        showPriceList(priceList);
}

void ViewAllItems::showPriceList(int priceList) {
    m_priceList = priceList;
    // Index 0 is the catalogue and the stored lists follow, so 2 means m_stored.at(1). The index
    // must not exceed the number of stored lists.
    const ProductListPtr &chosen = priceList == 0 ? m_allItems : m_stored.at(priceList - 1);
    for (const ProductListProductPtr &item : chosen->products)
        item->name = item->product->name; // what the items are sorted by
    m_items.listData = named(chosen->products);
    const QString term = m_text.section(u' ', 0, 0);
    m_items.refresh(priceList > 0 ? QStringLiteral("This price list has no items.")
                    : term.isEmpty()
                        ? QStringLiteral("No products, services or packages yet. Create them in Setup.")
                        : QStringLiteral("Nothing with “%1” in the name.").arg(term));
    emit priceListsChanged();
}

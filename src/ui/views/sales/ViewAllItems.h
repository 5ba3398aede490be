#pragma once

#include "records/products/ProductList.h"
#include "ui/controls/AlphaGroupedList.h"
#include "ui/navigation/View.h"
#include "ui/views/sales/OpenInvoice.h"

#include <QStringList>

class ProductListDbCache;
struct Product;

// The items that can be sold: those of the whole catalogue or of one price list. A tap adds one to the open
// sale.
class ViewAllItems : public View {
    Q_OBJECT
    Q_PROPERTY(OpenInvoice *sale READ sale CONSTANT)
    Q_PROPERTY(RecordRows *items READ items CONSTANT)
    Q_PROPERTY(QString text MEMBER m_text NOTIFY textChanged)
    Q_PROPERTY(QStringList priceLists READ priceLists NOTIFY priceListsChanged)
    Q_PROPERTY(int priceList READ priceList WRITE setPriceList NOTIFY priceListsChanged)

public:
    explicit ViewAllItems(OpenInvoicePtr sale);
    ~ViewAllItems() override;

    QString qml() const override { return QStringLiteral("views/sales/ViewAllItems.qml"); }
    QStringList priceLists() const;
    int priceList() const { return m_priceList; }
    void setPriceList(int priceList);

    // Shows the catalogue's items whose names contain the first typed word. A call during a search starts
    // another one afterwards.
    Q_INVOKABLE void search();

signals:
    void textChanged();
    void priceListsChanged();
    void done(); // the user has picked enough

private:
    OpenInvoice *sale() const { return m_sale.get(); }
    RecordRows *items() { return &m_items; }
    QString formatProduct(const ProductListProduct &item) const;
    void showPriceList(int priceList);
    void populateData(const QList<std::shared_ptr<Product>> &products);
    void searchEnded();

    const OpenInvoicePtr m_sale;
    const std::unique_ptr<ProductListDbCache> m_cache;
    AlphaGroupedList m_items;
    ProductListPtr m_allItems = std::make_shared<ProductList>();
    QList<ProductListPtr> m_stored;
    int m_priceList = 0; // 0 is the whole catalogue
    QString m_text;
    bool m_searching = false;
    bool m_searchAgain = false;
};

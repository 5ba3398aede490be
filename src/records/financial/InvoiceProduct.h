#pragma once

#include "records/Lazy.h"
#include "records/Notifier.h"
#include "records/Record.h"

struct Photo;
struct Product;
struct ProductListProduct;
struct Studio;

// One line of an invoice or estimate: a catalogue item at the price, quantity and discount of this sale.
struct InvoiceProduct : RecordOf<InvoiceProduct> {
    static const RecordTable &describe();

    enum DiscountType { Percentage, Amount };
    // How the line's discount meets the taxes.
    enum DiscountApplied { ReduceTax, IncreaseTax, IgnoreTax };

    InvoiceProduct() = default;
    explicit InvoiceProduct(const Product &product) { importProduct(product); }

    void fromDB(const SqlRow &row) override;
    void readXMLData(XmlElement element) override;

    void importProduct(const Product &product);
    // A price list has its own price and cost for the product.
    void importProductListProduct(const ProductListProduct &entry);
    void importInvoiceProduct(const InvoiceProduct &other, int packageID = 0);
    void addPhotoFilterOptionsToNotes();

    // Computes the calc... fields below, with the invoice's rates in percent.
    void calcIPAmounts(double firstRate, double secondRate, double thirdRate, bool piggyFirstSecond,
                       bool piggySecondThird);

    // The line as a split line of an accounting export.
    QString toIIF(const QString &reference, int lineNumber) const;
    QString toIIF2011(const QString &reference, int lineNumber) const;

    // Setters that notify the listeners of `changes`.
    void setPhoto(const std::shared_ptr<Photo> &sold) { changes.set(photo, "photo", sold); }
    void setCpTotal(double total) { changes.set(cpTotal, "cpTotal", total); }

    Changes changes;
    int localID = 0;
    int invoiceProductID = 0;
    int invoiceID = 0;
    double quantity = 1;
    QString imageNum;
    int packageID = 0; // of the package that this line is a part of
    QString packageName;
    int productID = 0;
    QString type; // "Photo", "Session" or "Package"
    QString code;
    QString name;
    QString description;
    double price = 0;
    double cost = 0;
    QString notes;
    QString thumbnailUrl;
    QString photoUrl;
    double width = 0;
    double height = 0;
    bool productIsFrame = false;
    int defaultWorkflowID = 0;
    QByteArray image;               // shown and never sent
    std::shared_ptr<Photo> photo;   // the gallery photo sold
    int PhotoFilterOptions = 0;     // 1 black and white, 2 sepia
    int taxStatus = 0;              // 0 taxable, anything else exempt
    int invoiceProductParentID = 0; // the same for a package's line and the lines of its parts
    int order = 0;
    QString taxes; // stored and exchanged; not used in computing
    double discountAmount = 0;
    int discountType = Percentage;
    int discountApplied = ReduceTax;

    double calcBaseSubtotal = 0;
    double calcSubtotal = 0;
    double calcDiscount = 0;
    double calcTax1 = 0;
    double calcTax2 = 0;
    double calcTax3 = 0;
    double calcTaxTotal = 0;
    double calcTotal = 0;
    double cpTotal = 0; // price times quantity when the line was made from a price list

    Lazy<Studio> studio;
};

using InvoiceProductPtr = std::shared_ptr<InvoiceProduct>;

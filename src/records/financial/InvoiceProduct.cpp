/*
 * Keeps one line of a sale: it maps the line to the database and XML, fills it from the catalogue,
 * a price list or another line, computes its amounts and writes it as a row of an accounting
 * export. The import methods set the price, and calcIPAmounts() turns that, the quantity, the
 * discount and the invoice's rates into the calc... fields. Those are results only, so it has to
 * run again after a change to what they are made from. The export methods don't need it, as they
 * work from price and quantity directly.
 */
#include "records/financial/InvoiceProduct.h"

#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/financial/ExportText.h"
#include "records/financial/Money.h"
#include "records/gallery/Photo.h"
#include "records/global/Studio.h"
#include "records/products/Product.h"
#include "records/products/ProductListProduct.h"

using Line = InvoiceProduct;

// The table is built on the first call and shared from then on. The calc... fields, cpTotal and
// PhotoFilterOptions have no entry in it, so a loaded line doesn't get them from here.
// importInvoiceProduct() names fields as they are spelled in the first name of each entry, so a
// renamed entry has to be renamed there too.
const RecordTable &Line::describe() {
    static const RecordTable table{
        .name = "InvoiceProduct",
        .fields =
            {
                {&Line::invoiceProductID, "invoiceProductID", "InvoiceProductID"},
                {&Line::invoiceID, "invoiceID", "InvoiceID", Xml::InOut, {.refersTo = "Invoice"}},
                {&Line::quantity, "quantity", "Quantity"},
                {&Line::imageNum, "imageNum", "ImageNum"},
                // The service expects an element for the picture; the device has none to send.
                {"image", nullptr, [](const Record &, XmlElement) {}},
                {&Line::notes, "notes", "InvoiceProductNote"},
                {&Line::description, "description", "ProductDescription"},
                {&Line::productID, "productID", "ProductID", Xml::InOut, {.refersTo = "Product"}},
                {&Line::type, "type"},
                {&Line::code, "code"},
                {&Line::cost, "cost", "ProductCost"},
                {&Line::name, "name", "ProductName"},
                {&Line::price, "price", "ProductPrice"},
                {&Line::width, "width", "ProductWidth"},
                {&Line::height, "height", "ProductHeight"},
                {&Line::defaultWorkflowID, "defaultWorkflowID"},
                {&Line::photoUrl, "photoUrl", "InvoiceProductPhotoURL"},
                {&Line::thumbnailUrl, "thumbnailUrl", "InvoiceProductThumbnailURL"},
                {&Line::invoiceProductParentID, "invoiceProductParentID", "InvoiceProductParentID"},
                {&Line::taxStatus, "taxStatus", "ProductTaxStatus"},
                {&Line::packageID, "packageID", "PackageID", Xml::InOut, {.refersTo = "Product"}},
                {&Line::packageName, "packageName", "PackageName"},
                {&Line::order, "order", "InvoiceOrder", Xml::InOut, {.element = "invoiceOrder"}},
                {&Line::taxes, "taxes", "Taxes"},
                {&Line::discountAmount, "discountAmount", "DiscountAmount"},
                {&Line::discountType, "discountType", "DiscountType"},
                {&Line::discountApplied, "discountApplied", "DiscountApplied"},
                {&Line::modifiedBy, "modifiedBy", "InvoiceProductLastModifiedBy", Xml::Out},
                {&Line::modifiedOn, "modifiedOn", "InvoiceProductLastModifiedOn", Xml::Out},
                {&Line::deletedOn, "deletedOn", "InvoiceProductDeletedOn", Xml::Out},
                {&Line::localModifiedBy, "localModifiedBy", "InvoiceProductLocalLastModifiedBy", Xml::Out},
                {&Line::localModifiedOn, "localModifiedOn", "InvoiceProductLocalLastModifiedOn", Xml::Out},
                {&Line::localDeletedOn, "localDeletedOn", "InvoiceProductLocalDeletedOn", Xml::Out},
                {&Line::lastSentSynch, "lastSentSynch", "InvoiceProductLastSentSynch", Xml::Out},
                {&Line::lastReceivedSynch, "lastReceivedSynch", "InvoiceProductLastReceivedSynch", Xml::Out},
                {&Line::syncedWithServer, "syncedWithServer", nullptr, Xml::Out},
                {&Line::productIsFrame, "productIsFrame", "ProductIsFrame", Xml::No},
                {&Line::photo, "photo", "PhotoID", Xml::No, {.onlyID = true}},
                {&Line::studio, "studio", nullptr, Xml::No, {.around = "()"}},
            },
        .text = {"studio", "packageID", "productID", "type", "code", "name", "description", "price", "cost",
                 "notes"},
        .id = &Line::invoiceProductID,
        .localID = &Line::localID,
        .knownBy = {"productID", "invoiceProductParentID"},
        .isPart = true,
        .idPrefix = "IP_",
    };
    return table;
}

// The base class reads the row first, because the fallbacks below depend on which fields are still
// empty after that.
void Line::fromDB(const SqlRow &row) {
    Record::fromDB(row);
    // Cut to 32 bits just as readXMLData() does it, so that lines of one package still match
    // whichever way they were loaded: 4294967301 becomes 5 in both.
    invoiceProductParentID = static_cast<int>(row.integer("InvoiceProductParentID"));
    // A joined row also has the catalogue's words for what is sold.
    if (name.isEmpty())
        name = row.text("ProductProductName");
    if (description.isEmpty())
        description = row.text("ProductProductDescription");
    // Here the joined value wins whenever there is one, whereas a name or description stored with
    // the line is kept.
    if (const QString kind = row.text("ProductTypeName"); !kind.isEmpty())
        type = kind;
}

// A missing element leaves the line as it was.
void Line::readXMLData(XmlElement element) {
    if (!element)
        return;
    Record::readXMLData(element);
    // Made from a time, the ID only has to tell groups of lines apart: its low 32 bits do.
    std::string joined;
    const auto parent = xml::bytes(element.child("invoiceProductParentID"), joined);
    invoiceProductParentID = static_cast<int>(numbers::toInt64(parent));
}

// Takes the product's values as they are now, so that a later change of the catalogue's price
// doesn't alter this sale. Quantity, notes and discount stay untouched, and so does cpTotal.
void Line::importProduct(const Product &product) {
    studio = product.studio;
    productID = product.productID;
    type = product.type;
    code = product.code;
    name = product.name;
    description = product.description;
    price = product.price;
    cost = product.cost;
    taxStatus = product.taxStatus;
    width = product.width;
    height = product.height;
    productIsFrame = product.productIsFrame;
    defaultWorkflowID = product.defaultWorkflowID;
}

// importProduct() has to come first, since it sets the catalogue's price and cost, which the
// list's own then replace. cpTotal uses the quantity at this moment, 3 at 12.50 giving 37.50, and
// doesn't follow later changes of quantity.
void Line::importProductListProduct(const ProductListProduct &entry) {
    importProduct(*entry.product);
    price = entry.price;
    cost = entry.cost;
    setCpTotal(price * quantity);
}

// The IDs of the line and its invoice are among the copied fields, so the copy carries the same
// ones as its source. The package is not: it comes from the argument, and by default the copy
// belongs to none.
void Line::importInvoiceProduct(const InvoiceProduct &other, int packageID) {
    copyFields(
        other,
        {"code",         "name",           "description",       "price", "productID", "invoiceProductID",
         "invoiceID",    "quantity",       "imageNum",          "notes", "type",      "width",
         "height",       "productIsFrame", "defaultWorkflowID", "order", "taxes",     "discountAmount",
         "discountType", "discountApplied"});
    this->packageID = packageID;
}

// Each call puts the sentence in front again, so it should run once for a line. Options other than
// 1 and 2 add nothing.
void Line::addPhotoFilterOptionsToNotes() {
    if (PhotoFilterOptions == 1)
        notes.prepend(QLatin1String("Image Ordered in Black and White \r\n"));
    else if (PhotoFilterOptions == 2)
        notes.prepend(QLatin1String("Image Ordered in Sepia \r\n"));
}

// The three ways of applying a discount differ in what is taxed and what is discounted. Take 2 at
// 50 with 10 percent off and a single tax of 10 percent. ReduceTax taxes 90, giving a tax of 9 and
// a total of 99. IncreaseTax taxes 100 and takes 10 percent off 110, so 11 comes off and the total
// is 99 too. IgnoreTax taxes 100 and takes 10 off, for a total of 100.
void Line::calcIPAmounts(double firstRate, double secondRate, double thirdRate, bool piggyFirstSecond,
                         bool piggySecondThird) {
    const Decimal subtotal = Decimal(quantity).multiply(Decimal(price));
    calcSubtotal = calcBaseSubtotal = subtotal.numberValue();
    // With an unknown way of applying the discount only the two subtotals are updated.
    if (discountApplied < ReduceTax || discountApplied > IgnoreTax)
        return;

    const auto discountOf = [this](const Decimal &amount) {
        // A fixed amount counts once for the line, whatever its quantity: 5 off 3 items is 5, not
        // 15.
        return discountType == Amount ? Decimal(discountAmount) : money::percentOf(amount, discountAmount);
    };
    // Decimal::round() leaves the tax itself at three places, and that value is added up below.
    const auto shown = [this](Decimal &tax) {
        return (discountApplied == IgnoreTax ? tax : tax.round()).numberValue();
    };

    Decimal discount = discountOf(subtotal);
    Decimal taxTotal;
    if (taxStatus == 0) {
        const std::array rates{firstRate, secondRate, thirdRate};
        const std::array fields{&calcTax1, &calcTax2, &calcTax3};
        const Decimal base = discountApplied == ReduceTax ? subtotal.subtract(discount) : subtotal;
        const auto taxes = money::threeTaxes(base, {piggyFirstSecond, piggySecondThird},
                                             [&](size_t i, const Decimal &taxed) {
                                                 Decimal tax = money::percentOf(taxed, rates[i]);
                                                 // A fixed discount above the subtotal makes the base
                                                 // negative: 30 off 20 leaves -10, which must not
                                                 // yield a negative tax.
                                                 if (tax.signum() < 0)
                                                     tax = Decimal::ZERO;
                                                 *fields[i] = shown(tax);
                                                 // Returned after shown() has worked on it, so that
                                                 // the sum uses the rounded value.
                                                 return tax;
                                             });
        taxTotal = taxes[0].add(taxes[1]).add(taxes[2]);
    }
    // This has to precede the discount and total below, because shown() may also round taxTotal
    // itself.
    calcTaxTotal = shown(taxTotal);
    // A percentage has to be taken anew now that the taxes are known; a fixed amount comes out the
    // same.
    if (discountApplied == IncreaseTax)
        discount = discountOf(subtotal.add(taxTotal));
    calcDiscount = discount.numberValue();

    const Decimal total = subtotal.subtract(discount).add(taxTotal);
    // Only a ReduceTax total is brought to cents; the other two keep their further places.
    calcTotal = discountApplied == ReduceTax ? money::toCents(total) : total.numberValue();
}

namespace {

// A split line of an accounting export. What stands between the reference and the amount differs, and what
// follows the price.
QString splitLine(const Line &line, const QString &reference, const QStringList &account, const QString &item,
                  int lineNumber, const QStringList &more = {}) {
    // The cells count by position, so `account` has to bring exactly two in either format. Amount
    // and quantity are negated but the price is not: 2 at 12.50 gives -25, -2 and 12.50.
    const QStringList fields = QStringList{QStringLiteral("SPL"), QString::number(line.invoiceProductID),
                                           QStringLiteral("INVOICE"), reference} +
                               account +
                               QStringList{numbers::toText(-line.quantity * line.price),
                                           numbers::toText(-line.quantity),
                                           numbers::toText(line.price),
                                           item,
                                           QString(),
                                           line.taxStatus == 0 ? QStringLiteral("Y") : QStringLiteral("N"),
                                           QString(),
                                           QString::number(lineNumber)} +
                               more;
    // The newline that ends the row is added after oneLine() has treated the joined text.
    return exportText::oneLine(fields.join(u'\t')) + u'\n';
}

} // namespace

// The name stands beside the account here, and the type serves as the item.
QString Line::toIIF(const QString &reference, int lineNumber) const {
    return splitLine(*this, reference, {QStringLiteral("Income Account"), name}, type, lineNumber);
}

QString Line::toIIF2011(const QString &reference, int lineNumber) const {
    // Photos, packages and lines without a type count as parts and sessions as a service; other
    // types go out unchanged.
    QString item = type;
    if (type.isEmpty() || type == QLatin1String("Photo") || type == QLatin1String("Package"))
        item = QStringLiteral("Non-inventory Part");
    else if (type == QLatin1String("Session"))
        item = QStringLiteral("Service");
    // The empty second cell keeps the later columns in place. The name is cut to 30 characters,
    // and the full description follows the line number.
    return splitLine(*this, reference, {item, QString()}, name.left(30), lineNumber, {description});
}

/*
 * Checks the arithmetic of an invoice line, the sources it is filled from and the accounting lines
 * it writes. Most amounts start from line(), which sets price, quantity, discount and tax status,
 * and calcIPAmounts() then fills the calc fields that are compared. Those comparisons are exact,
 * not within a tolerance, so a change in the order of rounding steps fails here. Other tests fill
 * a line from a price list entry, a database row or markup.
 */
#include "records/financial/InvoiceProduct.h"

#include "records/RecordTable.h"
#include "records/products/Product.h"
#include "records/products/ProductListProduct.h"
#include "testing/Database.h"

#include <gtest/gtest.h>

namespace {

struct Amounts {
    const char *name;
    InvoiceProduct line;
    double discount, tax1, tax2, taxTotal, total;
};

InvoiceProduct line(double quantity, double price, int applied, double discount = 0,
                    int type = InvoiceProduct::Percentage, int taxStatus = 0) {
    InvoiceProduct line;
    line.quantity = quantity;
    line.price = price;
    line.discountApplied = applied;
    line.discountAmount = discount;
    line.discountType = type;
    line.taxStatus = taxStatus;
    return line;
}

} // namespace

TEST(InvoiceProductTest, ComputesItsAmountsDigitByDigit) {
    using Line = InvoiceProduct;
    // In the first row 10% off 149.97 leaves 134.973, and 8.25% of that is 11.135 at three places,
    // shown as 11.14. In the second the taxes on the full price, 12.373 and 2.435, are added
    // before the 10% is taken: 164.778 gives 16.4778. The third takes the discount from the price
    // alone and keeps seven places. A base below zero isn't taxed, and an unknown way zeroes
    // everything but the subtotal.
    const Amounts cases[] = {
        {"reduce tax", line(3, 49.99, Line::ReduceTax, 10), 14.997, 11.14, 2.19, 13.33, 148.30},
        {"increase tax", line(3, 49.99, Line::IncreaseTax, 10), 16.4778, 12.37, 2.44, 14.81, 148.3002},
        {"ignore tax", line(3, 49.99, Line::IgnoreTax, 10), 14.997, 12.372525, 2.4351379, 14.8076629,
         149.7806629},
        {"more discount than price", line(1, 10, Line::ReduceTax, 15, Line::Amount), 15, 0, 0, 0, -5},
        {"exempt, increase tax", line(2, 10, Line::IncreaseTax, 10, Line::Percentage, 2), 2, 0, 0, 0, 18},
        {"unknown way of discount", line(2, 10, 3, 10), 0, 0, 0, 0, 0},
    };
    for (const Amounts &expected : cases) {
        SCOPED_TRACE(expected.name);
        Line line = expected.line;
        // The fourth argument puts the second tax on top of the first: 1.5% of 134.973 + 11.135 is
        // 2.19, where 134.973 alone would give 2.02.
        line.calcIPAmounts(8.25, 1.5, 0, true, false);
        EXPECT_EQ(line.calcSubtotal, line.quantity * line.price);
        EXPECT_EQ(line.calcDiscount, expected.discount);
        EXPECT_EQ(line.calcTax1, expected.tax1);
        EXPECT_EQ(line.calcTax2, expected.tax2);
        EXPECT_EQ(line.calcTaxTotal, expected.taxTotal);
        EXPECT_EQ(line.calcTotal, expected.total);
    }
}

TEST(InvoiceProductTest, AddsUpItsTaxesAsRoundedToThreePlaces) {
    InvoiceProduct print = line(1, 2.12, InvoiceProduct::ReduceTax);
    print.calcIPAmounts(8.25, 0, 0, false, false);
    // The tax of 0.1749 becomes 0.175 first, so 2.295 rounds up to 2.30; the unrounded 2.2949
    // would give 2.29.
    EXPECT_EQ(print.calcTotal, 2.30);

    // Two taxes of 0.8024 are 0.802 each: with all their places they would come to 1.61 and 11.64.
    print.price = 10.03;
    print.calcIPAmounts(8, 8, 0, false, false);
    EXPECT_EQ(print.calcTaxTotal, 1.60);
    EXPECT_EQ(print.calcTotal, 11.63);
}

TEST(InvoiceProductTest, CostsWhatThePriceListSays) {
    ProductListProduct entry;
    entry.price = 10;
    entry.cost = 4;
    entry.product->name = "Print";
    entry.product->price = 12.5;
    entry.product->taxStatus = 1;
    InvoiceProduct print;
    // The quantity has to be there before the import, which works out cpTotal as 3 times the list
    // price of 10. The entry's price wins over the product's own 12.5, while name and tax status
    // come from the product.
    print.quantity = 3;
    print.importProductListProduct(entry);
    EXPECT_EQ(print.name, "Print");
    EXPECT_EQ(print.price, 10);
    EXPECT_EQ(print.cost, 4);
    EXPECT_EQ(print.taxStatus, 1);
    EXPECT_EQ(print.cpTotal, 30);
}

TEST(InvoiceProductTest, TakesTheCataloguesWordsWhereTheRowHasNone) {
    Database database;
    const SqlAnswer answer =
        database.run("SELECT 'Print' AS ProductName, '' AS ProductDescription, "
                     "'Catalogue print' AS ProductProductName, 'On matt paper' AS "
                     "ProductProductDescription, 'Photo' AS ProductTypeName, 9 AS PhotoID");
    InvoiceProduct line;
    line.fromDB((*answer.rows)[0]);
    EXPECT_EQ(line.name, "Print");
    // Only the empty description falls back to the catalogue; the row's own name stays.
    EXPECT_EQ(line.description, "On matt paper");
    EXPECT_EQ(line.type, "Photo");
    // The next save writes the row again: the photo sold must still be known then.
    EXPECT_EQ(columnValue(line, *line.table().field("photo")).toText(), "9");
}

TEST(InvoiceProductTest, LinesOfAPackageStayTogetherOnTheService) {
    InvoiceProduct package, part;
    const XmlDocument sent = XmlDocument::parse(
        QByteArray("<InvoiceProduct><invoiceProductParentID>1372930205000</invoiceProductParentID>"
                   "<quantity>2.5</quantity><width>8.5</width></InvoiceProduct>"));
    package.readXMLData(sent.root());
    // The ID doesn't fit into 32 bits and wraps to -1459329720. Reading has to wrap it just as
    // this cast does, or a part would lose its package. The result can be negative, so only 0 can
    // mean no parent here.
    part.invoiceProductParentID = static_cast<int>(1372930205000);
    EXPECT_NE(package.invoiceProductParentID, 0);
    EXPECT_EQ(package.invoiceProductParentID, part.invoiceProductParentID);
    EXPECT_EQ(package.quantity, 2.5);
    EXPECT_EQ(package.width, 8.5);
    EXPECT_EQ(package.height, 0);
}

TEST(InvoiceProductTest, IsOneLineOfAnAccountingExport) {
    InvoiceProduct album = line(3, 49.99, InvoiceProduct::ReduceTax);
    album.invoiceProductID = 7;
    album.name = "An album with a long name\r\nand a second line";
    album.description = "Linen";
    album.type = "Session";
    // Amount and quantity are written negative, and the line break in the name becomes one space,
    // since a break would end the record early.
    EXPECT_EQ(album.toIIF("R1", 2),
              "SPL\t7\tINVOICE\tR1\tIncome Account\tAn album with a long name and a second "
              "line\t-149.97\t-3\t49.99\tSession\t\tY\t\t2\n");
    album.taxStatus = 1;
    // This form shortens the name, leaves out the type and ends with the description. The tax
    // column reads N for status 1, where the line above had Y for status 0.
    EXPECT_EQ(album.toIIF2011("R1", 2),
              "SPL\t7\tINVOICE\tR1\tService\t\t-149.97\t-3\t49.99\tAn album with a long "
              "name and\t\tN\t\t2\tLinen\n");
}

/*
 * Checks how products, packages, price lists and their items travel through XML and joined rows,
 * and what they take over when one is imported into another. The main concern is ownership: lists
 * must be replaced on every read, while a product shared by pointer must not be changed through an
 * item that refers to it. The database test takes a member or item and its product out of one row.
 */
#include "records/products/Product.h"

#include "records/RoundTrip.h"
#include "records/products/PackageProduct.h"
#include "records/products/ProductList.h"
#include "records/products/ProductListProduct.h"
#include "records/products/ProductVendorProduct.h"
#include "records/products/Vendor.h"
#include "records/products/VendorProduct.h"
#include "records/products/VendorType.h"
#include "testing/Database.h"

ROUND_TRIPS(Products, {"Product", makeRecord<Product>, "tblproducts"},
            {"PackageProduct", makeRecord<PackageProduct>, "jtblpackageproduct"},
            {"ProductList", makeRecord<ProductList>, "tblproductlists"},
            {"ProductListProduct", makeRecord<ProductListProduct>, "jtblproductlistproduct"},
            {"ProductVendorProduct", makeRecord<ProductVendorProduct>},
            {"Vendor", makeRecord<Vendor>, "tblvendors"},
            {"VendorProduct", makeRecord<VendorProduct>, "tblvendorproducts"},
            {"VendorType", makeRecord<VendorType>, "tblvendortypes"});

namespace {

ProductPtr product(int id, const QString &name) {
    const auto made = std::make_shared<Product>();
    made->productID = id;
    made->name = name;
    return made;
}

XmlDocument parsed(const char *text) {
    return XmlDocument::parse(QByteArray(text));
}

} // namespace

TEST(ProductTest, APackageTravelsWithItsMembersAndCosts) {
    Product package;
    package.productID = 9;
    package.type = "Package";
    // emplaceBack returns the stored pointer, so the product is imported into the very member that
    // the package holds.
    for (const auto &member : {product(2, "Print"), product(3, "Frame")})
        package.packageChildren.emplaceBack(std::make_shared<PackageProduct>())->importFromProduct(member);
    package.packageChildren[1]->quantity = 2.5;
    const auto paper = package.costs.emplaceBack(std::make_shared<ProductVendorProduct>());
    paper->vendorProductPrice = 0.5;
    paper->quantity = 3;
    // The one cost line gives 0.5 * 3 = 1.5. The members have no costs of their own here and add
    // nothing.
    EXPECT_EQ(package.calculateCosts(), 1.5);

    const XmlDocument sent = package.toXML();
    EXPECT_STREQ(sent.root().attribute("id").value(), "P_9");
    Product read;
    // Reading twice into the same product must replace its lists. If they were appended to, the
    // second pass would find 4 members and costs of 3.
    for (int times = 0; times < 2; ++times) {
        read.readXMLData(sent.root());
        ASSERT_EQ(read.packageChildren.size(), 2);
        EXPECT_EQ(read.packageChildren[0]->product->name, "Print");
        EXPECT_EQ(read.packageChildren[1]->product->name, "Frame");
        EXPECT_EQ(read.packageChildren[1]->quantity, 2.5);
        EXPECT_EQ(read.calculateCosts(), 1.5);
    }
    // An element without members or costs empties both lists; what is absent doesn't count as
    // unchanged.
    read.readXMLData(parsed("<Product/>").root());
    EXPECT_TRUE(read.packageChildren.isEmpty());
    EXPECT_TRUE(read.costs.isEmpty());
}

TEST(ProductTest, TheServiceEscapesNamesTwice) {
    Product read;
    // The XML parser undoes one layer of escaping and the record has to undo the second: the first
    // layer leaves an escaped ampersand in the name, the second a plain one.
    read.readXMLData(parsed("<Product><name>Mat &amp;amp; frame 8&amp;quot;</name>"
                            "<code>&amp;lt;5</code></Product>")
                         .root());
    EXPECT_EQ(read.name, "Mat & frame 8\"");
    EXPECT_EQ(read.code, "<5");
}

TEST(ProductTest, MembersAndPriceListItemsBringTheirProductFromTheJoinedRow) {
    Database database;
    database.run("INSERT INTO tblproducts (ProductID, ProductName, ProductPrice) VALUES (4, 'Print', 12.5)");
    database.run("INSERT INTO jtblpackageproduct (PackageID, ProductID, PackageProductQuantity) "
                 "VALUES (9, 4, 3)");
    // Product 5 has no row, so the inner join below leaves just the item for product 4.
    database.run("INSERT INTO jtblproductlistproduct (ProductListID, ProductID, ProductListPrice) "
                 "VALUES (7, 4, 10), (7, 5, 1)");

    const SqlAnswer members =
        database.run("SELECT * FROM jtblpackageproduct JOIN tblproducts USING (ProductID)");
    // QList::value gives a null pointer when there is no row, which the assertion reports before
    // anything is dereferenced.
    const auto member = recordsOf<PackageProduct>(members.rows.get()).value(0);
    ASSERT_TRUE(member);
    EXPECT_EQ(member->quantity, 3);
    EXPECT_EQ(member->product->productID, 4);
    EXPECT_EQ(member->product->name, "Print");

    const SqlAnswer items =
        database.run("SELECT * FROM jtblproductlistproduct JOIN tblproducts USING (ProductID)");
    const auto item = recordsOf<ProductListProduct>(items.rows.get()).value(0);
    ASSERT_TRUE(item);
    // Both prices stand in the same row: the item takes 10 from the list's column and its product
    // 12.5 from its own.
    EXPECT_EQ(item->price, 10);
    EXPECT_EQ(item->product->price, 12.5);
    EXPECT_EQ(item->listName(), "Print");
}

TEST(ProductTest, APriceListStartsAfreshWithTheItemsOfEveryElement) {
    ProductList list;
    // This item has to vanish on reading. The two that remain come from two separate products
    // elements, and the unknown element between them is passed over.
    list.products.append(std::make_shared<ProductListProduct>());
    list.readXMLData(
        parsed("<ProductList><productListID>3</productListID>"
               "<products><ProductListProduct><price>1.5</price></ProductListProduct><other/></products>"
               "<products><ProductListProduct><Product><name>Frame</name></Product>"
               "</ProductListProduct></products></ProductList>")
            .root());
    ASSERT_EQ(list.products.size(), 2);
    EXPECT_EQ(list.products[0]->price, 1.5);
    EXPECT_EQ(list.products[1]->product->name, "Frame");
}

TEST(ProductTest, APriceListItemSharesItsProductButNeverReadsIntoIt) {
    const ProductPtr frame = product(3, "Frame");
    frame->price = 20;
    ProductListProduct item;
    // The price is copied at this moment while the product stays shared. Raising the frame to 25
    // therefore leaves the item at 20, though its product shows 25.
    item.importFromProduct(frame);
    frame->price = 25;
    EXPECT_EQ(item.price, 20);
    EXPECT_EQ(item.product->price, 25);

    // The item must get another product here. Reading into the shared one would rename the frame
    // for everybody who holds it.
    item.readXMLData(
        parsed("<ProductListProduct><Product><name>Mat</name></Product></ProductListProduct>").root());
    EXPECT_EQ(item.product->name, "Mat");
    EXPECT_EQ(frame->name, "Frame");
}

TEST(ProductTest, ImportTakesTheDescriptionOfAnItemAndNotItsHistory) {
    Product other;
    other.productID = 5;
    other.name = "Print";
    other.width = 8.5;
    other.taxStatus = 1;
    other.modifiedOn = 7;
    other.costs.append(std::make_shared<ProductVendorProduct>());
    Product taken;
    taken.importProduct(other);
    EXPECT_EQ(taken.productID, 5);
    EXPECT_EQ(taken.name, "Print");
    EXPECT_EQ(taken.width, 8.5);
    // The lists hold shared pointers, which compare by address: the importing product refers to
    // the same cost objects and not to copies of them.
    EXPECT_EQ(taken.costs, other.costs);
    EXPECT_EQ(taken.taxStatus, 0);
    EXPECT_EQ(taken.modifiedOn, 0);
}

/*
 * Checks how products, packages, price lists and tax profiles are stored, found, renumbered and
 * deleted. A package is a product whose members stand in jtblpackageproduct, and a price list
 * keeps its items in jtblproductlistproduct, so most tests save a record and then look at those
 * join rows. Records made on the device start at -2 and go down; an answer from the service, saved
 * with true as the last argument, names that ID as localID and brings the final one, which every
 * referring row has to take over.
 */
#include "dbCache/financial/TaxProfileDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/products/ProductListDbCache.h"
#include "records/products/PackageProduct.h"
#include "records/products/ProductListProduct.h"
#include "testing/Caches.h"
#include "testing/TestDevice.h"

#include <gtest/gtest.h>

namespace {

// Products, packages and price lists.
struct CatalogueTest : CacheTest {
    TestDevice device;
    ProductDbCache products{database.connection, studio};
    ProductListDbCache lists{database.connection, studio};

    CatalogueTest() {
        // Product 3 belongs to another studio: it must not turn up in searches, and a package that
        // has it as a member can't show its name.
        database.run("INSERT INTO tblproducts (ProductID, StudioID, ProductTypeName, ProductName) VALUES "
                     "(1, 'north', 'Photo', 'Print'), (2, 'north', 'Session', 'Sitting'), "
                     "(3, 'south', 'Photo', 'Elsewhere')");
    }

    // A package with the given members, made on the device.
    ProductPtr package(const QList<int> &members) {
        // The product keeps its ID of 0 until save() gives it one, which is -2 for the first
        // package of a test.
        const auto package = std::make_shared<Product>();
        package->type = "Package";
        package->name = "Newborn";
        // The members carry nothing but a product ID, so names seen after reading come from the
        // products' own rows.
        for (const int id : members) {
            package->packageChildren.append(std::make_shared<PackageProduct>());
            package->packageChildren.last()->product->productID = id;
        }
        EXPECT_TRUE(save(products, package, package));
        return package;
    }
    // A member without a name leaves an empty piece between the commas, so it still shows:
    // "Sitting,Print," stands for three members.
    static QString membersOf(const Product &package) {
        QStringList names;
        for (const auto &member : package.packageChildren)
            names.append(member->product->name);
        return names.join(',');
    }
    QString memberRows() {
        // The inner SELECT puts the rows in order before they are joined, because group_concat
        // itself promises no order. Without any rows the text is empty.
        return database.value("SELECT group_concat(PackageProductID || ':' || PackageID || ':' || ProductID) "
                              "FROM (SELECT * FROM jtblpackageproduct ORDER BY PackageProductID)");
    }
};

} // namespace

TEST_F(CatalogueTest, PackagesComeWithTheirMembersInEveryRead) {
    const int id = package({2, 1, 0, 3})->productID;
    // The member with product ID 0 gets no row. The others are numbered downwards as they come, -2
    // for product 2, -3 for 1 and -4 for 3, so ordering by ID shows the last one first.
    EXPECT_EQ(memberRows(), "-4:-2:3,-3:-2:1,-2:-2:2");
    // A member that was deleted stays one, without its name.
    EXPECT_EQ(membersOf(*stored<Product>(products, id)), "Sitting,Print,");
    // "born" is found inside "Newborn", so the search isn't tied to the start of the name.
    const auto found = answerOf<ProductDbCache::Records>(
        [&](auto callback) { products.findByNamePaged(studio, "born", 0, 25, callback); });
    EXPECT_EQ(membersOf(*found.value(0)), "Sitting,Print,");

    // The second item is empty and must be dropped, which leaves one. The first refers to the
    // package by its device ID, and reading the list has to bring that package with its members.
    const auto list =
        fromXML<ProductList>("<ProductList><productListID>7</productListID><name>Spring</name><products>"
                             "<ProductListProduct><productListProductID>70</productListProductID>"
                             "<price>99.5</price><Product><productID>-2</productID></Product>"
                             "</ProductListProduct><ProductListProduct/></products></ProductList>");
    ASSERT_TRUE(save(lists, list, {}, true));
    const ProductListPtr read = stored<ProductList>(lists, 7);
    ASSERT_EQ(read->products.size(), 1);
    EXPECT_EQ(read->products[0]->price, 99.5);
    EXPECT_EQ(membersOf(*read->products[0]->product), "Sitting,Print,");

    // What the service has taken off the list goes.
    ASSERT_TRUE(save(
        lists, fromXML<ProductList>("<ProductList><productListID>7</productListID><products/></ProductList>"),
        {}, true));
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM jtblproductlistproduct"), "0");
}

TEST_F(CatalogueTest, SearchesFindItemsOfTheWantedTypes) {
    package({});
    // No types at all means no restriction: Print, Sitting and the new package make 3. Search and
    // count have to agree in each case.
    const std::pair<QStringList, int> cases[] = {
        {{}, 3}, {{"Photo"}, 1}, {{"Photo", "Package"}, 2}, {{"Session", "Photo", "Package"}, 3}};
    for (const auto &[types, count] : cases) {
        const SearchFilter filter = ProductDbCache::ofTypes(types);
        EXPECT_EQ(answerOf<int>(
                      [&](auto callback) { products.getCountFindByNamePaged(studio, "", callback, filter); }),
                  count);
        EXPECT_EQ(answerOf<ProductDbCache::Records>([&](auto callback) {
                      products.findByNamePaged(studio, "", 0, 25, callback, filter);
                  }).size(),
                  count);
    }
}

TEST_F(CatalogueTest, AConfirmedPackageKeepsItsMembersItsPartsOnInvoicesAndItsPrices) {
    const ProductPtr sent = package({1, 2});
    database.run("INSERT INTO jtblinvoiceproduct (InvoiceProductID, ProductID, PackageID) "
                 "VALUES (1, -2, 0), (2, 1, -2)");
    database.run("INSERT INTO jtblproductlistproduct (ProductListID, ProductID) VALUES (7, -2)");
    // The answer gives the members numbers of their own, which replace -2 and -3. One of them
    // reads "41 a" and has to end up as 41.
    const auto answer = fromXML<Product>(
        "<Product><localID>-2</localID><productID>80</productID><type>Package</type><name>Newborn</name>"
        "<packageChildren>"
        "<PackageProduct><packageProductID>41 a</packageProductID><Product><productID>1</productID></Product>"
        "</PackageProduct><PackageProduct><packageProductID>42</packageProductID>"
        "<Product><productID>2</productID></Product></PackageProduct></packageChildren>"
        "<modifiedOn>1700000000000</modifiedOn></Product>");
    ASSERT_TRUE(save(products, answer, sent, true));
    EXPECT_EQ(memberRows(), "41:80:1,42:80:2");
    EXPECT_EQ(database.value("SELECT group_concat(ProductID || ':' || PackageID) FROM jtblinvoiceproduct"),
              "80:0,1:80");
    EXPECT_EQ(database.value("SELECT ProductID FROM jtblproductlistproduct"), "80");
}

TEST_F(CatalogueTest, AConfirmedPriceListTakesItsItemsAlong) {
    const auto list = std::make_shared<ProductList>();
    list->name = "Spring";
    list->products.append(std::make_shared<ProductListProduct>());
    list->products.last()->product->productID = 1;
    ASSERT_TRUE(save(lists, list, list));
    // The answer has no products element, which says nothing about the items, so they stay and
    // move from list -2 to 7. An empty element, in contrast, clears the list.
    const auto answer =
        fromXML<ProductList>("<ProductList><localID>-2</localID><productListID>7</productListID>"
                             "<name>Spring</name></ProductList>");
    ASSERT_TRUE(save(lists, answer, list, true));
    EXPECT_EQ(
        database.value("SELECT group_concat(ProductListID || ':' || ProductID) FROM jtblproductlistproduct"),
        "7:1");
}

TEST_F(CatalogueTest, APriceListWhoseItemsHaveNoNumbersGetsThemOnce) {
    for (int times = 0; times < 3; ++times)
        ASSERT_TRUE(
            save(lists,
                 fromXML<ProductList>("<ProductList><productListID>7</productListID><products>"
                                      "<ProductListProduct><Product><productID>1</productID></Product>"
                                      "</ProductListProduct></products></ProductList>"),
                 {}, true));
    // The items come without productListProductID, so nothing in the markup tells a known item
    // from a new one. Saving the same list three times must still leave one row, not three.
    EXPECT_EQ(database.value("SELECT COUNT(*) FROM jtblproductlistproduct"), "1");
}

TEST_F(CatalogueTest, DeletingAPackageByAnUpdateTakesItsMembers) {
    // The local variable hides the fixture's method of the same name, hence this->.
    const ProductPtr package = this->package({1, 2});
    package->localDeletedOn = device.time;
    // deleteItem leaves the member rows alone. They go only with the save below, which passes the
    // kind DeleteConst along with the record.
    ASSERT_TRUE(write(products, &BaseDbCache::deleteItem,
                      std::make_shared<QueueItem>(QueueItem::DeleteConst, package)));
    EXPECT_EQ(memberRows(), "-3:-2:2,-2:-2:1");
    ASSERT_TRUE(save(products, package, package, false, QueueItem::DeleteConst));
    EXPECT_EQ(memberRows(), "");
}

TEST_F(CatalogueTest, ATaxProfilesWriteIsReportedToTheCachesCallback) {
    QStringList log;
    // Both callbacks write to the log, which shows which of them is told. The cache was given one
    // of its own, and it is that one which runs, not the item's.
    TaxProfileDbCache profiles(database.connection, studio, [&](const QueueItemPtr &) { log += "cache"; });
    const auto profile = std::make_shared<TaxProfile>();
    profile->name = "Prints";
    profiles.updateItem(std::make_shared<QueueItem>(QueueItem::UpdateConst, profile, nullptr,
                                                    [&](const QueueItemPtr &) { log += "item"; }));
    ASSERT_TRUE(waitFor([&] { return !log.isEmpty(); }));
    EXPECT_EQ(log, QStringList("cache"));
    // The write has put the new ID into the record that was passed in, so the profile can be read
    // back by it.
    EXPECT_EQ(stored<TaxProfile>(profiles, profile->taxProfileID)->name, "Prints");
}

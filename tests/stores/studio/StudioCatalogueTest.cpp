/*
 * Checks how the studio's catalogue keeps products, price lists, packages and vendors in step. The
 * fixture builds three price lists that each hold the products 5, 6 and 5 again, so a case can
 * tell a change to the first entry from one to every entry. Most cases change the catalogue
 * through one of its methods and then read the product IDs of a list by its place, which is one
 * less than its productListID.
 */
#include "stores/studio/StudioCatalogue.h"

#include "stores/Records.h"

namespace {

ProductPtr product(int id, double price = 0) {
    const auto item = make<Product>(id);
    item->price = price;
    return item;
}

struct StudioCatalogueTest : testing::Test {
    // Two lists with the catalogue's own prices and one with others; each has the print twice, and a frame.
    StudioCatalogueTest() {
        // The last two lists share their name, so the cases can tell a method that stops at the
        // first list of that name from one that reaches both.
        for (const char *name : {"Weddings", "All Products/Services", "All Products/Services"}) {
            const auto list = make<ProductList>(static_cast<int>(catalogue.productLists->size()) + 1);
            list->name = name;
            for (const int productID : {5, 6, 5}) {
                // Entry IDs run from 1 to 3 in every list, so an entry is identified only together
                // with its productListID.
                const auto entry = make<ProductListProduct>(static_cast<int>(list->products.size()) + 1);
                entry->productListID = list->productListID;
                entry->product = product(productID);
                list->products.append(entry);
            }
            catalogue.productLists.append(list);
        }
    }
    // The products of a list's entries.
    QList<int> productsOf(int list) const {
        // Every entry must have a product by the time this is called, for it is dereferenced
        // unchecked.
        QList<int> ids;
        for (const auto &entry : catalogue.productLists->at(list)->products)
            ids.append(entry->product->productID);
        return ids;
    }
    ProductListProductPtr entry(int list, int place) const {
        return catalogue.productLists->at(list)->products.at(place);
    }

    StudioCatalogue catalogue;
};

} // namespace

TEST_F(StudioCatalogueTest, SelectsProductsByType) {
    const ProductPtr print = product(1), sitting = product(2), frame = product(3);
    print->type = "Photo";
    sitting->type = "Session";
    frame->type = "Other";
    // The frame is given first, yet the print leads the products that aren't sessions, so their
    // order doesn't simply follow the collection's.
    catalogue.updateProductColl({frame, sitting, print});
    catalogue.updateProducts();
    EXPECT_EQ(*catalogue.sessionProducts, QList{sitting});
    EXPECT_EQ(*catalogue.nonSessionProducts, (QList{print, frame}));
}

TEST_F(StudioCatalogueTest, GivesAChangedProductToEveryEntry) {
    const ProductPtr print = product(5, 20);
    // This action leaves the entries with the product they had.
    catalogue.updateProductInList(print, "archive");
    EXPECT_NE(entry(0, 0)->product.get(), print);
    catalogue.updateProductInList(print);
    EXPECT_EQ(entry(0, 2)->product.get(), print);
    // The entry in the first list gets the new product but keeps its own price of 0, while the one
    // in the last list takes over the 20. Product 6 in that list stays at 0.
    EXPECT_EQ(entry(0, 2)->price, 0);
    EXPECT_EQ(entry(2, 0)->price, 20);
    EXPECT_EQ(entry(2, 1)->price, 0);
    // Deleting takes out both entries of product 5, unlike the removal in the next case.
    catalogue.updateProductInList(print, "delete");
    EXPECT_EQ(productsOf(0), QList{6});
}

TEST_F(StudioCatalogueTest, TouchesOneEntryOfEachList) {
    const ProductPtr print = product(5);
    // Only the first entry of the product in a list changes, and the removal below likewise takes
    // one entry from each list: 5, 6, 5 becomes 6, 5.
    catalogue.updateProductInAllLists(print);
    EXPECT_EQ(entry(1, 0)->product.get(), print);
    EXPECT_NE(entry(1, 2)->product.get(), print);
    catalogue.removeProductFromAllLists(print);
    EXPECT_EQ(productsOf(0), (QList{6, 5}));
    EXPECT_EQ(productsOf(2), (QList{6, 5}));
}

TEST_F(StudioCatalogueTest, KeepsTheListOfAllProducts) {
    // Its localID is 6, so it takes the place of product 6 in the list.
    const ProductPtr album = make<Product>(9, &Product::localID, 6);
    // This one reaches both lists of that name; the three calls after it change only the first.
    // That list goes from 5, 6, 5 to 5, 6, 5, 7, then gets 8 at its end, has 6 replaced by 9 and
    // loses its first 5, which leaves 9, 5, 7, 8.
    catalogue.updateGlobalListWithProduct(product(7, 12));
    catalogue.createProductInAllProductsServices(product(8));
    catalogue.updateProductInAllProductsServices(album);
    catalogue.removeProductFromAllProductsServices(product(5));
    catalogue.productLists->at(1)->products.append(make<ProductListProduct>(9)); // of no product yet
    // The list ends with five entries, the last of them 10, so the entry without a product doesn't
    // stay beside it.
    catalogue.updateProductInAllProductsServices(product(10));
    EXPECT_EQ(productsOf(0), (QList{5, 6, 5}));
    EXPECT_EQ(productsOf(1), (QList{9, 5, 7, 8, 10}));
    EXPECT_EQ(productsOf(2), (QList{5, 6, 5, 7}));
    EXPECT_EQ(entry(2, 3)->price, 12);
}

TEST_F(StudioCatalogueTest, ChangesAnEntryWhereItStands) {
    const auto version = make<ProductListProduct>(2);
    // List 3 stands at place 2. The first list has an entry with ID 2 as well, which must not
    // change.
    version->productListID = 3;
    catalogue.updateProductInProductList(version);
    EXPECT_EQ(entry(2, 1), version);
    EXPECT_NE(entry(0, 1), version);
    catalogue.deleteProductFromList(version);
    EXPECT_EQ(productsOf(2), (QList{5, 5}));
    // No list has this ID, so adding and deleting must both leave the lists as they are.
    version->productListID = 99;
    catalogue.addNewProductToList(version);
    catalogue.deleteProductFromList(version);
    EXPECT_EQ(productsOf(0), (QList{5, 6, 5}));
}

TEST_F(StudioCatalogueTest, KeepsThePartsOfAPackage) {
    const auto part = [](int id, int productID) {
        const auto member = make<PackageProduct>(id);
        member->packageID = 70;
        member->product = product(productID);
        return member;
    };
    const ProductPtr package = make<Product>(70);
    catalogue.updatePackageColl({make<Product>(71), package});
    for (const auto &member : {part(1, 5), part(2, 5), part(3, 6)})
        catalogue.addNewProductToPackage(member);
    // Matched by its own ID 3, it replaces the part with product 6 although it holds product 8.
    const auto version = part(3, 8);
    catalogue.updateProductInPackage(version);
    EXPECT_EQ(package->packageChildren.last(), version);
    // No part has ID 9, yet both parts with product 5 go: deletion matches the product, not the
    // part's ID.
    catalogue.deleteProductFromPackage(part(9, 5));
    EXPECT_EQ(package->packageChildren, QList{version});
    catalogue.updateProductInPackageList(product(8), "delete");
    EXPECT_TRUE(package->packageChildren.isEmpty());
}

TEST_F(StudioCatalogueTest, FindsTheFirstOfItsSuppliers) {
    // Two vendors share ID and name, and both are kept. Lookups give the one that was added first,
    // at index 1 behind other, while the search by type still finds the second.
    const auto first = make<Vendor>(1), second = make<Vendor>(1), other = make<Vendor>(2);
    first->name = second->name = "Frames & Co";
    second->vendorTypeID = 4;
    catalogue.addVendors({other, first, second});
    EXPECT_EQ(catalogue.getVendorByID(1), first);
    EXPECT_EQ(catalogue.getVendorIndexByName("Frames & Co"), 1);
    EXPECT_EQ(catalogue.getVendorByName("frames & co"), nullptr);
    EXPECT_EQ(catalogue.getVendorsForType(4), QList{second});
}

/*
 * Holds products, packages, price lists and vendors, with lookups and updates on each. A package
 * is itself a Product whose members are in packageChildren, and a price list has its entries in
 * products; both refer to products by pointer and carry IDs of their own. When a product changes,
 * updating the products list alone isn't enough: the methods for price lists and packages must be
 * called as well. The same goes for updateProducts, which refills the lists selected by type.
 * Collections are declared first because the operations are built on them.
 */
#pragma once

#include "records/products/PackageProduct.h"
#include "records/products/Product.h"
#include "records/products/ProductList.h"
#include "records/products/ProductListProduct.h"
#include "records/products/Vendor.h"
#include "records/products/VendorProduct.h"
#include "records/products/VendorType.h"
#include "stores/lists/Operations.h"

#include <QStringList>

// The studio's products, packages, price lists and vendors.
struct StudioCatalogue : virtual Notifier {
    RecordCollection<Product> products{*this, "products"};
    // A selection from products, filled by updateProducts and not kept in step by itself. It
    // points to the same records, so changes inside a product show here, but added, removed or
    // replaced products don't.
    RecordCollection<Product> sessionProducts{*this, "sessionProducts"};
    RecordCollection<Product> nonSessionProducts{*this, "nonSessionProducts"};
    // Kept apart from products, although the type is the same; updateProduct doesn't look here,
    // and updatePackage doesn't look there.
    RecordCollection<Product> packages{*this, "packages"};
    RecordCollection<ProductList> productLists{*this, "productLists"};
    RecordCollection<VendorType> vendorTypes{*this, "vendorTypes"};
    RecordCollection<Vendor> vendors{*this, "vendors"};
    RecordCollection<VendorProduct> vendorProducts{*this, "vendorProducts"};
    Observable<QStringList> productTaxStatuses{
        *this, "productTaxStatuses", {"Standard", "Tax Exempt", "Zero Tax"}};

    ReplaceAll<Product> updateProductColl{products};
    FirstIndex<Product> getProductIndex{products};
    Update<Product> updateProduct{products};
    QList<ProductPtr> getSessionProducts() const { return ofType("Session"); }
    QList<ProductPtr> getPhotoProducts() const { return ofType("Photo"); }
    QList<ProductPtr> getOtherProducts() const { return ofType("Other"); }
    // Photo products come first, then the others, each group in the order of products. Types other
    // than "Session", "Photo" and "Other" appear in neither selection.
    QList<ProductPtr> getNonSessionProducts() const { return getPhotoProducts() + getOtherProducts(); }
    // Puts these selections into `sessionProducts` and `nonSessionProducts`.
    void updateProducts();

    ReplaceAll<Product> updatePackageColl{packages};
    LastIndex<Product> getPackageIndex{packages};
    LastIndexByID<Product> getPackageIndexByID{packages};
    // Null for an unknown ID, which the methods for package members take as nothing to do.
    LastByID<Product> getPackageByID{packages};
    Update<Product> updatePackage{packages};
    Remove<Product> removePackageFromColl{packages};

    ReplaceAll<ProductList> updateProductListColl{productLists};
    LastIndex<ProductList> getProductListIndex{productLists};
    LastIndexByID<ProductList> getProductListIndexByID{productLists};
    LastByID<ProductList> getProductListByID{productLists};
    Update<ProductList> updateProductList{productLists};

    // The entries of one price list, and the members of one package.
    void addNewProductToList(const ProductListProductPtr &entry);
    // Changes the given list in place and returns the same pointer, not a copy. An entry whose ID
    // isn't in the list isn't added.
    ProductListPtr updateProductListWithProduct(const ProductListProductPtr &entry,
                                                const ProductListPtr &list);
    void updateProductInProductList(const ProductListProductPtr &entry);
    // Matches productListProductID, so another entry for the same product stays.
    void deleteProductFromList(const ProductListProductPtr &entry);
    void addNewProductToPackage(const PackageProductPtr &member);
    // Like its counterpart for price lists: replaces the member with the same ID and returns the
    // package it was given.
    ProductPtr updatePackageWithProduct(const PackageProductPtr &member, const ProductPtr &package);
    void updateProductInPackage(const PackageProductPtr &member);
    // Matches by product and not by the member's ID, so the member must have its product set.
    void deleteProductFromPackage(const PackageProductPtr &member);

    // Bring all price lists or packages in step with a product that was changed, or deleted.
    static inline const QString Changed = QStringLiteral("update"), Deleted = QStringLiteral("delete");
    // Changes or removes the entries for this product in all price lists; a change also copies
    // price and cost into the lists named "All Products/Services". Other actions than the two
    // constants do nothing.
    void updateProductInList(const ProductPtr &product, const QString &action = Changed);
    void updateProductInPackageList(const ProductPtr &product, const QString &action = Changed);
    // These look at the first entry of each list that holds the product, and leave its prices.
    void updateProductInAllLists(const ProductPtr &product);
    // Removes one entry from each list, while updateProductInList with Deleted removes all that
    // hold the product.
    void removeProductFromAllLists(const ProductPtr &product);

    // The price list "All Products/Services" has the catalogue's own prices. Only the first operation cares
    // for further lists of that name.
    void updateGlobalListWithProduct(const ProductPtr &product);
    // Adds to the first list of that name only. Calling it twice for one product leaves two
    // entries.
    void createProductInAllProductsServices(const ProductPtr &product);
    // Replaces an entry that exists; a product that has none there needs
    // createProductInAllProductsServices.
    void updateProductInAllProductsServices(const ProductPtr &product);
    void removeProductFromAllProductsServices(const ProductPtr &product);

    // Takes over the caller's list itself, where ReplaceAll puts the entries into the list already
    // here. Later changes by either side show on both.
    Share<VendorType> setVendorTypes{vendorTypes};
    Shared<VendorType> getVendorTypes{vendorTypes};
    FirstIndex<VendorType> getVendorTypeIndex{vendorTypes};
    FirstIndexByID<VendorType> getVendorTypeIndexByID{vendorTypes};
    FirstByID<VendorType> getVendorTypeByID{vendorTypes};
    FirstIndexByName<VendorType> getVendorTypeIndexByName{vendorTypes};
    FirstByName<VendorType> getVendorTypeByName{vendorTypes};
    Update<VendorType> updateVendorType{vendorTypes};

    Share<Vendor> setVendors{vendors};
    Shared<Vendor> getVendors{vendors};
    FirstIndex<Vendor> getVendorIndex{vendors};
    FirstIndexByID<Vendor> getVendorIndexByID{vendors};
    FirstByID<Vendor> getVendorByID{vendors};
    FirstIndexByName<Vendor> getVendorIndexByName{vendors};
    FirstByName<Vendor> getVendorByName{vendors};
    Update<Vendor> updateVendor{vendors};
    // Adds without looking for repeated IDs. addPagedVendors replaces known vendors instead, and
    // leaves the caller only the new ones.
    AppendAll<Vendor> addVendors{vendors};
    MergePageAndTell<Vendor> addPagedVendors{vendors};
    // Empty when no vendor has this type; the type itself isn't looked up.
    QList<VendorPtr> getVendorsForType(int vendorTypeID) const {
        return vendors.where(vendors.has(&Vendor::vendorTypeID, vendorTypeID));
    }

    Share<VendorProduct> setVendorProducts{vendorProducts};
    Shared<VendorProduct> getVendorProducts{vendorProducts};
    FirstIndex<VendorProduct> getVendorProductIndex{vendorProducts};
    FirstIndexByID<VendorProduct> getVendorProductIndexByID{vendorProducts};
    FirstByID<VendorProduct> getVendorProductByID{vendorProducts};
    FirstIndexByName<VendorProduct> getVendorProductIndexByName{vendorProducts};
    FirstByName<VendorProduct> getVendorProductByName{vendorProducts};
    Update<VendorProduct> updateVendorProduct{vendorProducts};
    AppendAll<VendorProduct> addVendorProducts{vendorProducts};
    MergePageAndTell<VendorProduct> addPagedVendorProducts{vendorProducts};
    // The vendor must not be null. Only its ID is used, so it needn't be in the vendors list.
    QList<VendorProductPtr> getVendorProductsByVendor(const VendorPtr &vendor) const {
        return vendorProducts.where(vendorProducts.has(&VendorProduct::vendorID, vendor->vendorID));
    }

private:
    // The test only points to the text instead of copying it, which suits the string literals
    // passed here, as they last as long as the program.
    QList<ProductPtr> ofType(const char *type) const {
        return products.where(products.has(&Product::type, QLatin1String(type)));
    }
    // Usually read through value(0), which turns an empty result into null.
    QList<ProductListPtr> globalLists() const;
};

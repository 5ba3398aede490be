/*
 * Keeps price lists and packages in step with the products they refer to. Entries and members are
 * separate records that point to a product, so a change may concern the record itself, matched by
 * its own ID, or the product in it, matched by productID. The small templates at the top do the
 * matching and replacing for both kinds, and the methods choose which lists they work on. Lists
 * and packages that can't be found are passed over silently.
 */
#include "stores/studio/StudioCatalogue.h"

#include <QSet>

namespace {

// A test for a price list's entries and a package's members: whether they hold one of these products.
auto holds(const QSet<int> &productIDs) {
    // Keeps its own copy of the IDs, so the test outlives the set it was made from. Entries need a
    // product, as it is dereferenced.
    return [=](const auto &entry) { return productIDs.contains(entry->product->productID); };
}
auto holds(const Product &product) {
    return holds(QSet<int>{product.productID});
}

// Writes into the place of the first match, so the order stays; without a match nothing is added.
template <class Entry>
void replaceFirst(QList<Entry> &entries, auto test, const Entry &entry) {
    if (const auto found = std::ranges::find_if(entries, test); found != entries.end())
        *found = entry;
}

// Matches the record's own ID, not that of its product, so two entries for one product stay apart.
template <class Entry>
void replaceSame(QList<Entry> &entries, const Entry &entry) {
    const auto isSame = [id = entry->getID()](const Entry &other) { return other->getID() == id; };
    replaceFirst(entries, isSame, entry);
}

void removeFirst(auto &entries, auto test) {
    if (const auto found = std::ranges::find_if(entries, test); found != entries.end())
        entries.erase(found);
}

// Gives the product to all entries that hold it, or removes them.
template <class Entry>
void apply(const ProductPtr &product, const QString &action, QList<Entry> &entries) {
    // Matches by ID, so entries that point to an older object of the same product are found as
    // well. An action that is neither of the two leaves the entries alone.
    const auto isHeld = holds(*product);
    if (action == StudioCatalogue::Deleted)
        entries.removeIf(isHeld);
    else if (action == StudioCatalogue::Changed)
        for (const Entry &entry : std::as_const(entries))
            if (isHeld(entry))
                entry->product = product;
}

// Makes a new entry on each call, so that lists don't end up sharing one whose price is changed
// later.
ProductListProductPtr entryFor(const ProductPtr &product) {
    const auto entry = std::make_shared<ProductListProduct>();
    entry->importFromProduct(product);
    return entry;
}

} // namespace

void StudioCatalogue::updateProducts() {
    // Each assignment puts a new list in place, made from the products as they are now. Later
    // changes to products don't reach it until this runs again.
    sessionProducts = std::make_shared<QList<ProductPtr>>(getSessionProducts());
    nonSessionProducts = std::make_shared<QList<ProductPtr>>(getNonSessionProducts());
}

// The entry names its list through productListID; when there is no such list, the entry is
// dropped.
void StudioCatalogue::addNewProductToList(const ProductListProductPtr &entry) {
    if (const ProductListPtr list = getProductListByID(entry->productListID))
        list->products.append(entry);
}

ProductListPtr StudioCatalogue::updateProductListWithProduct(const ProductListProductPtr &entry,
                                                             const ProductListPtr &list) {
    replaceSame(list->products, entry);
    return list;
}

void StudioCatalogue::updateProductInProductList(const ProductListProductPtr &entry) {
    // Goes through all lists with this ID, where adding and deleting use only the one that
    // getProductListByID finds.
    for (const ProductListPtr &list : productLists.where(productLists.hasKey(entry->productListID)))
        updateProductListWithProduct(entry, list);
}

void StudioCatalogue::deleteProductFromList(const ProductListProductPtr &entry) {
    // Copied beforehand, because the entry passed in may be an element of the very list that is
    // being changed.
    const int id = entry->productListProductID;
    if (const ProductListPtr list = getProductListByID(entry->productListID))
        list->products.removeIf(
            [=](const ProductListProductPtr &other) { return other->productListProductID == id; });
}

void StudioCatalogue::addNewProductToPackage(const PackageProductPtr &member) {
    if (const ProductPtr package = getPackageByID(member->packageID))
        package->packageChildren.append(member);
}

ProductPtr StudioCatalogue::updatePackageWithProduct(const PackageProductPtr &member,
                                                     const ProductPtr &package) {
    replaceSame(package->packageChildren, member);
    return package;
}

void StudioCatalogue::updateProductInPackage(const PackageProductPtr &member) {
    for (const ProductPtr &package : packages.where(packages.hasKey(member->packageID)))
        updatePackageWithProduct(member, package);
}

// Removes each member with the same product, whatever the member's own ID is. A package that holds
// the product twice loses both.
void StudioCatalogue::deleteProductFromPackage(const PackageProductPtr &member) {
    if (const ProductPtr package = getPackageByID(member->packageID))
        package->packageChildren.removeIf(holds(*member->product));
}

void StudioCatalogue::updateProductInList(const ProductPtr &product, const QString &action) {
    for (const ProductListPtr &list : *productLists)
        apply(product, action, list->products);
    // Only a change has prices to pass on; after a deletion the entries are already gone.
    if (action != Changed)
        return;
    // The pass above has put this very object into the matching entries, so comparing objects is
    // enough. Other price lists keep the prices set for them.
    for (const ProductListPtr &list : globalLists())
        for (const ProductListProductPtr &entry : std::as_const(list->products))
            if (entry->product.get() == product) {
                entry->price = product->price;
                entry->cost = product->cost;
            }
}

// Members get the product itself, but no price or cost is copied, unlike in the global price list.
void StudioCatalogue::updateProductInPackageList(const ProductPtr &product, const QString &action) {
    for (const ProductPtr &package : *packages)
        apply(product, action, package->packageChildren);
}

void StudioCatalogue::updateProductInAllLists(const ProductPtr &product) {
    // Stops at the first entry in each list; a second entry with the same product keeps its old
    // object. updateProductInList changes them all.
    for (const ProductListPtr &list : *productLists)
        if (const auto entry = std::ranges::find_if(list->products, holds(*product));
            entry != list->products.end())
            (*entry)->product = product;
}

void StudioCatalogue::removeProductFromAllLists(const ProductPtr &product) {
    for (const ProductListPtr &list : *productLists)
        removeFirst(list->products, holds(*product));
}

// The name has to match exactly, so renaming the list cuts it off from these updates.
QList<ProductListPtr> StudioCatalogue::globalLists() const {
    return productLists.where(productLists.has(&ProductList::name, QStringLiteral("All Products/Services")));
}

void StudioCatalogue::updateGlobalListWithProduct(const ProductPtr &product) {
    // Each list of that name gets an entry of its own, and nothing checks whether the product is
    // already there.
    for (const ProductListPtr &list : globalLists())
        list->products.append(entryFor(product));
}

void StudioCatalogue::createProductInAllProductsServices(const ProductPtr &product) {
    // value(0) is null when there is no such list, and the product is then left out.
    if (const ProductListPtr list = globalLists().value(0))
        list->products.append(entryFor(product));
}

// With productID 42 and localID -3, an entry for either ID is replaced, whichever comes first. The
// whole entry gives way to a new one made from the product; if there is none, nothing is appended.
void StudioCatalogue::updateProductInAllProductsServices(const ProductPtr &product) {
    // A product that was just created may stand there under the ID that it had on the device, or with none.
    if (const ProductListPtr list = globalLists().value(0))
        replaceFirst(list->products, holds({product->productID, product->localID}), entryFor(product));
}

// Only the first entry for the product goes, and other price lists keep theirs.
void StudioCatalogue::removeProductFromAllProductsServices(const ProductPtr &product) {
    if (const ProductListPtr list = globalLists().value(0))
        removeFirst(list->products, holds(*product));
}

#include "records/products/Product.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"
#include "records/products/PackageProduct.h"
#include "records/products/ProductVendorProduct.h"

#include <numeric>

const RecordTable &Product::describe() {
    static const RecordTable table{
        .name = "Product",
        .fields =
            {
                {&Product::syncID, "syncID", "SyncUniqueID", Xml::No},
                {&Product::localID, "localID"},
                {&Product::localModifiedBy, "localModifiedBy", "ProductLocalLastModifiedBy"},
                {&Product::localModifiedOn, "localModifiedOn", "ProductLocalLastModifiedOn"},
                {&Product::localDeletedOn, "localDeletedOn", "ProductLocalDeletedOn"},
                {&Product::lastSentSynch, "lastSentSynch", "ProductLastSentSynch"},
                {&Product::lastReceivedSynch, "lastReceivedSynch", "ProductLastReceivedSynch"},
                {&Product::syncedWithServer, "syncedWithServer"},
                {&Product::studio, "studio", nullptr, Xml::No, {.around = "()"}},
                {&Product::productID, "productID", "ProductID"},
                {&Product::type, "type", "ProductTypeName"},
                {&Product::code, "code", "ProductCode", Xml::InOut, {.entities = true}},
                {&Product::name, "name", "ProductName", Xml::InOut, {.entities = true}},
                {&Product::description, "description", "ProductDescription", Xml::InOut, {.entities = true}},
                {&Product::price, "price", "ProductPrice"},
                {&Product::cost, "cost", "ProductCost"},
                {&Product::costIsFixed, "costIsFixed", "ProductCostIsFixed", Xml::In},
                {&Product::onLocation, "onLocation"},
                {&Product::onlineGallery, "onlineGallery", "ProductOnlineGallery"},
                {&Product::packageChildren, "packageChildren", nullptr, Xml::InOut, {.replaces = true}},
                {&Product::width, "width", "ProductWidth"},
                {&Product::height, "height", "ProductHeight"},
                {&Product::productIsFrame, "productIsFrame", "ProductIsFrame"},
                {&Product::imageUrl, "imageUrl", "ProductImageUrl"},
                {&Product::totalPackagePoses, "totalPackagePoses", "PackageTotalPoses"},
                {&Product::defaultWorkflowID, "defaultWorkflowID", "DefaultWorkflowID"},
                {&Product::taxStatus, "taxStatus", "ProductTaxStatus"},
                {&Product::trackInventory, "trackInventory", "TrackInventory"},
                {&Product::totalInStock, "totalInStock", "TotalInStock"},
                {&Product::reorderPoint, "reorderPoint", "ReorderPoint"},
                {&Product::archived, "archived", "Archived"},
                {&Product::modifiedBy, "modifiedBy", "ProductLastModifiedBy"},
                {&Product::modifiedOn, "modifiedOn", "ProductLastModifiedOn"},
                {&Product::deletedOn, "deletedOn", "ProductDeletedOn"},
                {&Product::costs, "costs", nullptr, Xml::InOut, {.replaces = true}},
                {&Product::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"studio", "type", "code", "name", "description", "price", "cost", "onlineGallery",
                 "packageChildren", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"description", "productID", "type", "code", "cost", "name", "price", "onLocation",
                "modifiedBy", "modifiedOn", "width", "height", "totalPackagePoses", "defaultWorkflowID"},
        .id = &Product::productID,
        .localID = &Product::localID,
        .knownBy = {"type", "name"},
        .idPrefix = "P_",
    };
    return table;
}

double Product::calculateCosts() const {
    return std::accumulate(costs.begin(), costs.end(), 0.0, [](double sum, const auto &cost) {
        return sum + cost->vendorProductPrice * cost->quantity;
    });
}

void Product::importProduct(const Product &other) {
    copyFields(other, {"studio",
                       "productID",
                       "type",
                       "code",
                       "name",
                       "description",
                       "price",
                       "cost",
                       "costIsFixed",
                       "onLocation",
                       "onlineGallery",
                       "width",
                       "height",
                       "productIsFrame",
                       "imageUrl",
                       "totalPackagePoses",
                       "defaultWorkflowID",
                       "costs",
                       "trackInventory",
                       "totalInStock",
                       "reorderPoint",
                       "archived"});
}

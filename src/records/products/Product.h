#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct InternalError;
struct PackageProduct;
struct ProductVendorProduct;
struct Studio;

// An item of the studio's catalogue: a product that is sold, a service, or a package of other items.
struct Product : RecordOf<Product> {
    static const RecordTable &describe();

    double calculateCosts() const;
    // Takes over what describes the other item, its costs included, but not its members and its history.
    void importProduct(const Product &other);

    int localID = 0;
    int productID = 0;
    QString type; // "Photo" for a product, "Session" for a service, or "Package"
    QString code;
    QString name;
    QString description;
    double price = 0;
    double cost = 0;
    bool costIsFixed = true; // rather than the sum of the costs below
    bool onLocation = false;
    bool onlineGallery = true;
    double width = 0;
    double height = 0;
    bool productIsFrame = false;
    QString imageUrl;
    int totalPackagePoses = 0;
    int taxStatus = 0; // 0 taxable, 1 tax exempt, 2 zero tax
    int trackInventory = 0;
    int totalInStock = 0;
    int reorderPoint = 0;
    qint64 archived = 0;
    int defaultWorkflowID = 0;
    std::shared_ptr<InternalError> dbError;
    Lazy<Studio> studio;
    QList<std::shared_ptr<PackageProduct>> packageChildren;
    QList<std::shared_ptr<ProductVendorProduct>> costs;
};

using ProductPtr = std::shared_ptr<Product>;

#pragma once

#include "db/TableDAO.h"

struct Product;

// The catalogue of a studio: products, services, and packages with their members.
struct ProductDAO : TableDAOOf<ProductDAO> {
    static TableDescription describe();

    // For searches: items of these types, or of any when there are none.
    static SearchFilter ofTypes(const QStringList &types);

    // Deleted items count, too.
    void getOnlineGalleryProducts(const Studio &studio);
    // How many other packages have the name of this one.
    void packageNameExists(const Studio &studio, const Product &package);
    // The lowest key of a package's member that was given on the device.
    void getNextLocalIDForPackageProduct();
};

#pragma once

#include "db/TableDAO.h"

// The lines of all sales, one by one. A sale is read and written with its lines.
struct InvoiceProductDAO : TableDAOOf<InvoiceProductDAO> {
    static TableDescription describe();
    // What a sale writes of its lines, and what it reads of the catalogue with them.
    static std::vector<Column> ofInvoice();
    static constexpr const char *Names = "tblproducts.ProductName AS ProductProductName, "
                                         "tblproducts.ProductDescription AS ProductProductDescription, "
                                         "tblproducts.ProductTypeName";
    static constexpr const char *NamesJoined =
        " LEFT JOIN main.tblproducts ON tblproducts.ProductID = jtblinvoiceproduct.ProductID";

    void getInvoiceProductCount(int invoiceID);
    // Whichever lines show the photo no longer do.
    void removePhoto(int photoID);
};

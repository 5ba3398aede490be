#pragma once

#include "db/TableDAO.h"

// The lines of all sales, one by one. A sale is read and written with its lines.
struct InvoiceProductDAO : TableDAOOf<InvoiceProductDAO> {
    static TableDescription describe();
    // The columns that a sale writes for its lines, and those of the catalogue that it reads with them.
    static std::vector<Column> ofInvoice();
    static constexpr const char *Names = "tblproducts.ProductName AS ProductProductName, "
                                         "tblproducts.ProductDescription AS ProductProductDescription, "
                                         "tblproducts.ProductTypeName";
    static constexpr const char *NamesJoined =
        " LEFT JOIN main.tblproducts ON tblproducts.ProductID = jtblinvoiceproduct.ProductID";

    void getInvoiceProductCount(int invoiceID);
    // Removes the photo from all lines that show it.
    void removePhoto(int photoID);
};

/*
 * Describes the product lines of sales and lends that description to InvoiceDAO, which handles the
 * lines as part of their invoice. Two methods work on the table directly, one counting an
 * invoice's lines and one clearing a photo from them.
 */
#include "db/financial/InvoiceProductDAO.h"

#include "records/financial/InvoiceProduct.h"

TableDescription InvoiceProductDAO::describe() {
    return {
        .table = "jtblinvoiceproduct",
        .entity = "InvoiceProduct",
        .record = InvoiceProduct::describe(),
        .columns = {"InvoiceID", "PackageID", "PackageName", "ProductID", "PhotoID", "Quantity",
                    "ProductName", "ProductDescription", "ProductPrice", "ProductCost", "ImageNum",
                    "InvoiceProductNote", "ProductIsFrame", "InvoiceProductThumbnailURL",
                    "InvoiceProductPhotoURL", "ProductTaxStatus", "ProductWidth", "ProductHeight",
                    "InvoiceProductParentID"},
        .lastColumns = {"InvoiceOrder", "Taxes", "DiscountAmount", "DiscountType", "DiscountApplied"},
        .alsoRead = Names,
        .joins = NamesJoined,
        .ofStudio = false,
    };
}

std::vector<Column> InvoiceProductDAO::ofInvoice() {
    std::vector<Column> columns = columnsOf(describe());
    // InvoiceDAO names InvoiceID apart from the columns, as the owner of the rows, so it is left
    // out of the list here.
    std::erase_if(columns, [](const Column &column) { return column.name == "InvoiceID"; });
    return columns;
}

void InvoiceProductDAO::getInvoiceProductCount(int invoiceID) {
    // COUNT gives one row even for an invoice without lines, with 0 in it.
    selectRows("getInvoiceProductCount", "COUNT(*) AS TotalCount", "jtblinvoiceproduct",
               {{"InvoiceID", invoiceID}});
}

void InvoiceProductDAO::removePhoto(int photoID) {
    // Lines that refer to the photo stay and get PhotoID 0 instead.
    updateRows("removePhoto", "jtblinvoiceproduct", {{"PhotoID", 0}}, {{"PhotoID", photoID}});
}

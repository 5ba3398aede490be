#pragma once

#include "db/TableDAO.h"

// The sets of taxes from which a studio picks for an invoice.
class TaxProfileDAO : public TableDAO {
public:
    TaxProfileDAO()
        : TableDAO(table()) {}

    static const TableTexts &table();
};

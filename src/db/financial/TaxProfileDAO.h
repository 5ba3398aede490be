#pragma once

#include "db/TableDAO.h"

// The sets of taxes from which a studio picks for an invoice.
struct TaxProfileDAO : TableDAOOf<TaxProfileDAO> {
    static TableDescription describe();
};

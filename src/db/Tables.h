#pragma once

#include "db/TableTexts.h"

// All record tables, for whoever walks through them. A new one gets its line here.
const std::vector<const TableTexts *> &allTables();

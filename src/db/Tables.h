#pragma once

#include "db/TableTexts.h"

// All record tables. Add each new one to the list.
const std::vector<const TableTexts *> &allTables();

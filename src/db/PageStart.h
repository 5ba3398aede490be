#pragma once

#include "records/Record.h"

// Where a page of a search begins: after that many rows. When the last of these rows is given, the page
// begins right after it, even if rows before it have been added or deleted meanwhile.
struct PageStart {
    PageStart(int offset = 0, RecordPtr last = {})
        : offset(offset)
        , last(std::move(last)) {}

    int offset;
    RecordPtr last;
};

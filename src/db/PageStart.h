#pragma once

#include "records/Record.h"

// Where a page of a search begins: behind so many rows. With the last of them it goes on behind that one,
// also when others were added before it or have gone meanwhile.
struct PageStart {
    PageStart(int offset = 0, RecordPtr last = {})
        : offset(offset)
        , last(std::move(last)) {}

    int offset;
    RecordPtr last;
};

#pragma once

#include "records/Record.h"

// Whether the service's record has the content of the one that was sent. IDs and times that the service gives
// don't count, nor do fields that it leaves out.
bool hasSameContent(const Record &found, const Record &sent);

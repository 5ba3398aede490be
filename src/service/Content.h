#pragma once

#include "records/Record.h"

// Whether the service's record says the same as the one that was sent. IDs and times that the service gives
// don't count, nor does what it leaves out.
bool hasSameContent(const Record &found, const Record &sent);

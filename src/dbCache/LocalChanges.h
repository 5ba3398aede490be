#pragma once

#include "platform/async/Async.h"
#include "platform/sql/SqlConnection.h"
#include "records/global/Studio.h"

// Looks through the data on this device, of all studios, before it is replaced.
namespace localChanges {

// The studios with an account that have rows here; only the current one when that can't be read.
Async<QList<StudioPtr>> studios(std::shared_ptr<SqlConnection> connection, StudioPtr current);

// The changes that the online service doesn't have, in words: "2 tags and 1 price list"; "" when there are
// none. When some can't be counted, the text says so.
Async<QString> describe(std::shared_ptr<SqlConnection> connection);

// Statements that prepare a backup's database for use. Its new records may have gone up since it was made:
// they count as sent without an answer, and what it knew of the service's versions is dropped.
QStringList statementsOfDoubt();

} // namespace localChanges

#pragma once

#include "platform/async/Async.h"
#include "platform/sql/SqlConnection.h"
#include "records/global/Studio.h"

// What this device holds, whichever studio it belongs to: for whoever is about to replace it.
namespace localChanges {

// The studios with an account that have rows here.
Async<QList<StudioPtr>> studios(std::shared_ptr<SqlConnection> connection);

// What the online service doesn't have, in words: "2 tags and 1 price list". "" when there is nothing.
// A database of which a part can't be read isn't taken for one without changes.
Async<QString> describe(std::shared_ptr<SqlConnection> connection);

// What happens to the database of a backup before it is used: its changes may long have gone up, and have
// been changed there since.
QStringList statementsOfDoubt();

} // namespace localChanges

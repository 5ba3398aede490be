#pragma once

#include "records/Record.h"

#include <gmock/gmock.h>

// A record with the ID, and the one that it had on the device.
template <class R>
std::shared_ptr<R> make(int id, int R::*localID = nullptr, int device = 0) {
    const auto record = std::make_shared<R>();
    record->setID(id);
    if (localID)
        (*record).*localID = device;
    return record;
}

// The IDs of a list's records, in order.
QList<int> idsOf(const auto &records) {
    QList<int> ids;
    for (const auto &record : records)
        ids.append(record->getID());
    return ids;
}

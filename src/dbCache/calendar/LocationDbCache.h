/*
 * Serves locations from LocationDAO, with RecordCache doing all the work.
 */
#pragma once

#include "db/calendar/LocationDAO.h"
#include "dbCache/RecordCache.h"
#include "records/calendar/Location.h"

class LocationDbCache : public RecordCache<Location, LocationDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};

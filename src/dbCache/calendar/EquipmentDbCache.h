/*
 * Reads and writes equipment through EquipmentDAO, relying on RecordCache for all behaviour.
 */
#pragma once

#include "db/calendar/EquipmentDAO.h"
#include "dbCache/RecordCache.h"
#include "records/calendar/Equipment.h"

class EquipmentDbCache : public RecordCache<Equipment, EquipmentDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};

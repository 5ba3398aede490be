/*
 * Joins RecordCache to RelationshipType and its DAO; all reading and writing is inherited
 * unchanged.
 */
#pragma once

#include "db/addressbook/RelationshipTypeDAO.h"
#include "dbCache/RecordCache.h"
#include "records/addressbook/RelationshipType.h"

class RelationshipTypeDbCache : public RecordCache<RelationshipType, RelationshipTypeDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};

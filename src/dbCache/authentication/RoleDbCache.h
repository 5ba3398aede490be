/*
 * Reads and writes roles through RoleDAO, with nothing beyond RecordCache's behaviour.
 */
#pragma once

#include "db/authentication/RoleDAO.h"
#include "dbCache/RecordCache.h"
#include "records/authentication/Role.h"

class RoleDbCache : public RecordCache<Role, RoleDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};

/*
 * Gives organizations the reading and writing of RecordCache, done through OrganizationDAO, and
 * leaves the report of a failed request in the record's dbError.
 */
#pragma once

#include "db/addressbook/OrganizationDAO.h"
#include "dbCache/RecordCache.h"
#include "records/addressbook/Organization.h"

class OrganizationDbCache : public RecordCache<Organization, OrganizationDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    void keepFault(const QueueItemPtr &item, const SqlAnswer &answer) override {
        recordIn(item)->dbError = faultReport(item, answer, "Organization");
    }
};

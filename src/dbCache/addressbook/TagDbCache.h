/*
 * Stores and finds tags through TagDAO, entirely with RecordCache's inherited behaviour.
 */
#pragma once

#include "db/addressbook/TagDAO.h"
#include "dbCache/RecordCache.h"
#include "records/addressbook/Tag.h"

class TagDbCache : public RecordCache<Tag, TagDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;
};

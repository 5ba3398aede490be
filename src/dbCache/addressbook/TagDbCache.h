#pragma once

#include "db/addressbook/TagDAO.h"
#include "dbCache/RecordCache.h"
#include "records/addressbook/Tag.h"

class TagDbCache : public RecordCache<Tag, TagDAO> {
    Q_OBJECT

public:
    using RecordCache::RecordCache;

protected:
    Async<> repointReferences(int localID, int id) override {
        dao().updateAllUserTags(*defaultStudio, localID, id);
        co_await answer();
    }
};

/*
 * Makes the tag cache read and write a tag together with its links to people. Reading fills the
 * carriers from the link table, and writing replaces the stored links with those the tag holds.
 */
#pragma once

#include "dbCache/addressbook/TagDbCache.h"
#include "records/addressbook/UserTag.h"

// A tag that owns the links of the people who carry it: the smallest kind of record with rows of its own.
struct SharedTag : Tag {
    QList<std::shared_ptr<UserTag>> carriers;
};

class SharedTagDbCache : public TagDbCache {
public:
    using TagDbCache::TagDbCache;

protected:
    // The casts below rely on this type, and a plain Tag handed in for writing would break them.
    RecordPtr makeRecord() const override { return std::make_shared<SharedTag>(); }
    Async<> readOwnedRows(const RecordPtr &record) override {
        const auto tag = std::static_pointer_cast<SharedTag>(record);
        // This starts the query; its rows arrive with the awaited answer.
        dao().getUserTags(*defaultStudio, 40);
        const SqlAnswer links = co_await answer();
        tag->carriers = recordsOf<UserTag>(links.rows.get());
    }
    Async<> writeOwnedRows(const QueueItemPtr &item) override {
        const auto tag = std::static_pointer_cast<SharedTag>(item->object.record());
        // Links take the key that the tag has now, whatever they held before.
        for (const auto &carrier : tag->carriers)
            carrier->tagID = tag->tagID;
        co_await rewriteRows(
            RecordList(tag->carriers.begin(), tag->carriers.end()),
            [this] { dao().deleteAllUserTags(*defaultStudio, 40); },
            [this](const RecordPtr &row) {
                const auto link = std::static_pointer_cast<UserTag>(row);
                // A link without a key gets a new one, while the others are written back under
                // their own.
                if (link->userTagID == 0)
                    dao().createUserTag(link, *defaultStudio);
                else
                    dao().createUserTagWithID(link, *defaultStudio);
            });
    }
};

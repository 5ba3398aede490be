#pragma once

#include "dbCache/BaseDbCache.h"
#include "testing/Database.h"

#include <gtest/gtest.h>

// A database with a studio called "north", and the two things that a test does with a cache: write and read,
// waiting for the end.
struct CacheTest : testing::Test {
    Database database;
    StudioPtr studio = std::make_shared<Studio>();

    CacheTest() { studio->studioName = "north"; }

    // Whether the write ended well. Every write must end exactly once.
    bool write(BaseDbCache &cache, void (BaseDbCache::*write)(const QueueItemPtr &),
               const QueueItemPtr &item) {
        std::optional<bool> saved;
        item->callback = [&](const QueueItemPtr &) { saved = true; };
        item->faultCallback = [&](const QueueItemPtr &) { saved = false; };
        (cache.*write)(item);
        EXPECT_TRUE(waitFor([&] { return saved.has_value(); }));
        return saved.value_or(false);
    }
    bool save(BaseDbCache &cache, const RecordPtr &record, const RecordPtr &previous = {},
              bool isFromServer = false, const QString &action = QueueItem::UpdateConst) {
        return write(
            cache, &BaseDbCache::updateItem,
            std::make_shared<QueueItem>(action, record, previous, QueueItem::Callback(), isFromServer));
    }
    // A record as the service sends it: what its XML doesn't carry isn't there.
    template <class R>
    static std::shared_ptr<R> fromXML(const QString &xml) {
        const XmlDocument document = XmlDocument::parse(xml);
        EXPECT_TRUE(document.error().isEmpty()) << document.error().toStdString();
        const auto record = std::make_shared<R>();
        record->readXMLData(document.root());
        return record;
    }
    // What a read answers.
    template <class Result>
    static Result answerOf(const std::function<void(SelectCallback<Result>)> &read) {
        QObject asker;
        std::optional<Result> answer;
        read({&asker, [&](const Result &given) { answer = given; },
              [&](const SqlError &error) {
                  ADD_FAILURE() << error.toString().toStdString();
                  answer = Result();
              }});
        EXPECT_TRUE(waitFor([&] { return answer.has_value(); }));
        return answer.value_or(Result());
    }
    template <class R>
    std::shared_ptr<R> stored(BaseDbCache &cache, int id) {
        const auto records =
            answerOf<RecordList>([&](auto callback) { cache.getItemByID(studio, id, callback); });
        return records.isEmpty() ? nullptr : std::static_pointer_cast<R>(records.first());
    }
};

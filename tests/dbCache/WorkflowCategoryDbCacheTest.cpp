#include "dbCache/workflow/WorkflowCategoryDbCache.h"
#include "testing/Caches.h"
#include "testing/TestDevice.h"

#include <gtest/gtest.h>

namespace {

struct WorkflowCategoryDbCacheTest : CacheTest {
    TestDevice device;
    WorkflowCategoryDbCache pipelines{database.connection, studio};

    static WorkflowCategoryPtr named(const QString &name, int priority) {
        const auto category = std::make_shared<WorkflowCategory>();
        category->name = name;
        category->priority = priority;
        category->pipelineType = WorkflowCategory::TYP_CLIENT;
        return category;
    }
    // A pipeline with two stages, made on the device.
    WorkflowCategoryPtr leads() {
        const WorkflowCategoryPtr leads = named("Leads", 1);
        leads->children = {named("Booked", 2), nullptr, named("Asked", 1)};
        EXPECT_TRUE(save(pipelines, leads, leads));
        return leads;
    }
    static WorkflowCategoryPtr fromService(const QString &content) {
        return fromXML<WorkflowCategory>("<WorkflowCategory>" + content + "</WorkflowCategory>");
    }
    QString rows(const QString &which = "TRUE") {
        return database.value("SELECT group_concat(WorkflowCategoryID || ':' || WorkflowCategoryParentID || "
                              "WorkflowCategoryName, ' ') FROM (SELECT * FROM tblworkflowcategories WHERE " +
                              which + " ORDER BY WorkflowCategoryID DESC)");
    }
    QString live() { return rows("WorkflowCategoryLocalDeletedOn = 0 AND WorkflowCategoryDeletedOn = 0"); }
};

} // namespace

TEST_F(WorkflowCategoryDbCacheTest, StagesKeepTheirKeysAndTasksTheirStages) {
    const WorkflowCategoryPtr leads = this->leads();
    EXPECT_EQ(rows(), "-2:0Leads -3:-2Booked -4:-2Asked");
    database.run("INSERT INTO tbltasks (TaskID, WorkflowID, WorkflowIndex) VALUES (1, -2, -4), (2, 0, 0)");
    const auto read = answerOf<WorkflowCategoryDbCache::Records>(
        [&](auto callback) { pipelines.getData(studio, callback); });
    ASSERT_EQ(read.size(), 1);
    ASSERT_EQ(read[0]->children.size(), 2);
    EXPECT_EQ(read[0]->children[0]->name, "Asked");
    read[0]->children.append(named("Paid", 3));
    ASSERT_TRUE(save(pipelines, read[0], read[0]));
    EXPECT_EQ(rows(), "-2:0Leads -3:-2Booked -4:-2Asked -5:-2Paid");

    // The service renames it under its own ID; its copies know nothing of stages.
    ASSERT_TRUE(save(pipelines,
                     fromService("<localID>-2</localID><categoryID>70</categoryID><name>New</name>"), read[0],
                     true));
    EXPECT_EQ(rows(), "70:0New -3:70Booked -4:70Asked -5:70Paid");
    EXPECT_EQ(database.value("SELECT group_concat(WorkflowID || ':' || WorkflowIndex) FROM tbltasks"),
              "70:-4,0:0");
}

TEST_F(WorkflowCategoryDbCacheTest, StagesThatCameBeforeTheirPipelineStay) {
    for (const char *copy : {"<categoryID>71</categoryID><parentID>70</parentID><name>Asked</name>",
                             "<categoryID>70</categoryID><name>Leads</name>"})
        ASSERT_TRUE(save(pipelines, fromService(copy), {}, true));
    EXPECT_EQ(rows(), "71:70Asked 70:0Leads");
}

TEST_F(WorkflowCategoryDbCacheTest, ADeletedPipelineTakesItsStagesAlong) {
    const WorkflowCategoryPtr here = leads(), before = here->copy();
    here->localDeletedOn = device.time;
    ASSERT_TRUE(save(pipelines, here, before, false, QueueItem::DeleteConst));
    EXPECT_EQ(live(), "");
    const WorkflowCategoryPtr there = leads();
    there->categoryID = 70;
    ASSERT_TRUE(save(pipelines, there, there));
    ASSERT_TRUE(save(pipelines,
                     fromService("<categoryID>70</categoryID><name>Gone</name><deletedOn>5</deletedOn>"), {},
                     true));
    EXPECT_FALSE(live().contains(":70")) << live().toStdString();
}

TEST_F(WorkflowCategoryDbCacheTest, AStageThatWasDeletedByItselfStaysSo) {
    const auto bring = [&] {
        for (const char *copy : {"<categoryID>70</categoryID><name>Leads</name><modifiedOn>5</modifiedOn>",
                                 "<categoryID>71</categoryID><parentID>70</parentID><name>Asked</name>"
                                 "<modifiedOn>5</modifiedOn>"})
            ASSERT_TRUE(save(pipelines, fromService(copy), {}, true));
    };
    bring();
    const auto stage = stored<WorkflowCategory>(pipelines, 71), before = stage->copy();
    stage->localDeletedOn = device.time;
    ASSERT_TRUE(save(pipelines, stage, before, false, QueueItem::DeleteConst));
    const auto pipeline = stored<WorkflowCategory>(pipelines, 70), read = pipeline->copy();
    pipeline->name = "Clients";
    ASSERT_TRUE(save(pipelines, pipeline, read));
    bring();
    EXPECT_EQ(live(), "70:0Clients");
}

TEST_F(WorkflowCategoryDbCacheTest, APipelineThatWasNeverStoredTakesNothingAlong) {
    const WorkflowCategoryPtr here = leads();
    for (const int id : {0, -1}) {
        const WorkflowCategoryPtr never = named("Never", 0);
        never->categoryID = id;
        never->localDeletedOn = device.time;
        ASSERT_TRUE(write(pipelines, &BaseDbCache::deleteItem,
                          std::make_shared<QueueItem>(QueueItem::DeleteConst, never)));
        EXPECT_EQ(live(), "-2:0Leads -3:-2Booked -4:-2Asked");
    }
    here->localDeletedOn = device.time;
    ASSERT_TRUE(write(pipelines, &BaseDbCache::deleteItem,
                      std::make_shared<QueueItem>(QueueItem::DeleteConst, here)));
    EXPECT_EQ(live(), "");
    EXPECT_EQ(rows(), "-2:0Leads -3:-2Booked -4:-2Asked");
}

TEST_F(WorkflowCategoryDbCacheTest, SearchesFindPipelinesAndStagesOfOneType) {
    leads();
    const WorkflowCategoryPtr untyped = named("Albums", 0);
    untyped->pipelineType.clear();
    ASSERT_TRUE(save(pipelines, untyped, untyped));
    struct Case {
        SearchFilter filter;
        const char *text, *found;
    };
    const auto client = WorkflowCategoryDbCache::ofType(WorkflowCategory::TYP_CLIENT);
    const Case cases[] = {{client, "", "Asked Booked Leads"},
                          {client, "oo", "Booked"},
                          {{}, "", "Albums"},
                          {WorkflowCategoryDbCache::ofType(WorkflowCategory::TYP_PROD), "", ""}};
    for (const Case &given : cases) {
        const auto page = answerOf<WorkflowCategoryDbCache::Records>([&](auto callback) {
            pipelines.findByNamePaged(studio, given.text, 0, 25, callback, given.filter);
        });
        QStringList names;
        for (const WorkflowCategoryPtr &category : page)
            names.append(category->name);
        EXPECT_EQ(names.join(' '), given.found);
        EXPECT_EQ(answerOf<int>([&](auto callback) {
                      pipelines.getCountFindByNamePaged(studio, given.text, callback, given.filter);
                  }),
                  page.size());
    }
}

/*
 * Checks the XML and text forms of orders and their pipelines, and the notices an order sends when
 * it changes. Values are set on a record and looked for in what it writes, or read from XML and
 * looked for in the record. The last test counts the notices, since a setter has to stay silent if
 * nothing changes.
 */
#include "records/workflow/Workflow.h"

#include "records/RoundTrip.h"
#include "records/addressbook/User.h"
#include "records/global/Studio.h"
#include "records/workflow/WorkflowCategory.h"

ROUND_TRIPS(Workflow, {"Workflow", makeRecord<Workflow>, "tblworkflow"},
            {"WorkflowCategory", makeRecord<WorkflowCategory>, "tblworkflowcategories"});

TEST(WorkflowCategoryTest, TheServiceWritesTheDefaultAsNumberAndTakesItAsWord) {
    WorkflowCategory pipeline;
    // Each call reads into the same pipeline, so the checks at the end see the state after the
    // last one.
    const auto read = [&](const char *text) {
        pipeline.readXMLData(XmlDocument::parse(QByteArray(text)).root());
        return pipeline.defaultPipeline;
    };
    // The word isn't understood on reading, though it is what toXML writes.
    EXPECT_FALSE(read("<WorkflowCategory><defaultPipeline>true</defaultPipeline></WorkflowCategory>"));
    EXPECT_TRUE(read("<WorkflowCategory><defaultPipeline>1</defaultPipeline>"
                     "<pipelineInfo><steps><step/></steps></pipelineInfo></WorkflowCategory>"));
    EXPECT_EQ(xml::text(pipeline.toXML().root().child("defaultPipeline")), "true");
    // The steps are kept as markup, including the element around them.
    EXPECT_EQ(pipeline.pipelineInfo, "<pipelineInfo><steps><step/></steps></pipelineInfo>");
}

TEST(WorkflowCategoryTest, TheTextFormNamesTheStudio) {
    WorkflowCategory pipeline;
    pipeline.studio->studioName = "north";
    pipeline.name = "Leads [new]";
    // Brackets in a name stay as they are. The priority of a new pipeline is 1, not 0.
    EXPECT_EQ(pipeline.toString().toStdString(), "WorkflowCategory[studio=north, categoryID=0, name=Leads "
                                                 "[new], priority=1, modifiedOn=0, errorCode=0]");
}

TEST(WorkflowTest, TheShortFormHoldsThoseOfItsRecordsAndNoPassword) {
    Workflow order;
    order.orderID = 5;
    order.createdBy->userID = 7;
    order.createdBy->password = "hunter2";
    XmlDocument document;
    order.writeXMLData(document.addRoot("all"));
    // Elements of nested records carry the class and the key in their names, so the path depends
    // on the keys set above.
    const XmlElement creator = document.root().child("Workflow_5").child("createdBy").child("User_7");
    EXPECT_EQ(xml::text(creator.child("userID")), "7");
    // Searches the whole markup, so the password can't hide in another element either.
    EXPECT_FALSE(xml::markup(document.root()).contains("hunter2"));
}

TEST(WorkflowTest, TellsWhenAnOrderMovesOn) {
    Workflow order;
    QStringList heard;
    const auto listener =
        std::make_shared<Notifier::Listener>([&](const Notice &notice) { heard += notice.field; });
    order.changes.addEventListener(Notifier::PropertyChange, listener);
    const WorkflowCategoryPtr pipeline = std::make_shared<WorkflowCategory>();
    // The second round sets equal values and must add no notice, even though the list of stages is
    // built anew.
    for (int again = 0; again < 2; ++again) { // which changes nothing
        order.setCompleted(true);
        order.setPipeline(pipeline);
        order.setPipelineStages({pipeline});
    }
    EXPECT_EQ(heard, QStringList({"completed", "pipeline", "pipelineStages"}));
    EXPECT_EQ(order.pipeline.get(), pipeline);
    // Copying must not take the listeners along, or a draft would report its changes as those of
    // the order.
    order.copy()->setCompleted(false); // is another order, that nobody watches
    EXPECT_EQ(heard.size(), 3);
}

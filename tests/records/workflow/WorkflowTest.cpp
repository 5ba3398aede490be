#include "records/workflow/Workflow.h"

#include "records/RoundTrip.h"
#include "records/workflow/WorkflowCategory.h"

ROUND_TRIPS(Workflow, {"Workflow", makeRecord<Workflow>, "tblworkflow"},
            {"WorkflowCategory", makeRecord<WorkflowCategory>, "tblworkflowcategories"});

TEST(WorkflowCategoryTest, TheServiceWritesTheDefaultAsNumberAndTakesItAsWord) {
    WorkflowCategory pipeline;
    const auto read = [&](const char *text) {
        pipeline.readXMLData(XmlDocument::parse(QByteArray(text)).root());
        return pipeline.defaultPipeline;
    };
    EXPECT_FALSE(read("<WorkflowCategory><defaultPipeline>true</defaultPipeline></WorkflowCategory>"));
    EXPECT_TRUE(read("<WorkflowCategory><defaultPipeline>1</defaultPipeline>"
                     "<pipelineInfo><steps><step/></steps></pipelineInfo></WorkflowCategory>"));
    EXPECT_EQ(xml::text(pipeline.toXML().root().child("defaultPipeline")), "true");
    EXPECT_EQ(pipeline.pipelineInfo, "<pipelineInfo><steps><step/></steps></pipelineInfo>");
}

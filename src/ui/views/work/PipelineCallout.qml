import QtQuick
import Kestrow

Panel {
    id: panel
    title: view.title
    confirmText: "OK"
    onConfirmed: view.ok()

    contentItem: Column {
        spacing: 16
        Choice {
            id: pipeline
            width: parent.width
            label: "Pipeline"
            model: panel.view.pipelines
            currentIndex: panel.view.pipeline
            onCurrentIndexChanged: panel.view.selectPipeline(currentIndex)
        }
        Choice {
            id: stage
            width: parent.width
            visible: panel.view.stages.length > 0
            label: "Stage"
            model: panel.view.stages
            currentIndex: panel.view.stage
            onCurrentIndexChanged: panel.view.selectStage(currentIndex)
        }
        Connections {
            target: panel.view
            function onChanged() { stage.currentIndex = panel.view.stage; }
        }
    }
}

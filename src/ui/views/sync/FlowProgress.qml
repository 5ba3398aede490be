import QtQuick
import Kestrow

// Shows a flow's current step, its progress and its result.
Column {
    id: progress

    property var flow

    spacing: 10
    visible: flow !== null && flow.text !== ""

    ProgressLine {
        width: parent.width
        visible: progress.flow !== null && (progress.flow.isRunning || progress.flow.share >= 1)
        share: progress.flow ? progress.flow.share : 0
    }
    Label {
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        text: progress.flow ? progress.flow.text : ""
        color: progress.flow && progress.flow.hasFailed ? Theme.danger : Theme.ink
    }
    Label {
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        visible: text !== ""
        text: progress.flow ? progress.flow.advice : ""
        color: Theme.soft
        font.pixelSize: Theme.labelSize
    }
}

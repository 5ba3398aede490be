import QtQuick
import Kestrow

// The three texts with which a user logs in.
Column {
    id: fields

    property var flow
    signal accepted

    function take() { business.take(); }

    spacing: 16
    enabled: flow !== null && !flow.isRunning
    opacity: enabled ? 1 : 0.6
    onEnabledChanged: if (enabled && visible) take()

    Field {
        id: business
        width: parent.width
        label: qsTr("Business ID")
        hints: Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase
        text: fields.flow ? fields.flow.business : ""
        onTextChanged: if (fields.flow) fields.flow.business = text
        onAccepted: fields.accepted()
    }
    Field {
        width: parent.width
        label: qsTr("Username")
        hints: Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase
        text: fields.flow ? fields.flow.username : ""
        onTextChanged: if (fields.flow) fields.flow.username = text
        onAccepted: fields.accepted()
    }
    Field {
        width: parent.width
        label: qsTr("Password")
        isSecret: true
        text: fields.flow ? fields.flow.password : ""
        onTextChanged: if (fields.flow) fields.flow.password = text
        onAccepted: fields.accepted()
    }
}

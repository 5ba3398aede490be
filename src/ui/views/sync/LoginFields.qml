import QtQuick
import Kestrow

// The three texts with which a user logs in.
Column {
    id: fields

    property var flow
    signal accepted

    // Puts the cursor into the first empty field, or else into the password, the likeliest reason for a
    // refusal.
    function take() { (!flow.business ? business : !flow.username ? username : password).take(true); }

    spacing: 16
    enabled: flow !== null && !flow.isRunning
    opacity: enabled ? 1 : 0.6
    onEnabledChanged: if (enabled && visible && shell.popUps.current === null) take()

    Connections {
        target: fields.flow
        // The password comes later, and is selected if the cursor still waits for it.
        function onFilledIn() { if (!fields.flow.password || password.hasCursor && fields.visible) fields.take(); }
    }

    Field {
        id: business
        width: parent.width
        label: "Business ID"
        hints: Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase
        text: fields.flow ? fields.flow.business : ""
        onTextChanged: if (fields.flow) fields.flow.business = text
        onAccepted: fields.accepted()
    }
    Field {
        id: username
        width: parent.width
        label: "Username"
        hints: Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase
        text: fields.flow ? fields.flow.username : ""
        onTextChanged: if (fields.flow) fields.flow.username = text
        onAccepted: fields.accepted()
    }
    Field {
        id: password
        width: parent.width
        label: "Password"
        isSecret: true
        text: fields.flow ? fields.flow.password : ""
        onTextChanged: if (fields.flow) fields.flow.password = text
        onAccepted: fields.accepted()
    }
}

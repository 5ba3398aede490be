#include "records/employee/TimeCard.h"

#include "records/RecordTable.h"
#include "records/tasks/Task.h"

const RecordTable &TimeCard::describe() {
    static const FieldRules timeTracking{.element = "timeTracking", .numberFlag = true};
    static const RecordTable table{
        .name = "TimeCard",
        .fields =
            {
                {&TimeCard::localID, "localID"},
                {&TimeCard::localModifiedBy, "localModifiedBy", "TimeCardLocalLastModifiedBy", Xml::Out},
                {&TimeCard::localModifiedOn, "localModifiedOn", "TimeCardLocalLastModifiedOn", Xml::Out},
                {&TimeCard::localDeletedOn, "localDeletedOn", "TimeCardLocalDeletedOn", Xml::Out},
                {&TimeCard::lastSentSynch, "lastSentSynch", "TimeCardLastSentSynch", Xml::Out},
                {&TimeCard::lastReceivedSynch, "lastReceivedSynch", "TimeCardLastReceivedSynch", Xml::Out},
                {&TimeCard::syncedWithServer, "syncedWithServer", nullptr, Xml::Out},
                {&TimeCard::timeCardID, "timeCardID", "TimeCardID"},
                {&TimeCard::studioID, "studioID", "StudioID"},
                {&TimeCard::userID, "userID", "UserID"},
                {&TimeCard::payPeriodID, "payPeriodID", "PayPeriodID"},
                {&TimeCard::timeIn, "timeIn", "TimeCardIn"},
                {&TimeCard::timeOut, "timeOut", "TimeCardOut"},
                {&TimeCard::notes, "notes", "TimeCardNotes"},
                {&TimeCard::workflowID, "workflowID", "WorkflowID"},
                {&TimeCard::sessionID, "sessionID", "SessionID"},
                {&TimeCard::billable, "billable", "Billable"},
                {&TimeCard::timetracking, "timetracking", "TimeTracking", Xml::InOut, timeTracking},
                {&TimeCard::lastModifiedBy, "lastModifiedBy", "TimeCardLastModifiedBy"},
                {&TimeCard::lastModifiedOn, "lastModifiedOn", "TimeCardLastModifiedOn"},
                {&TimeCard::deletedOn, "deletedOn", "TimeCardDeletedOn"},
                {&TimeCard::errorCode, "errorCode", nullptr, Xml::In},
                {&TimeCard::projects, "projects", nullptr, Xml::No},
                // The service returns the ID under another name than it takes it.
                {&TimeCard::syncID, "syncID", "SyncUniqueID", Xml::In, {.element = "SyncUniqueID"}},
                {&TimeCard::syncID, "syncID", nullptr, Xml::Out},
            },
        .id = &TimeCard::timeCardID,
        .localID = &TimeCard::localID,
        .idAttribute = false,
        .modifiedOn = &TimeCard::lastModifiedOn,
    };
    return table;
}

/*
 * Supplies the table by which the shared record code knows the fields of a web site message. The
 * member pointers give access to the values, and the strings beside them give the names.
 */
#include "records/website/WebsiteMessage.h"

#include "records/RecordTable.h"

const RecordTable &WebsiteMessage::describe() {
    // The comments row alone is marked Xml::No; the other rows leave that setting at its default.
    // A new field needs a row here and, to be listed with the others, its name in the text list as
    // well.
    static const RecordTable table{
        .name = "WebsiteMessage",
        .fields =
            {
                {&WebsiteMessage::websiteMessageID, "websiteMessageID"},
                {&WebsiteMessage::studioID, "studioID"},
                {&WebsiteMessage::studioName, "studioName"},
                {&WebsiteMessage::customerID, "customerID"},
                {&WebsiteMessage::name, "name"},
                {&WebsiteMessage::email, "email"},
                {&WebsiteMessage::subject, "subject"},
                {&WebsiteMessage::message, "message"},
                {&WebsiteMessage::comments, "comments", nullptr, Xml::No},
                {&WebsiteMessage::created, "created"},
                {&WebsiteMessage::read, "read"},
                {&WebsiteMessage::modifiedBy, "modifiedBy"},
                {&WebsiteMessage::modifiedOn, "modifiedOn"},
                {&WebsiteMessage::errorCode, "errorCode"},
            },
        .text = {"websiteMessageID", "studioID", "studioName", "customerID", "name", "email", "subject",
                 "message", "comments", "created", "read", "modifiedBy", "modifiedOn", "errorCode"},
        .id = &WebsiteMessage::websiteMessageID,
        .textBrackets = "()",
    };
    return table;
}

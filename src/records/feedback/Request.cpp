#include "records/feedback/Request.h"

#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/global/Studio.h"

const RecordTable &Request::describe() {
    static const RecordTable table{
        .name = "Request",
        .fields =
            {
                {&Request::studio, "studio", nullptr, Xml::No, {.around = "()"}},
                {&Request::user, "user", nullptr, Xml::No, {.around = "()"}},
                {&Request::requestID, "requestID", nullptr, Xml::No},
                {&Request::type, "type", nullptr, Xml::No},
                {&Request::name, "name", nullptr, Xml::No},
                {&Request::description, "description", nullptr, Xml::No},
                {&Request::vote, "vote", nullptr, Xml::No},
                {&Request::totalVotes, "totalVotes", nullptr, Xml::No},
                {&Request::votesFor, "votesFor", nullptr, Xml::No},
                {&Request::votesAgainst, "votesAgainst", nullptr, Xml::No},
                {&Request::votesIndifferent, "votesIndifferent", nullptr, Xml::No},
                {&Request::hasVoted, "hasVoted", nullptr, Xml::No},
                {&Request::status, "status", nullptr, Xml::No},
                {&Request::comments, "comments", nullptr, Xml::No},
                {&Request::date, "date", nullptr, Xml::No},
                {&Request::internalComments, "internal", nullptr, Xml::No},
                {&Request::clientDetails, "clientDetails", nullptr, Xml::No},
                {&Request::modifiedBy, "modifiedBy", nullptr, Xml::No},
                {&Request::modifiedOn, "modifiedOn", nullptr, Xml::No},
                {&Request::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"studio",           "user",          "requestID",  "type",       "name",
                 "description",      "vote",          "totalVotes", "votesFor",   "votesAgainst",
                 "votesIndifferent", "hasVoted",      "status",     "comments",   "date",
                 "internal",         "clientDetails", "modifiedBy", "modifiedOn", "errorCode"},
        .id = &Request::requestID,
    };
    return table;
}

/*
 * Describes the web site record to the shared record code through one table that ties members to
 * their names. Every row is marked Xml::No.
 */
#include "records/website/WebsiteInformation.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

const RecordTable &WebsiteInformation::describe() {
    // Built on the first call and then shared, so callers get a reference that stays valid. The
    // names in the text list are plain strings, which the compiler does not check against the
    // rows.
    static const RecordTable table{
        .name = "WebsiteInformation",
        .fields =
            {
                {&WebsiteInformation::websiteInformationID, "websiteInformationID", nullptr, Xml::No},
                {&WebsiteInformation::studio, "studio", nullptr, Xml::No, {.around = "[]"}},
                {&WebsiteInformation::websiteXml, "websiteXml", nullptr, Xml::No},
                {&WebsiteInformation::modifiedBy, "modifiedBy", nullptr, Xml::No},
                {&WebsiteInformation::modifiedOn, "modifiedOn", nullptr, Xml::No},
                {&WebsiteInformation::errorCode, "errorCode", nullptr, Xml::No},
                {&WebsiteInformation::status, "status", nullptr, Xml::No},
            },
        .text = {"websiteInformationID", "studio", "websiteXml", "modifiedBy", "modifiedOn", "errorCode",
                 "status"},
        .id = &WebsiteInformation::websiteInformationID,
        .textBrackets = "()",
    };
    return table;
}

#include "records/addressbook/OrganizationType.h"

#include "records/RecordTable.h"

const RecordTable &OrganizationType::describe() {
    using Type = OrganizationType;
    static const RecordTable table{
        .name = "OrganizationType",
        .fields =
            {
                {&Type::localID, "localID", nullptr, Xml::No},
                {&Type::localModifiedBy, "localModifiedBy", "OrganizationTypeLocalLastModifiedBy", Xml::No},
                {&Type::localModifiedOn, "localModifiedOn", "OrganizationTypeLocalLastModifiedOn", Xml::No},
                {&Type::localDeletedOn, "localDeletedOn", "OrganizationTypeLocalDeletedOn", Xml::No},
                {&Type::lastSentSynch, "lastSentSynch", "OrganizationTypeLastSentSynch", Xml::No},
                {&Type::lastReceivedSynch, "lastReceivedSynch", "OrganizationTypeLastReceivedSynch", Xml::No},
                {&Type::organizationTypeID, "organizationTypeID", "OrganizationTypeID"},
                {&Type::name, "name", "OrganizationTypeName"},
                {&Type::modifiedBy, "modifiedBy", "OrganizationTypeLastModifiedBy", Xml::No},
                {&Type::modifiedOn, "modifiedOn", "OrganizationTypeLastModifiedOn", Xml::No},
                {&Type::deletedOn, "deletedOn", "OrganizationTypeDeletedOn", Xml::No},
                {&Type::errorCode, "errorCode", nullptr, Xml::No},
            },
        .text = {"organizationTypeID", "name", "modifiedBy", "modifiedOn", "errorCode"},
        .few = {"organizationTypeID", "name"},
        .fewName = "Organization",
        .id = &Type::organizationTypeID,
        .localID = &Type::localID,
    };
    return table;
}

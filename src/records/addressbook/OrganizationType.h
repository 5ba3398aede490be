#pragma once

#include "records/Record.h"

// A named kind of organization.
struct OrganizationType : RecordOf<OrganizationType> {
    static const RecordTable &describe();

    int localID = 0;
    int organizationTypeID = 0;
    QString name;
};

#pragma once

#include "records/Record.h"

// A named set of rights that the studio gives its employees. Roles are made on the service only.
struct Role : RecordOf<Role> {
    static const RecordTable &describe();

    int localID = 0;
    int roleID = 0;
    QString name;
    QString description;
    QString permissions; // an XML document; Permissions says what it allows
};

using RolePtr = std::shared_ptr<Role>;

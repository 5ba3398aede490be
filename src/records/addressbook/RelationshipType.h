#pragma once

#include "records/Record.h"

// A named kind of link between two clients.
struct RelationshipType : RecordOf<RelationshipType> {
    static const RecordTable &describe();

    int localID = 0;
    int relationshipTypeID = 0;
    QString name;
    QString description;
};

using RelationshipTypePtr = std::shared_ptr<RelationshipType>;

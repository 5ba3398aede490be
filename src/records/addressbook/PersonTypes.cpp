#include "records/addressbook/PersonTypes.h"

#include "records/RecordTable.h"
#include "records/global/Studio.h"

#include <list>

namespace {

// The three tables differ only in the name that their columns begin with.
template <class Type>
RecordTable tableOf(const char *name) {
    static std::list<std::string> columns;
    const auto column = [&](const char *ending) {
        return columns.emplace_back(std::string(name) + ending).c_str();
    };
    return {
        .name = name,
        .fields =
            {
                {&Type::localID, "localID", nullptr, Xml::No},
                {&Type::id, "id", column("ID"), Xml::No},
                {&Type::name, "name", column("Name"), Xml::No},
                {&Type::description, "description", column("Description"), Xml::No},
                {&Type::localModifiedBy, "localModifiedBy", column("LocalLastModifiedBy"), Xml::No},
                {&Type::localModifiedOn, "localModifiedOn", column("LocalLastModifiedOn"), Xml::No},
                {&Type::localDeletedOn, "localDeletedOn", column("LocalDeletedOn"), Xml::No},
                {&Type::lastSentSynch, "lastSentSynch", column("LastSentSynch"), Xml::No},
                {&Type::lastReceivedSynch, "lastReceivedSynch", column("LastReceivedSynch"), Xml::No},
                {&Type::deletedOn, "deletedOn", column("DeletedOn"), Xml::No},
                {&Type::modifiedBy, "modifiedBy", column("LastModifiedBy"), Xml::No},
                {&Type::modifiedOn, "modifiedOn", column("LastModifiedOn"), Xml::No},
                {&Type::studio, "studio", nullptr, Xml::No},
            },
        .id = &Type::id,
        .localID = &Type::localID,
    };
}

} // namespace

const RecordTable &PhoneType::describe() {
    static const RecordTable table = tableOf<PhoneType>("PhoneType");
    return table;
}

const RecordTable &AddressType::describe() {
    static const RecordTable table = tableOf<AddressType>("AddressType");
    return table;
}

const RecordTable &UserType::describe() {
    static const RecordTable table = [] {
        RecordTable described = tableOf<UserType>("UserType");
        described.fields.emplace_back(&UserType::login, "login", "UserTypeLogin", Xml::No);
        return described;
    }();
    return table;
}

#include "ui/views/setup/SetupKind.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"

#include <algorithm>

namespace {

template <class R>
RecordPtr make() {
    return std::make_shared<R>();
}

template <class Cache>
std::unique_ptr<BaseDbCache> makeCache(const KestrowMobilePOS &application) {
    return std::make_unique<Cache>(application.dbConn, application.studio, nullptr, nullptr,
                                   application.isDebug);
}

const std::vector<SetupKind> &kinds() {
    static const std::vector<SetupKind> kinds{
        {
            .action = "SetupDates",
            .container = "DateTypeSVN",
            .title = "Manage Date Types",
            .one = "date type",
            .many = "date types",
            .newTitle = "New Date Type",
            .editTitle = "Edit Date Type",
            .missingName = "The name is a required field",
            .deleteTitle = "Delete Date Type",
            .deleteQuestion = "Are you sure you want to delete this date type?",
            .deletePageView = "deleteDateType",
            .fields = {{"name", "Name"}},
            .makeRecord = make<DateType>,
            .makeListCache = makeCache<DateTypeDbCache>,
            .writeCache = [](const KestrowMobilePOS &application) -> BaseDbCache * {
                return application.dateTypeDbCache.get();
            },
        },
        {
            .action = "SetupTags",
            .container = "TagSVN",
            .title = "Manage Tags",
            .one = "tag",
            .many = "tags",
            .newTitle = "New Tag",
            .editTitle = "Edit Tag",
            .missingName = "The name is a required fields",
            .deleteTitle = "Delete Tag",
            .deleteQuestion = "Are you sure you want to delete this tag?",
            .deletePageView = "deleteTag",
            .fields = {{"name", "Name"}, {"description", "Description", true}},
            .makeRecord = make<Tag>,
            .makeListCache = makeCache<TagDbCache>,
            .writeCache = [](const KestrowMobilePOS &application) -> BaseDbCache * {
                return application.tagDbCache.get();
            },
        },
        {
            .action = "SetupRelationships",
            .container = "RelationshipTypeSVN",
            .title = "Manage RelationshipTypes",
            .one = "relationship type",
            .many = "relationship types",
            .newTitle = "New RelationshipType",
            .editTitle = "Edit RelationshipType",
            .missingName = "The name is a required fields",
            .deleteTitle = "Delete RelationshipType",
            .deleteQuestion = "Are you sure you want to delete this relationship type?",
            .deletePageView = "deleteRelationshipType",
            .fields = {{"name", "Name"}},
            .makeRecord = make<RelationshipType>,
            .makeListCache = makeCache<RelationshipTypeDbCache>,
            .writeCache = [](const KestrowMobilePOS &application) -> BaseDbCache * {
                return application.relationshipTypeDbCache.get();
            },
        },
    };
    return kinds;
}

} // namespace

const SetupKind *setupKind(const QString &action) {
    const auto found = std::ranges::find_if(
        kinds(), [&](const SetupKind &kind) { return action == QLatin1String(kind.action); });
    return found == kinds().end() ? nullptr : &*found;
}

/*
 * Describes the kinds of records that a sync story can create and change, so that a story can
 * treat them all alike. Each entry says how to make a record, which cache of an app holds it,
 * which field names it, which fields can be typed into and which ones refer to other kinds. Sorts
 * holds the kinds whose changes go up, OwnSorts those that stay on a tablet, and sortOf finds an
 * entry in either. The fields "times" and "sum" are also the keys under which saying::of puts
 * together a session's times and a sale's lines and total.
 */
#pragma once

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/calendar/LocationDbCache.h"
#include "dbCache/calendar/SessionDbCache.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "dbCache/financial/AccountDbCache.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "dbCache/financial/LedgerEntryDbCache.h"
#include "dbCache/financial/LedgerEntryTypeDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/tasks/TaskDbCache.h"
#include "dbCache/workflow/WorkflowCategoryDbCache.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/RelationshipType.h"
#include "records/addressbook/Tag.h"
#include "records/calendar/Location.h"

using Fields = std::vector<const char *>;
using References = std::vector<std::pair<const char *, const char *>>; // fields and the kinds that they name

// One kind of record in a story. What names a record is never changed, so that it can be told among all
// copies.
struct Sort {
    // Matches the kinds in refersTo, so a reference can be followed to its own entry through
    // sortOf.
    const char *kind;
    RecordPtr (*make)();
    // The pointer is borrowed: the app keeps the cache, and it must not be used after the app is
    // gone.
    BaseDbCache *(*cache)(const KestrowMobilePOS &);
    const char *name;
    Fields typed; // the first one is a remark
    References refersTo;
};

// The cache member is a template argument because the lambdas have to become plain function
// pointers, and those cannot capture anything. With User and &App::userCache, make gives an empty
// User and cache returns that app's userCache.
template <class R, auto Member>
Sort sort(const char *name, Fields typed = {}, References refersTo = {}) {
    return {R::describe().name,
            []() -> RecordPtr { return std::make_shared<R>(); },
            [](const KestrowMobilePOS &app) -> BaseDbCache * { return (app.*Member).get(); },
            name,
            std::move(typed),
            std::move(refersTo)};
}

using App = KestrowMobilePOS;
// Their changes go up.
inline const std::vector<Sort> Sorts{
    sort<User, &App::userCache>("lastName",
                                {"notes", "firstName", "email", "businessName", "leadDeadline", "phones"},
                                {{"referredByID", "User"},
                                 {"userRelationships", "User"},
                                 {"tags", "Tag"},
                                 {"dates", "DateType"},
                                 {"organizations", "Organization"}}),
    sort<Session, &App::sessionCache>("name", {"notes", "times", "times"},
                                      {{"customers", "User"},
                                       {"photographers", "User"},
                                       {"assistants", "User"},
                                       {"locations", "Location"},
                                       {"primarySessionType", "SessionType"}}),
    sort<Task, &App::taskCache>("name", {"description", "dueOn"},
                                {{"parentID", "Task"},
                                 {"userID", "User"},
                                 {"employeeID", "User"},
                                 {"sessionID", "Session"},
                                 {"workflowID", "WorkflowCategory"}}),
    sort<Product, &App::productDbCache>("name", {"description", "code", "price", "cost"},
                                        {{"packageChildren", "Product"}}),
    sort<Invoice, &App::invoiceDbCache>(
        "albumName", {"note", "internalNote", "sum", "payments", "payments"},
        {{"customer", "User"}, {"sessions", "Session"}, {"employees", "User"}}),
    sort<Account, &App::accountDbCache>("name", {"description", "startingBalance"}),
    sort<LedgerEntry, &App::ledgerEntryDbCache>(
        "checkNumber", {"note", "amount"},
        {{"account", "Account"}, {"entryType", "LedgerEntryType"}, {"splitParentID", "LedgerEntry"}}),
    sort<LedgerEntryType, &App::ledgerEntryTypeDbCache>("name", {"description"}),
};
// Each tablet has some of its own, which nobody else knows.
inline const std::vector<Sort> OwnSorts{
    sort<Tag, &App::tagDbCache>("name"),
    sort<DateType, &App::dateTypeDbCache>("name"),
    sort<Organization, &App::organizationDbCache>("name"),
    sort<Location, &App::locationDbCache>("name"),
    sort<RelationshipType, &App::relationshipTypeDbCache>("name"),
    sort<SessionType, &App::sessionTypeDbCache>("name"),
    sort<WorkflowCategory, &App::workflowCategoryDbCache>("name"),
};

// Compares the text and not the pointers, with upper and lower case told apart. The reference
// stays good as long as the program runs, since both lists are constant globals.
inline const Sort &sortOf(const char *kind) {
    // Goes through pointers so that neither list is copied; a copy would leave the returned
    // reference dangling. "Location" is not in Sorts and is found in the second round.
    for (const auto *sorts : {&Sorts, &OwnSorts})
        for (const Sort &sort : *sorts)
            if (qstrcmp(sort.kind, kind) == 0)
                return sort;
    // Ends the program, which is why no return follows. "Equipment", for one, is in neither list,
    // so a new reference to a kind needs an entry for that kind as well.
    qFatal("Nobody knows of %s", kind);
}

/*
 * Fills the in-memory lists one cache at a time: load() starts at step 0, and a step's answer
 * stores its records and calls next, which starts the following step. Each step writes straight
 * into the shared LookupLists object, so lists fill up one by one, and loaded() is emitted once
 * the last has answered. A step whose answer never comes ends the chain without loaded().
 */
#include "app/LookupLists.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/calendar/EquipmentDbCache.h"
#include "dbCache/calendar/LocationDbCache.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "dbCache/financial/AccountDbCache.h"
#include "dbCache/financial/LedgerEntryTypeDbCache.h"
#include "dbCache/products/ProductListDbCache.h"
#include "dbCache/workflow/WorkflowCategoryDbCache.h"

#include <iterator>

namespace {

using Next = std::function<void()>;
using Step = void (*)(KestrowMobilePOS &application, LookupLists &lists, const QObject *asker,
                      const Next &next);

// Reads the live records of a kind into their list.
template <auto Cache, auto List>
void all(KestrowMobilePOS &application, LookupLists &lists, const QObject *asker, const Next &next) {
    (application.*Cache)->getData(application.studio, {asker, [&lists, next](const auto &records) {
                                                           // The answer may come after this function has
                                                           // returned, so next is captured by copy; the
                                                           // caller's object is a temporary.
                                                           lists.*List = records;
                                                           next();
                                                       }});
}

// Stands apart from all() because this cache is asked through getUsers() instead of getData().
void employees(KestrowMobilePOS &application, LookupLists &lists, const QObject *asker, const Next &next) {
    application.userCache->getUsers(application.studio, {asker, [&lists, next](const QList<UserPtr> &people) {
                                                             lists.employees = people;
                                                             next();
                                                         }});
}

// Reads the calendar types and the sub-calendar types, which belong to one of them.
void sessionTypes(KestrowMobilePOS &application, LookupLists &lists, const QObject *asker, const Next &next) {
    const auto take = [&lists, next](const QList<SessionTypePtr> &types) {
        lists.sessionTypes = types;
        // Both lists are appended to below, so a repeated load would double their entries without
        // this.
        lists.primarySessionTypes.clear();
        lists.secondarySessionTypes.clear();
        // A type with parentID 0 lands in the primary list, one with parentID 5 in the secondary;
        // both keep the answer's order.
        for (const SessionTypePtr &type : types)
            (type->parentID == 0 ? lists.primarySessionTypes : lists.secondarySessionTypes).append(type);
        next();
    };
    application.sessionTypeDbCache->getData(application.studio, {asker, take});
}

void pipelines(KestrowMobilePOS &application, LookupLists &lists, const QObject *asker, const Next &next) {
    const auto take = [&lists, next](const QList<WorkflowCategoryPtr> &pipelines) {
        lists.pipelinesListA = pipelines;
        lists.pipelineDictonary.clear();
        // A pipeline 3 with stages 8 and 9 gives the keys 3, 8 and 9. Only direct children are
        // entered, and a repeated ID keeps the later record.
        for (const WorkflowCategoryPtr &pipeline : pipelines) {
            lists.pipelineDictonary.insert(pipeline->categoryID, pipeline);
            for (const WorkflowCategoryPtr &stage : pipeline->children)
                lists.pipelineDictonary.insert(stage->categoryID, stage);
        }
        next();
    };
    application.workflowCategoryDbCache->getData(application.studio, {asker, take});
}

// The reads of load(), in their order.
constexpr Step steps[] = {
    employees,
    sessionTypes,
    all<&KestrowMobilePOS::equipmentDbCache, &LookupLists::equipmentA>,
    all<&KestrowMobilePOS::locationDbCache, &LookupLists::locationsA>,
    all<&KestrowMobilePOS::organizationDbCache, &LookupLists::organizationsA>,
    all<&KestrowMobilePOS::tagDbCache, &LookupLists::tagsA>,
    all<&KestrowMobilePOS::ledgerEntryTypeDbCache, &LookupLists::paymentsA>,
    all<&KestrowMobilePOS::accountDbCache, &LookupLists::accountsA>,
    all<&KestrowMobilePOS::productListDbCache, &LookupLists::productListsA>,
    pipelines,
};

} // namespace

void LookupLists::load(KestrowMobilePOS &application) {
    m_asker = std::make_unique<QObject>();
    read(application, 0);
}

// With ten steps, 0 to 9 each start a read and step 10 emits loaded(). The application is captured
// by reference and must outlive the load.
void LookupLists::read(KestrowMobilePOS &application, size_t step) {
    if (step == std::size(steps))
        emit loaded();
    else
        steps[step](application, *this, m_asker.get(),
                    [this, &application, step] { read(application, step + 1); });
}

void LookupLists::clear() {
    // The asker goes first, so that an answer still under way has no receiver and can't refill the
    // emptied lists.
    m_asker.reset();
    // Assigns the base part alone, since a QObject can't be assigned.
    static_cast<Lookups &>(*this) = {};
}

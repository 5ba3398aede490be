/*
 * Exchanges records with the online service along one table of kinds, whose order is the order of
 * work. run() wraps exchangeAll(), which asks for the service's time once and then takes the kinds
 * that the driver has labels for. Before a kind has its turn, the later kinds that it refers to
 * are sent up. exchange() derives the starting time from the kind's stamp and gathers the notes
 * that run() hands to the application. sendChanges() uses the same table, but only sends, and
 * writes no stamps.
 */
#include "sync/SyncChain.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/Asked.h"
#include "dbCache/LocalChanges.h"
#include "dbCache/addressbook/DateTypeDbCache.h"
#include "dbCache/addressbook/OrganizationDbCache.h"
#include "dbCache/addressbook/RelationshipTypeDbCache.h"
#include "dbCache/addressbook/TagDbCache.h"
#include "dbCache/addressbook/UserDbCache.h"
#include "dbCache/authentication/RoleDbCache.h"
#include "dbCache/calendar/CalendarFilterDbCache.h"
#include "dbCache/calendar/EquipmentDbCache.h"
#include "dbCache/calendar/LocationDbCache.h"
#include "dbCache/calendar/SessionDbCache.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "dbCache/financial/AccountDbCache.h"
#include "dbCache/financial/InvoiceDbCache.h"
#include "dbCache/financial/LedgerEntryDbCache.h"
#include "dbCache/financial/LedgerEntryTypeDbCache.h"
#include "dbCache/products/ProductDbCache.h"
#include "dbCache/products/ProductListDbCache.h"
#include "dbCache/tasks/TaskDbCache.h"
#include "dbCache/workflow/WorkflowCategoryDbCache.h"
#include "platform/async/Aside.h"
#include "platform/async/Called.h"
#include "platform/soap/SoapFault.h"
#include "service/ServerCall.h"
#include "sync/TimeStamps.h"

#include <algorithm>

namespace {

// Taken off a stamp in exchange(), in the unit of the service's time.
constexpr qint64 Overlap = 60000;

struct Step {
    const char *filename;  // names the kind
    // SyncChain::Driver is the index, so the order here has to be that of the enum.
    const char *labels[3]; // by driver
    // The application's cache, and one for another studio.
    BaseDbCache *(*cache)(const KestrowMobilePOS &);
    std::unique_ptr<BaseDbCache> (*cacheOf)(const KestrowMobilePOS &, const StudioPtr &);
    double share = 0; // of the bar, for the driver that doesn't count
    // Kinds that come later, although these records refer to them.
    std::vector<const char *> refersTo = {};
};

// Derives the cache's class from the pointer to the application's member, so that a row of the
// table names only the member. The two lambdas capture nothing, which lets them become the plain
// function pointers that Step holds.
template <auto Member>
Step step(const char *filename, const char *login, const char *quick, const char *loginThenSync = nullptr,
          double share = 0, std::vector<const char *> refersTo = {}) {
    using Cache =
        typename std::remove_cvref_t<decltype(std::declval<KestrowMobilePOS>().*Member)>::element_type;
    return {
        filename,
        {login, quick, loginThenSync},
        [](const KestrowMobilePOS &application) -> BaseDbCache * { return (application.*Member).get(); },
        [](const KestrowMobilePOS &application, const StudioPtr &studio) -> std::unique_ptr<BaseDbCache> {
            return std::make_unique<Cache>(application.dbConn, studio);
        },
        share,
        std::move(refersTo),
    };
}

// Built at the first call and constant from then on, so references into it stay valid. A row that
// refers to a kind further down has to name it in refersTo, as "_invoices" does with "_accounts"
// and "_entrytypes". Rows without a third label, such as "_roles", are left out by LoginThenSync,
// and "_pipelines" has a label for QuickSync alone.
const std::vector<Step> &steps() {
    using App = KestrowMobilePOS;
    static const std::vector<Step> steps{
        step<&App::roleDbCache>("_roles", "Roles", "Roles"),
        step<&App::sessionTypeDbCache>("_sessiontypes", "Event Types", "Calendar Types", "Event Types", 0.1),
        step<&App::equipmentDbCache>("_equipment", "Equipment", "Equipment", "Equipment", 0.2),
        step<&App::locationDbCache>("_locations", "Locations", "Locations", "Locations", 0.3),
        step<&App::userCache>("_users", "Clients", "Clients", "Clients", 0.4),
        step<&App::taskCache>("_projects", "Projects", "Projects, Orders, & Tasks", "Projects", 0.5,
                              {"_calendar"}),
        step<&App::sessionCache>("_calendar", "Agenda", "Calendar", "Agenda", 0.6),
        step<&App::calendarFilterDbCache>("_filters", "Calendar Filters", "Calendar Filters",
                                          "Calendar Filters", 0.7),
        step<&App::productDbCache>("_products", "Products", "Products", "Products", 0.7),
        step<&App::invoiceDbCache>("_invoices", "Invoices", "Invoices", "Invoices", 0.7,
                                   {"_accounts", "_entrytypes"}),
        step<&App::accountDbCache>("_accounts", "Accounts", "Accounts", "Accounts", 0.7),
        step<&App::ledgerEntryDbCache>("_bookkeeping", "Ledger Entries", "Ledger Entries", "Ledger Entries",
                                       0.7),
        step<&App::ledgerEntryTypeDbCache>("_entrytypes", "Payment Types", "Payment Types"),
        step<&App::productListDbCache>("_productLists", "Product Lists", "Product Lists"),
        step<&App::tagDbCache>("_tags", "Tags", "Tags"),
        step<&App::dateTypeDbCache>("_dateTypes", "Date Types", "Date Types"),
        step<&App::relationshipTypeDbCache>("_relationshipTypes", "Relationship Types", "Relationship Types"),
        step<&App::organizationDbCache>("_organizations", "Organizations", "Organizations"),
        step<&App::workflowCategoryDbCache>("_pipelines", nullptr, "Pipelines"),
    };
    return steps;
}

// The entry of a table that bears the name. One that isn't there is a slip in one of the tables.
const auto &named(const auto &table, const char *filename) {
    // The result is a reference into the table, which has to outlive it. The text is compared, not
    // the pointers, because equal literals needn't share an address.
    for (const auto &entry : table)
        if (qstrcmp(entry.filename, filename) == 0)
            return entry;
    qFatal("No kind of record is exchanged as \"%s\"", filename);
}

const Step &stepOf(const char *filename) {
    return named(steps(), filename);
}

const SyncKind &kindOf(const Step &step) {
    return named(SyncKind::all(), step.filename);
}

} // namespace

// A stamp above 0 shows that exchangeAll() once got the kind as a whole. "_pipelines" has no label
// for a log-in and so isn't asked about.
bool SyncChain::hasBroughtAll(int studioID) {
    return std::ranges::all_of(steps(), [stamps = TimeStamps(studioID)](const Step &step) {
        return !step.labels[Login] || stamps.read(QLatin1String(step.filename)) > 0;
    });
}

// With a service time of 800000, a stamp of 900000 gives a start of 1, one of 500000 gives 440000,
// and one of 60000 stays as it is. The overlap can't produce 0, since only larger stamps are
// reduced. So 0 is passed on just when there is no stamp and the database was new as the chain
// began.
Async<bool> SyncChain::exchange(const SyncKind &kind, StudioPtr studio, BaseDbCache &cache,
                                ServerCall::Way way) {
    qint64 since = TimeStamps(studio->studioID).read(QLatin1String(kind.filename));
    // The service may have written something in the moment of the last exchange, and its clock may have been
    // ahead: then nobody knows since when.
    if (since > m_now && m_now > 0)
        since = 1;
    else if (since > Overlap)
        since -= Overlap;
    // A backup, or a first download that was cut off, has left records, of which some may be deleted by now.
    if (since == 0 && !m_isFirst)
        since = 1;
    ServerCall call(kind, studio, cache, m_service, [this](const QString &text) { m_flow.tell(text); });
    // The fault is held back until the call's notes are collected, so that those from before a
    // failure aren't lost. For the same reason the call is declared outside the try block.
    std::exception_ptr fault;
    bool isWhole = false;
    try {
        isWhole = co_await call.run(since, way, m_now);
    } catch (...) {
        fault = std::current_exception();
    }
    m_notes += call.notes();
    if (fault)
        std::rethrow_exception(fault);
    co_return isWhole;
}

// Holds a fault back until the notes have been handed over, so that the user also gets them when a
// kind has failed, and then passes it on to the caller.
Async<> SyncChain::run(Driver driver) {
    std::exception_ptr fault;
    try {
        co_await exchangeAll(driver);
    } catch (...) {
        fault = std::current_exception();
    }
    if (!m_notes.isEmpty())
        m_application.setNotice(m_notes.join(u'\n'));
    if (fault)
        std::rethrow_exception(fault);
}

Async<> SyncChain::exchangeAll(Driver driver) {
    // Read and cleared in one go: if this chain breaks off, the next one doesn't count as the
    // first any more, and asks from 1 where a stamp is missing.
    m_isFirst = std::exchange(m_application.isDBNew, false);
    // From before the first kind: what changes meanwhile comes with the next exchange.
    m_now = co_await m_service.getServerTime();
    const StudioPtr studio = m_application.studio;
    const auto total = std::ranges::count_if(steps(), [=](const Step &step) { return step.labels[driver]; });
    int done = 0;
    for (const Step &step : steps()) {
        BaseDbCache *const cache = step.cache(m_application);
        if (!step.labels[driver] || !cache)
            continue;
        // LoginThenSync shows the fixed share from the table, the other drivers count. All 19
        // kinds have a label for QuickSync, so the fourth starts at 3/19, about 0.16, if the three
        // before it had caches.
        m_flow.tell(QLatin1String(step.labels[driver]),
                    driver == LoginThenSync ? step.share : double(done) / double(total));
        // These kinds only go up here and their stamps stay untouched, so their own turn later
        // still starts from the old time and brings what is new at the service.
        for (const char *filename : step.refersTo) {
            const Step &first = stepOf(filename);
            if (BaseDbCache *const firstCache = first.cache(m_application))
                co_await exchange(kindOf(first), studio, *firstCache, ServerCall::OnlyUp);
        }
        const bool isWhole = co_await exchange(kindOf(step), studio, *cache);
        // All kinds get the same time, the one from before the first. If something is missing or
        // the service gave no time, the old stamp stays and the next exchange starts from there
        // again.
        if (isWhole && m_now > 0) {
            const auto write = [=, this](const auto &done) { // the disk may take its time
                // The time is copied into the work, which therefore doesn't touch the chain's
                // members. The returned true carries no meaning; it is the value that Called waits
                // for.
                aside(
                    &m_flow,
                    [=, time = m_now, kind = QLatin1String(step.filename)] {
                        TimeStamps(studio->studioID).write(time, kind);
                        return true;
                    },
                    done);
            };
            co_await Called<bool>(write);
        }
        ++done;
    }
}

// The application's caches aren't used here, because the studio may be another than the current
// one; each exchange gets a cache of its own. If run() hasn't been called on this chain, m_now is
// 0 and m_isFirst is false, so exchange() skips the comparison with the service's time and turns a
// missing stamp into 1.
Async<> SyncChain::sendChanges() {
    const QList<StudioPtr> studios =
        co_await localChanges::studios(m_application.dbConn, m_application.studio);
    try {
        for (const StudioPtr &studio : studios)
            for (const Step &step : steps()) {
                // The kinds referred to come first, then the row's own. Some therefore have two
                // turns: "_calendar" goes up before "_projects" and once more in its own row.
                std::vector<const char *> filenames = step.refersTo;
                filenames.push_back(step.filename);
                for (const char *filename : filenames) {
                    const Step &sent = stepOf(filename);
                    const std::unique_ptr<BaseDbCache> cache = sent.cacheOf(m_application, studio);
                    // A Fault costs one kind for one studio. A SoapFault that gets past this
                    // handler ends the loops for all studios.
                    try {
                        co_await exchange(kindOf(sent), studio, *cache, ServerCall::OnlyUp);
                    } catch (const Fault &) {
                        // This kind can't be read any more. The others still go up.
                    }
                }
            }
    } catch (const SoapFault &) {
        // What is still here is told to the user, who decides.
    }
}

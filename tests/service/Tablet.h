/*
 * Puts the local caches of one device in front of one online service, so that a test can pass
 * records through both. A test adds caches with add() or addAll() and then calls sync() for one of
 * them. That looks up the kind of record, runs a ServerCall on the work line and waits until it
 * has ended. Besides the returned text, an exchange leaves its results in texts, notes and
 * isWhole, which the next one uses again.
 */
#pragma once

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
#include "platform/async/WorkLine.h"
#include "platform/soap/SoapFault.h"
#include "service/ServerCall.h"
#include "testing/Caches.h"
#include "testing/DemoService.h"
#include "testing/TestDevice.h"

// One device of the studio, with its own data, and its way to the online service.
struct Tablet : CacheTest {
    explicit Tablet(const QString &service)
        : service(service, "api/20130703") {
        studio->studioID = 1;
    }
    // The base class can't be instantiated without a body; the empty one lets a test build tablets
    // as plain objects.
    void TestBody() override {}

    // The reference stays good when more caches are added, as a growing vector moves its pointers
    // and not the caches.
    template <class Cache>
    BaseDbCache &add() {
        caches.push_back(std::make_unique<Cache>(database.connection, studio));
        return *caches.back();
    }
    void addAll() {
        add<RoleDbCache>();
        add<SessionTypeDbCache>();
        add<EquipmentDbCache>();
        add<LocationDbCache>();
        add<UserDbCache>();
        add<TaskDbCache>();
        add<SessionDbCache>();
        add<CalendarFilterDbCache>();
        add<ProductDbCache>();
        add<InvoiceDbCache>();
        add<AccountDbCache>();
        add<LedgerEntryDbCache>();
        add<LedgerEntryTypeDbCache>();
        add<ProductListDbCache>();
        add<TagDbCache>();
        add<DateTypeDbCache>();
        add<RelationshipTypeDbCache>();
        add<OrganizationDbCache>();
        add<WorkflowCategoryDbCache>();
    }
    // Kinds are matched by the address of the record description, not by its content. The result
    // is used without a check, so SyncKind::all() must list the kind of the cache.
    const SyncKind &kindOf(BaseDbCache &cache) const {
        return *std::ranges::find_if(SyncKind::all(), [&](const SyncKind &kind) {
            return &kind.record() == &cache.description().record;
        });
    }

    // One exchange of what a cache keeps; gives why it has ended early, or "".
    QString sync(BaseDbCache &cache, qint64 since = 0) {
        // Without a value until the exchange has ended, so that "" can stand for success.
        std::optional<QString> outcome;
        texts.clear();
        ServerCall call(kindOf(cache), studio, cache, service, [&](const QString &text) {
            texts.append(text);
            if (told)
                told(text);
        });
        // Gives end() unless the cache keeps invoices and one for ledger entries has been added
        // too.
        const auto payments = std::ranges::find_if(caches, [&](const auto &other) {
            return dynamic_cast<InvoiceDbCache *>(&cache) && dynamic_cast<LedgerEntryDbCache *>(other.get());
        });
        if (payments != caches.end())
            call.readParts = [&]() -> Async<> {
                // Reads the ledger entries from the same time on. Its texts and its result are
                // dropped, so texts and isWhole tell of the invoices alone.
                ServerCall call(kindOf(**payments), studio, **payments, service);
                co_await call.run(since, ServerCall::OnlyChanges);
            };
        // A fault skips the assignment, and isWhole then keeps what the exchange before left in
        // it.
        line.add([&]() -> Async<> { isWhole = co_await call.run(since); },
                 [&](std::exception_ptr fault) {
                     try {
                         if (fault)
                             std::rethrow_exception(fault);
                         outcome = "";
                     } catch (const SoapFault &fault) {
                         outcome = fault.text();
                     } catch (const Fault &fault) {
                         outcome = fault.answer.error.toString();
                     }
                 });
        EXPECT_TRUE(waitFor([&] { return outcome.has_value(); }));
        notes = call.notes();
        return outcome.value_or("It has not ended");
    }

    WebServiceCache service;
    std::vector<std::unique_ptr<BaseDbCache>> caches;
    QStringList texts;                         // of the last exchange
    std::function<void(const QString &)> told; // hears each of them at once
    QStringList notes;                         // for the user, after it
    bool isWhole = false;                      // whether everything came in it
    // Declared last and so destroyed first, while the caches and the service are still there.
    WorkLine line;
};

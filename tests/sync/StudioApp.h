#pragma once

#include "app/KestrowMobilePOS.h"
#include "sync/FlowLine.h"
#include "sync/SyncFlows.h"
#include "testing/Caches.h"

// The app of a studio called "north", whose account is on the demo's service. The device and the service must
// be there before it is.
struct StudioApp {
    std::unique_ptr<KestrowMobilePOS> app = std::make_unique<KestrowMobilePOS>();
    FlowLine flows;

    StudioApp() {
        app->start();
        EXPECT_TRUE(waitFor([&] { return app->state() == KestrowMobilePOS::Ready; }));
        const auto studio = std::make_shared<Studio>();
        studio->studioID = 1;
        studio->studioName = "north";
        app->updateStudio(studio);
    }

    static bool save(BaseDbCache &cache, const RecordPtr &record, const RecordPtr &shown = {},
                     const QString &action = QueueItem::UpdateConst) {
        std::optional<bool> saved;
        const auto item =
            std::make_shared<QueueItem>(action, record, shown, [&](const QueueItemPtr &) { saved = true; });
        item->faultCallback = [&](const QueueItemPtr &) { saved = false; };
        cache.updateItem(item);
        return waitFor([&] { return saved.has_value(); }) && *saved;
    }
    // Gives why it has failed, or "".
    QString sync() {
        const auto flow = std::make_shared<QuickSync>(*app);
        std::optional<bool> succeeded;
        QObject::connect(flow.get(), &Flow::ended, [&](bool how) { succeeded = how; });
        flows.add(flow);
        EXPECT_TRUE(waitFor([&] { return succeeded.has_value(); }));
        return succeeded.value_or(false) ? QString() : flow->text() + u' ' + flow->advice();
    }
};

#include "platform/async/WorkLine.h"
#include "platform/async/Pause.h"
#include "testing/Database.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace std::chrono_literals;

TEST(WorkLineTest, OneRunsAfterTheOtherAndAFaultEndsOnlyItsOwn) {
    QString log;
    WorkLine line;
    const auto work = [&](const char *name, bool fails) {
        return [=, &log]() -> Async<> {
            log += QString("%1 begins, ").arg(name);
            co_await Pause(1ms);
            if (fails)
                throw std::runtime_error("no");
            log += QString("%1 ends, ").arg(name);
        };
    };
    const auto told = [&](std::exception_ptr fault) { log += fault ? "fault, " : "done, "; };
    line.add(work("a", true), told);
    line.add(work("b", false), told);
    EXPECT_TRUE(waitFor([&] { return !line.isBusy(); }));
    EXPECT_EQ(log, "a begins, b begins, fault, b ends, done, ");
}

TEST(WorkLineTest, DroppingTheLineDropsItsWork) {
    bool ended = false;
    auto line = std::make_unique<WorkLine>();
    line->add([&]() -> Async<> {
        co_await Pause(1ms);
        ended = true;
    });
    line.reset();
    bool later = false;
    QTimer::singleShot(5ms, [&] { later = true; });
    EXPECT_TRUE(waitFor([&] { return later; }));
    EXPECT_FALSE(ended);
}

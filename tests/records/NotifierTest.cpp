/*
 * Checks who hears an event, in which order, and what the notifier reports back. Each listener
 * adds its name to one shared string, so that string records both the calls and their order.
 * GoogleTest builds a new fixture for each test, so notifier and string start empty.
 */
#include "records/Notifier.h"

#include <gtest/gtest.h>

namespace {

struct NotifierTest : testing::Test {
    Notifier::ListenerPtr listener(const char *name) {
        return std::make_shared<Notifier::Listener>([=, this](const Notice &) { heard += name; });
    }

    Notifier notifier;
    std::string heard;
};

} // namespace

TEST_F(NotifierTest, TellsByPriorityAndOnlyOfItsKind) {
    const auto first = listener("a"), second = listener("b");
    notifier.addEventListener("saved", first);
    notifier.addEventListener("saved", second);
    // Nothing else holds this listener, so the notifier must own it. Priority 5 puts it before a
    // and b, which share the default and keep the order they were added in: "cab".
    notifier.addEventListener("saved", listener("c"), false, 5);
    notifier.addEventListener("closed", listener("x"));
    notifier.addEventListener("saved", second); // once more changes nothing
    EXPECT_TRUE(notifier.dispatchEvent({"saved"}));
    EXPECT_EQ(heard, "cab");

    notifier.removeEventListener("saved", first);
    notifier.dispatchEvent({"saved"});
    EXPECT_EQ(heard, "cabcb");
    EXPECT_FALSE(notifier.dispatchEvent({"opened"}));
}

TEST_F(NotifierTest, ForgetsAWeakListenerThatIsGone) {
    auto weak = listener("w");
    notifier.addEventListener("saved", weak, false, 0, true);
    EXPECT_TRUE(notifier.hasEventListener("saved"));
    // Drops the last owner; the notifier's weak entry alone must not keep the listener alive.
    weak = nullptr;
    EXPECT_FALSE(notifier.hasEventListener("saved"));
    EXPECT_FALSE(notifier.dispatchEvent({"saved"}));
}

TEST_F(NotifierTest, NeverTriggersACapturingListener) {
    notifier.addEventListener("saved", listener("c"), true);
    EXPECT_TRUE(notifier.hasEventListener("saved"));
    EXPECT_FALSE(notifier.willTrigger("saved"));
    EXPECT_FALSE(notifier.dispatchEvent({"saved"}));
}

TEST_F(NotifierTest, DoesNotCallAListenerThatAnotherOneRemoved) {
    auto second = listener("second");
    notifier.addEventListener("saved", std::make_shared<Notifier::Listener>([&](const Notice &) {
                                  // Removal needs the pointer, so it comes before the reset. The
                                  // dispatch is already under way and must notice the change
                                  // before its next call.
                                  notifier.removeEventListener("saved", second);
                                  second = nullptr;
                              }));
    notifier.addEventListener("saved", second);
    notifier.dispatchEvent({"saved"});
    EXPECT_EQ(heard, "");
}

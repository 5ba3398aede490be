#include "platform/secrets/SecretStore.h"
#include "testing/Database.h"

#include <gtest/gtest.h>

TEST(SecretStoreTest, WithoutAKeychainASecretLivesAsLongAsTheStore) {
    qputenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/nowhere"); // keeps the tester's own keychain out of it
    const auto read = [](SecretStore &store) {
        QObject asker;
        std::optional<QString> found;
        store.read("password", &asker, [&](const QString &secret) { found = secret; });
        EXPECT_FALSE(found);
        EXPECT_TRUE(waitFor([&] { return found.has_value(); }));
        return found.value_or("no answer");
    };
    SecretStore store("Kestrow tests");
    EXPECT_EQ(read(store), "");
    store.write("password", "first");
    store.write("password", "second");
    EXPECT_EQ(read(store), "second");
    SecretStore other("Kestrow tests");
    EXPECT_EQ(read(other), "");
    store.write("password", {});
    EXPECT_EQ(read(store), "");
}

TEST(SecretStoreTest, NobodyIsCalledWhoIsGone) {
    SecretStore store;
    auto asker = std::make_unique<QObject>();
    store.read("password", asker.get(), [](const QString &) { ADD_FAILURE(); });
    asker.reset();
    QObject later;
    bool answered = false;
    store.read("password", &later, [&](const QString &) { answered = true; });
    EXPECT_TRUE(waitFor([&] { return answered; }));
}

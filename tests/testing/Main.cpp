#include <QCoreApplication>

#include <gtest/gtest.h>

// Overwrites what is freed, so that also a library that the sanitizer doesn't watch stumbles over it.
extern "C" const char *__asan_default_options() {
    return "max_free_fill_size=4096:free_fill_byte=85";
}

int main(int argc, char **argv) {
    QCoreApplication application(argc, argv);
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}

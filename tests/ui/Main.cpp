#include <QGuiApplication>
#include <QStyleHints>

#include <gtest/gtest.h>

// Windows without a screen.
int main(int argc, char **argv) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    // Tests tap faster than people, and mean each tap.
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(0);
    testing::InitGoogleTest(&argc, argv);
    const int result = RUN_ALL_TESTS();
    // What is still to be deleted needs the application.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    return result;
}

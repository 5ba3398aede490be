#include <QFontDatabase>
#include <QGuiApplication>

#include <gtest/gtest.h>

// Windows without a screen.
int main(int argc, char **argv) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    for (const char *font : {"Inter-Regular.otf", "Inter-SemiBold.otf", "MaterialIcons-Regular.ttf"})
        QFontDatabase::addApplicationFont(QStringLiteral(":/fonts/") + QLatin1String(font));
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}

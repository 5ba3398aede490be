#include <QGuiApplication>
#include <QStyleHints>

#include <gtest/gtest.h>

namespace {

QtMessageHandler print;

// What a screen complains about is a fault, also when it comes from one that was left.
void watchScreens(QtMsgType type, const QMessageLogContext &context, const QString &message) {
    print(type, context, message);
    if (message.startsWith(QLatin1String("qrc:/")) &&
        !message.contains(QLatin1String("Image: "))) // a picture that isn't there
        ADD_FAILURE() << message.toStdString();
}

} // namespace

// Windows without a screen.
int main(int argc, char **argv) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    qputenv("QT_MEDIA_BACKEND", "ffmpeg");
    qputenv("QML_NO_TOUCH_COMPRESSION", "1"); // a finger's move counts at once, not with the next frame
    QGuiApplication application(argc, argv);
    print = qInstallMessageHandler(watchScreens);
    // Tests tap faster than people, and mean each tap.
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(0);
    testing::InitGoogleTest(&argc, argv);
    const int result = RUN_ALL_TESTS();
    // What is still to be deleted needs the application.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    return result;
}

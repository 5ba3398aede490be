#include "app/KestrowMobilePOS.h"
#include "platform/secrets/SecretStore.h"
#include "ui/Shell.h"

#include <QFontDatabase>
#include <QGuiApplication>
#include <QQmlApplicationEngine>
#include <QQmlContext>

int main(int argc, char **argv) {
    QGuiApplication::setApplicationName(QStringLiteral("kestrow"));
    QGuiApplication gui(argc, argv);
    for (const char *font : {"Inter-Regular.otf", "Inter-SemiBold.otf", "MaterialIcons-Regular.ttf"})
        QFontDatabase::addApplicationFont(QStringLiteral(":/fonts/") + QLatin1String(font));

    KestrowMobilePOS application(std::make_shared<SecretStore>(QStringLiteral("Kestrow")));
    Shell shell(application);
    QQmlApplicationEngine engine;
    engine.addImportPath(QStringLiteral("qrc:/"));
    engine.rootContext()->setContextProperty(QStringLiteral("shell"), &shell);
    application.start();
    engine.load(QUrl(QStringLiteral("qrc:/Kestrow/Main.qml")));
    return engine.rootObjects().isEmpty() ? 1 : QGuiApplication::exec();
}

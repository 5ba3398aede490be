#include "platform/device/Setting.h"
#include "ui/Window.h"

#include <QGuiApplication>

int main(int argc, char **argv) {
    // Finds cameras without more packages.
    if (!qEnvironmentVariableIsSet("QT_MEDIA_BACKEND"))
        qputenv("QT_MEDIA_BACKEND", "ffmpeg");
    QGuiApplication application(argc, argv);
    // Names the folder for its data and its entry in the keychain.
    const QString name = setting(QStringLiteral("name"));
    QGuiApplication::setApplicationName(name.isEmpty() ? QStringLiteral("kestrow") : name);
    QGuiApplication::setApplicationVersion(QStringLiteral(KESTROW_VERSION));
    const Window window(std::make_shared<SecretStore>(name.isEmpty() ? QStringLiteral("Kestrow") : name));
    return window.window() ? QGuiApplication::exec() : 1;
}

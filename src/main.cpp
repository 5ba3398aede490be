#include "ui/Window.h"

#include <QGuiApplication>

int main(int argc, char **argv) {
    QGuiApplication::setApplicationName(QStringLiteral("kestrow"));
    QGuiApplication application(argc, argv);
    const Window window(std::make_shared<SecretStore>(QStringLiteral("Kestrow")));
    return window.window() ? QGuiApplication::exec() : 1;
}

#include "ui/Window.h"

#include <QFontDatabase>
#include <QQmlContext>
#include <QQuickWindow>

namespace {

void loadFonts() {
    for (const char *font : {"Inter-Regular.otf", "Inter-SemiBold.otf", "MaterialIcons-Regular.ttf"})
        QFontDatabase::addApplicationFont(QStringLiteral(":/fonts/") + QLatin1String(font));
}

} // namespace

Window::Window(std::shared_ptr<SecretStore> secrets)
    : application(std::move(secrets))
    , shell(application) {
    [[maybe_unused]] static const bool loaded = (loadFonts(), true);
    m_engine.addImportPath(QStringLiteral("qrc:/"));
    m_engine.rootContext()->setContextProperty(QStringLiteral("shell"), &shell);
    // The database opens while the window is made.
    application.start();
    m_engine.load(QUrl(QStringLiteral("qrc:/Kestrow/Main.qml")));
}

QQuickWindow *Window::window() const {
    const QList<QObject *> roots = m_engine.rootObjects();
    return roots.isEmpty() ? nullptr : qobject_cast<QQuickWindow *>(roots.first());
}

#include "ui/Window.h"

#include <QFontDatabase>
#include <QQmlComponent>
#include <QQmlContext>
#include <QQuickWindow>

namespace {

void loadFonts() {
    QFontDatabase::families(); // reads the system's fonts, so that ours replace those of the same name
    for (const char *font : {"Inter-Regular.otf", "Inter-SemiBold.otf", "MaterialIcons-Regular.ttf"})
        QFontDatabase::addApplicationFont(QStringLiteral(":/fonts/") + QLatin1String(font));
}

} // namespace

Window::Window(std::shared_ptr<SecretStore> secrets)
    : application(std::move(secrets))
    , shell(application) {
    m_engine.addImportPath(QStringLiteral("qrc:/"));
    m_engine.rootContext()->setContextProperty(QStringLiteral("shell"), &shell);
    // The screens are read and the database opens while this thread loads the fonts.
    const QUrl main(QStringLiteral("qrc:/Kestrow/Main.qml"));
    const QQmlComponent reading(&m_engine, main, QQmlComponent::Asynchronous);
    application.start();
    [[maybe_unused]] static const bool loaded = (loadFonts(), true);
    // Shows the first texts sooner than Qt's own rendering, which is for texts that are turned and scaled.
    QQuickWindow::setTextRenderType(QQuickWindow::NativeTextRendering);
    m_engine.load(main);
    if (QQuickWindow *shown = window()) {
        shell.taps.watch(shown);
        shell.typing.watch(shown);
    }
}

Window::~Window() {
    bool closed = false;
    application.closeDB([&] { closed = true; });
    while (!closed)
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

QQuickWindow *Window::window() const {
    const QList<QObject *> roots = m_engine.rootObjects();
    return roots.isEmpty() ? nullptr : qobject_cast<QQuickWindow *>(roots.first());
}

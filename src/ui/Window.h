#pragma once

#include "app/KestrowMobilePOS.h"
#include "ui/Shell.h"

#include <QQmlApplicationEngine>

class QQuickWindow;

// The whole app in its window.
class Window {
public:
    explicit Window(std::shared_ptr<SecretStore> secrets);
    // Returns when everything that the user has saved is stored.
    ~Window();

    // None when the screens can't be loaded.
    QQuickWindow *window() const;

    KestrowMobilePOS application;
    Shell shell;

private:
    QQmlApplicationEngine m_engine;
};

#pragma once

#include "testing/Database.h"
#include "testing/TestDevice.h"
#include "ui/Window.h"

#include <QQuickItem>
#include <QQuickWindow>

#include <gtest/gtest.h>

#include <functional>

// The whole app in a window, used as a person would: by what can be read and tapped.
class ScreenTest : public testing::Test {
protected:
    // Each start opens the section of this name, as an administrator sees it, or else the log-in screen.
    explicit ScreenTest(const QString &section = {})
        : m_section(section) {
        start();
    }

    // Starts the app, or ends it and starts it again.
    void start();

    // Waits until the text can be seen.
    bool sees(const QString &text);
    bool seesNot(const QString &text);
    // Taps what bears the text or the name.
    void tap(const QString &text);
    void tap(QPoint place);
    // Taps once more where the last tap was, as a double tap does, or elsewhere as soon after it.
    void tapAgain();
    void tapAgain(QPoint place);
    // Moves a finger that has touched the window from one place to another, and leaves it there until
    // something has happened.
    void drag(QPoint from, QPoint to, int hold = 0, const std::function<bool()> &until = {});
    // Happens when the finger has rested so many milliseconds. After 200 of them, nothing goes on scrolling.
    static std::function<bool()> rested(int milliseconds);
    // Presses a button of the pop-up and waits until that has gone.
    void answer(const QString &button);
    // Presses the keys of a text. The letter after a Tab or a line's end comes at once, as on a busy device.
    void type(const QString &text);
    // Holds a key until it has repeated.
    void hold(Qt::Key key);
    // Types into one field after the other, in the place of what stands there.
    void fill(const QStringList &texts);

    // Keeps a picture of the window when the environment names a folder for it in KESTROW_PICTURES.
    void picture(const QString &name, QSize size = {});

    // Runs a statement on the app's own database.
    QString stored(const QString &statement);

    TestDevice device;
    std::unique_ptr<Window> app;
    QQuickWindow *window = nullptr;

    // What bears the text or the name, if it can be seen now.
    QQuickItem *find(const QString &text) const;
    // All that can be read now.
    QStringList texts() const;

private:
    void visit(const std::function<void(QQuickItem *, const QString &)> &seen) const;

    const QString m_section;
    const std::shared_ptr<SecretStore> m_secrets = std::make_shared<SecretStore>();
};

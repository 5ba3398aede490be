#pragma once

#include <QGuiApplication>
#include <QPointer>
#include <QQuickWindow>

#include <private/qinputmethod_p.h>

// A keyboard on the screen, such as tablets have: it covers the lower part of the window while a text is
// being typed, puts words together and sends no keys.
class TestKeyboard : public QPlatformInputContext {
public:
    explicit TestKeyboard(QQuickWindow *window, int height = 300)
        : m_window(window)
        , m_height(height) {
        use(this);
        connect(qGuiApp, &QGuiApplication::focusObjectChanged, this, &TestKeyboard::follow);
        follow(QGuiApplication::focusObject());
    }
    ~TestKeyboard() override { use(nullptr); }

    // Types into the word that is being put together.
    void type(const QString &letters) {
        m_word += letters;
        send(m_word);
    }
    void commit() override {
        if (!m_word.isEmpty())
            send({}, std::exchange(m_word, {}));
    }
    // Forgets the word without a word to the field.
    void reset() override { m_word.clear(); }

    void showInputPanel() override { want(true); }
    void hideInputPanel() override { want(false); }
    bool isInputPanelVisible() const override { return m_isWanted && m_takesText; }
    // Stays after the keyboard has gone.
    QRectF keyboardRect() const override { return m_place; }

private:
    static void use(QPlatformInputContext *keyboard) {
        QInputMethodPrivate::get(QGuiApplication::inputMethod())->testContext = keyboard;
    }
    static void send(const QString &word, const QString &finished = {}) {
        QInputMethodEvent event(word, {});
        event.setCommitString(finished);
        if (QObject *field = QGuiApplication::focusObject())
            QCoreApplication::sendEvent(field, &event);
    }
    // What is typed belongs to the field that has the focus.
    void follow(QObject *field) {
        m_word.clear();
        QInputMethodQueryEvent takesText(Qt::ImEnabled);
        if (field)
            QCoreApplication::sendEvent(field, &takesText);
        m_takesText = takesText.value(Qt::ImEnabled).toBool();
        change();
    }
    void want(bool isWanted) {
        m_isWanted = isWanted;
        change();
    }
    void change() {
        if (isInputPanelVisible())
            m_place = QRectF(0, m_window->height() - m_height, m_window->width(), m_height);
        emitKeyboardRectChanged();
        emitInputPanelVisibleChanged();
    }

    QQuickWindow *const m_window;
    const int m_height;
    QString m_word;
    QRectF m_place;
    bool m_isWanted = false;  // by a field that got the focus, until somebody puts it away
    bool m_takesText = false; // what has the focus
};

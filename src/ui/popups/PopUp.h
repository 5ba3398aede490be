#pragma once

#include <QObject>

#include <deque>
#include <memory>

// The two answers to a question.
struct PopUpYesNoEvent {
    static inline const QString YES_CLICK = QStringLiteral("click_yes");
    static inline const QString NO_CLICK = QStringLiteral("click_no");
};

// A modal box with a title, a message and up to two buttons. It closes itself when one is pressed, and then
// tells which one.
class PopUp : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString title MEMBER title CONSTANT)
    Q_PROPERTY(QString message MEMBER message CONSTANT)
    Q_PROPERTY(QString yesText MEMBER yesText CONSTANT)
    Q_PROPERTY(QString noText MEMBER noText CONSTANT)
    Q_PROPERTY(bool destructive MEMBER destructive CONSTANT)

public:
    PopUp(const QString &title, const QString &message)
        : title(title)
        , message(message) {}

    QString title;
    QString message;
    QString yesText; // a button without a text isn't there
    QString noText;
    bool destructive = false; // the yes button destroys something

signals:
    void clicked(const QString &type);
};

// Says what is wrong; one button closes it.
struct PopUpError : PopUp {
    PopUpError(const QString &title, const QString &message)
        : PopUp(title, message) {
        yesText = QStringLiteral("OK");
    }
};

// Asks for a yes or a no.
struct PopUpYesNo : PopUp {
    PopUpYesNo(const QString &title, const QString &message)
        : PopUp(title, message) {
        yesText = QStringLiteral("OK");
        noText = QStringLiteral("Cancel");
    }
};

// Shown while something runs that can't be left; whoever opened it closes it.
struct PopUpMessageNoClose : PopUp {
    using PopUp::PopUp;
};

// The pop-ups that are open; the first one is seen, the others wait behind it.
class PopUps : public QObject {
    Q_OBJECT
    Q_PROPERTY(PopUp *current READ current NOTIFY currentChanged)

public:
    using QObject::QObject;

    PopUp *current() const { return m_open.empty() ? nullptr : m_open.front().get(); }
    PopUp *open(std::unique_ptr<PopUp> popUp);
    void close(PopUp *popUp);

    // A button of the current pop-up was pressed.
    Q_INVOKABLE void press(bool yes);

signals:
    void currentChanged();

private:
    std::deque<std::unique_ptr<PopUp>> m_open;
};

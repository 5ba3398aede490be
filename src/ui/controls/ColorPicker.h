#pragma once

#include <QObject>

class Shell;

// A colour that a form edits: red, green and blue in one number. A tap on its box opens a palette.
class ColorPicker : public QObject {
    Q_OBJECT
    Q_PROPERTY(int currentColor MEMBER currentColor NOTIFY change)
    Q_PROPERTY(int previewColor MEMBER m_previewColor NOTIFY previewed)
    Q_PROPERTY(QString entry READ entry WRITE setEntry NOTIFY previewed)

public:
    explicit ColorPicker(Shell &shell)
        : m_shell(shell) {}

    Q_INVOKABLE void open();

    // The colour and the text that the open palette shows. They stay from one opening to the next.
    int previewColor() const { return m_previewColor; }
    const QString &entry() const { return m_entry; }
    // A text that is no hexadecimal number previews black.
    void setEntry(const QString &entry);

    int currentColor = 0;

signals:
    void change(); // the user has chosen a colour
    void previewed();

private:
    Shell &m_shell;
    int m_previewColor = 0;
    QString m_entry;
};

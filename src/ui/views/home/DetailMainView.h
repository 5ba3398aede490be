#pragma once

#include "ui/navigation/View.h"

#include <QVariantList>

class Shell;

// The home screen: the sections that the user may open, and what concerns the whole app.
class DetailMainView : public View {
    Q_OBJECT
    Q_PROPERTY(QVariantList actions READ actions CONSTANT)
    Q_PROPERTY(bool isIncomplete READ isIncomplete NOTIFY wasRead)

public:
    explicit DetailMainView(Shell &shell)
        : m_shell(shell) {}

    QString qml() const override { return QStringLiteral("views/home/DetailMainView.qml"); }
    QString title() const override { return QStringLiteral("Welcome to Kestrow!"); }
    QVariantList actions() const;
    // The first download of the studio's data was cut off, or a backup has replaced it.
    bool isIncomplete() const;

    // Runs the action of a row.
    Q_INVOKABLE void open(const QString &type);
    Q_INVOKABLE void sync();
    Q_INVOKABLE void finishDownload();

signals:
    void wasRead();

protected:
    void read() override { emit wasRead(); }

private:
    void visit(const QString &address);
    void showLogin();

    Shell &m_shell;
};

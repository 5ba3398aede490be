#pragma once

#include "ui/navigation/View.h"

#include <QVariantList>

class Shell;

// The menu of everything that a studio sets up once.
class DetailSetupView : public View {
    Q_OBJECT
    Q_PROPERTY(QVariantList actions READ actions CONSTANT)

public:
    static inline const QString VIEW_NAME = QStringLiteral("Setup");

    explicit DetailSetupView(Shell &shell)
        : m_shell(shell) {}

    QString qml() const override { return QStringLiteral("views/DetailSetupView.qml"); }
    QString title() const override { return QStringLiteral("Setup Kestrow"); }
    QVariantList actions() const;

    // Opens the screens of a row, if the role opens the section that they belong to; else says so.
    Q_INVOKABLE void open(const QString &type);

private:
    Shell &m_shell;
};

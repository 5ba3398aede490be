#pragma once

#include "ui/navigation/View.h"

// A page of the setup that has a title and a way out, and nothing to set up.
class SetupEmptyPage : public View {
    Q_OBJECT

public:
    explicit SetupEmptyPage(const QString &title)
        : m_title(title) {}

    QString qml() const override { return QStringLiteral("views/setup/SetupEmptyPage.qml"); }
    QString title() const override { return m_title; }

private:
    const QString m_title;
};

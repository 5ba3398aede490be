#pragma once

#include "ui/callouts/Callout.h"

#include <QStringList>

// The actions on something that was held for a while. It answers with the text of the chosen one.
class ContextMenu : public CalloutFor<QString> {
    Q_OBJECT
    Q_PROPERTY(QStringList items MEMBER m_items CONSTANT)

public:
    ContextMenu(const QString &title, const QStringList &items, SelectCallback<QString> chosen)
        : CalloutFor(std::move(chosen))
        , m_title(title)
        , m_items(items) {}

    QString qml() const override { return QStringLiteral("callouts/ContextMenu.qml"); }
    QString title() const override { return m_title; }

    Q_INVOKABLE void choose(const QString &item) { commit(item); }

private:
    const QString m_title;
    QStringList m_items;
};

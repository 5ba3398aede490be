/*
 * Starts with the text from init() and answers with what save() gets, even an empty text. Call
 * init() before pushing the callout: the property is CONSTANT and announces no later change.
 */
#pragma once

#include "ui/callouts/Callout.h"

// Asks for a text of several lines.
class NotesCallout : public CalloutFor<QString> {
    Q_OBJECT
    Q_PROPERTY(QString text MEMBER m_text CONSTANT)

public:
    using CalloutFor::CalloutFor;

    QString qml() const override { return QStringLiteral("callouts/NotesCallout.qml"); }
    QString title() const override { return QStringLiteral("Notes"); }
    void init(const QString &text) { m_text = text; }

    Q_INVOKABLE void save(const QString &text) { commit(text); }

private:
    QString m_text;
};

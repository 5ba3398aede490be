#pragma once

#include "records/Record.h"

#include <QObject>

class ViewNavigator;

// A screen, or a pane of one: what it knows and does, without what it looks like. The QML file that qml()
// names shows it and binds to its properties.
class View : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString qml READ qml CONSTANT)
    Q_PROPERTY(QString title READ title NOTIFY titleChanged)

public:
    virtual QString qml() const = 0;
    virtual QString title() const { return {}; }

    // The stack that this view stands on.
    ViewNavigator *navigator() const { return m_navigator; }

    // Leaves this view, wherever it stands.
    Q_INVOKABLE void back();

signals:
    void titleChanged();

protected:
    friend class ViewNavigator;
    // The view has come to the top: it was pushed, or the view above has gone and handed something back.
    virtual void added() {}
    virtual void uncovered(const RecordPtr &handedBack) { Q_UNUSED(handedBack) }

private:
    ViewNavigator *m_navigator = nullptr;
};

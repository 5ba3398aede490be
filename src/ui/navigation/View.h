#pragma once

#include "records/Record.h"

#include <QObject>

class ViewNavigator;
Q_MOC_INCLUDE("ui/navigation/ViewNavigator.h")

// A screen, or a pane of one: what it knows and does, without what it looks like. The QML file that qml()
// names shows it and binds to its properties.
class View : public QObject {
    Q_OBJECT
    Q_PROPERTY(QString qml READ qml CONSTANT)
    Q_PROPERTY(QString title READ title NOTIFY titleChanged)
    Q_PROPERTY(ViewNavigator *navigator READ navigator CONSTANT)
    // Whether it is on the screen, with all that it stands in.
    Q_PROPERTY(bool isSeen MEMBER m_isSeen)
    // Whether the view shows a top bar of its own just now; its container hides its bar then.
    Q_PROPERTY(bool bringsBar MEMBER m_bringsBar NOTIFY bringsBarChanged)

public:
    virtual QString qml() const = 0;
    virtual QString title() const { return {}; }

    // Whether the user may have entered something here that isn't stored yet.
    Q_INVOKABLE virtual bool isEdited() const { return false; }
    // Takes away what covers that within this view. Returns whether anything did.
    virtual bool showEdited() { return false; }
    // What would be lost if this view went now, as a sentence; "" when it isn't worth a question.
    virtual QString unsaved() const { return {}; }

    // Whether back() leads to the home screen, for whoever is here now may not open the sections below.
    virtual bool leadsHome() const { return false; }

    bool isSeen() const { return m_isSeen; }

    // The stack that this view stands on.
    ViewNavigator *navigator() const { return m_navigator; }

    // Leaves this view, wherever it stands.
    Q_INVOKABLE virtual void back();

signals:
    void titleChanged();
    void bringsBarChanged();

protected:
    friend class ViewNavigator;
    // Reads what is shown. Its stack calls this when the view comes, and again whenever that may have
    // changed.
    virtual void read() {}
    // Called when the view above has closed, which may have handed a record back.
    virtual void uncovered(const RecordPtr &handedBack) {
        Q_UNUSED(handedBack)
        read();
    }

private:
    ViewNavigator *m_navigator = nullptr;
    bool m_isSeen = false;
    bool m_bringsBar = false;
};

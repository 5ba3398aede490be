/*
 * Wraps a stack of screens in a view, so that an outer stack can treat a whole section as one
 * view. Questions about edits and unsaved input are passed on to the inner stack.
 */
#pragma once

#include "ui/navigation/ViewNavigator.h"
#include "ui/views/Section.h"

// The container of a section: its top bar, and below it the stack on which the section's screens stand.
class DetailSectionView : public View {
    Q_OBJECT
    Q_PROPERTY(ViewNavigator *screens READ screensObject CONSTANT)
    Q_PROPERTY(bool canSync READ canSync CONSTANT)

public:
    // The section must have `first` set, and must outlive this view, which keeps only a reference
    // to it.
    DetailSectionView(Shell &shell, const Section &section);

    QString qml() const override { return QStringLiteral("views/DetailSectionView.qml"); }
    QString title() const override { return QLatin1String(m_section.title); }
    bool isEdited() const override { return screens.isEdited(); }
    bool showEdited() override { return screens.showEdited(); }
    QString unsaved() const override { return screens.unsaved(); }
    bool canSync() const { return m_section.canSync; }

    Q_INVOKABLE void sync();

    ViewNavigator screens;

protected:
    // The inner top view reads again, but doesn't get the record that was handed back.
    void uncovered(const RecordPtr &) override { screens.uncover(); }

private:
    ViewNavigator *screensObject() { return &screens; }

    Shell &m_shell;
    const Section &m_section;
};

#pragma once

#include "ui/navigation/ViewNavigator.h"

// A list beside the details of what is chosen in it, each on a stack of its own. Held upright, the details
// have the screen and the list opens over them; on a phone, one of the two is seen at a time.
class SplitView : public View {
    Q_OBJECT
    Q_PROPERTY(ViewNavigator *listNavigator READ listNavigatorObject CONSTANT)
    Q_PROPERTY(ViewNavigator *detailsNavigator READ detailsNavigatorObject CONSTANT)
    Q_PROPERTY(bool listOpen READ listOpen WRITE setListOpen NOTIFY listOpenChanged)
    Q_PROPERTY(bool hasDetails READ hasDetails NOTIFY shownChanged)

public:
    SplitView() { connect(&detailsNavigator, &ViewNavigator::topChanged, this, &SplitView::shownChanged); }

    bool isEdited() const override { return detailsNavigator.isEdited(); }
    bool showEdited() override {
        // Where the details aren't edited themselves, the list is a part of the form.
        const bool isCovered = m_listOpen && detailsNavigator.isEdited();
        if (isCovered)
            setListOpen(false);
        return detailsNavigator.showEdited() || isCovered;
    }
    // Whether the list lies over the details, or in their place.
    bool listOpen() const { return m_listOpen; }
    void setListOpen(bool open) {
        m_listOpen = open;
        emit listOpenChanged();
    }
    // Whether something is chosen and the details show it.
    virtual bool hasDetails() const = 0;

    ViewNavigator listNavigator;
    ViewNavigator detailsNavigator;

protected:
    void uncovered(const RecordPtr &) override {
        listNavigator.readAgain();
        detailsNavigator.readAgain();
    }

signals:
    void listOpenChanged();
    void shownChanged(); // something else stands in the details

private:
    ViewNavigator *listNavigatorObject() { return &listNavigator; }
    ViewNavigator *detailsNavigatorObject() { return &detailsNavigator; }

    bool m_listOpen = false;
};

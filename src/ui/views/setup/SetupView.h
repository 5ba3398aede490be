#pragma once

#include "ui/controls/PagedSearch.h"
#include "ui/navigation/View.h"

class SetupSVN;

// The list pane of a setup list.
class SetupView : public View {
    Q_OBJECT
    Q_PROPERTY(PagedSearch *search READ searchObject CONSTANT)
    Q_PROPERTY(QString kindName READ kindName CONSTANT)
    Q_PROPERTY(bool hasPictures READ hasPictures CONSTANT)
    Q_PROPERTY(int chosenID READ chosenID NOTIFY chosenIDChanged)

public:
    explicit SetupView(SetupSVN &container);

    QString qml() const override { return QStringLiteral("views/setup/SetupView.qml"); }
    QString kindName() const;
    bool hasPictures() const;
    int chosenID() const;

    Q_INVOKABLE void createNew();

    PagedSearch search;

signals:
    void chosenIDChanged();

protected:
    void read() override { search.refresh(); }

private:
    PagedSearch *searchObject() { return &search; }

    SetupSVN &m_container;
};

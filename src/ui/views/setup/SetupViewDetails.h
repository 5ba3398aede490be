#pragma once

#include "ui/Saving.h"
#include "ui/navigation/ViewNavigator.h"

#include <QVariantList>

class SetupSVN;

// The details pane: one record of the list, or none, and what can be done with it.
class SetupViewDetails : public View {
    Q_OBJECT
    Q_PROPERTY(int recordID READ recordID NOTIFY recordChanged)
    Q_PROPERTY(bool hasRecord READ hasRecord NOTIFY recordChanged)
    Q_PROPERTY(QVariantList rows READ rows NOTIFY recordChanged)
    Q_PROPERTY(QString kindName READ kindName CONSTANT)
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)
    Q_PROPERTY(bool overForm READ overForm NOTIFY recordChanged)

public:
    // `form` is what the pane covers, where that is one.
    explicit SetupViewDetails(SetupSVN &container, const RecordPtr &record = {}, View *form = nullptr);

    QString qml() const override { return QStringLiteral("views/setup/SetupViewDetails.qml"); }
    void setupDetails(const RecordPtr &record);

    bool hasRecord() const { return m_record != nullptr; }
    int recordID() const { return m_record ? m_record->getID() : 0; }
    QVariantList rows() const;
    QString kindName() const;
    // Whether a form still waits below.
    bool overForm() const { return m_form && navigator()->holds(m_form); }

    Q_INVOKABLE void showList();
    Q_INVOKABLE void createNew();
    Q_INVOKABLE void edit();
    // Deletes the record, after asking the user.
    Q_INVOKABLE void remove();

signals:
    void recordChanged();

protected:
    // Somebody else may have changed the record, or deleted it.
    void read() override;
    void uncovered(const RecordPtr &handedBack) override { setupDetails(handedBack); }

private:
    void deleteRecord();
    Saving *savingObject() { return &m_saving; }

    SetupSVN &m_container;
    RecordPtr m_record;
    const QPointer<View> m_form;
    Saving m_saving;
};

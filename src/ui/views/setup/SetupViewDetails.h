#pragma once

#include "ui/navigation/View.h"

#include <QVariantList>

class SetupSVN;

// The details pane: one record of the list, or none, and what can be done with it.
class SetupViewDetails : public View {
    Q_OBJECT
    Q_PROPERTY(int recordID READ recordID NOTIFY recordChanged)
    Q_PROPERTY(bool hasRecord READ hasRecord NOTIFY recordChanged)
    Q_PROPERTY(QVariantList rows READ rows NOTIFY recordChanged)
    Q_PROPERTY(QString kindName READ kindName CONSTANT)
    Q_PROPERTY(bool deleting MEMBER m_deleting NOTIFY deletingChanged)
    Q_PROPERTY(QString trouble MEMBER m_trouble NOTIFY deletingChanged)

public:
    explicit SetupViewDetails(SetupSVN &container, const RecordPtr &record = {});

    QString qml() const override { return QStringLiteral("views/setup/SetupViewDetails.qml"); }
    void setupDetails(const RecordPtr &record);

    bool hasRecord() const { return m_record != nullptr; }
    int recordID() const { return m_record ? m_record->getID() : 0; }
    QVariantList rows() const;
    QString kindName() const;

    Q_INVOKABLE void showList();
    Q_INVOKABLE void createNew();
    Q_INVOKABLE void edit();
    // Asks first.
    Q_INVOKABLE void remove();

signals:
    void recordChanged();
    void deletingChanged();

protected:
    void uncovered(const RecordPtr &handedBack) override { setupDetails(handedBack); }

private:
    void deleteRecord();
    void setDeleting(bool deleting, const QString &trouble = {});

    SetupSVN &m_container;
    RecordPtr m_record;
    bool m_deleting = false;
    QString m_trouble;
};

#pragma once

#include "ui/Saving.h"
#include "ui/navigation/View.h"
#include "ui/views/setup/SetupKind.h"

#include <QStringList>
#include <QVariantList>

class SetupSVN;

// A text of a setup record, by its field.
QString setupText(const Record &record, const SetupKind::Field &field);

// The form in which a record of a setup list is created or changed.
class SetupEditDetails : public View {
    Q_OBJECT
    Q_PROPERTY(QVariantList fields READ fields CONSTANT)
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)

public:
    SetupEditDetails(SetupSVN &container, const RecordPtr &record);

    QString qml() const override { return QStringLiteral("views/setup/SetupEditDetails.qml"); }
    QString title() const override;
    // Maps of "label", "text" and "isLong".
    QVariantList fields() const;

    // Stores what was typed, one text per field.
    Q_INVOKABLE void save(const QStringList &texts);

private:
    Saving *savingObject() { return &m_saving; }

    SetupSVN &m_container;
    const RecordPtr m_record;
    Saving m_saving;
};

#pragma once

#include "ui/Saving.h"
#include "ui/controls/ColorPicker.h"
#include "ui/navigation/View.h"
#include "ui/views/setup/SetupKind.h"

#include <QRgb>
#include <QStringList>
#include <QVariantList>

class SetupSVN;

// The text of a setup record's field, and the colour of a field that holds one.
QString setupText(const Record &record, const SetupKind::Field &field);
QRgb setupColor(const Record &record, const SetupKind::Field &field);

// The form in which a record of a setup list is created or changed.
class SetupEditDetails : public View {
    Q_OBJECT
    Q_PROPERTY(int recordID READ recordID CONSTANT) // 0 for a new one
    Q_PROPERTY(QVariantList fields READ fields CONSTANT)
    Q_PROPERTY(ColorPicker *color READ color CONSTANT)
    Q_PROPERTY(bool hasParent READ hasParent CONSTANT)
    Q_PROPERTY(QStringList parents READ parents NOTIFY parentsChanged)
    Q_PROPERTY(int parentIndex MEMBER m_parentIndex NOTIFY parentsChanged)
    Q_PROPERTY(Saving *saving READ savingObject CONSTANT)

public:
    SetupEditDetails(SetupSVN &container, const RecordPtr &record);

    QString qml() const override { return QStringLiteral("views/setup/SetupEditDetails.qml"); }
    QString title() const override;
    bool isEdited() const override { return true; }
    int recordID() const { return m_record->getID(); }
    // The fields of the form: maps of "label", "text" and "isLong".
    QVariantList fields() const;
    // None when the records have no colour.
    ColorPicker *color() const { return m_color.get(); }
    // The calendar types that the record may belong to.
    bool hasParent() const { return field(SetupKind::CalendarType) != nullptr; }
    QStringList parents() const;

    // Stores what was typed, one text per field.
    Q_INVOKABLE void save(const QStringList &texts);

signals:
    void parentsChanged();

private:
    const SetupKind::Field *field(SetupKind::Look look) const;
    void readParents();
    // Writes the typed texts into the record. Returns what is wrong with them, or "".
    QString take(Record &typed, const QStringList &texts) const;
    Saving *savingObject() { return &m_saving; }

    SetupSVN &m_container;
    const RecordPtr m_record;
    std::unique_ptr<ColorPicker> m_color;
    QList<RecordPtr> m_parents;
    int m_parentIndex = 0;
    Saving m_saving;
};

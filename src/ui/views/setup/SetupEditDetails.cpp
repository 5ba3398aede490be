#include "ui/views/setup/SetupEditDetails.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/BaseDbCache.h"
#include "platform/device/Device.h"
#include "records/RecordTable.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupSVN.h"

namespace {

QString Record::*textMember(const Record &record, const SetupKind::Field &field) {
    return std::get<QString Record::*>(record.table().field(field.name)->member);
}

} // namespace

QString setupText(const Record &record, const SetupKind::Field &field) {
    return record.*textMember(record, field);
}

SetupEditDetails::SetupEditDetails(SetupSVN &container, const RecordPtr &record)
    : m_container(container)
    , m_record(record) {}

QString SetupEditDetails::title() const {
    return m_record->isNew() ? m_container.kind.newTitle : m_container.kind.editTitle;
}

QVariantList SetupEditDetails::fields() const {
    QVariantList fields;
    for (const SetupKind::Field &field : m_container.kind.fields)
        fields.append(QVariantMap{
            {"label", field.label}, {"text", setupText(*m_record, field)}, {"isLong", field.isLong}});
    return fields;
}

void SetupEditDetails::save(const QStringList &texts) {
    const SetupKind &kind = m_container.kind;
    if (m_saving)
        return;
    if (texts.value(0).isEmpty()) {
        m_container.shell.popUps.open(
            std::make_unique<PopUpError>(QStringLiteral("Missing Fields"), kind.missingName));
        return;
    }
    // The record on the screens changes with its row, not before.
    const RecordPtr typed = m_record->copy();
    typed->localModifiedOn = device().now();
    for (size_t i = 0; i < kind.fields.size(); ++i)
        typed.get()->*textMember(*typed, kind.fields[i]) = texts.value(static_cast<qsizetype>(i));

    const auto item = std::make_shared<QueueItem>(QueueItem::UpdateConst, typed, m_record);
    const QPointer<SetupEditDetails> form(this);
    const QPointer<SetupSVN> container(&m_container);
    item->callback = [form, container](const QueueItemPtr &) {
        if (!container)
            return;
        if (form)
            container->detailsNavigator.pop(form);
        container->refreshBrowser();
    };
    item->faultCallback = [form](const QueueItemPtr &failed) {
        if (form)
            form->setSaving(false, QStringLiteral("This couldn't be saved. %1 What you typed is still here.")
                                       .arg(failed->advice));
    };
    setSaving(true);
    kind.writeCache(m_container.shell.application)->updateItem(item);
}

void SetupEditDetails::setSaving(bool saving, const QString &trouble) {
    m_saving = saving;
    m_trouble = trouble.simplified();
    emit savingChanged();
}

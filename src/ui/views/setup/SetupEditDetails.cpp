#include "ui/views/setup/SetupEditDetails.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/BaseDbCache.h"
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
    if (texts.value(0).isEmpty()) {
        m_container.shell.popUps.open(
            std::make_unique<PopUpError>(QStringLiteral("Missing Fields"), kind.missingName));
        return;
    }
    // The record on the screens changes with its row, not before.
    const RecordPtr typed = m_record->copy();
    for (size_t i = 0; i < kind.fields.size(); ++i)
        typed.get()->*textMember(*typed, kind.fields[i]) = texts.value(static_cast<qsizetype>(i));

    const QPointer<SetupEditDetails> form(this);
    SetupSVN *container = &m_container;
    const auto stored = [form, container](const RecordPtr &) {
        if (form)
            container->detailsNavigator.pop(form);
        container->refreshBrowser();
    };
    m_saving.save(*kind.writeCache(container->shell.application), typed, m_record, {container, stored},
                  QStringLiteral("What you typed is still here."));
}

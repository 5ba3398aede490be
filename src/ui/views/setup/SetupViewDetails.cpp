#include "ui/views/setup/SetupViewDetails.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/BaseDbCache.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupEditDetails.h"
#include "ui/views/setup/SetupSVN.h"

#include <QColor>

SetupViewDetails::SetupViewDetails(SetupSVN &container, const RecordPtr &record, View *form)
    : m_container(container)
    , m_record(record)
    , m_form(form) {
    m_saving.popUps = &container.shell.popUps;
    connect(&container.detailsNavigator, &ViewNavigator::topChanged, this, &SetupViewDetails::recordChanged);
    connect(this, &SetupViewDetails::recordChanged, &container, &SetupSVN::shownChanged);
}

void SetupViewDetails::setupDetails(const RecordPtr &record) {
    if (!record || record->getID() != recordID())
        m_saving.forget();
    m_record = record;
    emit recordChanged();
}

void SetupViewDetails::read() {
    if (!m_record)
        return;
    const KestrowMobilePOS &application = m_container.shell.application;
    const auto found = [this, shown = m_record](const RecordList &records) {
        if (m_record == shown && !records.isEmpty())
            setupDetails(records.first()->isDeleted() ? nullptr : records.first());
    };
    m_container.kind.records.writeCache(application)
        ->getItemByID(application.studio, recordID(), {this, found, [](const SqlError &) {}});
}

QVariantList SetupViewDetails::rows() const {
    QVariantList rows;
    if (!m_record)
        return rows;
    for (const SetupKind::Field &field : m_container.kind.fields) {
        QVariantMap row{
            {"label", field.label}, {"text", setupText(*m_record, field)}, {"share", field.share}};
        if (field.look == SetupKind::Color)
            row["color"] = QColor::fromRgb(setupColor(*m_record, field));
        if (field.look != SetupKind::CalendarType)
            rows.append(row);
    }
    return rows;
}

QString SetupViewDetails::kindName() const {
    return m_container.kind.one;
}

void SetupViewDetails::showList() {
    m_container.setListOpen(true);
}

void SetupViewDetails::createNew() {
    m_container.createNew();
}

void SetupViewDetails::edit() {
    if (m_record)
        m_container.edit(m_record);
}

void SetupViewDetails::remove() {
    if (!m_record || m_saving.busy())
        return;
    auto question =
        std::make_unique<PopUpYesNo>(m_container.kind.deleteTitle, m_container.kind.deleteQuestion);
    question->destructive = true;
    connect(m_container.shell.popUps.open(std::move(question)), &PopUp::clicked, this,
            [this](const QString &type) {
                if (type == PopUpYesNoEvent::YES_CLICK)
                    deleteRecord();
            });
}

void SetupViewDetails::deleteRecord() {
    if (!m_record)
        return;
    const QPointer<SetupViewDetails> pane(this);
    SetupSVN *container = &m_container;
    const auto deleted = [pane, container](const RecordPtr &record) {
        container->shell.application.recordPageView(container->kind.deletePageView);
        if (pane && pane->recordID() == record->getID())
            container->detailsNavigator.replace(
                pane, std::make_unique<SetupViewDetails>(*container, nullptr, pane->m_form));
        container->changed();
    };
    m_saving.remove(*m_container.kind.records.writeCache(m_container.shell.application), m_record, kindName(),
                    {container, deleted});
}

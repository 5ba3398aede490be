#include "ui/views/setup/SetupViewDetails.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/BaseDbCache.h"
#include "platform/device/Device.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupEditDetails.h"
#include "ui/views/setup/SetupSVN.h"

SetupViewDetails::SetupViewDetails(SetupSVN &container, const RecordPtr &record)
    : m_container(container)
    , m_record(record) {
    connect(this, &SetupViewDetails::recordChanged, &container, &SetupSVN::shownChanged);
}

void SetupViewDetails::setupDetails(const RecordPtr &record) {
    m_record = record;
    setDeleting(m_deleting); // without the trouble of the record before
    emit recordChanged();
}

QVariantList SetupViewDetails::rows() const {
    QVariantList rows;
    if (m_record)
        for (const SetupKind::Field &field : m_container.kind.fields)
            rows.append(QVariantMap{{"label", field.label}, {"text", setupText(*m_record, field)}});
    return rows;
}

QString SetupViewDetails::kindName() const {
    return m_container.kind.one;
}

void SetupViewDetails::showList() {
    m_container.setListOpen(true);
}

void SetupViewDetails::createNew() {
    navigator()->push(std::make_unique<SetupEditDetails>(m_container, m_container.kind.makeRecord()));
}

void SetupViewDetails::edit() {
    if (m_record)
        navigator()->push(std::make_unique<SetupEditDetails>(m_container, m_record));
}

void SetupViewDetails::remove() {
    if (!m_record || m_deleting)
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
    // The record on the screen stays as it is, in case the delete fails.
    const RecordPtr stamped = m_record->copy();
    stamped->localModifiedOn = stamped->localDeletedOn = device().now();
    const auto item = std::make_shared<QueueItem>(QueueItem::DeleteConst, stamped, m_record);
    const QPointer<SetupViewDetails> pane(this);
    const QPointer<SetupSVN> container(&m_container);
    item->callback = [pane, container](const QueueItemPtr &) {
        if (!container)
            return;
        container->shell.application.recordPageView(container->kind.deletePageView);
        if (pane)
            container->detailsNavigator.replace(pane, std::make_unique<SetupViewDetails>(*container));
        container->refreshBrowser();
    };
    item->faultCallback = [pane](const QueueItemPtr &failed) {
        if (pane)
            pane->setDeleting(
                false,
                QStringLiteral("This %1 couldn't be deleted. %2").arg(pane->kindName(), failed->advice));
    };
    setDeleting(true);
    m_container.kind.writeCache(m_container.shell.application)->updateItem(item);
}

void SetupViewDetails::setDeleting(bool deleting, const QString &trouble) {
    m_deleting = deleting;
    m_trouble = trouble.trimmed();
    emit deletingChanged();
}

/*
 * Builds a form from the field descriptions of a SetupKind and writes the input back into a record
 * through the member pointers of its table. fields() lists the typed fields in the order of the
 * description, and take() uses up the texts in that same order, so both rely on isTyped() to skip
 * the same ones. Colour and calendar type come from m_color and m_parents instead. save() lets
 * take() fill a copy and passes it to m_saving with a second copy that shows the state before.
 */
#include "ui/views/setup/SetupEditDetails.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/calendar/SessionTypeDbCache.h"
#include "platform/text/Names.h"
#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "ui/Shell.h"
#include "ui/views/setup/SetupSVN.h"

#include <optional>

namespace {

constexpr double Minute = 60000;

// The name has to be in the record's table and the member has to be of exactly this type, or
// std::get throws. setupKinds() checks this beforehand for the fields of the descriptions.
template <class Value>
Value Record::*member(const Record &record, const char *name) {
    return std::get<Value Record::*>(record.table().field(name)->member);
}

// Blank text counts as 0, and "1.5" gives 90000. Text that is no number, a negative number or one
// above a million gives no value, which take() turns into a message.
std::optional<qint64> milliseconds(const QString &minutes) {
    const std::optional<double> number = minutes.trimmed().isEmpty() ? 0 : numbers::typed(minutes);
    if (!number || *number < 0 || *number > 1e6)
        return {};
    return qRound64(*number * Minute);
}

// Whether a field is typed. The others have controls of their own.
bool isTyped(const SetupKind::Field &field) {
    return field.look != SetupKind::Color && field.look != SetupKind::CalendarType;
}

} // namespace

QString setupText(const Record &record, const SetupKind::Field &field) {
    switch (field.look) {
    case SetupKind::Minutes:
        // The shortest digits that still give the same double: 90000 reads "1.5" and 2700000 reads
        // "45". take() compares the typed text with this one to see whether the length was
        // touched.
        return QString::number(static_cast<double>(record.*member<qint64>(record, field.name)) / Minute, 'g',
                               QLocale::FloatingPointShortest);
    case SetupKind::CalendarType:
        return {};
    default:
        return record.*member<QString>(record, field.name);
    }
}

// The mask drops the alpha byte, so that colours compare by red, green and blue alone. The number
// -65536 is 0xffff0000 as a QRgb and becomes 0xff0000.
QRgb setupColor(const Record &record, const SetupKind::Field &field) {
    return static_cast<QRgb>(numbers::toInt(setupText(record, field).toStdString())) & 0xffffff;
}

SetupEditDetails::SetupEditDetails(SetupSVN &container, const RecordPtr &record)
    : m_container(container)
    , m_record(record) {
    // The picker exists only for kinds with a colour field. take() uses it without a check,
    // because it gets to its colour case only for such a field.
    if (const SetupKind::Field *color = field(SetupKind::Color)) {
        m_color = std::make_unique<ColorPicker>(container.shell);
        m_color->currentColor = static_cast<int>(setupColor(*record, *color));
    }
    if (hasParent())
        readParents();
}

QString SetupEditDetails::title() const {
    return m_record->isNew() ? m_container.kind.newTitle : m_container.kind.editTitle;
}

const SetupKind::Field *SetupEditDetails::field(SetupKind::Look look) const {
    const auto &fields = m_container.kind.fields;
    const auto found = std::ranges::find(fields, look, &SetupKind::Field::look);
    return found == fields.end() ? nullptr : &*found;
}

QVariantList SetupEditDetails::fields() const {
    QVariantList fields;
    for (const SetupKind::Field &field : m_container.kind.fields)
        if (isTyped(field))
            fields.append(QVariantMap{
                {"label", field.label},
                {"text", m_record->isNew() ? QString() : setupText(*m_record, field)},
                {"isLong", field.look == SetupKind::Text},
                {"hints", field.look == SetupKind::Minutes ? Qt::ImhFormattedNumbersOnly : Qt::ImhNone},
                {"share", field.share}});
    return fields;
}

void SetupEditDetails::readParents() {
    const KestrowMobilePOS &application = m_container.shell.application;
    const auto read = [this](const QList<SessionTypePtr> &types) {
        m_parents = QList<RecordPtr>(types.begin(), types.end());
        std::ranges::sort(m_parents, names::before, &Record::listName);
        // A parent that was deleted stays until another is chosen.
        const int parentID = static_cast<const SessionType &>(*m_record).parentID;
        const auto parent = std::ranges::find(m_parents, parentID, &Record::getID);
        // The index is a position in the sorted list, so sorting has to come first. With the IDs
        // 4, 9 and 6 in the list, parent 9 gives 1, no parent gives 0 and so offers the first, and
        // an unlisted 12 gives -1.
        m_parentIndex = parent != m_parents.end() ? static_cast<int>(parent - m_parents.begin())
                        : parentID == 0           ? 0
                                                  : -1;
        emit parentsChanged();
    };
    application.sessionTypeDbCache->findByName(application.studio, {}, {this, read},
                                               SessionTypeDbCache::ofLevel(0));
    // The service may give a type its ID while the form is open.
    connect(application.dbConn.get(), &SqlConnection::rekeyed, this,
            [this](const QByteArray &kind, int localID, int id) {
                // Keeps the IDs current, so that take() doesn't write a local ID that has since
                // been replaced.
                for (const RecordPtr &type : m_parents)
                    type->follow(kind, localID, id);
            });
}

QStringList SetupEditDetails::parents() const {
    QStringList names;
    for (const RecordPtr &type : m_parents)
        names.append(type->listName());
    return names;
}

QString SetupEditDetails::take(Record &typed, const QStringList &texts) const {
    qsizetype next = 0;
    for (const SetupKind::Field &field : m_container.kind.fields) {
        // Only typed fields move `next` on. For name, description, length and colour the form
        // sends three texts, and the colour takes none of them. A text that is missing at the end
        // reads as empty.
        const QString text = isTyped(field) ? texts.value(next++) : QString();
        switch (field.look) {
        case SetupKind::Line:
        case SetupKind::Text:
            typed.*member<QString>(typed, field.name) = text;
            break;
        case SetupKind::Minutes: {
            if (!m_record->isNew() && text == setupText(*m_record, field))
                break; // to the millisecond as it was
            const std::optional<qint64> length = milliseconds(text);
            if (!length)
                return QStringLiteral("The length is a number of minutes, such as 45 or 1.5.");
            typed.*member<qint64>(typed, field.name) = *length;
            break;
        }
        case SetupKind::Color:
            // An untouched colour keeps its stored text. Otherwise a stored -65536 would be
            // rewritten as 16711680 and count as a change, though the picker shows the same red.
            if (m_record->isNew() || m_color->currentColor != static_cast<int>(setupColor(*m_record, field)))
                typed.*member<QString>(typed, field.name) = QString::number(m_color->currentColor);
            break;
        case SetupKind::CalendarType:
            // An index of -1 leaves the parent that the record already has. The check for 0 after
            // this stops a new record when there is no calendar type to choose.
            if (m_parentIndex >= 0 && m_parentIndex < m_parents.size())
                typed.*member<int>(typed, field.name) = m_parents[m_parentIndex]->getID();
            if (typed.*member<int>(typed, field.name) == 0)
                return QStringLiteral("It needs a calendar type to belong to. Create that one first.");
            break;
        }
    }
    for (const SetupKind::Fixed &fixed : m_container.kind.fixed)
        typed.*member<QString>(typed, fixed.name) = fixed.text;
    return {};
}

void SetupEditDetails::save(const QStringList &texts) {
    const SetupKind &kind = m_container.kind;
    // The record on the screens changes with its row, not before.
    const RecordPtr typed = m_record->copy();
    // The first text has to be the name, so a kind must list that field first. If take() finds
    // trouble midway, the half-filled copy is simply dropped.
    const QString trouble = texts.value(0).isEmpty() ? kind.missingName : take(*typed, texts);
    if (!trouble.isEmpty()) {
        m_container.shell.popUps.open(
            std::make_unique<PopUpError>(QStringLiteral("Missing Fields"), trouble));
        return;
    }

    const RecordPtr read = m_record->copy();
    if (kind.comesBack) {
        // 0 and -1 differ whatever the record held, so the 0 is stored even if deletedOn was
        // already 0 when the form opened.
        typed->deletedOn = 0;
        read->deletedOn = -1; // only what differs is stored
    }
    // The form may be closed before the answer comes, so the callback checks it and is tied to the
    // container, which has to hear of the change in either case.
    const QPointer<SetupEditDetails> form(this);
    SetupSVN *container = &m_container;
    const auto stored = [form, container](const RecordPtr &record) {
        if (form)
            container->detailsNavigator.pop(form, container->kind.showsSaved ? record : nullptr);
        container->changed();
    };
    m_saving.save(*kind.records.writeCache(container->shell.application), typed, read, {container, stored},
                  QStringLiteral("What you typed is still here."));
}

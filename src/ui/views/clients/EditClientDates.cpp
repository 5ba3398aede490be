/*
 * Turns a client's dates into rows that can be edited, and the rows back into dates. The
 * constructor asks for the kinds of dates, and buildRows() joins them with the dates the client
 * has. tick() and pickDate() change nothing but the rows; save() then rebuilds the list of dates
 * in a copy of the client. Rows are addressed by their position, so their order has to stay as
 * buildRows() left it.
 */
#include "ui/views/clients/EditClientDates.h"

#include "app/KestrowMobilePOS.h"
#include "dbCache/addressbook/DateTypeDbCache.h"
#include "platform/text/Names.h"
#include "records/addressbook/UserDate.h"
#include "ui/Shell.h"
#include "ui/callouts/SelectDate.h"
#include "ui/views/clients/SVNClients.h"

EditClientDates::EditClientDates(SVNClients &container, const UserPtr &user)
    : ClientScreen(container, user)
    , m_types(std::make_unique<DateTypeDbCache>(container.shell.application.dbConn,
                                                container.shell.application.studio)) {
    // After a failed read m_canSave stays false, and the text for the empty form names the
    // failure.
    const auto failed = [this](const SqlError &error) {
        m_emptyText = error.notRead(QStringLiteral("kinds of dates"));
        emit rowsChanged();
    };
    m_types->getData(container.shell.application.studio,
                     {this, [this](const QList<DateTypePtr> &types) { buildRows(types); }, failed});
}

// Defined here because the header only declares DateTypeDbCache, and the unique_ptr needs the
// complete type to delete it.
EditClientDates::~EditClientDates() = default;

void EditClientDates::buildRows(const QList<DateTypePtr> &types) {
    for (const DateTypePtr &type : types) {
        const size_t before = m_rows.size();
        for (const UserDatePtr &date : user()->dates)
            if (date->type->dateTypeID == type->dateTypeID)
                m_rows.push_back({type, date, true, date->timestamp});
        // A kind without a date still gets a row, so that one can be added: two birthdays and no
        // anniversary make three rows.
        if (m_rows.size() == before)
            m_rows.push_back({type, nullptr});
    }
    // Being stable, the sort leaves several dates of one kind in the order in which the client has
    // them.
    std::ranges::stable_sort(m_rows, names::before, [](const Row &row) { return row.type->name; });
    m_canSave = true;
    m_emptyText = QStringLiteral("There are no kinds of dates yet. Create them under Setup, Setup Dates.");
    emit rowsChanged();
}

QVariantList EditClientDates::rows() const {
    QVariantList rows;
    for (const Row &row : m_rows) {
        const bool hasDate = row.selectedB && row.epochTime != 0;
        rows.append(
            QVariantMap{{"name", row.type->name},
                        {"ticked", row.selectedB},
                        {"date", hasDate ? m_container.shell.application.settings.intFormatter(row.epochTime)
                                         : QStringLiteral("Select Date")}});
    }
    return rows;
}

void EditClientDates::tick(int row) {
    Row &ticked = m_rows.at(static_cast<size_t>(row));
    // The time stays in the row, so unticking and ticking again brings the same date back.
    ticked.selectedB = !ticked.selectedB;
    emit rowsChanged();
}

void EditClientDates::pickDate(int row) {
    const qint64 time = m_rows.at(static_cast<size_t>(row)).epochTime;
    const auto picked = [=, this](const QDateTime &date) {
        // Looks the row up again by its position, as the callout answers later. Picking a date
        // also ticks the row.
        Row &dated = m_rows.at(static_cast<size_t>(row));
        dated.selectedB = true;
        dated.epochTime = date.toMSecsSinceEpoch();
        emit rowsChanged();
    };
    m_container.shell.callouts.push(
        std::make_unique<SelectDate>(SelectCallback<QDateTime>{this, picked},
                                     time == 0 ? QDateTime() : QDateTime::fromMSecsSinceEpoch(time)));
}

void EditClientDates::save() {
    const UserPtr edited = user()->copy();
    // Dates of a kind that isn't listed can't have been taken away here.
    edited->dates.removeIf([this](const UserDatePtr &date) {
        return std::ranges::any_of(
            m_rows, [&](const Row &row) { return row.type->dateTypeID == date->type->dateTypeID; });
    });
    for (const Row &row : m_rows) {
        if (!row.selectedB)
            continue;
        if (row.epochTime == 0) {
            m_container.shell.popUps.open(std::make_unique<PopUpError>(
                QStringLiteral("Missing Date"), QStringLiteral("Please Select A Date")));
            // The dates gathered so far are only in the copy, so leaving here stores nothing and
            // keeps the rows as they are.
            return;
        }
        // A copy of the stored date is changed, not the record that the shown client still holds;
        // a row without one gets a new record.
        const UserDatePtr date = row.stored ? row.stored->copy() : std::make_shared<UserDate>();
        date->timestamp = row.epochTime;
        date->type = row.type;
        date->userID = user()->userID;
        edited->dates.append(date);
    }
    ClientScreen::save(edited, [this](const UserPtr &stored) {
        m_container.shell.application.recordPageView(QStringLiteral("updateDates"));
        navigator()->pop(this, stored);
    });
}

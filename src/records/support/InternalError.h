#pragma once

#include <QString>

struct Studio;
struct User;

// The report of one failed statement against the local database.
struct InternalError {
    QString errorCode; // the database's number of the fault
    QString errorMessage;
    QString component;
    QString process;      // "Create", "Update" or "Delete"
    QString dataType;     // the kind of record being written
    QString dataContents; // the record as XML, without any password
    QString sqlString;    // with its placeholders
    QString sqlParams;

    // The report as the labelled text of a support ticket.
    QString toTroubleTicketMessage(const Studio *studio = nullptr, const User *user = nullptr) const;
};

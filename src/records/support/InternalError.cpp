/*
 * Turns a database failure report into labelled lines of text, in a fixed order.
 */
#include "records/support/InternalError.h"

#include "records/addressbook/User.h"
#include "records/global/Studio.h"

#include <QStringList>

QString InternalError::toTroubleTicketMessage(const Studio *studio, const User *user) const {
    // Without a studio or user the label stays and its value is empty. The brackets are needed
    // because + binds more tightly than the conditional operator.
    return QStringList{
        QStringLiteral("Studio: ") + (studio ? studio->studioName : QString()),
        QStringLiteral("User: ") + (user ? user->username : QString()),
        QStringLiteral("Error Code: ") + errorCode,
        QStringLiteral("Error Message: ") + errorMessage,
        QStringLiteral("Component: ") + component,
        QStringLiteral("Process: ") + process,
        QStringLiteral("Data Type: ") + dataType,
        QStringLiteral("Data Contents: ") + dataContents,
        QStringLiteral("SQL: ") + sqlString,
        QStringLiteral("SQL Params: ") + sqlParams,
    }
        .join(QLatin1Char('\n'));
}

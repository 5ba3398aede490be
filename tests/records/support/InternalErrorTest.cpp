/*
 * Checks the text that an internal error gives for a trouble ticket, with and without studio and
 * user.
 */
#include "records/support/InternalError.h"

#include "records/addressbook/User.h"
#include "records/global/Studio.h"

#include <gtest/gtest.h>

TEST(InternalErrorTest, TheTicketTextLabelsEveryPart) {
    InternalError error;
    // Every label stays even if its value is missing, and no line break follows the last one.
    EXPECT_EQ(error.toTroubleTicketMessage(), "Studio: \nUser: \nError Code: \nError Message: \nComponent: \n"
                                              "Process: \nData Type: \nData Contents: \nSQL: \nSQL Params: ");
    error.process = "Update";
    // Chained calls of QString::arg would take this for a placeholder; it must come out unchanged.
    error.sqlString = "UPDATE %1";
    Studio studio;
    studio.studioName = "bergmann";
    User user;
    user.username = "ann";
    EXPECT_EQ(error.toTroubleTicketMessage(&studio, &user),
              "Studio: bergmann\nUser: ann\nError Code: \nError Message: \nComponent: \nProcess: Update\n"
              "Data Type: \nData Contents: \nSQL: UPDATE %1\nSQL Params: ");
}

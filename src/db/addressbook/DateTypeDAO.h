#pragma once

#include "db/TableDAO.h"

struct UserDate;

// The kinds of dates that a studio remembers, and each person's dates.
class DateTypeDAO : public TableDAO {
public:
    DateTypeDAO();

    void getUserDates(const Studio &studio, int userID);
    void updateAllUserDates(const Studio &studio, int oldDateTypeID, int newDateTypeID);
    void deleteAllUserDates(const Studio &studio, int userID);
    void createUserDate(const std::shared_ptr<UserDate> &userDate, const Studio &studio);
    void createUserDateWithID(const std::shared_ptr<UserDate> &userDate, const Studio &studio);

    static const QString getUserDatesText, updateAllUserDatesText, deleteAllUserDatesText, createUserDateText,
        createUserDateWithIDText;
};

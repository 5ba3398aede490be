#pragma once

#include "records/Record.h"

// One person's membership in one organization; both hold it.
struct OrganizationUser : RecordOf<OrganizationUser> {
    static const RecordTable &describe();

    void fromDB(const SqlRow &row) override;
    QString listName() const override { return organization; }

    int organizationUserID = 0; // 0 until stored
    int organizationID = 0;
    QString organization; // the organization's name, for display
    int userID = 0;
    QString user;  // the person's name, for display
    QString title; // the person's title in the organization
};

using OrganizationUserPtr = std::shared_ptr<OrganizationUser>;

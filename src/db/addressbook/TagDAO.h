#pragma once

#include "db/TableDAO.h"

struct UserTag;

// The tags of a studio, and which person carries which.
class TagDAO : public TableDAO {
public:
    TagDAO();

    void getUserTags(const Studio &studio, int userID);
    void updateAllUserTags(const Studio &studio, int oldTagID, int newTagID);
    void deleteAllUserTags(const Studio &studio, int userID);
    void createUserTag(const std::shared_ptr<UserTag> &userTag, const Studio &studio);
    void createUserTagWithID(const std::shared_ptr<UserTag> &userTag, const Studio &studio);

    static const QString getUserTagsText, updateAllUserTagsText, deleteAllUserTagsText, createUserTagText,
        createUserTagWithIDText;
};

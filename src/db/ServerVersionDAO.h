#pragma once

#include "db/BaseDAO.h"

// Keeps two versions of each record whose changes still have to go up: `Base`, the latest that the online
// service is known to have, and `Sent`, the last upload, which may have arrived without an answer.
class ServerVersionDAO : public BaseDAO {
public:
    // Answers with one row or none: both versions as texts, the base first.
    void get(const Record &record, int id);
    // Answers with one row or none, without the texts.
    void find(const Record &record, int id);
    // Stores the version that the service has now, and forgets what was sent before.
    void keepBase(const Record &record, int id);
    void keepSent(const Record &record, int id);
    // Forgets the upload that the service has refused.
    void forgetSent(const Record &record, int id);
    void forget(const Record &record, int id);
};

#pragma once

#include "db/BaseDAO.h"

// Two versions of each record with changes that still have to go up: the one that the online service had
// before them, as far as this device knows, and the one that was sent last and may have arrived without an
// answer.
class ServerVersionDAO : public BaseDAO {
public:
    // Answers with one row or none: both versions as texts, the base first.
    void get(const Record &record, int id);
    // The service has this version now; what was sent before no longer counts.
    void keepBase(const Record &record, int id);
    void keepSent(const Record &record, int id);
    // An upload was refused.
    void forgetSent(const Record &record, int id);
    void forget(const Record &record, int id);
};

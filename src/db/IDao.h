#pragma once

#include "records/Record.h"

struct Studio;

// The operations that the table-access objects of all record kinds have. They answer through the runner.
class IDao {
public:
    virtual ~IDao() = default;

    virtual void getNextLocalID(const Studio &studio) = 0;
    virtual void getData(const Studio &studio) = 0;
    virtual void create(const RecordPtr &record, const Studio &studio) = 0;
    virtual void createWithID(const RecordPtr &record, const Studio &studio) = 0;
    virtual void getItemByIDForUpdate(int id, const Studio &studio) = 0;
    virtual void getItemByID(int id, const Studio &studio) = 0;
    virtual void updateSynch(const RecordPtr &record, const Studio &studio) = 0;
    virtual void updateLastReceivedSynch(const RecordPtr &record, const Studio &studio) = 0;
    virtual void updateLastSentSynch(const RecordPtr &record, const Studio &studio) = 0;
    // Writes the record over the row with that ID, which takes the record's.
    virtual void updateItemByLocalID(const RecordPtr &record, int localID, const Studio &studio) = 0;
    virtual void updateItem(const RecordPtr &record, const RecordPtr &previous, const Studio &studio) = 0;
    virtual void deleteItem(const RecordPtr &record, const Studio &studio) = 0;
};

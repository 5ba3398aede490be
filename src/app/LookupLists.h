#pragma once

#include <QHash>
#include <QList>
#include <QObject>

#include <memory>

class KestrowMobilePOS;
struct Account;
struct Equipment;
struct LedgerEntryType;
struct Location;
struct Organization;
struct ProductList;
struct SessionType;
struct Tag;
struct User;
struct WorkflowCategory;

// The studio's small lists that rarely change.
struct Lookups {
    QList<std::shared_ptr<User>> employees;
    QList<std::shared_ptr<SessionType>> sessionTypes;
    QList<std::shared_ptr<SessionType>> primarySessionTypes;   // calendar types
    QList<std::shared_ptr<SessionType>> secondarySessionTypes; // sub-calendar types
    QList<std::shared_ptr<Equipment>> equipmentA;
    QList<std::shared_ptr<Location>> locationsA;
    QList<std::shared_ptr<Organization>> organizationsA;
    QList<std::shared_ptr<Tag>> tagsA;
    QList<std::shared_ptr<LedgerEntryType>> paymentsA;
    QList<std::shared_ptr<Account>> accountsA;
    QList<std::shared_ptr<ProductList>> productListsA;
    QList<std::shared_ptr<WorkflowCategory>> pipelinesListA;
    QHash<int, std::shared_ptr<WorkflowCategory>> pipelineDictonary; // with the pipelines' stages

    std::shared_ptr<WorkflowCategory> pipelineDictionaryFunction(int categoryID) const {
        return pipelineDictonary.value(categoryID);
    }
};

// Holds these lists in memory, so that no picker waits for the database.
class LookupLists : public QObject, public Lookups {
    Q_OBJECT

public:
    // Reads the lists one after another, up to the first that can't be read; the others keep what they held.
    // A new call starts again from the first list.
    void load(KestrowMobilePOS &application);
    // Empties the lists, so that another studio doesn't see them.
    void clear();

signals:
    void loaded();

private:
    void read(KestrowMobilePOS &application, size_t step);

    std::unique_ptr<QObject> m_asker; // receives the current load's answers; dropped when a new load starts
};

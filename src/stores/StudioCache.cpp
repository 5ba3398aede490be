/*
 * Sets up and empties a studio's records in memory. clearData treats them in two ways: lists are
 * emptied but stay the same objects, while single records give way to new blank ones. Only the
 * second way makes an Observable tell its listeners.
 */
#include "stores/StudioCache.h"

namespace {

// Empties the lists in place, so that all who share one see it.
void clear(const auto &...lists) {
    (lists->clear(), ...);
}

// A new object's pointer differs from the old one, so the assignment passes Observable's check for
// equal values. Whoever still holds the old record keeps it unchanged.
template <class R>
void startAfresh(Observable<std::shared_ptr<R>> &field) {
    field = std::make_shared<R>();
}

} // namespace

StudioCache::StudioCache(std::function<void()> updateLoginSettings,
                         std::function<SettingsPtr()> getLoginSettings, std::function<void()> updateStudio,
                         std::function<StudioPtr()> getStudio)
    : updateLoginSettings(std::move(updateLoginSettings))
    , updateStudio(std::move(updateStudio))
    , getStudio(std::move(getStudio)) {
    // A base class owns this member, so the initializer list can't name it; this-> is needed
    // because the parameter hides it.
    this->getLoginSettings = std::move(getLoginSettings);
}

// Listeners hear of the new objects on the way, so the order counts.
void StudioCache::clearData() {
    startAfresh(studioUsage);
    clear(usageData);
    startAfresh(onlineGallerySettings);
    startAfresh(onlineGallerySettingsAC);
    startAfresh(onlineGallery);
    startAfresh(websiteObject);
    clear(onlocationData, users, prospectiveCustomers, products, sessionProducts, nonSessionProducts,
          invoices, tasks, albums, albumFavorites, albumsOnline, subtasks, photographers, customers, sessions,
          archivedImagesBySessions, sessionTypes, userTypes, ledgerEntryTypes, ledgerAccounts,
          ledgerCategories, metaLedgerCategories, ledgerEntries, ledgerPeople, requests);
    // Listeners to this change find users and sessions already empty, but roles and packages still
    // filled.
    startAfresh(loggedInUser);
    clear(creditCardTypes, originalAlbums, onlineFiles, marketingCampaigns, workflowCategories, workflows,
          subworkflows, productLists, roles, packages, locations, equipment, calendarFilters, websiteMessages,
          sessionReportInfo, sessionSalesReportInfo);
    currentBottomLineReportInfo->removeAll();
    bottomLineReportInfo->removeAll();
    clear(peopleWhoOwe, peopleWhoSpend, organizations, organizationTypes, timeCards, payPeriods, taxProfiles,
          emailAccounts, emails, relationshipTypes, dateTypes, tags);
    startAfresh(employeeSettings);
    clear(vendorTypes, vendors, vendorProducts, phoneTypes, addressTypes, troubleTickets);
}

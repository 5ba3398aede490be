#pragma once

#include "records/global/Studio.h"
#include "stores/studio/StudioCatalogue.h"
#include "stores/studio/StudioGallery.h"
#include "stores/studio/StudioMail.h"
#include "stores/studio/StudioPeople.h"
#include "stores/studio/StudioSales.h"
#include "stores/studio/StudioWork.h"

// All records of a studio in memory, a list for each kind. Its owner fills it; it never reads the database or
// the service itself. Lists hold the very records that they are given, and lookups hand these out.
class StudioCache : public StudioPeople,
                    public StudioSales,
                    public StudioCatalogue,
                    public StudioWork,
                    public StudioGallery,
                    public StudioMail {
public:
    // The cache itself only calls `getLoginSettings`. The other three are kept for its owner.
    explicit StudioCache(std::function<void()> updateLoginSettings = {},
                         std::function<SettingsPtr()> getLoginSettings = {},
                         std::function<void()> updateStudio = {}, std::function<StudioPtr()> getStudio = {});

    // Leaves the functions, the fixed tables, the album, the employees and the kinds of lead.
    void clearData();
    void refreshData() {}

    std::function<void()> updateLoginSettings;
    std::function<void()> updateStudio;
    std::function<StudioPtr()> getStudio;
};

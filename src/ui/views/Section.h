#pragma once

#include "ui/navigation/View.h"

#include <memory>
#include <vector>

class Shell;

// A section of the app: what its name opens, from the menus and through KestrowMobilePOS::switchViews().
struct Section {
    using Make = std::unique_ptr<View> (*)(Shell &shell);

    const char *name;
    const char *view; // what its screen is called in the code
    // Whether the section's own top bar has a sync button.
    bool canSync = true;
    // The section's first screen, which stands below the section's own top bar.
    Make first = nullptr;
    // In place of `first`: a whole screen with a top bar of its own.
    Make screen = nullptr;
    // The title in the top bar, where it isn't the name.
    const char *title = name;
};

const std::vector<Section> &sections();

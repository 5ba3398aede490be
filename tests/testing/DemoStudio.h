#pragma once

#include "testing/DemoService.h"

// An online service with the demo studio on it, which the app under test uses as its own. It must be there
// before the app is.
class DemoStudio {
public:
    DemoStudio();
    ~DemoStudio();

    DemoService service;
};

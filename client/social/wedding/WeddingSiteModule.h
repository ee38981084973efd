#pragma once
#include "client/core/IModule.h"

namespace WeddingSite {

/// Holds the running wedding; its course comes here.
class WeddingSiteModule : public IModule {
public:
    void EndWeddingSite() {}
};

} // namespace WeddingSite

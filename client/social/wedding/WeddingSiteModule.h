#pragma once
#include "client/core/IModule.h"

namespace WeddingSite {

/// Holds the running wedding. TODO(social): the wedding's course.
class WeddingSiteModule : public IModule {
public:
    void EndWeddingSite() {}
};

} // namespace WeddingSite

#pragma once
#include "client/core/Core.h"

/// TODO(progress): the scene of the wishing well.
class WishingWellController : public Owner {
public:
    void Dispose() {}
};

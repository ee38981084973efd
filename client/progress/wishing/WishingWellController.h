#pragma once
#include "client/core/Core.h"

/// The scene of the wishing well. It comes here.
class WishingWellController : public Owner {
public:
    void Dispose() {}
};

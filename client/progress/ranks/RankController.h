#pragma once
#include "client/core/Core.h"

/// TODO(progress): the stage of the ranks with its podiums.
class RankController : public Owner {
public:
    void Dispose() {}
};

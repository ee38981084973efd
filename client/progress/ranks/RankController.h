#pragma once
#include "client/core/Core.h"

/// The stage of the ranks with its podiums. It comes here.
class RankController : public Owner {
public:
    void Dispose() {}
};

#pragma once
#include "client/core/Core.h"

/// TODO(social): the scene of the couple's tree.
class LoveTreeController : public Owner {
public:
    void Dispose() {}
};

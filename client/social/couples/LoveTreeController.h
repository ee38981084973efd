#pragma once
#include "client/core/Core.h"

/// The scene of the couple's tree. It comes here.
class LoveTreeController : public Owner {
public:
    void Dispose() {}
};

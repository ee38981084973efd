#pragma once
#include "client/core/Core.h"

namespace Common {

/// One of the long-lived modules that the module host drives, in a fixed order.
class IModule : public Owner {
public:
    virtual void Start() {} // also after every return to the login
    virtual void Update() {}
    virtual void LateUpdate() {} // after all per-frame steps
};

} // namespace Common

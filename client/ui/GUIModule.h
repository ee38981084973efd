#pragma once
#include "client/core/IModule.h"

namespace Modules::UI {

/// Steps what stands behind the windows. Scripts, red dots and the models inside windows come here.
class GUIModule : public IModule {
public:
    void Update() override;
};

} // namespace Modules::UI

#pragma once
#include "client/core/IModule.h"

namespace Modules::UI {

/// Steps what stands behind the windows. Scripts, red dots and the models inside windows come here.
class GUIModule : public Common::IModule {
public:
    void Update() override;

    void DestoryPlayerManagerGameObject();
    void DestroyBillboardUI();
};

} // namespace Modules::UI

#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// A grid whose second line runs back, from right to left.
class UIGridCustom : public UIGrid {
public:
    void ResetPosition(const std::vector<SceneObject*>& children) override;
};

} // namespace Modules::UI

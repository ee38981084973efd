#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// One tab of the task window. The tabs for couples and families lie in their own features' folders.
class TaskTab : public Component {
public:
    /// Shows the present quests. The window calls it when the tab opens, and again whenever the quests have changed.
    virtual void ChooseHandle() = 0;
};

} // namespace Modules::UI

#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// One tab of the task window. The tabs for couples and families lie in their own features' folders.
class TaskTab : public Component {
public:
    /// Shows the present quests. The window calls it when the tab opens.
    virtual void ChooseHandle() = 0;
    /// The quests have changed. What the player has opened there stays open.
    virtual void Refresh() { ChooseHandle(); }
};

} // namespace Modules::UI

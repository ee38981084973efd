#pragma once
#include "client/core/Core.h"

namespace engine {
class SceneObject;
}

namespace Modules::UI {

/// Whether the guardian's window shows its tabs. A page below them has neither a shade nor a heading of its own.
bool IsBelowGuardianTabs();
/// Fits a page's frame below the tabs, and hides its shade. Without the tabs it changes nothing.
void FitBelowGuardianTabs(SceneObject& frame, SceneObject& shade, float scale = 0.9f);

} // namespace Modules::UI

#pragma once
#include "client/ui/animation/BackAndForthWindow.h"

namespace Modules::UI {

/// Brings in a panel of the kit part <sliding-panel>, also one that is on its way out. It is inactive again once it is out.
inline void SlideIn(BackAndForthWindow& panel)
{
    panel.Object().SetActive(false);
    panel.Object().SetActive(true);
    for (auto* runner : panel.Object().AllBelow<UIAnimation::Actions::ActionRunner>())
        runner->Stop();
    panel.SetOnHide(panel.GetLife()([&panel] { panel.Object().SetActive(false); }));
    panel.Update(); // Otherwise it would stand at its goal for one frame.
}

} // namespace Modules::UI

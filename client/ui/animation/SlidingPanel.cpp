/*
 * Switches a panel on before it slides in, and off from its hide callback once it is out.
 */
#include "client/ui/animation/SlidingPanel.h"

namespace {

void DisableOnceOut(BackAndForthWindow& panel)
{
    panel.SetOnHide(panel.GetLife()([&panel] { panel.Object().SetActive(false); }));
}

} // namespace

void SlidePanel(BackAndForthWindow& panel, bool isIn)
{
    if (isIn) {
        // A hide animation that still finishes must not switch the returning panel off.
        panel.SetOnHide({});
        panel.Object().SetActive(true);
        panel.Show();
    } else if (panel.Object().ActiveSelf()) {
        DisableOnceOut(panel);
        panel.Hide();
    }
}

void SlidePanelInAnew(BackAndForthWindow& panel)
{
    panel.Object().SetActive(false);
    // With m_showOnEnable set, this asks for the show animation that Update starts below.
    panel.Object().SetActive(true);
    for (auto* runner : panel.Object().AllBelow<UIAnimation::Actions::ActionRunner>())
        runner->Stop();
    DisableOnceOut(panel);
    panel.Update(); // Otherwise it would stand at its goal for one frame.
}

/*
 * Slides a panel in or out; showing it again first withdraws the callback that would deactivate
 * it.
 */
#include "client/room/city/hud/SlidingPanel.h"

void SlidePanel(BackAndForthWindow& panel, bool isIn)
{
    if (isIn) {
        panel.SetOnHide({});
        panel.Object().SetActive(true);
        panel.Show();
    } else if (panel.Object().ActiveSelf()) {
        panel.SetOnHide(panel.GetLife()([&panel] { panel.Object().SetActive(false); }));
        panel.Hide();
    }
}

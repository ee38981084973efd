/*
 * Flips the saved cloth setting on a click and shows the sprite that belongs to it. OnEnable reads
 * the setting again, so a change made elsewhere shows up too.
 */
#include "client/dance/hud/ClothOptimizeButton.h"

#include "client/settings/ClientSetting.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(ClothOptimizeButton)

void ClothOptimizeButton::Awake() { OnClick(Object(), {this, &ClothOptimizeButton::OnClickBtnOptimize}); }
void ClothOptimizeButton::OnEnable() { RefreshBtnOptimize(); }

void ClothOptimizeButton::OnClickBtnOptimize()
{
    constexpr double kPause = 0.5; // The clothes of all dancers are loaded anew.
    // The first click has no earlier time and passes. After a click at 10.0, one at 10.5 is still
    // ignored.
    if (m_clickBtnOptimizeTime && Clock::Time() - *m_clickBtnOptimizeTime <= kPause)
        return;
    m_clickBtnOptimizeTime = Clock::Time();
    ClientSetting::Singleton().SetIsOpenClothOptimize(!ClientSetting::Singleton().IsOpenClothOptimize());
    RefreshBtnOptimize();
}

void ClothOptimizeButton::RefreshBtnOptimize()
{
    // The sprite is named for the opposite state.
    m_BtnOptimize->SetSprite(ClientSetting::Singleton().IsOpenClothOptimize() ? "new/btn_optimize_off" : "new/btn_optimize_on");
}

} // namespace Modules::UI

/*
 * Switches one star mark from unknown to dropped. Init hides the star and its count, ShowDrop
 * reveals the star once the value reaches the target, and the end of the star's tween brings up
 * the count.
 */
#include "client/dance/hud/UI_Cell_DropStar.h"

#include "client/config/items/ItemTables.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_Cell_DropStar)

void UI_Cell_DropStar::Init(float plan, u32 id, u32 count)
{
    TargetValue = plan;
    m_isShowDrop = false;
    // Enabled tweens could start as soon as the star is activated, before ShowDrop has rewound
    // them.
    for (UITweener* tween : spStar->Object().AllBelow<UITweener>(Inactive::Include))
        tween->SetEnabled(false);
    const bool isGold = id == Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::GoldStar);
    spStar->SetSprite(isGold ? CommonClass::YellowStarName_Big : CommonClass::BlueStarName_Big);
    spStar->Object().SetActive(false);
    lblCount->SetText(Format("x{0}", count));
    lblCount->Object().SetActive(false);
    lblUnknown->Object().SetActive(true);
}

bool UI_Cell_DropStar::ShowDrop(float curValue)
{
    // Later scores must not replay the drop. A value equal to the target counts as reached.
    if (m_isShowDrop || curValue < TargetValue)
        return false;
    m_isShowDrop = true;
    spStar->Object().SetActive(true);
    lblUnknown->Object().SetActive(false);
    // If the star itself has no tween, the count stays hidden.
    if (UITweener* first = spStar->Object().Get<UITweener>())
        first->m_onFinished.Set({this, &UI_Cell_DropStar::ShowCount});
    for (UITweener* tween : spStar->Object().AllBelow<UITweener>()) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }
    return true;
}

void UI_Cell_DropStar::ShowCount() { lblCount->Object().SetActive(true); }

} // namespace Modules::UI

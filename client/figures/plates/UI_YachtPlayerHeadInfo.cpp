/*
 * Shows a name with either a score or an aiming mark, and plays a tween when the score changes.
 */
#include "client/figures/plates/UI_YachtPlayerHeadInfo.h"

namespace Modules::UI {

COMPONENT(UI_YachtPlayerHeadInfo)

void UI_YachtPlayerHeadInfo::SetName(const std::string& text) { m_PlayerName->SetText(text); }

void UI_YachtPlayerHeadInfo::SetScore(u32 score)
{
    m_Score->SetText(std::to_string(score));
    // An unchanged score plays nothing. The stored value starts at 0, so a first score of 0 stays
    // still too.
    if (std::exchange(m_currentScore, score) == score)
        return;
    // Without the reset a tween that has already run would not start over.
    tsScore->ResetToBeginning();
    tsScore->PlayForward();
}

void UI_YachtPlayerHeadInfo::SetAimShow(bool isShow)
{
    Aim->SetActive(isShow);
    scoreRoot->SetActive(!isShow);
    // The effect is loaded once and then appears and disappears with Aim.
    if (isShow && m_targetEffectAsset.IsEmpty())
        m_targetEffectAsset.Show(EffectAssetHelp::Subfolder_Scene, "FX_zhufuguangbo_003", *Aim, {.m_position = {0, 18, 0}});
}

} // namespace Modules::UI

/*
 * Fills one dancer's entry in a score panel. The panel sets RolePos and calls InitInfo first, then
 * passes in scores, rounds and ranks as they arrive. CurrentScore, RoleID and rankPos stay
 * readable, because the panels sort and match their heads by them.
 */
#include "client/dance/hud/panels/UI_DancerHeadInfo.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomPlayerData.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_DancerHeadInfo)

void UI_DancerHeadInfo::InitInfo(const RoomPlayerData& data)
{
    Object().SetActive(true);
    RoleID = data.roleId;
    IsSelf = RoleID == ClientPlayer::Singleton().RoleID();
    // RolePos must be set before this call, because the tie-break value is copied from it here.
    rankPos = IsSelf ? -1 : RolePos;
    lbl_Name->SetText(PlainText(data.roleName));
    if (UISprite* plate = Object().Get<UISprite>())
        plate->SetSprite(IsSelf ? "new/list_red" : "new/list_blue");
    RefreshScoreValue(0);
    // The maximum is dropped first, or the 0 that follows would be refused as a step back after an
    // earlier song.
    m_currMaxRatio = 0;
    RefreshProgressRatio(0);
}

void UI_DancerHeadInfo::RefreshScoreValue(i32 score)
{
    CurrentScore = score;
    lbl_Score->SetText(ToText(score));
}

void UI_DancerHeadInfo::RefreshProgressRatio(float ratio)
{
    // The negated comparison refuses a NaN too. With 0.5 reached, 0.4 changes nothing, and 1.2 is
    // shown as 100%.
    if (!(ratio >= m_currMaxRatio))
        return;
    m_currMaxRatio = std::min(ratio, 1.0f);
    if (lbl_Ratio)
        lbl_Ratio->SetText(Format(strFormatRatio, static_cast<i32>(m_currMaxRatio * 100)));
}

void UI_DancerHeadInfo::RefreshRound(i32 round)
{
    const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic();
    if (dance && dance->TotalDanceRound > 0)
        RefreshProgressRatio(static_cast<float>(round) / static_cast<float>(dance->TotalDanceRound));
}

void UI_DancerHeadInfo::RefreshRank(i32 rank)
{
    if (label_Rank)
        label_Rank->SetText(ToText(rank));
}

void UI_DancerHeadInfo::PlayMoveAnim(const Vec3& position)
{
    if (Object().IsActive())
        TweenPosition::Begin(Object(), 0.3f, position);
    else // The window opens with everybody in place.
        Object().SetLocalPosition(position);
}

void UI_DancerHeadInfo::ChangeLabelColor(const Color& color)
{
    lbl_Name->SetColor(color);
    lbl_Score->SetColor(color);
}

void UI_DancerHeadInfo::ClearTex() {}

} // namespace Modules::UI

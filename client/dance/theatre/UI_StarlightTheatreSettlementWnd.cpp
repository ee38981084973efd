/*
 * Shows how a theatre round ended: the dancer, the assistants, the counts, the grade and, after a
 * win, the rewards. OnShowWnd does all of this in one pass from the content it is given. In a
 * lesson, a mask covers the window for a while and the rewards come later, through delayed calls
 * bound to m_shown. Closing the window by its button also finishes the dance.
 */
#include "client/dance/theatre/UI_StarlightTheatreSettlementWnd.h"

#include "client/assets/AssetHelp.h"
#include "client/assets/EffectNameDefine.h"
#include "client/config/TableText.h"
#include "client/config/dance/StarlightTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/figures/preview/Framing.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "client/views/share/UI_CommonShareWnd.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

WINDOW(UI_StarlightTheatreSettlementWnd, ui_starlight_theatre_settlement, ui_starlight_theatre)

void UI_StarlightTheatreSettlementWnd::InitWndOnAwake()
{
    OnClick(*m_buttonClose, {this, &UI_StarlightTheatreSettlementWnd::OnClickClose});
}

void UI_StarlightTheatreSettlementWnd::OnShowWnd(const UIWndData& wndData)
{
    // The rewards come up before the mask goes, as 4 is less than 5.
    constexpr float kRewardsInLesson = 4, kMaskInLesson = 5;
    QVNormalWnd::OnShowWnd(wndData);
    const auto* given = wndData.Get<Shared<Content>>();
    // The first player in the list is the one whose result is shown, so an empty list leaves
    // nothing to show.
    if (!given || (*given)->Info->listPlayer.empty())
        return Close();
    const Content& content = **given;
    const SettlementPlayer& result = content.Info->listPlayer.front();
    m_CharacterCtrl->Show(WithoutMount(PreviewHolder::Look::SelfAsSeen()), m_shown([this] { SetDown(*m_CharacterCtrl); }));
    m_self->Show(Person::Self());
    ShowAssistants(content);
    ShowResult(result, content.TotalComboCount);

    // Grades run from best to worst, so S to C lie below D and count as a win.
    const bool isWin = result.level < eSettlementLevel::D;
    const bool isLesson = ClientRoom::Singleton().danceGuideMode_New == eDanceGameMode::BubbleGuide;
    m_spriteWinOrLose->SetSprite(isWin ? "win" : "lose");
    m_spriteWinOrLose->MakePixelPerfect();
    m_Mask_Obj->SetActive(isLesson);
    // The mask is lifted after a lost lesson too, as this is scheduled before the return for a
    // loss.
    if (isLesson)
        After(kMaskInLesson, {m_shown, this, &UI_StarlightTheatreSettlementWnd::CloseMaskWnd});
    if (!isWin)
        return;
    // The choice follows the rule of a cleared song: with a pass score of 50000, a best score of
    // 60000 pays f_Award, and one of 20000 pays f_FirstAward. The text is kept in a member because
    // the delayed ShowRewards has no access to the content.
    m_strRewards = content.m_nMaxScore >= content.m_passScore ? content.Config->f_Award : content.Config->f_FirstAward;
    if (isLesson)
        After(kRewardsInLesson, {m_shown, this, &UI_StarlightTheatreSettlementWnd::ShowRewards});
    else
        ShowRewards();
}

void UI_StarlightTheatreSettlementWnd::ShowAssistants(const Content& content)
{
    // A copy is edited, so the content's own list keeps the player.
    std::vector<Shared<RoomPlayerData>> others = content.Players;
    std::erase_if(
        others, [](const Shared<RoomPlayerData>& player) { return player->roleId == ClientPlayer::Singleton().RoleID(); });
    // The list is cut or padded with nulls to the number of slots. One assistant gives one filled
    // entry and two nulls, so each slot is reset and none keeps an earlier person.
    others.resize(m_assetPlayers.size());
    for (i32 index = 0; index < m_assetPlayers.size(); ++index)
        m_assetPlayers[index].Reset(others[index]);
}

void UI_StarlightTheatreSettlementWnd::ShowResult(const SettlementPlayer& result, u32 totalComboCount)
{
    // The theatre's words stand one step above the names of the fields.
    m_labelCombo->SetText(Format("Combo {0}", result.comboCount));
    m_labelSPerfect->SetText(Format("S.Perfect {0}", result.perfectCount));
    m_labelPerfect->SetText(Format("Perfect {0}", result.greatCount));
    m_labelGreat->SetText(Format("Great {0}", result.coolCount));
    m_labelCool->SetText(Format("Cool {0}", result.badCount));
    m_labelMiss->SetText(Format("Miss {0}", result.missCount));
    // The label appears when the combo reaches the total. The std function compares by value even
    // if one side is signed and the other is not.
    m_labelAllCombo->Object().SetActive(std::cmp_greater_equal(result.comboCount, totalComboCount));
    // These two fields are shown as Great and Cool, so AP allows only S.Perfect and Perfect among
    // the hits. Only the words change here; whether they are visible was settled above.
    if (result.coolCount == 0 && result.badCount == 0)
        m_labelAllCombo->SetText("AP");
    m_labelScore->SetText(ToText(result.score));
    m_spriteScoreLevel->SetSprite(NameOf(result.level));
    if (result.level == eSettlementLevel::S) {
        UI_CommonShareWnd::CreateUI(m_shown, UIFlag::ui_starlight_theatre_settlement);
        ShowSPerfect();
    }
}

void UI_StarlightTheatreSettlementWnd::ShowSPerfect()
{
    // The effect takes the place of the badge sprite. If the effect comes as null, the sprite
    // stays visible, so the grade can still be read.
    const Callback<SceneObject*> replaceBadge =
        m_shown([this](SceneObject* effect) { m_spriteScoreLevel->Object().SetActive(!effect); });
    const std::string_view folder = EffectAssetHelp::Subfolder_UI_Pingjia;
    m_effectObjS.Show(folder, EffectNameDefine::UI_SettlementEffect_S, *EffectLevelRoot, {.m_onShown = replaceBadge});
    m_effectLower.Show(folder, EffectNameDefine::UI_SettlementEffect_LowerBG, *EffectLowerRoot);
}

// Runs at once or from the lesson's delay, and in both cases after OnShowWnd has set m_strRewards.
void UI_StarlightTheatreSettlementWnd::ShowRewards()
{
    std::vector<RewardItemElem> rewards;
    for (const TableText::RewardItem& reward : TableText::ParseRewards(m_strRewards))
        rewards.push_back({reward.ItemID, static_cast<u32>(reward.ItemCount)});
    UI_ItemRewardWnd::Create(std::move(rewards));
}

void UI_StarlightTheatreSettlementWnd::CloseMaskWnd() { m_Mask_Obj->SetActive(false); }

void UI_StarlightTheatreSettlementWnd::OnClickClose()
{
    // The share view is a separate piece of UI that ShowResult creates for an S, so closing this
    // window has to hide it explicitly.
    UI_CommonShareWnd::HideUI();
    Close();
    AppInterface::GetDanceModule().FinishDance();
}

} // namespace Modules::UI

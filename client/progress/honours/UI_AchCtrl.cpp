/*
 * Shows the points against the next reward, the achievement chains of the chosen tab and a list of
 * all thresholds. Refresh reads the whole state again from ClientHonor, so no points are kept in
 * the panel. A claim runs from ClaimReward to the server and comes back through the messenger to
 * GetAchievementRewardRes, which ends the wait, shows the goods and refreshes.
 */
#include "client/progress/honours/UI_AchCtrl.h"

#include "client/progress/honours/ClientHonor.h"
#include "client/progress/honours/HonourEvents.h"
#include "client/progress/vip/ClaimButton.h"
#include "client/protocol/progress/AchievementMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Ask.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_AchievementRewardItemCtrl)
COMPONENT(UI_AchievementRewardCtrl)
COMPONENT(UI_AchCtrl)

void UI_AchievementRewardItemCtrl::ShowUI(const AchievementRewardData& data)
{
    using enum EAchievementRewardStatus;
    pointLbl->SetText(std::to_string(data.config->f_Points));
    statusLbl->SetKey(data.status == Received     ? "ItemStatusFlagReceived"
                      : data.status == Processing ? "ItemStatusFlagProcessing"
                                                  : "ItemStatusFlagCanGet");
    m_rewards->Show(ClientHonor::Singleton().GetRewardDatasByPoint(data.config->f_Points), data.status == Received);
}

void UI_AchievementRewardCtrl::Awake()
{
    m_allRewardItem.Make(*m_thresholdGrid, *m_threshold);
    OnClick(*closeBtn, m_life([this] { Object().SetActive(false); }));
}

void UI_AchievementRewardCtrl::ShowUI()
{
    Object().SetActive(true);
    const std::vector<AchievementRewardData> rewards = ClientHonor::Singleton().GetAchievementRewardDatas();
    // The callback reads the local vector by reference, so it may be used only during this call.
    m_allRewardItem.Show(
        rewards.size(), [&](UI_AchievementRewardItemCtrl& row, int i) { row.ShowUI(rewards[static_cast<std::size_t>(i)]); });
}

void UI_AchCtrl::Awake()
{
    m_chains.Make(*m_chainGrid, *m_chain);
    tagManager->onChooseHandle.Set({this, &UI_AchCtrl::OnChooseHandle});
    OnClick(*sprGetReward, {this, &UI_AchCtrl::ClaimReward});
    OnClick(*btnReviewReward, m_life([this] { rewardCtrl->ShowUI(); }));
}

void UI_AchCtrl::Start()
{
    m_isReady = true;
    LittleRedPointManager::Singleton().Register(this);
    Refresh();
}

void UI_AchCtrl::OnEnable()
{
    Messenger::AddListener(
        MessengerEventDef::GetAchievementRewardRes, ActiveLife()([this](const auto& res) { GetAchievementRewardRes(res); }));
    // Until Start has run this does nothing, and Start then makes the first Refresh itself. Later
    // openings refresh here.
    if (m_isReady)
        Refresh();
}

void UI_AchCtrl::OnDisable()
{
    // The next opening begins at the first tab, with the list of thresholds closed.
    m_currIndex = 0;
    rewardCtrl->Object().SetActive(false);
}

void UI_AchCtrl::Refresh()
{
    const ClientHonor& honours = ClientHonor::Singleton();
    const u32 next = honours.NextGetAchievementRewardPoints();
    ShowClaimable(*sprGetReward, honours.CanGetAchievementReward());
    currAchPointLbl->SetText(std::to_string(honours.totalScore));
    rewardAchpPointLbl->SetText(
        next == 0 ? Localization::Get("Achievement_AllRewards") : Format(Localization::Get("Achievement_CurrReward"), next));
    // A next of 0 means that no threshold is left, so the bar is full and the division by zero is
    // avoided. With 150 points and a next of 200 the bar stands at 0.75; with 250 points it is
    // capped at 1.
    m_pointBar->Set(next == 0 ? 1 : std::min(1.0f, static_cast<float>(honours.totalScore) / static_cast<float>(next)));
    m_nextRewards->Show(honours.GetRewardDatasByPoint(next));
    tagManager->SetSelectedIndex(m_currIndex);
    // The direct call rebuilds the chains even if the tab stays the same, as it does after a
    // claim.
    OnChooseHandle(m_currIndex);
}

void UI_AchCtrl::OnChooseHandle(int index)
{
    // The tab's index is also the achievement type, so the order of the tabs must match the types.
    // Keeping it lets Refresh stay on the chosen tab.
    m_currIndex = index;
    const ClientHonor::AchievementList chains =
        ClientHonor::Singleton().GetAchievementItemInfoListByType(static_cast<u32>(index));
    m_chains.Show(
        chains.size(), [&](UI_Cell_AchievementItem& cell, int i) { cell.ShowUI(*chains[static_cast<std::size_t>(i)]); });
    m_chainView->ResetPosition();
}

void UI_AchCtrl::ClaimReward()
{
    ClientHonor& honours = ClientHonor::Singleton();
    // The click is bound once in Awake, whatever the state of the reward, so the state is tested
    // at each tap.
    if (!honours.CanGetAchievementReward())
        return TellKey("CantGetPokedexReward", Tell::Tip);
    m_claiming = Hold<WaitMask>(ActiveLife());
    honours.SendMsgGetAchievementReward(honours.NextGetAchievementRewardPoints());
}

void UI_AchCtrl::GetAchievementRewardRes(const GameMsg_S2C_GetAchievementRewardRes& res)
{
    // The mask goes before the code is tested, so that a refused claim also ends the wait.
    m_claiming.reset();
    if (res.m_nMsgCode != 0)
        return TellCode(res.m_nMsgCode, Tell::Tip);
    // The score in the answer is the key of the reward row. If there is no such row, no reward
    // window opens, but the panel still refreshes.
    if (const Row<Item_t_achievement_reward> row = Config_t_achievement_reward::Singleton().GetConfig(res.m_nLastScore)) {
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(ForOwnSex(row->f_MaleReward, row->f_FemaleReward)));
    }
    Refresh();
}

std::vector<ILittleRedPoint*> UI_AchCtrl::GetLittleRedPoint()
{
    std::vector<ILittleRedPoint*> dots;
    u32 type = 0;
    for (const UI_TagManager::TagSet& tab : tagManager->TagArray()) {
        // The type is captured by value, so each dot keeps the number of its own tab while the
        // counter moves on.
        const auto isNew = [type] { return ClientHonor::Singleton().CheckIsHadRedPointAchTag(type); };
        dots.push_back(LittleRedPoint::Create(eFuncOpenKey::Honor, tab.m_Cell->Object(), isNew, 100, {112, 18, 0}));
        ++type;
    }
    return dots;
}

} // namespace Modules::UI

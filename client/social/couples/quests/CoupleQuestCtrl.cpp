/*
 * Lists the couple quests and lets the player exchange an accepted one. CoupleQuestCtrl fills its
 * cells from ClientTask, and a cell's button opens UI_RefreshCoupleTipWnd with the quest's id.
 * That window looks up the prices for the quest's quality, keeps them for its two buttons and
 * sends the chosen exchange through ClientTask.
 */
#include "client/social/couples/quests/CoupleQuestCtrl.h"

#include "client/config/progress/QuestTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_CoupleQuest)
COMPONENT(CoupleQuestCtrl)
WINDOW(UI_RefreshCoupleTipWnd, ui_couple_quest_tips, ui_task)

namespace {

constexpr u32 kHighestQuality = 5;

// Both exchanges use this one message. The flag separates the one for points (false) from the one
// for gems that asks for the highest quality (true).
GameMsg_C2S_RefreshCoupleQuest Request(u32 questId, bool isMaxQuality)
{
    GameMsg_C2S_RefreshCoupleQuest msg;
    msg.m_nQuestID = questId;
    msg.m_bMaxQuality = isMaxQuality;
    return msg;
}

} // namespace

void UI_Cell_CoupleQuest::ShowUI(const Shared<ClientQuestData>& info)
{
    m_questRow->Show(info);
    // Just an accepted quest can be exchanged, so the button is hidden in the other states.
    refreshBtn->Object().SetActive(info->EState() == eQuestState::eQuestState_Accepted);
    refreshBtn->OnClick(m_life([id = info->QuestID()] { UI_RefreshCoupleTipWnd::ShowRefreshCoupleQuestBox(id); }));
}

void CoupleQuestCtrl::ChooseHandle()
{
    const QuestList quests = ClientTask::Singleton().CoupleQuestList();
    // The cells are made on the first choice of the tab, and later choices reuse them.
    if (!m_taskList.IsMade())
        m_taskList.Make(*m_coupleGrid, *m_couplePattern);
    m_taskList.Show(quests.size(), [&](UI_Cell_CoupleQuest& cell, int i) { cell.ShowUI(quests[static_cast<std::size_t>(i)]); });
    // The order of the two conditions matters: the flag is set just when the list is found empty.
    // After that this control doesn't ask again, even if the list is still empty on the next
    // choice.
    if (quests.empty() && !std::exchange(m_hasAsked, true))
        ClientTask::Singleton().SendMsgRandomCoupleQuest(); // They come as a push.
}

// ---- The exchange

/* static */ void UI_RefreshCoupleTipWnd::ShowRefreshCoupleQuestBox(u32 questId)
{
    UIManager::Open(UIFlag::ui_couple_quest_tips, {.data = questId, .previous = UIFlag::ui_task});
}

void UI_RefreshCoupleTipWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_RefreshCoupleTipWnd::Close});
    refreshBtn->OnClick({this, &UI_RefreshCoupleTipWnd::OnClickRefresh});
    maxQuaBtn->OnClick({this, &UI_RefreshCoupleTipWnd::OnClickMaxQuality});
}

void UI_RefreshCoupleTipWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Data without a number becomes id 0. An id that has no quest row closes the window before a
    // price is shown.
    m_questId = wndData.Number<u32>().value_or(0);
    const Row<Item_t_quest> quest = Config_t_quest::Singleton().GetConfig(m_questId);
    if (!quest)
        return Close();
    // The prices depend on the quest's present quality. A quality without a row costs 0 in both
    // currencies.
    const Row<Item_t_quest_cp_random> prices = Config_t_quest_cp_random::Singleton().GetConfig(quest->f_Quality);
    m_points = prices ? prices->f_PointOfRefresh : 0;
    m_gems = prices ? prices->f_GemOfHighestQuality : 0;
    contentLbl->SetKey("LoverQuestTips");
    needPtLbl->SetText(std::to_string(m_points));
    meedDiaLbl->SetText(std::to_string(m_gems));
    // A quest of quality 4 can still rise. At quality 5 the gem price gives way to m_isBest and
    // the button is switched off, while the exchange for points stays available.
    const bool canRise = quest->f_Quality < kHighestQuality;
    diaNode->SetActive(canRise);
    m_isBest->Object().SetActive(!canRise);
    maxQuaBtn->SetOn(canRise);
}

void UI_RefreshCoupleTipWnd::OnClickRefresh()
{
    // The points are compared with the price stored by OnShowWnd, and too few of them refuse the
    // exchange before a message is sent.
    if (!Refused({{!Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Pt, m_points), "MallReturn_5"}}))
        ClientTask::Singleton().SendMsgRefreshCoupleQuest(Request(m_questId, false));
}

void UI_RefreshCoupleTipWnd::OnClickMaxQuality()
{
    if (Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, m_gems))
        return ClientTask::Singleton().SendMsgRefreshCoupleQuest(Request(m_questId, true));
    // Too few gems send nothing. The player is asked instead, and OK opens ui_vip.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("All_GemNotEnough"), m_life([] { UIManager::Open(UIFlag::ui_vip); }));
}

} // namespace Modules::UI

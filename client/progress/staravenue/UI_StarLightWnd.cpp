/*
 * Runs the star avenue window, in which m_CurrType decides which of the three panels is shown and
 * refreshed. Choosing a tab stores it and shows its panel. Each time the window opens it asks for
 * the avenue's info; the info event shows the current panel anew, while sync events and accepted
 * quest submissions go through the lighter Refresh. A claim refreshes the road and then opens a
 * window with the rewards.
 */
#include "client/progress/staravenue/UI_StarLightWnd.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/staravenue/StarLevels.h"
#include "client/progress/staravenue/UI_BuyLevelWnd.h"
#include "client/progress/staravenue/UI_StarLightVipWnd.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_StarLightWnd, ui_star_light)

/* static */ void UI_StarLightWnd::Create() { UIManager::Open(UIFlag::ui_star_light); }

void UI_StarLightWnd::InitWndOnAwake()
{
    using enum StarLightFilter_Main;
    QVFullScreenWnd::InitWndOnAwake();
    OnClick(*m_BtnClose, {this, &UI_StarLightWnd::Close});
    OnClick(*m_BtnRecharge, [] { UI_StarLightVipWnd::Create(); });
    OnClick(*m_BtnBuyLevel, [] { UI_BuyLevelWnd::Create(); });
    m_StarLightTagManager->onChooseHandle.Add(m_life([this](int tab) {
        // The tab number is taken as the enum value unchanged, so the tabs must be numbered in the
        // order of StarLightFilter_Main. Store it first, as ShowCurrentTypeItem reads it.
        m_CurrType = static_cast<StarLightFilter_Main>(tab);
        ShowCurrentTypeItem();
    }));
}

void UI_StarLightWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::Activity_GetStarAvenueInfo, {m_shown, this, &UI_StarLightWnd::ShowCurrentTypeItem});
    Messenger::AddListener(Events::Activity_OnSynStarAvenueInfo, {m_shown, this, &UI_StarLightWnd::Refresh});
    Messenger::AddListener(Events::SubmitQuestRes, {m_shown, this, &UI_StarLightWnd::SubmitQuestRes});
    // Only the open quest tab needs filling. On another tab the event can be ignored, because
    // choosing the quest tab calls Show, which reads the quests again.
    Messenger::AddListener(Events::RefreshTaskInfo, m_shown([this] {
        if (m_CurrType == StarLightFilter_Main::Task)
            m_TaskCtrl->Show();
    }));
    Messenger::AddListener(Events::Activity_StarAvenueRewardRes, {m_shown, this, &UI_StarLightWnd::OnClaimed});
    Messenger::AddListener(Events::Activity_OnGetStarAvenueRankRes, m_shown([this] {
        if (m_CurrType == StarLightFilter_Main::Raning)
            m_RaningCtrl->ResetPanel();
    }));
}

void UI_StarLightWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    if (const Row<Item_t_activity> activity = Config_t_activity::Singleton().GetConfig(ClientActivity::kStarAvenue))
        m_LabelDec->SetText(Format(Localization::Get("StarAvenue_About"), activity->f_Detail(), activity->f_StartTime()));
    else
        Log::Error("Can don find activity id:{0}", ClientActivity::kStarAvenue);
    // m_CurrType is not reset on hiding, so the window comes back on the tab that was open last,
    // and on the road the first time.
    m_StarLightTagManager->SetSelectedIndex(static_cast<int>(m_CurrType));
    ClientActivity::Singleton().GetStarAvenueInfo();
}

void UI_StarLightWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_RoadCtrl->Hide();
    m_RaningCtrl->Hide();
}

void UI_StarLightWnd::ShowCurrentTypeItem()
{
    using enum StarLightFilter_Main;
    // The ranking has a background of its own, and exactly one of the two is active.
    m_TxBG->SetActive(m_CurrType != Raning);
    m_TxBGRank->SetActive(m_CurrType == Raning);
    if (m_CurrType == Road)
        m_RoadCtrl->Show();
    else if (m_CurrType == Task)
        m_TaskCtrl->Show();
    else if (m_CurrType == Raning)
        m_RaningCtrl->Show();
}

void UI_StarLightWnd::Refresh()
{
    // The ranking is left out here. It is brought up to date by its own event, through ResetPanel.
    if (m_CurrType == StarLightFilter_Main::Road)
        m_RoadCtrl->Fill();
    else if (m_CurrType == StarLightFilter_Main::Task)
        m_TaskCtrl->Show();
}

void UI_StarLightWnd::SubmitQuestRes(const GameMsg_S2C_SubmitQuestRes& reply)
{
    // Code 0 means the submission was accepted. After any other code the panel stays as it is.
    if (reply.m_nMsgCode == 0)
        Refresh();
}

std::vector<ILittleRedPoint*> UI_StarLightWnd::GetLittleRedPoint()
{
    const auto onTab = [this](std::size_t tab, LittleRedPoint::Condition condition) {
        constexpr int kDepth = 100;
        // TagArray counts from 0 while the enum has Road at 1, so the road's cell is at 0 and the
        // quests' at 1.
        return LittleRedPoint::Create(eFuncOpenKey::None, m_StarLightTagManager->TagArray().at(tab).m_Cell->Object(),
            std::move(condition), kDepth, {78, 18, 0});
    };
    return {onTab(0, [] { return ClientActivity::Singleton().HasRewardsToReceive_StarLightRoad(); }),
        onTab(1, [] { return ClientTask::Singleton().HasRewardsToReceive_StarLightTask(); })};
}

void UI_StarLightWnd::OnClaimed(const GameMsg_C2S_ActivityStarAvenueReward& claim)
{
    // The event carries the claim as it was sent, which names the level and the track to look the
    // rewards up by. If the level has no config row, the road is still refreshed but no reward
    // window opens.
    m_RoadCtrl->RefreshPanel();
    if (const auto level = Config_t_activity_starlight_level::Singleton().GetConfig(claim.m_nLevel))
        UI_ItemRewardWnd::Create(StarLevels::RewardsOf(*level, claim.m_bLight));
}

} // namespace Modules::UI

/*
 * Runs the task window: it maps tab numbers to pages, chooses the page to show and passes changes
 * of the quests on to it. The chosen number lives in ClientTask as CurrSelectQuestIndex, so it
 * outlasts the window. OnShowWnd() only stores the number, and OnReadShow() selects the page.
 * Replies from the server arrive through the listeners of RegisterMessage(), which tell refusals
 * and refresh the selected page.
 */
#include "client/progress/tasks/window/UI_TaskWndNew.h"

#include "client/config/RowParts.h"
#include "client/config/app/HelpTables.h"
#include "client/config/progress/QuestTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/progress/tasks/TaskEvents.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/clock/NewDay.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace Modules::UI {

WINDOW(UI_TaskWndNew, ui_task)

namespace {

// Accepts both forms a caller may use, TaskExtendData first and then a plain number. It is empty
// when the caller named no tab.
std::optional<i32> TabIn(const UIWndData& wndData)
{
    const TaskExtendData* data = wndData.Get<TaskExtendData>();
    return data ? std::optional<i32>(data->tagIndex) : wndData.Number<i32>();
}

} // namespace

void UI_TaskWndNew::InitWndOnAwake()
{
    gobackBtn->OnClick({this, &UI_TaskWndNew::ClockCoBackBtn});
    BtnHelp->OnClick([] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::Task}); });
    m_pages.Bind(*tagManager);
    // Only tabs that have a page are added. Choosing a page first records its number, which is how
    // the window finds the same tab next time, and then lets the page show its quests.
    for (int index = Main; index <= Guide; ++index)
        if (TaskTab* tab = TabOf(index))
            m_pages.Add(index, m_life([index, tab] {
                ClientTask::Singleton().CurrSelectQuestIndex = index;
                tab->ChooseHandle();
            }));
}

TaskTab* UI_TaskWndNew::TabOf(int index)
{
    // The order must follow the enum Tab, which starts at 1: Random is 3 and takes tabs[2]. An
    // index outside the enum gives null, and so does a tab whose page is missing.
    TaskTab* const tabs[] = {mainTaskCtrl.Get(), activeTaskCtrl.Get(), randomTaskCtrl.Get(), coupleTaskCtrl.Get(),
        familyTaskCtrl.Get(), guideCtrl.Get()};
    return index >= Main && index <= Guide ? tabs[index - Main] : nullptr;
}

void UI_TaskWndNew::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    RefreshLoveTagStatus(true);
    // Without a tab from the caller, the stored number stays as it is.
    ClientTask::Singleton().CurrSelectQuestIndex = TabIn(wndData).value_or(ClientTask::Singleton().CurrSelectQuestIndex);
}

void UI_TaskWndNew::OnAskedAgain(const UIWndData& wndData)
{
    QVFullScreenWnd::OnAskedAgain(wndData);
    // The tab already on show is not selected again, so whatever the player has opened in it stays
    // open.
    if (const std::optional<i32> index = TabIn(wndData); index && index != m_pages.Selected())
        SelectTag(*index);
}

/// The pages make their lists when they wake, which they do in a window that is active.
void UI_TaskWndNew::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    SelectTag(ClientTask::Singleton().CurrSelectQuestIndex);
}

void UI_TaskWndNew::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_pages.LeavePage();
}

/* static */ bool UI_TaskWndNew::HasCoupleQuests()
{
    return !Relation::Single() && FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_CoupleQuest);
}

void UI_TaskWndNew::SelectTag(int index)
{
    // Falls back to the main line for a number without a page, such as 9, and for the couple tab
    // when the player has no couple quests. Stored numbers pass through here too, so a couple tab
    // remembered from earlier does no harm once the marriage has ended.
    const bool isShown = TabOf(index) && (index != Couple || HasCoupleQuests());
    m_pages.Select(isShown ? index : Main);
}

void UI_TaskWndNew::RefreshLoveTagStatus(bool active) { tagManager->SetTagStatus(Couple, active && HasCoupleQuests()); }

void UI_TaskWndNew::RefreshWndStatusAfterBreakMarriage()
{
    // The player is moved off the couple page before its tag is hidden. The tag is then switched
    // off outright, whatever HasCoupleQuests() says at that moment.
    if (m_pages.Selected() == Couple)
        SelectTag(Main);
    RefreshLoveTagStatus(false);
}

void UI_TaskWndNew::RefreshTaskInfo()
{
    // Nothing is refreshed while no page is selected. The page itself decides in Refresh() how
    // much it redraws.
    if (const std::optional<int> index = m_pages.Selected())
        TabOf(*index)->Refresh();
}

void UI_TaskWndNew::RegisterMessage()
{
    using namespace MessengerEventDef;
    // Works for every reply type that has m_nMsgCode, so the listeners below share it. It stays
    // silent on success.
    const auto tell = [](const auto& reply) {
        if (reply.m_nMsgCode != 0)
            TellCode(reply.m_nMsgCode, Tell::Tip);
    };
    Messenger::AddListener(MessengerEventDef::RefreshTaskInfo, {m_shown, this, &UI_TaskWndNew::RefreshTaskInfo});
    Messenger::AddListener(OnRefreshVIPInfo, {m_shown, this, &UI_TaskWndNew::RefreshTaskInfo}); // It allows more draws.
    Messenger::AddListener(OnNewDay, m_shown([this] { // It brings a free draw, whatever has become of the last one.
        // The page is selected again instead of refreshed, because RandomTaskCtrl clears its
        // refusal in ChooseHandle() and not in Refresh(). After a mere refresh, an earlier refusal
        // would keep the free draw from being asked for.
        if (m_pages.Selected() == Random)
            SelectTag(Random);
    }));
    Messenger::AddListener(MessengerEventDef::SubmitQuestRes, {m_shown, this, &UI_TaskWndNew::SubmitQuestRes});
    Messenger::AddListener(GetActiveBoxRewardRes, {m_shown, this, &UI_TaskWndNew::GetRewardBoxRes});
    Messenger::AddListener(RandQuestRes, m_shown(tell));
    Messenger::AddListener(RandomCoupleQuestRes, m_shown(tell));
    // The page is refreshed after a refusal as well, so it shows the state the client now holds.
    Messenger::AddListener(DeleteRandomTaskRes, m_shown([this, tell](const GameMsg_S2C_DeleteRandQuestRes& reply) {
        tell(reply);
        RefreshTaskInfo();
    }));
    // The tips window closes only on success. After a refusal it stays, and the player can try
    // again.
    Messenger::AddListener(RefreshCoupleQuestRes, m_shown([tell](const GameMsg_S2C_RefreshCoupleQuestRes& reply) {
        tell(reply);
        if (reply.m_nMsgCode == 0)
            UIManager::HideUIWnd(UIFlag::ui_couple_quest_tips);
    }));
    Messenger::AddListener(RefreshTaskWndTagStatus, {m_shown, this, &UI_TaskWndNew::RefreshWndStatusAfterBreakMarriage});
}

void UI_TaskWndNew::SubmitQuestRes(const GameMsg_S2C_SubmitQuestRes& reply)
{
    if (reply.m_nMsgCode == 0)
        RefreshTaskInfo();
}

void UI_TaskWndNew::GetRewardBoxRes(const GameMsg_S2C_GetQuestRewardRes& reply)
{
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Tip);
    RefreshTaskInfo();
    // The activeness score is the key of the box. A score without a row still refreshes the page
    // but opens no reward window.
    if (const Row<Item_t_active> box = Config_t_active::Singleton().GetConfig(reply.m_nActivenessScore))
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(ForOwnSex(box->f_RewardMale, box->f_RewardFemale)));
}

std::vector<ILittleRedPoint*> UI_TaskWndNew::GetLittleRedPoint()
{
    constexpr i32 kDepth = 1000;
    constexpr Vec3 kPlace{86, 18, 0};
    struct Dot {
        Tab m_tab;
        bool (ClientTask::*m_holds)() const;
    };
    // The guide tab has no entry and so gets no point. The methods are kept as member pointers and
    // called when a point is checked, so each point follows the present state of ClientTask.
    constexpr Dot kDots[] = {{Main, &ClientTask::HasRewardsToReceive_MainTask},
        {Active, &ClientTask::HasRewardsToReceive_ActiveTask}, {Random, &ClientTask::HasRewardsToReceive_RandomTask},
        {Couple, &ClientTask::HasRewardsToReceive_CoupleTask}, {Family, &ClientTask::HasRewardsToReceive_FamilyTask}};
    std::vector<ILittleRedPoint*> points = randomTaskCtrl->GetRedPoint();
    // Tags are stored from 0 and tabs count from 1, so Family, which is 5, takes entry 4. The tag
    // manager must hold at least five tags, or at() throws.
    for (const Dot& dot : kDots)
        points.push_back(LittleRedPoint::Create(
            eFuncOpenKey::Task, tagManager->TagArray().at(dot.m_tab - Main).m_Cell->Object(),
            [holds = dot.m_holds] { return (ClientTask::Singleton().*holds)(); }, kDepth, kPlace));
    return points;
}

void UI_TaskWndNew::ClockCoBackBtn()
{
    // Leaving by this button resets the remembered tab and key level, so the next opening starts
    // at the main line. Hiding the window in another way keeps them.
    ClientTask::Singleton().CurrSelectQuestIndex = Main;
    ClientTask::Singleton().CurrSelectKeyLevel = 0;
    // With no previous window, or with the world as the previous one, closing is enough. Otherwise
    // that window is opened again, marked as a return, and hides this one.
    if (PreUIID() == UIFlag::none || PreUIID() == UIFlag::ui_world)
        Close();
    else
        UIManager::Open(PreUIID(), {.hides = UIID(), .previous = UIID(), .isReturn = true});
}

} // namespace Modules::UI

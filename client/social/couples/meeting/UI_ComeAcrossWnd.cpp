/*
 * Draws a meeting between two players from the MeetInfo that ClientCouple keeps. Buttons mostly
 * just send requests, and the picture changes when an answer or a notice arrives as an event.
 * RefreshUIStatus chooses by the meeting's state between the search panel and the result panel,
 * and most events, as well as the end of a search countdown, lead back to it. Callbacks that may
 * come late are tied to m_life or m_shown, so that they do not outlast the control or the showing
 * of the window. The outcome is told in a second window, which opens before this one closes.
 */
#include "client/social/couples/meeting/UI_ComeAcrossWnd.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/couples/meeting/MeetingJumps.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(SetNodeCtrl)
COMPONENT(HandComeAcrossCtrl)
COMPONENT(ResultNodeCtrl)
WINDOW(UI_ComeAcrossWnd, ui_come_across)
WINDOW(UI_ComeAcrossResWnd, ui_come_across_res, ui_come_across)

namespace {

using enum EMeetState;

// Asked anew at each use, so a button judges the state at the time of the click and not the one
// when it was bound.
const MeetInfo& Meeting() { return ClientCouple::Singleton().CurrMeetInfo(); }

std::string PlainSeconds(i64 seconds) { return std::to_string(seconds); }

} // namespace

// ---- Wishes

void SetNodeCtrl::Awake()
{
    m_toggleBtn->OnClick({this, &SetNodeCtrl::OnClickToggleBtn});
    m_sexFilter->m_onChange.Set({this, &SetNodeCtrl::OnSexChosen});
}

void SetNodeCtrl::Show()
{
    // The mark follows the stored record and not the click. It changes when the server's answer
    // leads through RefreshUIStatus and HandComeAcrossCtrl::RefreshUI back to Show.
    m_toggleMark->SetActive(Meeting().m_bAuto);
    // The order of the choices matters: m_nLimitSex selects one of them by number, and OnSexChosen
    // sends the chosen number on without translating it.
    m_sexFilter->SetChoices({"All_Sex_Boy", "All_Sex_Girl", "不限性别"}, Meeting().m_nLimitSex);
}

void SetNodeCtrl::OnClickToggleBtn()
{
    if (Refused({{Meeting().m_nState == EMeetState_Meeting, "当前正在偶遇，无法更改 “自动偶遇” 的状态", Tell::Box}}))
        return;
    // Captured by value, so the request carries the opposite of what the question was about, even
    // if the record changes while the box is open.
    const bool isOn = Meeting().m_bAuto;
    UIMessageMgr::ShowMessageBoxOKCancel(
        Localization::Get(
            isOn ? "确定要关闭“自动偶遇”吗?" : "确定要开启“自动偶遇”吗?\n([FF0000]注意:有偶遇次数、重新登录后,才会自动偶遇[-])"),
        m_life([isOn] { ClientCouple::Singleton().SendMsg_MeetChangeState(GameMsg_C2S_Meet_ChangeAuto(!isOn)); }));
}

void SetNodeCtrl::OnSexChosen(int sex)
{
    // The drop-down already displays the new choice when it is refused, so Show puts the stored
    // one back.
    if (Refused({{Meeting().m_nState == EMeetState_Meeting, "当前正在偶遇，无法更改性别", Tell::Box}}))
        return Show();
    // A choice that equals the stored one needs no request.
    if (sex != Meeting().m_nLimitSex)
        ClientCouple::Singleton().SendMsg_MeetChangeSex(GameMsg_C2S_Meet_ChangeSex(static_cast<u32>(sex)));
}

// ---- The search

void HandComeAcrossCtrl::Awake()
{
    startBtn->OnClick([] { ClientCouple::Singleton().SendMsg_Meet_Match(); });
    cancelMeetBtn->OnClick([] { ClientCouple::Singleton().SendMsg_Meet_MatchCacel(); });
}

// Three states come from one end time. With m_nCDTime at 1030 and the clock at 1000,
// EMeetState_Meeting shows the search and EMeetState_InCD the rest. At 1030 the time no longer
// counts as running, and the ready state appears whatever the state says.
void HandComeAcrossCtrl::RefreshUI(Callback<> onOver)
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    const MeetInfo& info = Meeting();
    const i64 now = ServerClock::SavedServerTime();
    const bool isRunning = info.m_nCDTime > now; // The server may be late with the news that the time is over.
    const bool isSearching = isRunning && info.m_nState == EMeetState_Meeting;
    const bool isResting = isRunning && info.m_nState == EMeetState_InCD;
    timerNode->SetActive(isSearching);
    cdNode->SetActive(isResting);
    infoNode->SetActive(!isSearching && !isResting);
    // The ready state starts no countdown of its own, so one left over from an earlier state would
    // go on and call its callback.
    m_countdown.Stop();
    if (isSearching) {
        const auto over = [onOver] {
            TellKey("理想的TA还未出现，继续偶遇吧~", Tell::Tip);
            onOver();
        };
        // The earlier of two ends counts, which keeps the label within the configured length. With
        // the clock at 1000, a length of 30 and a stored end of 1035, it counts to 1030.
        m_countdown.Show(
            labelTimer.Get(), std::min<i64>(info.m_nCDTime, now + tuning.ComeAcrossKeepTime()), &PlainSeconds, m_life(over));
    } else if (isResting) {
        // A rest ends without a tip. The callback is passed on as it came, because RefreshUIStatus
        // has already tied it to the showing of the window.
        m_countdown.Show(cdTimer.Get(), std::min<i64>(info.m_nCDTime, now + tuning.ComeAcrossCDTime()), &PlainSeconds, onOver);
    } else {
        startBtn->SetOn(info.m_nCount > 0);
        timesLbl->SetText(Format("{0}/{1}", info.m_nCount, tuning.ComeAcrossTotalTimes()));
        // The settings are redrawn in the ready state alone, which is where a change confirmed by
        // the server becomes visible.
        m_settings->Show();
    }
}

// ---- The meeting

void ResultNodeCtrl::Awake()
{
    goBtn->OnClick({this, &ResultNodeCtrl::OnClickGo});
    heartBtn->OnClick([] { ClientCouple::Singleton().SendMsg_Meet_Like(); });
    dropBtn->OnClick([] {
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("相逢不如偶遇，确定要放弃吗？"), [] { ClientCouple::Singleton().SendMsg_MeetGiveUp(); });
    });
}

// Runs two clocks side by side: up to m_nGiveUpTime the drop button gives way to a timer, and at
// m_nEndTime the meeting ends by itself. The button is hidden before the first clock starts, so
// that the clock's callback has the last word.
void ResultNodeCtrl::CalTimeDownd()
{
    const MeetInfo& info = Meeting();
    dropBtn->Object().SetActive(false);
    m_canDropNode->SetActive(true);
    m_canDrop.Show(canDropTimer.Get(), info.m_nGiveUpTime, &Deadline::Clock, m_life([this] {
        dropBtn->Object().SetActive(true);
        m_canDropNode->SetActive(false);
    }));
    // The name is copied, since the record may hold another match, or none, when the time is up.
    const Callback<> tellEnd = m_life([name = info.m_strMatchName] {
        TellText(Format(Localization::Get("ComeAcrossAutoGiveUp"), PlainText(name)), Tell::Tip);
    });
    // Each redraw comes through here. With an end of 500 and the clock at 503, the countdown gets
    // an empty callback, so that a late redraw does not tell the end again.
    const bool isOver = info.m_nEndTime <= ServerClock::SavedServerTime(); // The server's notice may be late.
    m_autoDrop.Show(autoDropTimer.Get(), info.m_nEndTime, &Deadline::Clock, isOver ? Callback<>() : tellEnd);
}

void ResultNodeCtrl::ShowTaskInfo(u32 taskId)
{
    CalTimeDownd();
    m_overTask->SetActive(false);
    m_taskInfo->SetActive(true);
    // Stored even when no row is found, so that the go button then leads nowhere instead of to the
    // quest before.
    m_currMeetTaskCfg = Config_t_quest_encounter::Singleton().GetConfig(taskId);
    if (!m_currMeetTaskCfg)
        return;
    nameLbl->SetText(Format("< {0} >", m_currMeetTaskCfg->f_Name()));
    descLbl->SetText(m_currMeetTaskCfg->f_Describe());
    // The id doubles as the number of the step: id 2 in a table of three rows reads "2/3". This
    // needs ids that count from 1 without gaps.
    numLbl->SetText(Format("{0}/{1}", taskId, Config_t_quest_encounter::Singleton().Array.size()));
    m_rewards->ShowBySex(m_currMeetTaskCfg->f_MaleReward, m_currMeetTaskCfg->f_FemaleReward);
}

void ResultNodeCtrl::OnClickGo()
{
    // The row's type is cast without translation, so the table must keep to the order of
    // MeetQuestJump: 0 is PrivateChat, 1 InteractionAction and 2 TogetherDance. A player who has
    // finished is told so before the row is looked at.
    if (!Refused({{Meeting().m_bFinished, "MeetSelfReachQuest"}}) && m_currMeetTaskCfg)
        MeetingJumps::MeetQuestJumpFun(static_cast<MeetQuestJump>(m_currMeetTaskCfg->f_Type));
}

void ResultNodeCtrl::ShowOverTaskInfo()
{
    CalTimeDownd();
    m_taskInfo->SetActive(false);
    m_overTask->SetActive(true);
    const MeetInfo& info = Meeting();
    // One field tells who gave a heart. If the player is 7 and the match 9, a stored 7 switches
    // the button off, while a stored 9 leaves it on and brings up the tip below.
    heartBtn->SetOn(info.m_nLikedRole != ClientPlayer::Singleton().RoleID());
    tipsLbl->Object().SetActive(false);
    if (info.m_nLikedRole == info.m_nMatchRole)
        RefreshBeLikedTips();
}

// Also called straight from MeetNotifyBeLiked, so the tip can appear without a redraw of the
// panel.
void ResultNodeCtrl::RefreshBeLikedTips()
{
    tipsLbl->SetKey("对方已对你心心相惜");
    tipsLbl->Object().SetActive(true);
}

// ---- The window

void UI_ComeAcrossWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_ComeAcrossWnd::Close});
    engine::OnClick(m_otherHead->Object(), [] {
        if (Meeting().HadMatch())
            UI_OtherPlayerInfoNewWnd::Create(UIFlag::ui_come_across, Meeting().m_nMatchRole);
    });
}

void UI_ComeAcrossWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    RefreshUIStatus();
    // The state is drawn first, so the window has its content while the wait mask lies over it.
    if (const ComeAcrossWndExtend* extend = wndData.Get<ComeAcrossWndExtend>(); extend && extend->isEnterMeetRoom)
        EnterRoom();
}

void UI_ComeAcrossWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    using W = UI_ComeAcrossWnd;
    // Code 0 means success. The redraw follows a failure too, which brings the controls back to
    // what is stored.
    for (const Event<u32>* event : {&MeetChangeStateRes, &MeetMatchRes, &MeetGiveUpRes, &MeetChangeSexRes, &CacelMatchRes})
        Messenger::AddListener(*event, m_shown([this](u32 code) {
            if (code != 0)
                TellCode(code, Tell::Tip);
            RefreshUIStatus();
        }));
    for (const Event<>* event : {&SyncMeetInfo, &RefreshMeetTaskInfo, &EndCurrMeet, &RefresMeetUIStatus, &ShowMeetSetEntry})
        Messenger::AddListener(*event, {m_shown, this, &W::RefreshUIStatus});
    Messenger::AddListener(ShowComeAcrossTaskInfo, {m_shown, this, &W::ShowTaskInfo});
    Messenger::AddListener(RefreshComeAcrossOverTaskStatus, {m_shown, this, &W::RefreshOverTaskNodeStatus});
    Messenger::AddListener(EnterRoomJumpOverLobby, {m_shown, this, &W::EnterRoom});
    Messenger::AddListener(ClientRoom::str_CallbackQuickEnterRoomFail, {m_shown, this, &W::OnQuickEnterRoomFail});
    // A reply to the heart tells a failure and redraws nothing.
    Messenger::AddListener(MeetLikeRes, m_shown([this](const GameMsg_S2C_Meet_LikeRes& reply) {
        if (const auto code = static_cast<u32>(reply.m_nMsgCode))
            TellCode(code, Tell::Tip);
    }));
    Messenger::AddListener(MeetNotifyBeLiked, m_shown([this] { resultCtrl->RefreshBeLikedTips(); }));
    Messenger::AddListener(NotifyMeetRes, {m_shown, this, &W::RefreshMeetRes});
}

void UI_ComeAcrossWnd::ShowHeads()
{
    m_selfHead->Show(Person::Self());
    const MeetInfo& info = Meeting();
    m_unknown->SetActive(!info.HadMatch());
    m_otherRoot->SetActive(info.HadMatch());
    if (info.HadMatch())
        m_otherHead->Show(
            {.m_roleID = info.m_nMatchRole, .m_sex = static_cast<Sex_Type>(info.m_nMatchSex), .m_name = info.m_strMatchName});
}

// Executing shows the current quest, Selecting the choice after the quests, and every other state
// the search panel. When a countdown there runs out, its callback comes back here and the state is
// judged again.
void UI_ComeAcrossWnd::RefreshUIStatus()
{
    ShowHeads();
    const EMeetState state = Meeting().m_nState;
    const bool isMeeting = state == EMeetState_Executing || state == EMeetState_Selecting;
    handCtrl->Object().SetActive(!isMeeting);
    resultCtrl->Object().SetActive(isMeeting);
    autoCtrl->SetActive(state == EMeetState_Meeting);
    if (!isMeeting)
        handCtrl->RefreshUI(m_shown([this] { RefreshUIStatus(); }));
    else if (state == EMeetState_Executing)
        resultCtrl->ShowTaskInfo(Meeting().QuestId());
    else
        resultCtrl->ShowOverTaskInfo();
}

void UI_ComeAcrossWnd::RefreshHandComeAcrossStatus(bool isAuto)
{
    // This must come first, because it sets both nodes below from the state and would undo the
    // script's wish.
    RefreshUIStatus();
    handCtrl->Object().SetActive(!isAuto);
    autoCtrl->SetActive(isAuto);
}

// Takes the id from the event instead of the record, and switches the panels without asking for
// the state.
void UI_ComeAcrossWnd::ShowTaskInfo(u32 taskId)
{
    handCtrl->Object().SetActive(false);
    resultCtrl->Object().SetActive(true);
    resultCtrl->ShowTaskInfo(taskId);
}

void UI_ComeAcrossWnd::RefreshOverTaskNodeStatus(bool active)
{
    handCtrl->Object().SetActive(!active);
    resultCtrl->Object().SetActive(active);
    if (active)
        resultCtrl->ShowOverTaskInfo();
}

void UI_ComeAcrossWnd::RefreshMeetRes(const GameMsg_S2C_Meet_NotifyMeetRes& msg)
{
    constexpr float kUntilClosed = 0.5f;
    // Without an outcome there is nothing to present, so a tip replaces the second window.
    if (msg.m_nRes == EMeetRes::EMeetRes_None) {
        TellKey("EMeetRes_None", Tell::Tip);
        return Close();
    }
    UI_ComeAcrossResWnd::Create(static_cast<int>(msg.m_nRes));
    // This window stays for half a second under the one just opened. Tied to m_shown, the delayed
    // close is dropped if the player closes first.
    After(kUntilClosed, m_shown([this] { Close(); }));
}

/// The match waits in a room of its own type. The room's director takes over when the player is in.
void UI_ComeAcrossWnd::EnterRoom()
{
    // The mask stands before the first request leaves, and holds until a failure releases it or
    // the window goes. The lobby request names the room type and the quick entry names none, so
    // their order must stay.
    m_entering = Hold<WaitMask>(m_shown);
    ClientRoom::Singleton().SendMsgEnterLobby(CreateRoomType::Meet);
    ClientRoom::Singleton().SendMsgQuickEnterRoom();
}

void UI_ComeAcrossWnd::OnQuickEnterRoomFail(EQuickEnterRoomRes result)
{
    m_entering = nullptr;
    TellResult(TextOf(result), Tell::Box);
}

// ---- The outcome

/* static */ void UI_ComeAcrossResWnd::Create(int meetRes) { UIManager::Open(UIFlag::ui_come_across_res, {.data = meetRes}); }

void UI_ComeAcrossResWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const int outcome = wndData.Number<int>().value_or(0);
    m_lovers->SetActive(outcome == static_cast<int>(EMeetRes::EMeetRes_BeCouple));
    m_friends->SetActive(outcome == static_cast<int>(EMeetRes::EMeetRes_BeFriend));
    // Set before the animation starts, so that its end finds the callback in place.
    m_anim->SetOnShow({this, &UI_ComeAcrossResWnd::Close});
    m_anim->Show();
}

} // namespace Modules::UI

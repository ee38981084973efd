/*
 * Runs the management window of the player's group. On waking it wires the buttons, the lists and
 * a handler for entering each page. On showing it fills the header and selects a page, whose
 * handler fills its list from the client's data or asks the server for it. Answers and pushed
 * changes come in through the listeners of RegisterMessage, which refill the header and the lists.
 * Callbacks are held by lifetimes: m_life for the window's own, m_shown for the message listeners,
 * and one for each visit to a page.
 */
#include "client/social/groups/management/UI_DGBaseWnd.h"

#include "client/config/SystemConfigTable.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupElection.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

WINDOW(UI_DGBaseWnd, ui_dance_base, ui_dance_regiment)

namespace {

ClientDanceRegiment& Model() { return ClientDanceRegiment::Singleton(); }

} // namespace

void UI_DGBaseWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_DGBaseWnd::Close});
    badgeBtn->OnClick({this, &UI_DGBaseWnd::ClickBadgeBtn});
    changeNameBtn->OnClick(m_life([this] { changeDGNameCtrl->Show(); }));
    noticeTitleGo->OnClick(m_life([this] { editNoticeCtrl->Show(); }));
    buildBtn->OnClick({this, &UI_DGBaseWnd::ClickBuildBtn});
    electionBtn->OnClick([] { UIManager::Open(UIFlag::ui_election_master); });
    applySetBtn->OnClick(m_life([this] { applySetCtrl->Show(); }));
    // Refreshing means selecting the page again, since its entry handler is what sends the
    // request.
    refreshBtn->OnClick(m_life([this] { m_pages.Select(static_cast<int>(Applications)); }));
    agreeAllBtn->OnClick(m_life([this] { ReplayApplyList(true); }));
    refuseAllBtn->OnClick(m_life([this] { ReplayApplyList(false); }));
    sendGroupMailBtn->OnClick([] { UIManager::Open(UIFlag::ui_dance_regiment_group_mail); });
    // Leadership is checked at the click, because it can pass to another member while the button
    // is still on screen.
    transforLeaderBtn->OnClick(m_life([this] {
        if (!Refused({{!Model().IsLeader(), "DanceGroup_CantTranfer"}}))
            changerLeaderCtrl->Show();
    }));
    dissolveDGBtn->OnClick(m_life([this] {
        if (!Refused({{!Model().IsLeader(), "DanceGroup_CantDisolve"}}))
            dissovleCtrl->Show();
    }));
    btnQuitDanceGroup->OnClick({this, &UI_DGBaseWnd::ClickQuitDaneGroup});

    // The lists must be made before a page is selected, as entering a list page scrolls its list
    // at once.
    m_online.Make(*onlineMemberWrapContentHelper, *m_onlinePattern);
    m_applications.Make(*applyWrapContentHelper, *m_applyPattern);
    m_events.Make(*eventWrapContentHelper, *m_eventPattern);
    m_members.Make(*memberListWrapContentHelper, *m_memberPattern);
    m_titles.Make(*rightWrapContentHelper, *m_rightPattern);

    m_pages.Bind(*m_tagManagerRightRoot);
    // Does what the list pages share: the list goes back to its start with the entries it still
    // holds, then the page's own handler brings newer ones. The list is captured by reference,
    // which holds because it is a member of this window. The ranking has no such list and is added
    // directly.
    const auto add = [this](Page page, auto& list, auto enter) {
        m_pages.Add(static_cast<int>(page), m_life([&list, enter](Lifetime& visit) {
            list.ScrollToStart();
            enter(visit);
        }));
    };
    add(Online, m_online, [this](Lifetime& visit) {
        ShowOnLineMember();
        // Whether a row offers the friend button depends on the friend lists, so the rows are
        // filled again when those change. The listener belongs to the visit and ends with it.
        Messenger::AddListener(ClientFriend::Str_OnListsChanged, visit([this] { m_online.m_rows.Refresh(); }));
    });
    add(Applications, m_applications, [this](Lifetime&) {
        // The mask goes up before the request is sent. ShowApplications takes it down, or
        // OnHideWnd if no answer has come by then.
        m_fetching.emplace();
        GroupApplications::Singleton().SendMsgDanceGroupGetApplyList();
    });
    m_pages.Add(static_cast<int>(Ranking), m_life([this](Lifetime& visit) {
        m_ranking->Show(visit);
        // While this page is open, OnGroupChanged uses this to request the ranking page the player
        // is looking at once more.
        m_askAgain = {visit, m_ranking.Get(), &GroupRanking::RequestCurrentPage};
    }));
    add(Events, m_events, [this](Lifetime& visit) {
        // The answer comes as GetEventListRes, whose listener fills the list.
        GroupFacilities::Singleton().GetEventList();
        m_askAgain = {visit, &GroupFacilities::Singleton(), &GroupFacilities::GetEventList};
    });
    // The last two pages wait for no answer: their lists are filled at once from the client's
    // model.
    add(Members, m_members, [this](Lifetime&) { RefreshMemberPanel(); });
    add(Titles, m_titles, [this](Lifetime&) { RefreshRightPanel(); });
}

void UI_DGBaseWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (!Model().IsJoinDanceGroup()) // She has lost it on a page that leads back here, or while this window was loading.
        return Close();
    // Null when the window was opened without page data; it then starts on the online members.
    const auto* extend = wndData.Get<DanceGroupBaseWndExtend>();
    ShowElectionButton();
    RefreshDanceGroupBaseInfo();
    m_pages.Select(extend ? extend->tagIndex : static_cast<int>(Online));
    // The button already follows the leader's absence. The answer to this request can only switch
    // it on as well, never off.
    GroupElection::Singleton().DanceGroupRequestVote(false);
}

void UI_DGBaseWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVNormalWnd::OnAskedAgain(wndData);
    // Without page data the player stays where she is. The page already open is not entered again,
    // as that would scroll its list back to the start and repeat its request.
    if (const auto* extend = wndData.Get<DanceGroupBaseWndExtend>(); extend && extend->tagIndex != m_pages.Selected())
        m_pages.Select(extend->tagIndex);
}

void UI_DGBaseWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Ends the current visit, and with it the friend list listener and the target of m_askAgain.
    m_pages.LeavePage();
    // The listeners live only as long as m_shown, so an answer that comes later could not take the
    // mask down.
    m_fetching.reset();
}

void UI_DGBaseWnd::RegisterMessage()
{
    namespace events = MessengerEventDef;
    using W = UI_DGBaseWnd;
    // Binds an event without data to a method. Events that carry data, or need a lambda, are added
    // one by one below.
    const auto on = [this](const Event<>& event, void (W::*handler)()) {
        Messenger::AddListener(event, {m_shown, this, handler});
    };
    on(events::DanceGroupSyncInfo, &W::RefreshDanceGroupBaseInfo);
    on(events::RefreshAnnounceContent, &W::RefreshDanceGroupBaseInfo);
    on(events::PushMsgDanceGroupBaseInfo, &W::OnGroupChanged);
    on(events::PushMsgDanceGroupeUpdateMemberInfo, &W::OnGroupChanged);
    on(events::ResetMemberWeekContributionVal, &W::ResetMemberWeekContributionVal);
    on(events::PushMsgDanceGroupDismiss, &W::CloseAll);
    on(events::SendMsgDanceGroupGetApplyListRes, &W::ShowApplications);
    on(events::DanceGroupRefreshApplyList, &W::ShowApplications);
    on(events::PushMsgDanceGroupRefreshRightUI, &W::RefreshRightPanel);
    on(events::Str_SetDefaultBadge, &W::SetDefaultBadge);
    Messenger::AddListener(events::PushMsgDanceGroupRenameHandle, m_shown([this] { OnGroupChanged(); }));
    Messenger::AddListener(
        events::GetEventListRes, m_shown([this] { m_events.Show(GroupFacilities::Singleton().DanceGroupRecordList); }));
    // Shared by the replies for one applicant and for all of them. Code 0 means success and shows
    // the list again; any other code is told as a tip and leaves the list alone.
    const auto answered = [this](const auto& reply) {
        if (reply.m_nMsgCode != 0)
            TellCode(reply.m_nMsgCode, Tell::Tip);
        else
            ShowApplications();
    };
    Messenger::AddListener(events::SendMsgDanceGroupReplyApplyRes,
        m_shown([answered](const GameMsg_S2C_DanceGroup_ReplyApplyRes& reply) { answered(reply); }));
    Messenger::AddListener(events::SendMsgDanceGroupBatchReplyApplyRes,
        m_shown([answered](const GameMsg_S2C_DanceGroup_BatchReplyApplyRes& reply) { answered(reply); }));
    // Only a failure is told here. The list of posts is filled again by
    // PushMsgDanceGroupRefreshRightUI.
    Messenger::AddListener(events::DanceGroupRemoveTitleRes, m_shown([](const GameMsg_S2C_DanceGroup_RemoveTitleRes& reply) {
        if (reply.m_nMsgCode != 0)
            TellCode(reply.m_nMsgCode, Tell::Tip);
    }));
    Messenger::AddListener(events::Str_QuitDanceGroup, m_shown([](const GameMsg_S2C_DanceGroup_QuitRes& reply) {
        if (reply.m_nMsgCode != 0)
            TellCode(reply.m_nMsgCode, Tell::Tip);
    }));
    // Ctrl_Right broadcasts the id of the clicked post. Going through all entries clears the
    // former mark while setting the new one, and the row for adding a post stays unmarked whatever
    // id it holds.
    Messenger::AddListener(events::CurrClickRightItemId, m_shown([this](u32 titleId) {
        for (RedefineDanceGroupTitle& entry : m_titles.m_entries)
            entry.isSelect = !entry.isLastItem && entry.titleInfo.m_nID == titleId;
        m_titles.m_rows.Refresh();
    }));
    Messenger::AddListener(
        events::Str_DanceGroupRequestVote, m_shown([this](const std::vector<DanceGroupMember>&, u32, u32 openTime) {
            // Zero leaves the button as ShowElectionButton has set it.
            if (openTime != 0)
                electionBtn->Object().SetActive(true);
        }));
}

/// The player has lost the group, and with it the windows that open from here.
void UI_DGBaseWnd::CloseAll()
{
    using enum UIFlag;
    // The last flag is this window itself.
    UIManager::HideUIWnd({ui_transfor_post, ui_view_information, ui_add_dg_post, ui_dance_regiment_group_mail, ui_build_dg_base,
        ui_election_master, ui_dance_base});
}

std::vector<ILittleRedPoint*> UI_DGBaseWnd::GetLittleRedPoint()
{
    return {LittleRedPoint::Create(eFuncOpenKey::DanceGroup, *m_applyTab,
        [] { return GroupApplications::Singleton().HavePlayersInAskList(); }, 100, {69, 21, 0})};
}

// ---- The group

void UI_DGBaseWnd::RefreshDanceGroupBaseInfo()
{
    const Shared<DanceGroupInfo>& group = Model().CurrDanceGroupInfo();
    // Without a group the header keeps its last contents, since everything below reads from the
    // group.
    if (!group)
        return;
    const DanceGroupBaseInfo& base = group->BaseInfo;
    m_badge.Show(*badgeIcon, base.m_nID, base.m_nIsCustomPhoto);
    dgNameLbl->SetText(PlainText(base.m_strName));
    dgIDLbl->SetText(Format("ID: {0}", base.m_nID));
    if (const Shared<DanceGroupMember> leader = Model().LeaderInfo())
        leaderNameLbl->SetText(Localization::Get("族长:") + PlainText(leader->m_strName));
    memberCountLbl->SetText(
        Format("{0}{1}/{2}", Localization::Get("成员:"), Model().CurrMemberCount(), Model().MemberCountUpperLimit()));
    dgLevelLbl->SetText(std::to_string(base.m_nLevel));
    const u32 value = GroupFacilities::Singleton().CurrLevelBuildVal(),
              needed = GroupFacilities::Singleton().CurrUpLevelNeedBuildVal();
    // With 30 of 120 the slider stands at 0.25 and the label reads 30/120. With 120 of 120 the
    // slider is full and the label reads Max. The same is shown when needed is 0, which must not
    // reach the division.
    expSlider->Set(needed == 0 ? 1 : static_cast<float>(value) / static_cast<float>(needed));
    expLabel->SetText(needed == 0 || value == needed ? "Max" : Format("{0}/{1}", value, needed));
    dgNoticeLbl->SetText(PlainText(base.m_strAnno));
    // These buttons are set on every refresh of the header, so a change of rank shows with the
    // next one.
    applySetBtn->Object().SetActive(Model().IsLeader());
    badgeBtn->Object().SetActive(Model().IsLeader());
    changeNameBtn->Object().SetActive(Model().SelfHasRight(ePosJurisdiction::Rename));
    noticeTitleGo->Object().SetActive(Model().SelfHasRight(ePosJurisdiction::UpdateAnnouncement));
}

/// The election opens when the leader has stayed away long enough.
void UI_DGBaseWnd::ShowElectionButton()
{
    const auto setting = Config_t_system_config::Singleton().GetConfig(SystemSetting::kGroupLeaderAway);
    // A missing setting counts as 0, and then a leader who is offline at all has been away long
    // enough.
    const double longest = setting ? ParseOrZero<double>(setting->f_value) : 0;
    const Shared<DanceGroupMember> leader = Model().LeaderInfo();
    // With a limit of 600 and a leader offline since 1000, the button appears from server time
    // 1600 on, provided the function switch is open. The offline time counts only for a leader who
    // is known and not online.
    electionBtn->Object().SetActive(leader && !leader->m_bOnline &&
                                    static_cast<double>(ServerClock::SavedServerTime() - leader->m_nOfflineTime) >= longest &&
                                    FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_GroupElection));
}

// A changed member can affect the header, the online list, the member list and the numbers of
// holders, so all of these are brought up to date whichever page is open. The last call repeats
// the request of the ranking or event page if the player is on it.
void UI_DGBaseWnd::OnGroupChanged()
{
    RefreshDanceGroupBaseInfo();
    ShowOnLineMember();
    RefreshMemberPanel();
    m_titles.m_rows.Refresh(); // They show how many members hold them.
    m_askAgain();
}

void UI_DGBaseWnd::ClickBuildBtn()
{
    if (!FuncOpenManager::Refuses(eFuncOpenKey::BuildGroup))
        UIManager::Open(UIFlag::ui_build_dg_base, {.data = eBaseBuildType::BaseBuild});
}

// ---- The badge

void UI_DGBaseWnd::ClickBadgeBtn()
{
    if (!Model().IsLeader())
        return;
    // Ends the listener of an earlier click that brought no picture. Otherwise two would be
    // waiting, and one picture would be uploaded twice.
    m_badgePick.End();
    Messenger::AddListener(MessengerEventDef::Str_OnBadgeEditOver,
        m_badgePick([this](const Shared<const Texture>& picture) { OnBadgeEditOver(picture); }));
    // Sent after the listener is in place, so that even an immediate answer is heard.
    Messenger::Broadcast(MessengerEventDef::Str_OnBadgeClick);
}

void UI_DGBaseWnd::OnBadgeEditOver(const Shared<const Texture>& picture)
{
    // One click takes one picture, so the listener ends first, even if the picture is null or the
    // player may no longer change the badge.
    m_badgePick.End();
    if (!picture || !MayChangeBadge())
        return;
    BadgeLoadHelp& badges = BadgeLoadHelp::Singleton();
    const auto stored = [group = Model().SelfDGID(), wnd = Ref<UI_DGBaseWnd>(this)] { // It counts even if the window has closed.
        // The player may have changed groups during the upload, and the new group must not be
        // marked as having a picture that belongs to the old one.
        if (Model().SelfDGID() != group)
            return;
        Model().SendMsgDanceGroupChangedPhoto(true);
        if (wnd)
            wnd->RefreshDanceGroupBaseInfo();
    };
    // The callback is bound to the life of the badge loader, not to that of the window, so the
    // server is still told of the new badge after the window has gone.
    badges.UploadBadegeItemToWeb(CommonPlayerInfo::SereverID(), Model().SelfDGID(), picture, badges.GetLife()(stored));
}

/// The leader may have handed over the group since the chooser opened.
/* static */ bool UI_DGBaseWnd::MayChangeBadge() { return !Refused({{!Model().IsLeader(), "DanceGroup_CantChangeBadge"}}); }

void UI_DGBaseWnd::SetDefaultBadge()
{
    if (!MayChangeBadge())
        return;
    BadgeLoadHelp::Singleton().DeleteBadgeItemFromWeb(CommonPlayerInfo::SereverID(), Model().SelfDGID());
    // False takes back the mark for a custom picture that an upload sets with true.
    Model().SendMsgDanceGroupChangedPhoto(false);
    RefreshDanceGroupBaseInfo();
}

// ---- The pages

void UI_DGBaseWnd::ShowOnLineMember() { m_online.Show(Model().GetOnLineMemberList()); }

void UI_DGBaseWnd::ShowApplications()
{
    // This also runs for pushed changes and after replies, when there may be no mask; resetting an
    // empty optional does nothing.
    m_fetching.reset();
    m_applications.Show(GroupApplications::Singleton().DanceGroupApplyInfoList);
    m_noApplicants->SetActive(m_applications.m_entries.empty());
}

void UI_DGBaseWnd::ReplayApplyList(bool isAgree)
{
    // The right is checked first, so a player without it is told so even when the list is empty.
    // With the right but no applicants, nothing is sent.
    if (!Refused({{!Model().SelfHasRight(ePosJurisdiction::ReplyApply), "DanceGroup_NoRightReplay"}}) &&
        !m_applications.m_entries.empty())
        GroupApplications::Singleton().SendMsgDanceGroupBatchReplyApply(isAgree);
}

/* static */ bool UI_DGBaseWnd::MemberSortRule(const DanceGroupMember& a, const DanceGroupMember& b)
{
    // Where more comes first, b stands on the left side and a on the right. If a has 50 this week
    // and b has 30, then 30 < 50 puts a first. Among equals the earlier build time leads, then the
    // larger total, then the smaller role id, so two different members never tie.
    return std::tuple(b.m_nBuild, a.m_nBuildTime, b.m_nTotalBuild, a.m_nRoleID) <
           std::tuple(a.m_nBuild, b.m_nBuildTime, a.m_nTotalBuild, b.m_nRoleID);
}

void UI_DGBaseWnd::RefreshMemberPanel()
{
    constexpr u32 kViceLeader = static_cast<u32>(EDanceGroupDefaultTitleID::EDanceGroupDefaultTitleID_ViceLeader);
    // If the player is not found among the members, the buttons stay as they were.
    if (const Shared<DanceGroupMember> self = Model().GetMember(ClientPlayer::Singleton().RoleID())) {
        const bool isLeader = self->m_nTitleId == ClientDanceRegiment::Leader_TitleId;
        dissolveDGBtn->Object().SetActive(isLeader);
        transforLeaderBtn->Object().SetActive(isLeader);
        sendGroupMailBtn->Object().SetActive(isLeader || self->m_nTitleId == kViceLeader);
        btnQuitDanceGroup->Object().SetActive(!isLeader);
        // Must follow the changes above, as the table closes the gaps that hidden buttons leave.
        memberBottomBtnGrid->Need<UITable>().Reposition();
    }
    // The group is read only while the player has one; otherwise the list is emptied. Sorting
    // works on a copy, so the order in the model stays untouched.
    std::vector<DanceGroupMember> members =
        Model().IsJoinDanceGroup() ? Model().CurrDanceGroupInfo()->m_ListMember : std::vector<DanceGroupMember>();
    std::ranges::sort(members, MemberSortRule);
    m_members.Show(std::move(members));
}

/// The order stays as it is until the page is shown anew.
void UI_DGBaseWnd::ResetMemberWeekContributionVal()
{
    // Sets the contributions in this window's copies to zero, and the refreshed rows read them
    // from there.
    for (DanceGroupMember& member : m_members.m_entries)
        member.m_nBuild = 0;
    m_members.m_rows.Refresh();
}

void UI_DGBaseWnd::ClickQuitDaneGroup()
{
    // The request is sent only after the player confirms. If the server refuses it, the listener
    // for Str_QuitDanceGroup tells her why.
    if (!Refused({{Model().IsLeader(), "DanceGroup_LeaderCantQuitDanceGroup"}}))
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("确定退出家族?"), [] { GroupApplications::Singleton().SendMsgQuitDanceGroup(); });
}

// A clicked post is marked only in the window's copies, which this call replaces.
void UI_DGBaseWnd::RefreshRightPanel() { m_titles.Show(Model().GetTitleList()); }

} // namespace Modules::UI

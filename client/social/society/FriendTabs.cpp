// The society window's lists of players, and the avatar beside them.

#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/room/directors/RoomTrace.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/social/friends/FriendCommonDef.h"
#include "client/social/friends/FriendEvents.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/friends/UI_SelectFriendWnd.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/society/SocietyTabs.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_Society_Model)
COMPONENT(UI_Society_Friend)
COMPONENT(UI_Society_Verify)

namespace {

/// Selects the first player if none is selected yet. It returns who is shown, and 0 when the selected player is no longer listed:
/// what was meant for that one must not reach another.
u32 ShownOf(const FriendList& list, u32& selected)
{
    // An empty list also clears the selection, so the next player to be listed is chosen afresh.
    // With players 7 and 9 and nobody selected, 7 is selected and returned. If 5 is selected, it
    // stays selected and 0 is returned.
    if (selected == 0 || list.empty())
        selected = list.empty() ? 0 : list.front()->m_RoleID;
    const bool isListed = std::ranges::any_of(list, [&](const Shared<FriendInfo>& info) { return info->m_RoleID == selected; });
    return isListed ? selected : 0;
}

} // namespace

// ---- The avatar

void UI_Society_Model::ShowModel(u32 roleID, bool needHideBtn)
{
    const u32 self = ClientPlayer::Singleton().RoleID();
    // A roleID of 0 stands for the local player. That is what ShownOf gives when the selected
    // player has left the list, so the own avatar takes the place of the one who is gone.
    const u32 shown = roleID == 0 ? self : roleID;
    Object().SetActive(true);
    // This is set before the early return below, because the same player can be shown once with
    // the buttons and once without them.
    m_actions->SetActive(shown != self && !needHideBtn);
    // The lists call this on each refresh. For a player who is already shown, nothing is asked or
    // drawn again.
    if (std::exchange(m_PlayerInfoID, shown) == shown)
        return;
    m_LblPos->SetText("");
    // The buttons still hold the actions for the previous player, so they stay off until
    // OnGetPlayerInfoRes has given them new ones.
    for (UIButton* button : {m_BtnSendPresent.Get(), m_BtnConfess.Get(), m_BtnFindTa.Get()})
        button->SetOn(false);
    m_BtnPlayerInfo->OnClick(m_life([shown] { PlayerActions::ShowProfile(shown, UIFlag::ui_society); }));
    // The earlier request is dropped even when the own avatar comes next, or its late answer would
    // replace that avatar.
    m_profile.Cancel();
    if (shown == self)
        return m_CharacterCtr->Show(PreviewHolder::Look::SelfAsSeen());
    m_profile.Ask(shown, {this, &UI_Society_Model::OnGetPlayerInfoRes}, m_life([this] {
        m_PlayerInfoID = 0; // The player can be chosen again.
        m_CharacterCtr->Clear();
    }));
}

void UI_Society_Model::HideUI()
{
    // With the ID cleared, the next ShowModel draws anew, even for the same player.
    m_PlayerInfoID = 0;
    m_profile.Cancel();
    m_CharacterCtr->Clear();
    Object().SetActive(false);
}

void UI_Society_Model::OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& info)
{
    m_CharacterCtr->Show(PreviewHolder::Look::Of(*info));
    // The place and the button to find the player need both: she is online, and the Trace switch
    // is open. Otherwise the label keeps the empty text from ShowModel.
    const bool isTraceable = info->IsOnline() && FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Trace);
    if (bool canTrace = false; isTraceable)
        m_LblPos->SetText(info->GetPositionString(canTrace));
    m_BtnSendPresent->SetOn(true);
    m_BtnConfess->SetOn(info->IsSingle() && Relation::Single());
    m_BtnFindTa->SetOn(isTraceable);
    // Each action holds the shared info, so the record lives as long as the button may use it.
    m_BtnSendPresent->OnClick(m_life([info] { PlayerActions::SendPresent(*info); }));
    m_BtnConfess->OnClick(m_life([info] { PlayerActions::Confess(*info); }));
    m_BtnFindTa->OnClick(m_life([info] {
        if (!Friends::RefusedAsBlocked(info->RoleID()))
            RoomTrace::Singleton().TraceRoomRole(info->RoleID());
    }));
}

// ---- Friends

void UI_Society_Friend::Show(Lifetime& visit, UI_Society_Model& model)
{
    using W = UI_Society_Friend;
    m_ModelCtrl = &model;
    // Show runs at each visit, but this block only once. The resting places must be read before
    // UnfoldCell first moves the titles, and a second pass would append them again.
    if (!m_ListCell.IsMade()) {
        m_ListCell.Make(*m_CellContent, Template::Of(*m_friendPattern), {this, &W::FillCell});
        m_originPanelPos = m_PanelPos->Object().LocalPosition();
        for (int index = 0; index < std::size(m_titles); ++index) {
            // The titles must stand in the order of UIFriendTagType, because a title's index is
            // taken as its section. The counts in GetData follow the same order.
            const auto section = static_cast<UIFriendTagType>(index);
            m_OriginTitlePos.push_back(m_titles[index].Object().LocalPosition());
            // A tap on the title that is already open folds it.
            m_titles[index].OnClick(
                m_life([this, section] { UnfoldCell(m_CurrentIndex == section ? std::nullopt : std::optional(section)); }));
        }
        m_BtnAddFriend->OnClick([] { UIManager::Open(UIFlag::ui_search_friend, {.previous = UIFlag::ui_society}); });
        m_RemoveFriends->OnClick({this, &W::OnClickRemoveFriends});
    }
    // These listeners belong to the visit and are added anew each time, unlike the button actions
    // above, which are set once.
    Messenger::AddListener(ClientFriend::Str_OnListsChanged, {visit, this, &W::GetData});
    Messenger::AddListener(MessengerEventDef::RefreshSocietyLoverList, {visit, this, &W::GetData});
    Messenger::AddListener(MessengerEventDef::RefreshSocietyDanceGroupList, {visit, this, &W::GetData});
    Messenger::AddListener(ClientFriend::Str_OnFriendRemoveRes, {visit, this, &W::OnFriendRemoveRes});
    Messenger::AddListener(ClientFriend::Str_OnFriendGetRecentlyDanceSuc, visit([this](const FriendList& mates) {
        // The reply is kept here because ListOf reads this section from the tab itself, while the
        // others come from ClientFriend.
        m_ListRecentlyInfo = mates;
        GetData();
    }));
    UnfoldCell(UIFriendTagType::Friend);
    // The requests go out after the listeners are in place. Until the answers come, the tab shows
    // what is already known.
    ClientFriend::Singleton().GetLoveFriendInfo();
    ClientFriend::Singleton().GetRecentlyDance();
}

FriendList UI_Society_Friend::ListOf(UIFriendTagType section) const
{
    const ClientFriend& friends = ClientFriend::Singleton();
    switch (section) {
    case UIFriendTagType::Friend: return friends.ListFriend();
    // The lover's section holds one entry or none, so it can pass through the same code as the
    // longer lists.
    case UIFriendTagType::Lover: return friends.LoverFriend ? FriendList{friends.LoverFriend} : FriendList();
    case UIFriendTagType::Group: return friends.GetDanceGroupFriendInfo();
    case UIFriendTagType::DanceLately: return m_ListRecentlyInfo;
    default: return friends.ListBlackList();
    }
}

void UI_Society_Friend::UnfoldCell(std::optional<UIFriendTagType> section)
{
    constexpr float m_UnfoldDuration = 0.25f, m_FoldDuration = 0.15f;
    const float seconds = section ? m_UnfoldDuration : m_FoldDuration;
    // When everything folds, open lies past the last title, so no title counts as below it and all
    // go home. With section 1 open and a panel 300 high, titles 0 and 1 stay at home and those
    // from 2 on move down by 300.
    const int open = section ? static_cast<int>(*section) : std::size(m_titles);
    for (int index = 0; index < std::size(m_titles); ++index) {
        TweenPosition::Begin(
            m_titles[index].Object(), seconds, m_OriginTitlePos[index] - Vec3(0, index > open ? m_PanelPos->m_height : 0, 0));
        TweenRotation::Begin(
            m_Arrows[index], seconds, glm::angleAxis(glm::radians(index == open ? -90.0f : 0.0f), Vec3(0, 0, 1)));
    }
    m_CurrentIndex = section;
    // Each change of section forgets the choice, so ShownOf picks the first player of the new
    // list.
    m_CurrentSelectRoleID = 0;
    m_PanelPos->Object().SetActive(section.has_value());
    if (section) {
        // The panel's resting place fits the first title, so it is shifted by the distance between
        // that title and the open one. With title 0 at height 200 and title 2 at 80, it moves down
        // by 120.
        m_PanelPos->Object().SetLocalPosition(m_originPanelPos + m_OriginTitlePos[open] - m_OriginTitlePos[0]);
        m_PanelPos->SetAlpha(0);
        TweenAlpha::Begin(m_PanelPos->Object(), seconds, 1);
    }
    // This fills m_ListInfo, whose size Show needs just below. When the panel folds, only the
    // counts are renewed and the avatar stays as it was.
    GetData();
    if (section)
        m_ListCell.Show(m_ListInfo.size());
}

void UI_Society_Friend::GetData()
{
    using enum UIFriendTagType;
    const FriendList members = ListOf(Group);
    // Each pair is what stands before and after the slash. The group counts who is online against
    // all its members, so 3 of 8 online reads 3/8. The recent partners have no limit, and their
    // number stands on both sides.
    const std::pair<std::size_t, std::size_t> counts[] = {
        {ListOf(Friend).size(), Friends::MaxFriendNum},
        {ListOf(Lover).size(), 1},
        {std::ranges::count_if(members, [](const Shared<FriendInfo>& member) { return member->m_IsOnline; }), members.size()},
        {m_ListRecentlyInfo.size(), m_ListRecentlyInfo.size()},
        {ListOf(BlackList).size(), Friends::MaxBlackListNum},
    };
    for (std::size_t index = 0; index < std::size(counts); ++index)
        m_counts[index].SetText(Format("[b]{0}/{1}[-]", counts[index].first, counts[index].second));
    // The counts show on the titles even when all is folded, but the list and the avatar need an
    // open section.
    if (!m_CurrentIndex)
        return;
    // The cells read this sorted copy by index, so it must be complete before m_ListCell.Update
    // asks for them.
    m_ListInfo = ListOf(*m_CurrentIndex);
    FriendCommonDef::Sort(m_ListInfo);
    m_NoFriend->SetActive(m_ListInfo.empty());
    m_ListCell.Update(m_ListInfo.size());
    ShowSelected();
}

void UI_Society_Friend::FillCell(FriendCell& cell, int item)
{
    const Shared<FriendInfo> info = m_ListInfo.at(static_cast<std::size_t>(item));
    const bool isBlocked = m_CurrentIndex == UIFriendTagType::BlackList, isInFriends = m_CurrentIndex == UIFriendTagType::Friend;
    const bool isSelf = info->m_RoleID == ClientPlayer::Singleton().RoleID(), isOther = !isBlocked && !isSelf;
    // An action that is not offered becomes an empty callback. All four buttons are set at each
    // fill, so a cell keeps no action from whoever it showed before.
    const auto when = [this](bool isOffered, auto action) { return isOffered ? Callback<>(m_life(action)) : Callback<>(); };
    // The online flag is changed on a copy, because the record is shared with the lists of
    // ClientFriend.
    FriendInfo shown = *info;
    shown.m_IsOnline |= isSelf || isBlocked;
    cell.Show(shown, isInFriends);
    if (isBlocked) // The server does not say whether a blocked player is there.
        cell.HidePresence();
    // The action holds the player and not the item's index, which may mean somebody else once the
    // list has been sorted again.
    cell.OnTap(m_life([this, info] { CellClickSelected(info->m_RoleID); }));
    cell.SetButton("m_BtnChat", when(isOther, [info] {
        if (!Friends::RefusedAsBlocked(info->m_RoleID))
            UI_ChatWnd::Create(info->AsPartner(), UIFlag::ui_society);
    }));
    cell.SetButton("m_BtnAdd", when(isOther && !Friends::IsFriend(info->m_RoleID),
                                   [info] { ClientFriend::Singleton().FriendApply(info->m_RoleID, info->m_Sex, info->m_Name); }));
    cell.SetButton("m_BtnChangeName", when(isInFriends, [info] { UIManager::Open(UIFlag::ui_change_name, {.data = info}); }));
    const bool isSelected = info->m_RoleID == m_CurrentSelectRoleID;
    cell.SetSelected(isSelected);
    // The delete button appears only on the selected cell. A blocked player is removed at once,
    // while a friend goes through the question in DeleteFriends.
    cell.SetButton("m_BtnDelete", when(isSelected && (isInFriends || isBlocked), [this, info, isBlocked] {
        if (isBlocked)
            ClientFriend::Singleton().SendMsgRemoveBlackList(info->m_RoleID);
        else
            DeleteFriends({info});
    }));
}

void UI_Society_Friend::CellClickSelected(u32 roleId)
{
    m_CurrentSelectRoleID = roleId;
    ShowSelected();
}

void UI_Society_Friend::ShowSelected()
{
    // ShownOf may change the selection, so it comes before Refresh, where FillCell marks the
    // selected cell. If the selected player was removed, no cell is marked and the own avatar
    // shows until another is tapped.
    const u32 shown = ShownOf(m_ListInfo, m_CurrentSelectRoleID);
    m_ListCell.Refresh();
    m_ModelCtrl->ShowModel(shown, m_CurrentIndex == UIFriendTagType::BlackList);
}

void UI_Society_Friend::OnClickRemoveFriends()
{
    // Without friends the player is told so and no picker opens. Otherwise the picker hands its
    // choice to DeleteFriends, the same way that a single cell takes.
    if (!Refused({{ClientFriend::Singleton().NoneFriend(), "您当前没有任何好友"}}))
        UI_SelectFriendWnd::Create(Localization::Get("删除"), {this, &UI_Society_Friend::DeleteFriends}, true);
}

void UI_Society_Friend::DeleteFriends(const FriendList& friends)
{
    constexpr std::size_t MaxFriendsToDeleet = 50;
    // Exactly 50 friends still pass. With 51 nothing is sent, not even for the first 50.
    if (friends.size() > MaxFriendsToDeleet)
        return TellText(Format(Localization::Get("一次删除的好友数量太多，最多支持{0}个"), MaxFriendsToDeleet), Tell::Box);
    // The IDs are copied, because the lists may change before the player answers the box.
    std::vector<u32> ids;
    for (const Shared<FriendInfo>& info : friends)
        ids.push_back(info->m_RoleID);
    UIMessageMgr::ShowMessageBoxOKCancel(
        Localization::Get("是否删除好友？"), m_life([ids] { ClientFriend::Singleton().FriendRemove(ids); }));
}

void UI_Society_Friend::OnFriendRemoveRes(const std::vector<u32>& removed)
{
    // An empty list means that the removal failed.
    if (removed.empty())
        return TellKey("删除好友失败", Tell::Box);
    TellKey("删除好友成功", Tell::Box);
    // The picker is there only if the removal began in it, not on a cell. The list of friends is
    // not redrawn here, which is left to GetData.
    if (auto* picker = UIManager::GetUIWnd<UI_SelectFriendWnd>(UIFlag::ui_select_friend))
        picker->AnimHide();
}

// ---- Applications

void UI_Society_Verify::Show(Lifetime& visit, UI_Society_Model& model)
{
    m_ModelCtrl = &model;
    // Each visit starts without a choice, so GetData selects the first applicant.
    m_CurrentSelectRoleID = 0;
    if (!m_ListCell.IsMade())
        m_ListCell.Make(*m_applyGrid, Template::Of(*m_applyPattern), {this, &UI_Society_Verify::FillCell});
    m_BtnAgreeAll->OnClick([] { ClientFriend::Singleton().FriendAcceptAll(true); });
    m_BtnRejectAll->OnClick([] { ClientFriend::Singleton().FriendAcceptAll(false); });
    Messenger::AddListener(ClientFriend::Str_OnListsChanged, {visit, this, &UI_Society_Verify::GetData});
    // Only a failed refusal is told to the player.
    Messenger::AddListener(ClientFriend::Str_OnFriendRefuseApplyRes, visit([this](bool isRefused, u32, const std::string& key) {
        if (!isRefused)
            TellResult(key, Tell::Box);
    }));
    GetData();
}

void UI_Society_Verify::GetData()
{
    m_applicants = ClientFriend::Singleton().ListFriendApply();
    FriendCommonDef::Sort(m_applicants);
    // This comes before the cells are updated, because it may select the first applicant, whom
    // FillCell then marks.
    const u32 shown = ShownOf(m_applicants, m_CurrentSelectRoleID);
    m_NoApplicant->SetActive(m_applicants.empty());
    m_BtnAgreeAll->Object().SetActive(!m_applicants.empty());
    m_BtnRejectAll->Object().SetActive(!m_applicants.empty());
    m_ListCell.Update(m_applicants.size());
    // With no applicants the avatar is hidden altogether. ShowModel would take the 0 from ShownOf
    // as the local player and show her.
    if (m_applicants.empty())
        m_ModelCtrl->HideUI();
    else
        m_ModelCtrl->ShowModel(shown, false);
}

void UI_Society_Verify::FillCell(FriendCell& cell, int item)
{
    const FriendInfo& applicant = *m_applicants.at(static_cast<std::size_t>(item));
    // The ID is copied for the actions below, since the next GetData replaces m_applicants and the
    // reference would then point to nothing.
    const u32 roleID = applicant.m_RoleID;
    cell.Show(applicant);
    cell.SetSelected(roleID == m_CurrentSelectRoleID);
    cell.SetButton("m_BtnAdd", m_life([roleID] { ClientFriend::Singleton().FriendAcceptApply(roleID); }));
    cell.SetButton("m_BtnDelete", m_life([roleID] { ClientFriend::Singleton().FriendRefuseApply(roleID); }));
    cell.OnTap(m_life([this, roleID] {
        m_CurrentSelectRoleID = roleID;
        // The list is read again at each tap. If the applicant has been answered meanwhile,
        // ShownOf returns 0 and the own avatar shows.
        GetData();
    }));
}

} // namespace Modules::UI

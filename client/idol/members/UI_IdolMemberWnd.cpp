/*
 * Shows the members of an idol group as cards that turn over, and lets a leader remove members or
 * hand over the lead. Create opens the window with a group; OnShowWnd keeps it, and swaps in
 * ClientIdol's own record if it is the player's group. ShowCards then fills the cards and sets
 * their buttons, and runs again when a notice says that members changed. Requests go out through
 * ClientIdol, and their results come back as messages. IdolMemberSearch is a second way in: it
 * looks a group up by number and opens the window with the answer.
 */
#include "client/idol/members/UI_IdolMemberWnd.h"

#include "client/figures/preview/Framing.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/members/IdolMemberSearch.h"
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/role/others/ChatParam.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/FriendCommonDef.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_IdolMemberItem)
WINDOW(UI_IdolMemberWnd, ui_idol_member, ui_idol)

namespace {

constexpr i32 kLongBan = 360'000; // A ban of a hundred hours or more is told without its end.

void AskAbout(std::string_view question, const ClientIdolMemberInfo& member, Callback<> onYes)
{
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get(question), PlainText(member.name())), std::move(onYes));
}

} // namespace

// ---- A card

void UI_IdolMemberItem::Awake()
{
    OnClick(Object(), {this, &UI_IdolMemberItem::OnClickedCard});
    OnClick(*m_backBtnDetail, {this, &UI_IdolMemberItem::OnClickedDetail});
    OnClick(*m_backBtnChat, {this, &UI_IdolMemberItem::OnClickedChat});
    // The handlers read m_member and m_wnd at the tap, so one set serves the card through every
    // Init.
    OnClick(*m_backBtnAdd, m_life([this] {
        PlayerActions::FriendApply(m_member->roleId(), static_cast<Sex_Type>(m_member->sex()), m_member->name());
    }));
    OnClick(*m_backBtnRemove, m_life([this] { m_wnd->AskToRemove(*m_member); }));
    OnClick(*m_backBtnTransfer, m_life([this] { m_wnd->AskToChangeLeader(*m_member); }));
}

void UI_IdolMemberItem::Init(const Shared<ClientIdolMemberInfo>& member, UI_IdolMemberWnd& wnd)
{
    // Compared before m_member is replaced. A refresh for the same member updates only the texts
    // and the state, so the figure is not loaded again and the card keeps the side it shows.
    const bool isNew = !m_member || m_member->roleId() != member->roleId();
    m_member = member;
    m_wnd = &wnd;
    const std::string name = PlainText(member->name()), level = std::to_string(member->idolLevel);
    m_frontLabelLevel->SetText(level);
    m_frontLabelName->SetText(name);
    m_frontCharm->SetText(Format(Localization::Get("IdolCharm"), member->charm));
    m_backLabelName->SetText(name);
    m_backLabelLevel->SetText(level);
    m_backLabelFeel->SetText(std::to_string(member->feel));
    m_backLabelBeat->SetText(std::to_string(member->beat));
    m_backLabelTechnique->SetText(std::to_string(member->technique));
    m_backLabelShape->SetText(std::to_string(member->shape));
    ShowState();
    if (!isNew)
        return;
    // The former member's figure goes at once, since the new profile arrives later.
    m_characterCtrl->Clear();
    m_profile.Ask(member->roleId(), m_life([this](const Shared<OtherPlayerInfo>& profile) {
        m_characterCtrl->Show(Alone(NewPlayer::UIPlayerLook::Of(*profile)), m_life([this] { SetDown(*m_characterCtrl); }));
    }));
    ShowFace(true);
}

void UI_IdolMemberItem::ShowState()
{
    // The offline row and the ban show only for the player's own group.
    const bool isMine = m_wnd->isMineGroup();
    m_backOfflineRow->SetActive(isMine && !m_member->isOnline && m_member->roleId() != ClientPlayer::Singleton().RoleID());
    m_backLabelOfflineTime->SetText(FriendCommonDef::GetPlayerLeftTime(m_member->offlineTime));
    // IsBan fills in the seconds. 359,999 gets the text IdolBanTip, and 360,000 gets
    // IdolPlayoffBan.
    i32 seconds = 0;
    if (isMine && m_member->IsBan(seconds))
        m_backLabelBanTime->Show(Localization::Get(seconds < kLongBan ? "IdolBanTip" : "IdolPlayoffBan"),
            static_cast<float>(seconds), seconds < kLongBan, seconds < kLongBan);
    else
        m_backLabelBanTime->Hide();
}

void UI_IdolMemberItem::RefreshBtnsState(u32 leaderId)
{
    m_LeaderSign->SetActive(m_member->roleId() == leaderId);
    const bool isSelf = m_member->roleId() == ClientPlayer::Singleton().RoleID();
    // Only the leader gets the buttons to remove and to transfer, and only on the other members'
    // cards of the own group.
    const bool canLead = m_wnd->isMineGroup() && !isSelf && ClientIdol::Singleton().isLeader();
    const bool canAdd = PlayerActions::CanBefriend(m_member->roleId());
    m_backBtnChat->SetActive(!isSelf);
    m_backBtnCantChat->SetActive(isSelf);
    m_backBtnAdd->SetActive(canAdd);
    m_backBtnCantAdd->SetActive(!canAdd);
    m_backBtnRemove->SetActive(canLead);
    m_backBtnTransfer->SetActive(canLead);
    // The grid is laid out last, after it is settled which buttons are active.
    m_backBtnsCenterGrid->Reposition();
}

void UI_IdolMemberItem::ShowFace(bool isFront)
{
    m_isFront = isFront;
    m_front->SetActive(isFront);
    m_back->SetActive(!isFront);
}

void UI_IdolMemberItem::OnClickedCard()
{
    // exchange returns the old flag, so a tap during a turn does nothing and a second Turn cannot
    // start beside the first.
    if (!std::exchange(m_isReverse, true))
        m_life.Run(Turn());
}

Task<> UI_IdolMemberItem::Turn()
{
    constexpr float kStep = 10;
    // A card that shows its back turns the other way.
    const float side = m_isFront ? kStep : -kStep;
    // Takes 18 frames. The angle climbs from 10 to 90, where the card is edge-on, then the face is
    // swapped and the angle falls from 80 to 0. The steps are whole tens, which a float holds
    // exactly, so the test for 90 is met.
    for (float turned = 0; turned < 180; turned += kStep) {
        if (turned == 90)
            ShowFace(!m_isFront);
        const float angle = turned < 90 ? turned + kStep : 180 - turned - kStep; // The new face turns back into view.
        Object().SetLocalAngles({0, side / kStep * angle, 0});
        co_await NextFrame();
    }
    Object().SetLocalAngles(Vec3(0));
    // Taps count again from here.
    m_isReverse = false;
}

void UI_IdolMemberItem::OnClickedDetail()
{
    const u32 roleId = m_member->roleId();
    if (Friends::RefusedAsBlocked(roleId))
        return;
    if (roleId == ClientPlayer::Singleton().RoleID())
        UI_PersonalInfoNewWnd::Create(UIFlag::ui_idol_member);
    else
        UI_OtherPlayerInfoNewWnd::Create(UIFlag::ui_idol_member, roleId);
}

void UI_IdolMemberItem::OnClickedChat()
{
    // The checks run in order and stop at the first refusal, so the block is not looked at for a
    // member who is offline.
    if (Refused({{!m_member->isOnline, "Chat_Priv_NotOnLine"}}) || Friends::RefusedAsBlocked(m_member->roleId()))
        return;
    const ChatParam partner{m_member->roleId(), m_member->name(), 0, false, static_cast<Sex_Type>(m_member->sex())};
    UIManager::Open(UIFlag::ui_chat, {.data = partner, .previous = UIFlag::ui_world});
}

// ---- The window

void IdolMemberSearch::Show(u32 groupId, UIFlag preID)
{
    // Drops the listener of an earlier search, so that one answer cannot open the window twice.
    m_life.End();
    const auto show = [this, preID](bool isFound, const IdolGroupListInfo& info) {
        if (!Refused({{!isFound, "IdolMembersHidden"}}))
            UI_IdolMemberWnd::Create(MakeShared<ClientIdolGroupListInfo>(info), preID);
        // Stands last, because nothing captured can be used after it.
        m_life.End(); // It frees this closure.
    };
    // Listening starts before the request goes out, so the answer cannot come too early.
    Messenger::AddListener(ClientIdol::msg_idolSearchGroupFinish, m_life(show));
    ClientIdol::Singleton().SendMsgSearchGroup(groupId);
}

/* static */ void UI_IdolMemberWnd::Create(const Shared<ClientIdolBaseGroupInfo>& group, UIFlag preID)
{
    // The share goes in as the base type, which is the type that OnShowWnd asks for.
    UIManager::Open(UIFlag::ui_idol_member, {.data = group, .previous = preID});
}

void UI_IdolMemberWnd::InitWndOnAwake()
{
    m_btnBack->OnClick({this, &UI_IdolMemberWnd::Close});
    m_cards.Make(m_root->Object(), *m_memberPattern);
}

void UI_IdolMemberWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Data without a group leaves the one from the last time in place.
    if (const auto* group = wndData.Get<Shared<ClientIdolBaseGroupInfo>>())
        m_group = *group;
    if (!m_group) // The player has left the group meanwhile.
        return Close();
    if (isMineGroup())
        m_group = ClientIdol::Singleton().m_groupInfo; // It may have come from a list, which does not change.
    m_labelGroupName->SetText(PlainText(m_group->groupName));
    ShowCards();
}

void UI_IdolMemberWnd::RegisterMessage()
{
    using Idol = ClientIdol;
    Messenger::AddListener(Idol::msg_idolChangeLeaderFinish, m_shown([this](u32 code, u32) { OnChangeLeaderFinish(code); }));
    Messenger::AddListener(Idol::msg_idolRemoveMemberFinish, m_shown([this](u32 code, u32) { OnRemoveMemberFinish(code); }));
    Messenger::AddListener(Idol::msg_idolMemberOut, {m_shown, this, &UI_IdolMemberWnd::OnMemberOut});
    Messenger::AddListener(Idol::Notify_idolMemberChanged, {m_shown, this, &UI_IdolMemberWnd::ShowCards});
    Messenger::AddListener(Idol::Notify_idolRefreshCharacterCount, {m_shown, this, &UI_IdolMemberWnd::ShowCards});
    Messenger::AddListener(Idol::msg_idolNotifyChangeLeader, {m_shown, this, &UI_IdolMemberWnd::RefreshItemsBtnsState});
    Messenger::AddListener(ClientFriend::Str_OnListsChanged, {m_shown, this, &UI_IdolMemberWnd::RefreshItemsBtnsState});
    // A window with some other group stays open, unless it was reached from ui_idol_combination or
    // ui_idol_grouplist.
    Messenger::AddListener(Idol::msg_idolBeRemovedGroup, m_shown([this] {
        if (m_group == ClientIdol::Singleton().m_groupInfo || !m_group || PreUIID() == UIFlag::ui_idol_combination ||
            PreUIID() == UIFlag::ui_idol_grouplist)
            Close();
    }));
    Messenger::AddListener(Idol::msg_idolJoinApplyGroupFinish, m_shown([this] {
        if (PreUIID() == UIFlag::ui_idol_grouplist)
            Close();
    }));
}

bool UI_IdolMemberWnd::isMineGroup() const
{
    const ClientIdol& idol = ClientIdol::Singleton();
    // Compares numbers and not shares, so a copy from a list counts as the own group too.
    return idol.m_groupInfo && m_group && m_group->groupId == idol.mineGroupId();
}

/// The leader comes first.
void UI_IdolMemberWnd::ShowCards()
{
    IdolMembers members = m_group->GetMemberList();
    const auto leader = std::ranges::find_if(members, [](const auto& member) { return member->isLeader; });
    if (leader != members.end()) {
        m_leaderId = (*leader)->roleId();
        // Moves the leader to the front and keeps the others in order: A, B, L, C becomes L, A, B,
        // C. Without a leader in the list, the order and m_leaderId stay as they are.
        std::rotate(members.begin(), leader, leader + 1);
    }
    m_cards.Show(
        members.size(), [&](UI_IdolMemberItem& card, int place) { card.Init(members[static_cast<std::size_t>(place)], *this); });
    RefreshItemsBtnsState();
}

void UI_IdolMemberWnd::RefreshItemsBtnsState()
{
    // For the own group the leader comes from ClientIdol's record and overrides the one that
    // ShowCards found. The cards are not put in a new order here.
    if (isMineGroup())
        m_leaderId = ClientIdol::Singleton().m_groupInfo->leaderId;
    m_cards.Each([this](UI_IdolMemberItem& card, int) { card.RefreshBtnsState(m_leaderId); });
}

void UI_IdolMemberWnd::AskToRemove(const ClientIdolMemberInfo& member)
{
    // Only the number is captured, because the member may be gone before the question is answered.
    AskAbout("IdolRemoveMemberTip", member,
        m_shown([roleId = member.roleId()] { ClientIdol::Singleton().SendMsgRemoveMember(roleId); }));
}

void UI_IdolMemberWnd::AskToChangeLeader(const ClientIdolMemberInfo& member)
{
    AskAbout("IdolChangeLeaderTip", member,
        m_shown([roleId = member.roleId()] { ClientIdol::Singleton().SendMsgChangeLeader(roleId); }));
}

void UI_IdolMemberWnd::OnChangeLeaderFinish(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("IdolChangeLeaderSuccess", Tell::Tip);
    RefreshItemsBtnsState();
}

/// The card goes when the server's notice arrives.
void UI_IdolMemberWnd::OnRemoveMemberFinish(u32 code)
{
    if (code != 0)
        TellCode(code, Tell::Tip);
}

/// The member is still in the list, and her card goes when she has left that.
void UI_IdolMemberWnd::OnMemberOut(u32 roleId)
{
    if (!isMineGroup())
        return;
    // There is no message if the member is not in the list.
    if (const Shared<ClientIdolMemberInfo> member = ClientIdol::Singleton().m_groupInfo->Member(roleId))
        TellText(Format(Localization::Get("IdolMemberOut"), PlainText(member->name())), Tell::Tip);
}

} // namespace Modules::UI

/*
 * Shows the player's contacts under tabs in a list that unfolds beside the chat, and a panel of
 * actions for the contact that is tapped. A tab decides which list Contacts reads; ReadContacts
 * keeps a copy in m_contacts, and FillCell fills the cells from that copy. Tapping a cell opens
 * the panel, which asks for the contact's profile and passes it to the static PanelClick methods.
 * Listeners live in m_open from OnShow to OnHide, so a closed list doesn't react to changes.
 */
#include "client/social/chat/windows/UI_ChatExtend.h"

#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/FriendEvents.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_ChatExtendPanelCtrl)
COMPONENT(UI_ChatExtend)

namespace {

constexpr float kContactsSlideSeconds = 0.12f;
constexpr Vec3 kContactsFolded{0.6f, 1, 1};

} // namespace

void UI_ChatExtendPanelCtrl::OnShow(const FriendInfo& info)
{
    using Action = void (*)(const OtherPlayerInfo&);
    // All the actions have one signature, so a new button needs only a line here; the loop below
    // gives it the same closing and the same check for a profile.
    const std::pair<UIButton*, Action> actions[] = {
        {btn_Chat.Get(), UI_ChatExtend::PanelClickFriendChat},
        {btn_AddFriend.Get(), UI_ChatExtend::PanelClickAddFriend},
        {btn_Confess.Get(), UI_ChatExtend::PanelClickConfess},
        {btn_PlayerInfo.Get(), UI_ChatExtend::PanelClickShowPlayerInfo},
        {btn_SendPresent.Get(), UI_ChatExtend::PanelClickSendPresent},
        {btn_FindTa.Get(), UI_ChatExtend::PanelClickFindTa},
    };
    Object().SetActive(true);
    for (const auto& [button, action] : actions)
        button->OnClick(m_life([this, action] {
            // The panel closes at any button, but the action needs the profile. Until that has
            // arrived, a tap does no more than close the panel.
            Object().SetActive(false);
            if (m_OtherPlayerInfo)
                action(*m_OtherPlayerInfo);
        }));
    UIEventListener::Get(*boxCollider).m_onClick.Set(m_life([this] { Object().SetActive(false); }));
    // The ID is copied because this runs again later, whenever the friend lists change, when info
    // may no longer exist.
    const auto offerFriendship = [this, roleId = info.m_RoleID] {
        btn_AddFriend->Object().SetActive(PlayerActions::CanBefriend(roleId));
    };
    offerFriendship();
    // The panel is used again for one contact after another. Without this, the listener of the
    // previous contact would go on switching the button by the wrong ID.
    m_offer.End();
    Messenger::AddListener(ClientFriend::Str_OnListsChanged, m_offer(offerFriendship));
    m_contact->Show(info);
    lblID->SetText(Format("ID {0}", info.m_RoleID));
    // The old profile must go before the new one is asked for, or the buttons would act on the
    // previous contact in the meantime.
    m_OtherPlayerInfo = nullptr;
    m_profile.Ask(info.m_RoleID, m_life([this](const Shared<OtherPlayerInfo>& profile) { m_OtherPlayerInfo = profile; }));
}

/* static */ void UI_ChatExtend::PanelClickFriendChat(const OtherPlayerInfo& other)
{
    if (!Refused({{Friends::IsKnownOffline(other.RoleID()), "Chat_Priv_NotOnLine", Tell::Box}}))
        Messenger::Broadcast(ChatCommonDef::Str_OnShowPrivChatWnd, FriendInfo(other).AsPartner());
}

/* static */ void UI_ChatExtend::PanelClickAddFriend(const OtherPlayerInfo& other)
{
    ClientFriend::Singleton().FriendApply(other.RoleID(), other.RoleSex(), other.Name());
}

/* static */ void UI_ChatExtend::PanelClickShowPlayerInfo(const OtherPlayerInfo& other)
{
    PlayerActions::ShowProfile(other.RoleID(), UIFlag::ui_chat);
}

/* static */ void UI_ChatExtend::PanelClickConfess(const OtherPlayerInfo& other) { PlayerActions::Confess(other); }
/* static */ void UI_ChatExtend::PanelClickSendPresent(const OtherPlayerInfo& other) { PlayerActions::SendPresent(other); }
/* static */ void UI_ChatExtend::PanelClickFindTa([[maybe_unused]] const OtherPlayerInfo& other)
{
    UIMessageMgr::ShowSystemUnopenedMsgTip();
}

void UI_ChatExtend::Toggle()
{
    if (Object().ActiveSelf())
        HideUIAnim();
    else
        OnShow();
}

void UI_ChatExtend::HideUIAnim()
{
    // The end of the folding is bound to m_open. If the list is opened again before that, OnShow
    // ends m_open and the late OnHide can't close the new list.
    TweenScale::Begin(Object(), kContactsSlideSeconds, kContactsFolded).m_onFinished.Set({m_open, this, &UI_ChatExtend::OnHide});
}

void UI_ChatExtend::OnHide()
{
    m_open.End();
    Object().SetActive(false);
}

void UI_ChatExtend::OnShow()
{
    // Ends what is left of an earlier opening, so that no listener is added twice.
    m_open.End();
    Object().SetActive(true);
    if (!m_cells.IsMade())
        m_cells.Make(*m_contactGrid, Template::Of(*m_contactPattern), {this, &UI_ChatExtend::FillCell});
    btnClose->OnClick({this, &UI_ChatExtend::HideUIAnim});
    m_contactTabs->onChooseHandle.Set({this, &UI_ChatExtend::ShowCell});
    Messenger::AddListener(ClientFriend::Str_OnListsChanged, m_open([this] { m_cells.Update(ReadContacts()); }));
    Messenger::AddListener(MessengerEventDef::RefreshSocietyLoverList, {m_open, this, &UI_ChatExtend::ShowCell});
    Messenger::AddListener(ClientFriend::Str_OnFriendGetRecentlyDanceSuc, m_open([this](const FriendList& mates) {
        m_listRecentlyInfo = mates;
        ShowCell();
    }));
    // Forgets the dance partners of the last opening, so the Dancin tab asks for them once more
    // when it is next read.
    m_listRecentlyInfo.reset();
    extendPanelCtrl->Object().SetActive(false);
    // The tab is set before ShowCell because Contacts reads the selected index. The listeners
    // above already stand when the data is requested.
    m_contactTabs->SetSelectedIndex(static_cast<int>(ChatExtendTag::Friend));
    ClientFriend::Singleton().GetLoveFriendInfo();
    ShowCell();
    Object().SetLocalScale(kContactsFolded);
    TweenScale::Begin(Object(), kContactsSlideSeconds, Vec3(1));
}

FriendList UI_ChatExtend::Contacts()
{
    using enum ChatExtendTag;
    ClientFriend& friends = ClientFriend::Singleton();
    switch (const auto tag = static_cast<ChatExtendTag>(m_contactTabs->SelectedIndex())) {
    case Lover:
    case Family:
        // Two tabs share one record: a married player finds the partner under Family and an
        // unmarried one under Lover, while the other tab stays empty.
        return friends.LoverFriend && Relation::IsMarried() == (tag == Family) ? FriendList{friends.LoverFriend} : FriendList();
    case Friend: return friends.ListFriend();
    case Group: return friends.GetDanceGroupFriendInfo();
    case Dancin:
        if (!m_listRecentlyInfo) {
            // The empty list marks the request as sent. If another list changes while the answer
            // is on its way, Contacts runs again but finds this list and doesn't ask twice. The
            // answer replaces it and shows the cells anew.
            m_listRecentlyInfo.emplace();
            friends.GetRecentlyDance();
        }
        return *m_listRecentlyInfo;
    default: return {};
    }
}

std::size_t UI_ChatExtend::ReadContacts()
{
    // The copy must be renewed before the count goes to the cells, because FillCell looks up their
    // items in it.
    m_contacts = Contacts();
    m_noContacts->SetActive(m_contacts.empty());
    return m_contacts.size();
}

void UI_ChatExtend::ShowCell() { m_cells.Show(ReadContacts()); }

void UI_ChatExtend::FillCell(FriendCell& cell, int item)
{
    const Shared<FriendInfo> info = m_contacts.at(static_cast<std::size_t>(item));
    cell.Show(*info);
    // The tap holds the record itself rather than its position, so it opens the contact that the
    // cell shows even after m_contacts has been replaced.
    cell.OnTap(m_life([this, info] { CellClickOpenExtendPanel(*info); }));
}

void UI_ChatExtend::CellClickOpenExtendPanel(const FriendInfo& info)
{
    const u32 self = ClientPlayer::Singleton().RoleID();
    // Nothing opens during a dance, while the player's own role is in a blessing, or for the
    // player's own entry.
    if (!AppInterface::GetDanceModule().DanceLogic() && !GroupBlessing::Singleton().CheckIsBlessingByRoleId(self) &&
        info.m_RoleID != self)
        extendPanelCtrl->OnShow(info);
}

} // namespace Modules::UI

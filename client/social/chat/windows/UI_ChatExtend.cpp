#include "client/social/chat/windows/UI_ChatExtend.h"

#include "client/core/AppInterface.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/player/record/OtherPlayerInfo.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_ChatExtendPanelCtrl)
COMPONENT(UI_ChatExtend)

void UI_ChatExtendPanelCtrl::OnShow(const FriendInfo& info)
{
    using Action = void (*)(const OtherPlayerInfo&);
    const std::pair<UIButton*, Action> actions[] = {
        {btn_Chat.Get(),
         [](const OtherPlayerInfo& other) {
             if (!Refused({{ClientFriend::Singleton().IsKnownOffline(other.RoleID()), "Chat_Priv_NotOnLine", Tell::Box}}))
                 Messenger::Broadcast(ChatCommonDef::Str_OnShowPrivChatWnd, FriendInfo(other).AsPartner());
         }},
        {btn_AddFriend.Get(),
         [](const OtherPlayerInfo& other) {
             ClientFriend::Singleton().FriendApply(other.RoleID(), other.RoleSex(), other.Name());
         }},
        {btn_Confess.Get(), PlayerActions::Confess},
        {btn_PlayerInfo.Get(), [](const OtherPlayerInfo& other) { PlayerActions::ShowProfile(other.RoleID(), UIFlag::ui_chat); }},
        {btn_SendPresent.Get(), PlayerActions::SendPresent},
        {btn_FindTa.Get(), [](const OtherPlayerInfo&) { UIMessageMgr::ShowSystemUnopenedMsgTip(); }},
    };
    Object().SetActive(true);
    for (const auto& [button, action] : actions)
        button->OnClick({m_life, [this, action] {
                             Object().SetActive(false);
                             if (m_OtherPlayerInfo)
                                 action(*m_OtherPlayerInfo);
                         }});
    UIEventListener::Get(*boxCollider).m_onClick.Set({m_life, [this] { Object().SetActive(false); }});
    m_contact->Show(info);
    lblID->SetText(Format("ID {0}", info.m_RoleID));
    m_OtherPlayerInfo = nullptr;
    m_profile.Ask(info.m_RoleID, {m_life, [this](const Shared<OtherPlayerInfo>& profile) { m_OtherPlayerInfo = profile; }});
}

void UI_ChatExtend::Toggle()
{
    m_open.End();
    Object().SetActive(!Object().ActiveSelf());
    if (!Object().ActiveSelf())
        return;
    if (!m_cells.IsMade())
        m_cells.Make(*m_contactGrid, *m_contactPattern);
    btnClose->OnClick({this, &UI_ChatExtend::Toggle});
    m_contactTabs->onChooseHandle.Set({this, &UI_ChatExtend::ShowCell});
    Messenger::AddListener(ClientFriend::Str_OnFriendAcceptApplySuc, {m_open, this, &UI_ChatExtend::ShowCell});
    Messenger::AddListener(MessengerEventDef::RefreshSocietyLoverList, {m_open, this, &UI_ChatExtend::ShowCell});
    Messenger::AddListener(ClientFriend::Str_OnFriendGetRecentlyDanceSuc, {m_open, [this](const FriendList& mates) {
                                                                               listRecentlyInfo = mates;
                                                                               ShowCell();
                                                                           }});
    listRecentlyInfo.reset();
    extendPanelCtrl->Object().SetActive(false);
    m_contactTabs->SetSelectedIndex(static_cast<int>(ChatExtendTag::Friend));
    ClientFriend::Singleton().GetLoveFriendInfo();
    ShowCell();
    Object().SetLocalScale({0.6f, 1, 1});
    TweenScale::Begin(Object(), 0.12f, Vec3(1));
}

FriendList UI_ChatExtend::Contacts()
{
    using enum ChatExtendTag;
    ClientFriend& friends = ClientFriend::Singleton();
    switch (const auto tag = static_cast<ChatExtendTag>(m_contactTabs->SelectedIndex())) {
    case Lover:
    case Family:
        return friends.LoverFriend && ClientCouple::Singleton().IsMarried() == (tag == Family) ? FriendList{friends.LoverFriend}
                                                                                               : FriendList();
    case Friend: return friends.ListFriend();
    case Group: return friends.GetDanceGroupFriendInfo();
    case Dancin:
        if (!listRecentlyInfo) {
            listRecentlyInfo.emplace();
            friends.GetRecentlyDance();
        }
        return *listRecentlyInfo;
    default: return {};
    }
}

void UI_ChatExtend::ShowCell()
{
    const FriendList contacts = Contacts();
    m_noContacts->SetActive(contacts.empty());
    m_cells.Show(contacts.size(), [&](FriendCell& cell, int i) {
        cell.Show(*contacts[i]);
        cell.OnTap({m_life, [this, info = contacts[i]] {
                        if (!AppInterface::GetDanceModule().danceLogic())
                            extendPanelCtrl->OnShow(*info);
                    }});
    });
}

} // namespace Modules::UI

#pragma once
#include "client/social/friends/FriendCell.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The card of one contact, with what the player can do with them.
class UI_ChatExtendPanelCtrl : public Component {
    WIDGET(FriendCell, m_contact);
    WIDGET(UILabel, lblID);
    WIDGET(SceneObject, boxCollider);
    WIDGET(UIButton, btn_Chat);
    WIDGET(UIButton, btn_AddFriend);
    WIDGET(UIButton, btn_Confess);
    WIDGET(UIButton, btn_PlayerInfo);
    WIDGET(UIButton, btn_SendPresent);
    WIDGET(UIButton, btn_FindTa);

public:
    void OnShow(const FriendInfo& info);

private:
    ProfileRequest m_profile;
    Shared<OtherPlayerInfo> m_OtherPlayerInfo; // It is null until the profile has come.
    Lifetime m_offer; // Of a friendship with this contact. It goes on while another window covers the card.
};

/// The chat window's panel of contacts.
class UI_ChatExtend : public Component {
    WIDGET(UI_TagManager, m_contactTabs);
    WIDGET(UIWrapContentHelper, m_contactGrid);
    WIDGET(SceneObject, m_contactPattern);
    WIDGET(SceneObject, m_noContacts);
    WIDGET(UIButton, btnClose);
    WIDGET(UI_ChatExtendPanelCtrl, extendPanelCtrl);

public:
    CLASS_ENUM(ChatExtendTag, int, Lover, Friend, Group, Family, Attention, Dancin)

    void Toggle();
    void OnShow();
    void HideUIAnim();
    void OnHide();

    static void PanelClickFriendChat(const OtherPlayerInfo& other);
    static void PanelClickAddFriend(const OtherPlayerInfo& other);
    static void PanelClickConfess(const OtherPlayerInfo& other);
    static void PanelClickShowPlayerInfo(const OtherPlayerInfo& other);
    static void PanelClickSendPresent(const OtherPlayerInfo& other);
    static void PanelClickFindTa(const OtherPlayerInfo& other);

private:
    void CellClickOpenExtendPanel(const FriendInfo& info);
    void ShowCell();
    std::size_t ReadContacts(); // It returns how many there are.
    FriendList Contacts();
    void FillCell(FriendCell& cell, int item);

    RowList<FriendCell> m_cells;
    FriendList m_contacts;
    std::optional<FriendList> m_listRecentlyInfo; // It is asked for once in each opening.
    Lifetime m_open;
};

} // namespace Modules::UI

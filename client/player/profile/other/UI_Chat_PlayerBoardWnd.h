#pragma once
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

/// The card that comes up when the player taps somebody's name or head. It opens with the role id.
class UI_Chat_PlayerBoardWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_Root);
    WIDGET(SceneObject, m_SelfRoot);
    WIDGET(SceneObject, m_OtherRoot);
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UILabel, m_LabelLevel);
    WIDGET(UILabel, m_LabelID);
    WIDGET(UILabel, m_LabelPos);
    WIDGET(UILabel, m_PlayerStateLbl);
    WIDGET(SceneObject, m_BtnSelfInfo);
    WIDGET(SceneObject, m_BtnOtherInfo);
    WIDGET(SceneObject, m_BtnSendChat);
    WIDGET(SceneObject, m_BtnInviteGroup);
    WIDGET(SceneObject, m_BtnAddFriend);
    WIDGET(SceneObject, m_BtnFindPos);
    WIDGET(SceneObject, m_BtnAddBlack);
    WIDGET(SceneObject, m_BtnClose);

public:
    /// The previous window decides where the buttons lead.
    static void CreateUI(u32 roleID, UIFlag preUI);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void OfferFriendship();
    void OnProfile(const Shared<OtherPlayerInfo>& profile);
    void Fill(const Person& person, bool isSingle);
    bool RefusedAsBlocked() const;
    void OpenOtherProfile();
    void OpenOwnProfile(std::optional<UI_PersonalInfoNewWnd::Content> content);
    void SendChat();
    void AddFriend();
    void FindPos();
    void AddBlack();

    u32 m_PlayerRoleID = 0;
    Shared<OtherPlayerInfo> m_OtherPlayerInfo; // It is null on the own card.
    ProfileRequest m_request;
};

} // namespace Modules::UI

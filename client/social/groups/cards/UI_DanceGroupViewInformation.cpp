/*
 * Shows one member of the own group and offers what the player may do with them. OnShowWnd copies
 * the member out of the window data and decides which buttons appear, by whether it is the player
 * and by the player's rights. The buttons then open other windows or send a request. The answers
 * to a kick and to a change of post arrive as events while the window is shown, and they close it.
 */
#include "client/player/profile/UI_PersonalInfoNewWnd.h"
#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/management/MemberCells.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

/// A member of the own group, with what the player can do with them. It opens with a RedefineDanceGroupMember.
class UI_DanceGroupViewInformation : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, detailInfoBtn);
    WIDGET(UIButton, chatBtn);
    WIDGET(UIButton, addFriendBtn);
    WIDGET(UIButton, changePostBtn);
    WIDGET(UIButton, kickOutBtn);
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, m_postLabel);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ClickDetailInfoBtn();
    void ClickKickOutBtn();
    void KickOutRes(const GameMsg_S2C_DanceGroup_KickMemberRes& msg);

    // The click handlers are bound once in InitWndOnAwake but read this copy when they run, so
    // they act on the member shown last.
    RedefineDanceGroupMember m_memberData;
};
WINDOW(UI_DanceGroupViewInformation, ui_view_information, ui_dance_regiment)

void UI_DanceGroupViewInformation::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_DanceGroupViewInformation::Close});
    detailInfoBtn->OnClick({this, &UI_DanceGroupViewInformation::ClickDetailInfoBtn});
    kickOutBtn->OnClick({this, &UI_DanceGroupViewInformation::ClickKickOutBtn});
    // The window closes only when ChatWithMember returns true; otherwise the card stays open.
    chatBtn->OnClick(m_life([this] {
        if (ChatWithMember(m_memberData.memberInfo, UIFlag::ui_dance_base))
            Close();
    }));
    addFriendBtn->OnClick(m_life([this] {
        const DanceGroupMember& member = m_memberData.memberInfo;
        PlayerActions::FriendApply(member.m_nRoleID, static_cast<Sex_Type>(member.m_nSex), member.m_strName);
    }));
    // Opening the post window leaves this one open. It closes later, when the answer to the change
    // arrives with code 0.
    changePostBtn->OnClick(m_life([this] { UIManager::Open(UIFlag::ui_transfor_post, {.data = m_memberData}); }));
}

void UI_DanceGroupViewInformation::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // When the data holds no member, the one shown before stays.
    if (const auto* member = wndData.Get<RedefineDanceGroupMember>())
        m_memberData = *member;
    const DanceGroupMember& member = m_memberData.memberInfo;
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const bool isOther = member.m_nRoleID != ClientPlayer::Singleton().RoleID();
    m_person->Show(member);
    m_postLabel->SetText(PlainText(TitleOf(member).m_strName));
    chatBtn->Object().SetActive(isOther);
    addFriendBtn->Object().SetActive(isOther);
    // Both conditions must hold. A player who may kick but not assign posts sees only the kick
    // button of these two on another's card, and neither on the own card.
    changePostBtn->Object().SetActive(isOther && group.SelfHasRight(ePosJurisdiction::AssignTitle));
    kickOutBtn->Object().SetActive(isOther && group.SelfHasRight(ePosJurisdiction::KickMember));
}

void UI_DanceGroupViewInformation::RegisterMessage()
{
    Messenger::AddListener(
        MessengerEventDef::DanceGroupKickMemberRes, {m_shown, this, &UI_DanceGroupViewInformation::KickOutRes});
    // m_postLabel is filled only in OnShowWnd, so after a successful change it would go on showing
    // the old post. A failed change leaves the window as it is.
    Messenger::AddListener(
        MessengerEventDef::DanceGroupAssignTitleRes, m_shown([this](const GameMsg_S2C_DanceGroup_AssignTitleRes& reply) {
            if (reply.m_nMsgCode == 0)
                Close(); // Its post has changed.
        }));
}

// The own id is tested first and leads to the own profile. For a blocked player the method returns
// before Close, so the card stays; in the other two cases the profile replaces it.
void UI_DanceGroupViewInformation::ClickDetailInfoBtn()
{
    const u32 roleId = m_memberData.memberInfo.m_nRoleID;
    if (roleId == ClientPlayer::Singleton().RoleID())
        UI_PersonalInfoNewWnd::Create(UIFlag::none);
    else if (Friends::RefusedAsBlocked(roleId))
        return;
    else
        UI_OtherPlayerInfoNewWnd::Create(UIFlag::none, roleId);
    Close();
}

void UI_DanceGroupViewInformation::ClickKickOutBtn()
{
    const DanceGroupMember& member = m_memberData.memberInfo;
    // The button was shown by the rights at the time of opening, so the right is asked for again
    // at the click.
    if (Refused({{!ClientDanceRegiment::Singleton().SelfHasRight(ePosJurisdiction::KickMember), "DanceGroup_NotEnoghtRight"}}))
        return;
    // The id is captured by value, so the confirmed kick hits the member named in the question
    // even if m_memberData has changed meanwhile.
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get("DanceGroup_IsKickOutMember"), PlainText(member.m_strName)),
        m_life([id = member.m_nRoleID] { ClientDanceRegiment::Singleton().SendMsgDanceGroupKickMember(id); }));
}

void UI_DanceGroupViewInformation::KickOutRes(const GameMsg_S2C_DanceGroup_KickMemberRes& msg)
{
    // There is no return here: a failure is told and then the window closes just as after a
    // success.
    if (msg.m_nMsgCode != 0)
        TellCode(msg.m_nMsgCode, Tell::Tip);
    Close();
}

} // namespace Modules::UI

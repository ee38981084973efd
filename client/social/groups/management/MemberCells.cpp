/*
 * Fills the rows of the lists of online members, all members, applicants and events. Each InitInfo
 * writes one record into the row's widgets and, where the row can be clicked, binds the clicks.
 * Whatever a click needs later stays with the row, as a copied member, an applicant's id or a
 * value captured by the handler. Both kinds of member row get their title through TitleOf.
 */
#include "client/social/groups/management/MemberCells.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"
#include "client/role/others/ChatParam.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/friends/FriendCommonDef.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(Ctrl_OnLineMemeber)
COMPONENT(Cell_DGMember)
COMPONENT(Cell_DRApplyListCtrl)
COMPONENT(UI_EventItemCtrl)

DanceGroupTitle TitleOf(const DanceGroupMember& member)
{
    ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    if (const Shared<DanceGroupTitle> title = group.GetTitleInfoById(member.m_nTitleId))
        return *title;
    group.RefreshTitleList(); // The merged list has the fixed positions.
    const Shared<DanceGroupTitle> position = group.GetTitleInfoFromAllDanceGroupById(member.m_nTitleId);
    // An id found in neither list gives a default title, so callers get a value in every case and
    // need no null check.
    return position ? *position : DanceGroupTitle();
}

bool ChatWithMember(const DanceGroupMember& member, UIFlag from)
{
    if (Friends::RefusedAsBlocked(member.m_nRoleID))
        return false;
    // The calling window is passed both as the one to hide and as the previous one, so the flag
    // has to name the window in which the click happened.
    UIManager::Open(UIFlag::ui_chat, {.data = ChatParam{member.m_nRoleID, member.m_strName, member.m_nVipLev, member.m_bHideVIP,
                                          static_cast<Sex_Type>(member.m_nSex)},
                                         .hides = from,
                                         .previous = from});
    return true;
}

void Ctrl_OnLineMemeber::InitInfo(const DanceGroupMember& member)
{
    // Copied, because the button handlers run later, when the list entry behind the reference may
    // have been replaced.
    m_currData = member;
    m_person->Show(member);
    postNameLbl->SetText(PlainText(TitleOf(member).m_strName));
    buildValLbl->SetText(std::to_string(member.m_nTotalBuild));
    chatBtn->Object().SetActive(member.m_nRoleID != ClientPlayer::Singleton().RoleID());
    addFriendBtn->Object().SetActive(PlayerActions::CanBefriend(member.m_nRoleID));
    addFriendBtn->OnClick({this, &Ctrl_OnLineMemeber::ClickAddFriendBtn});
    chatBtn->OnClick({this, &Ctrl_OnLineMemeber::ClickChatBtn});
}

void Ctrl_OnLineMemeber::ClickAddFriendBtn()
{
    PlayerActions::FriendApply(m_currData.m_nRoleID, static_cast<Sex_Type>(m_currData.m_nSex), m_currData.m_strName);
}

void Ctrl_OnLineMemeber::ClickChatBtn() { ChatWithMember(m_currData, UIFlag::ui_dance_base); }

void Cell_DGMember::InitInfo(const DanceGroupMember& member)
{
    m_person->Show(member);
    // Looked up once for both the name and the icon, as a lookup may have to refresh the title
    // list.
    const DanceGroupTitle title = TitleOf(member);
    titleLbl->SetText(PlainText(title.m_strName));
    iconSpr->SetSprite(Format(ClientDanceRegiment::titleIconPath, title.m_nIcon));
    weekConLbl->SetText(std::to_string(member.m_nBuild));
    totalConLbl->SetText(std::to_string(member.m_nTotalBuild));
    const DateTime joined = CommonFunc::ConvertIntDateTime(member.m_nInTime);
    enterDgTimeLbl->SetText(Format("{0}/{1}/{2}", joined.Year(), joined.Month(), joined.Day()));
    // The offline time is read only for a member who is offline.
    offLineTimeLbl->SetText(member.m_bOnline ? Localization::Get("DanceGroup_OnlineFlag")
                                             : FriendCommonDef::GetPlayerLeftTime(member.m_nOfflineTime));
    // The handler holds its own copy of the member, made when the row was filled. The card
    // therefore opens with that state, even if the list has changed since.
    OnClick(Object(), m_life([entry = RedefineDanceGroupMember{ClientDanceRegiment::Singleton().SelfDGName(), false, member}] {
        UIManager::Open(UIFlag::ui_view_information, {.data = entry});
    }));
}

void Cell_DRApplyListCtrl::InitInfo(const DanceGroupApplyInfo& info)
{
    // The handlers below read the id when they are clicked, so a row that has been refilled
    // answers for the applicant it shows now.
    m_applicant = info.danceGroupApply.m_nRoleID;
    m_person->Show(info.danceGroupApply);
    timeLbl->SetText(ToText(CommonFunc::ConvertIntDateTime(info.danceGroupApply.m_nTime)));
    stateLbl->SetKey(info.m_bOnline ? "DanceGroup_OnlineFlag" : "DanceGroup_UnOnlineFlag");
    okBtn->OnClick(m_life([this] { Reply(true); }));
    xBtn->OnClick(m_life([this] { Reply(false); }));
    OnClick(m_person->Object(), m_life([this] { UI_Chat_PlayerBoardWnd::CreateUI(m_applicant, UIFlag::ui_dance_base); }));
}

void Cell_DRApplyListCtrl::Reply(bool isAllowed)
{
    // The right is checked at the click, as it can be withdrawn while the list is open. The row
    // does not change here: the window shows the list again when a successful reply arrives.
    ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    if (!Refused({{!group.SelfHasRight(ePosJurisdiction::ReplyApply), "DanceGroup_NoRightReplay"}}))
        GroupApplications::Singleton().SendMsgDanceGroupReplyApply(m_applicant, isAllowed);
}

void UI_EventItemCtrl::InitInfo(const DanceGroupRecord& record)
{
    timeLbl->SetText(ToText(CommonFunc::ConvertIntDateTime(record.m_nTime)));
    eventContentLbl->SetText(CommonFunc::ParsingMsgCode(record.m_strContent, true));
}

} // namespace Modules::UI

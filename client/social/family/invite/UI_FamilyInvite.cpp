/*
 * Lists players who can be asked into the family or, in the lovers' mode, singles to whom the
 * player can confess. The mode comes with the window data and decides the title, the request, the
 * button text and what a choice does. Replies from the suggestions, the singles and the search all
 * end in ShowList, which fills the rows from m_inviteList. The suggestions are also kept in
 * m_originList, so that a reset can bring them back without a new request.
 */
#include "client/social/family/invite/UI_FamilyInvite.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/net/requests/social/FamilyRequests.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/protocol/social/FamilyMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/family/ClientFamily.h"
#include "client/social/friends/ClientFriend.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_FamilyInvite)
WINDOW(UI_FamilyInvite, ui_family_invite, ui_personal_info_new)

namespace {

// A template, since the server's lists may differ in their element type. Info needs m_nRoleID and
// must convert to BasePlayerInfo. Blacklisted players and present relatives are left out, and the
// order is kept.
template <class Info>
std::vector<BasePlayerInfo> Invitable(const std::vector<Info>& players)
{
    std::vector<BasePlayerInfo> candidates;
    for (const Info& player : players)
        if (!Friends::IsInBlackList(player.m_nRoleID) && !ClientFamily::Singleton().IsFamilyMember(player.m_nRoleID))
            candidates.push_back(player);
    return candidates;
}

} // namespace

void UI_Cell_FamilyInvite::Show(const BasePlayerInfo& candidate, UI_FamilyInvite& wnd)
{
    m_person->Show(candidate);
    lblStar->SetText(GameHelper::GetConstellationName(static_cast<GameHelper::Constellation>(candidate.m_nConstellation)));
    lblPos->SetText(PlainText(Localization::Get(candidate.m_strCity)));
    lblInvite->SetKey(wnd.IsForLovers() ? "表白" : "邀请");
    // The handler copies the candidate, because the reference points into the window's list, which
    // ShowList replaces.
    OnClick(*btnInvite, m_life([&wnd, candidate] { wnd.InvitePlayer(candidate); }));
}

/* static */ void UI_FamilyInvite::CreateWnd(bool isLovers) { UIManager::Open(UIFlag::ui_family_invite, {.data = isLovers}); }

void UI_FamilyInvite::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    // Rows read m_inviteList by index while they are filled, so the list must be in place before
    // m_cells.Show is called with its size.
    const auto fill = [this](UI_Cell_FamilyInvite& cell, int item) {
        cell.Show(m_inviteList.at(static_cast<std::size_t>(item)), *this);
    };
    m_cells.Make(*cellContent, Template::Of(*m_rowPattern), m_life(fill));
    // The visible button names the current mode, and a click switches to the other one. That is
    // why btnID selects the search by name and btnName the search by ID.
    OnClick(*btnID, m_life([this] { SetFindType(eFindFriendType::eFindFriendType_RoleName); }));
    OnClick(*btnName, m_life([this] { SetFindType(eFindFriendType::eFindFriendType_RoleID); }));
    OnClick(*btnSearch, {this, &UI_FamilyInvite::Search});
    inputSearch->m_onSubmit.Set({this, &UI_FamilyInvite::Search});
    OnClick(*btnReset, m_life([this] {
        inputSearch->SetValue("");
        // ShowList takes its list by value, so m_originList is copied here and survives for the
        // next reset.
        ShowList(m_originList);
    }));
}

void UI_FamilyInvite::RegisterMessage()
{
    Messenger::AddListener(ClientFamily::strFamilyInviteRes, m_shown([](u32) { TellKey("家属邀请发送成功", Tell::Tip); }));
    Messenger::AddListener(ClientFriend::Str_OnFriendFindPlayerRes, {m_shown, this, &UI_FamilyInvite::OnFindPlayer});
}

void UI_FamilyInvite::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // Without a bool in the window data, the window invites relatives. The flag is set before any
    // request, since the rows and InvitePlayer read it later.
    m_isLovers = wndData.Get<bool>() && *wndData.Get<bool>();
    noFindTips->SetActive(false);
    searchRoot->SetActive(!m_isLovers);
    lblTitle->SetKey(m_isLovers ? "向TA表白" : "家属邀请");
    // Setting the same mode again keeps the player's last choice but empties the input and puts
    // the buttons in line with it.
    SetFindType(m_findType);
    if (m_isLovers)
        return AppInterface::Requests<CoupleRequests>().SendMsg_Couple_RequestSingleList(
            Masked(this, &UI_FamilyInvite::OnSingles));
    AppInterface::Requests<FamilyRequests>().SendMsgGetFamilyMemberSuggestionList(Ask(
        m_life, [this](const GameMsg_S2C_GetFamilyMemberSuggestionListRes& reply) { OnSuggestions(reply.m_listMemberInfo); },
        Tell::Box));
}

void UI_FamilyInvite::OnSingles(const GameMSG_S2C_RequestSingleListResult& reply)
{
    // Success is an empty error text here, not a code of 0 as in the search reply.
    if (!reply.m_strError.empty())
        return TellResult(reply.m_strError, Tell::Tip);
    ShowList(Invitable(reply.m_listSingles));
}

void UI_FamilyInvite::OnSuggestions(const std::vector<BasePlayerInfo>& suggested)
{
    m_originList = Invitable(suggested);
    ShowList(m_originList);
}

void UI_FamilyInvite::ShowList(std::vector<BasePlayerInfo> candidates)
{
    m_inviteList = std::move(candidates);
    noFindTips->SetActive(m_inviteList.empty());
    m_cells.Show(m_inviteList.size());
}

// A confession opens its own window at once, with this one hidden and named as the previous one. A
// family invitation is sent only after the player confirms it. The ID is copied for that later
// answer.
void UI_FamilyInvite::InvitePlayer(const BasePlayerInfo& candidate)
{
    const u32 roleID = candidate.m_nRoleID;
    if (m_isLovers) {
        UIManager::Open(
            UIFlag::ui_express_love, {.data = roleID, .hides = UIFlag::ui_family_invite, .previous = UIFlag::ui_family_invite});
        return;
    }
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get("向{0}发送家属邀请吗？"), PlainText(candidate.m_strName)),
        m_shown([roleID] { ClientFamily::Singleton().SendMsgFamilyInvite(roleID); }));
}

// ---- The search

void UI_FamilyInvite::SetFindType(eFindFriendType type)
{
    // Exactly one of the two buttons is active. The old text is cleared because a name would not
    // fit an input for numbers.
    const bool isByID = type == eFindFriendType::eFindFriendType_RoleID;
    m_findType = type;
    btnID->SetActive(isByID);
    btnName->SetActive(!isByID);
    inputSearch->SetValue("");
    inputSearch->m_kind = isByID ? InputKind::Number : InputKind::Standard;
}

void UI_FamilyInvite::Search()
{
    constexpr double kPause = 5;
    if (Refused({{Clock::SinceStart() < m_nextSearch, "RefreshTooOften"}}))
        return;
    // The pause starts before the text is checked, so a rejected text also costs it. A search at
    // second 20 blocks the next one until second 25.
    m_nextSearch = Clock::SinceStart() + kPause;
    const RoleInfoData& self = *ClientPlayer::Singleton().m_RoleInfo;
    const std::string text = inputSearch->Value();
    const bool isByName = m_findType == eFindFriendType::eFindFriendType_RoleName;
    // In a search by name the ID stays 0, even if the name consists of digits. The blacklist check
    // below then has no real ID to work with, so OnFindPlayer filters the results.
    const u32 roleID = isByName ? 0 : ParseOrZero<u32>(text);
    if (Refused({{text.empty(), "Friend_FindTextEmpty", Tell::Box},
            {isByName ? text == self.RoleName() : roleID == self.RoleID(), "Friend_FindNotOneSelf", Tell::Box}}) ||
        Friends::RefusedAsBlocked(roleID))
        return;
    GameMsg_C2S_FindPlayer msg;
    msg.m_FindPlayerCondition = {m_findType, roleID, text};
    ClientFriend::Singleton().FriendFindPlayer(msg);
}

void UI_FamilyInvite::OnFindPlayer(const GameMsg_S2C_FindPlayerRes& reply)
{
    if (reply.m_nMsgCode != 0)
        return TellCode(reply.m_nMsgCode, Tell::Box);
    // The reply is const, so its list is copied before blacklisted players are removed.
    // m_originList is not touched, and a reset still returns to the suggestions.
    std::vector<BasePlayerInfo> found = reply.m_listFindPlayer;
    std::erase_if(found, [](const BasePlayerInfo& one) { return Friends::IsInBlackList(one.m_nRoleID); });
    ShowList(std::move(found));
}

} // namespace Modules::UI

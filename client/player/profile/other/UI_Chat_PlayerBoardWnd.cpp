/*
 * Drives the small card for one player: CreateUI opens it with a role id, OnShowWnd chooses
 * between the own card and somebody else's, and Fill writes the texts. The own card is filled at
 * once from local data. For another player a profile is requested, and the root stays hidden until
 * OnProfile brings it. The buttons work on m_PlayerRoleID and m_OtherPlayerInfo, while PreUIID,
 * the window that the card was opened from, decides where the profile and chat buttons lead.
 */
#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"

#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/role/others/ChatParam.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/room/directors/RoomTrace.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_Chat_PlayerBoardWnd, ui_chat_player_board, ui_world)

namespace {

/// Returns whether the board's buttons lead anywhere from this window.
bool IsBoardHost(UIFlag previous)
{
    using enum UIFlag;
    // From a window outside this list the profile and chat buttons do nothing. The friend, trace
    // and blacklist buttons do not look at it.
    constexpr UIFlag kHosts[] = {ui_chat, ui_world, ui_rank, ui_dance_base, ui_idol_combination, ui_receive_love_letter};
    return std::ranges::count(kHosts, previous) != 0;
}

} // namespace

/* static */ void UI_Chat_PlayerBoardWnd::CreateUI(u32 roleID, UIFlag preUI)
{
    if (roleID != 0)
        UIManager::Open(UIFlag::ui_chat_player_board, {.data = roleID, .previous = preUI});
}

void UI_Chat_PlayerBoardWnd::InitWndOnAwake()
{
    OnClick(*m_BtnClose, {this, &UI_Chat_PlayerBoardWnd::Close});
    OnClick(*m_BtnSelfInfo, m_life([this] { OpenOwnProfile({}); }));
    OnClick(*m_BtnOtherInfo, {this, &UI_Chat_PlayerBoardWnd::OpenOtherProfile});
    OnClick(*m_BtnSendChat, {this, &UI_Chat_PlayerBoardWnd::SendChat});
    OnClick(*m_BtnInviteGroup, [] { UIMessageMgr::ShowSystemUnopenedMsgTip(); });
    OnClick(*m_BtnAddFriend, {this, &UI_Chat_PlayerBoardWnd::AddFriend});
    OnClick(*m_BtnFindPos, {this, &UI_Chat_PlayerBoardWnd::FindPos});
    OnClick(*m_BtnAddBlack, {this, &UI_Chat_PlayerBoardWnd::AddBlack});
}

void UI_Chat_PlayerBoardWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const ClientPlayer& player = ClientPlayer::Singleton();
    m_PlayerRoleID = wndData.Number<u32>().value_or(0);
    const bool isSelf = m_PlayerRoleID == player.RoleID();
    // The card is hidden until Fill shows it again, so that no texts of an earlier player are seen
    // while the request is under way.
    m_Root->SetActive(false);
    m_SelfRoot->SetActive(isSelf);
    m_OtherRoot->SetActive(!isSelf);
    m_LabelPos->Object().SetActive(!isSelf);
    // This reads m_PlayerRoleID, so it has to come after the id has been set above.
    OfferFriendship();
    m_BtnFindPos->SetActive(FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Trace));
    if (!isSelf) {
        using W = UI_Chat_PlayerBoardWnd;
        // A false return means that no answer is to be waited for, so the card closes at once
        // instead of staying open with a hidden root.
        if (!m_request.Ask(m_PlayerRoleID, {this, &W::OnProfile}, {m_shown, this, &W::Close}))
            Close();
        return;
    }
    Person self = Person::Self();
    // The VIP level comes from the player's role record and replaces whatever Person::Self has put
    // there.
    self.m_vipLevel = player.RoleInfo()->VipLevel();
    Fill(self, Relation::Single());
}

void UI_Chat_PlayerBoardWnd::RegisterMessage()
{
    // A change to the friend lists while the card is up can alter what CanBefriend answers, so the
    // button is worked out again.
    Messenger::AddListener(ClientFriend::Str_OnListsChanged, {m_shown, this, &UI_Chat_PlayerBoardWnd::OfferFriendship});
}

void UI_Chat_PlayerBoardWnd::OfferFriendship() { m_BtnAddFriend->SetActive(PlayerActions::CanBefriend(m_PlayerRoleID)); }

void UI_Chat_PlayerBoardWnd::OnProfile(const Shared<OtherPlayerInfo>& profile)
{
    // SendChat and AddFriend read the partner's name and sex from here, so it is stored before
    // Fill makes the card visible.
    m_OtherPlayerInfo = profile;
    bool canTrace = false;
    m_LabelPos->SetText(profile->GetPositionString(canTrace));
    Fill(Person::Of(profile->BaseInfo()), profile->IsSingle());
}

// Both kinds of card end here, and activating the root ends the hiding begun in OnShowWnd. The
// position label is not written here: OnProfile sets it, and the own card hides it.
void UI_Chat_PlayerBoardWnd::Fill(const Person& person, bool isSingle)
{
    const auto& colors = ChatCommonDef::NameColor_Chat;
    m_Root->SetActive(true);
    m_person->Show(person);
    m_LabelName->SetText(ChatCommonDef::ColoredName(colors, person.m_sex, person.m_name));
    m_LabelLevel->SetText(
        ChatCommonDef::ColoredName(colors, person.m_sex, Format(Localization::Get("All_PlayerLevel"), person.m_level)));
    m_LabelID->SetText(std::to_string(person.m_roleID));
    m_PlayerStateLbl->SetKey(isSingle ? "Player_StateSingle" : "Player_StateLove");
}

bool UI_Chat_PlayerBoardWnd::RefusedAsBlocked() const { return Friends::RefusedAsBlocked(m_PlayerRoleID); }

void UI_Chat_PlayerBoardWnd::OpenOtherProfile()
{
    if (RefusedAsBlocked() || !IsBoardHost(PreUIID()))
        return;
    // The profile gets the card's own previous window as its previous one, and the card is named
    // as the window to hide.
    UI_OtherPlayerInfoNewWnd::Create(PreUIID(), m_PlayerRoleID, UIFlag::ui_chat_player_board);
}

void UI_Chat_PlayerBoardWnd::OpenOwnProfile(std::optional<UI_PersonalInfoNewWnd::Content> content)
{
    using enum UIFlag;
    // The love letter window counts as a host for the other player's buttons, but the own profile
    // does not open from it.
    if (!IsBoardHost(PreUIID()) || PreUIID() == ui_receive_love_letter)
        return;
    // Any host but the chat is replaced by the world window. Opened from ui_rank, for example, the
    // profile gets ui_world as its previous window.
    UI_PersonalInfoNewWnd::Create(PreUIID() == ui_chat ? ui_chat : ui_world, content, ui_chat_player_board);
}

void UI_Chat_PlayerBoardWnd::SendChat()
{
    using enum UIFlag;
    const UIFlag previous = PreUIID();
    if (RefusedAsBlocked() || !IsBoardHost(previous))
        return;
    const OtherPlayerInfo& other = *m_OtherPlayerInfo;
    const ChatParam partner{other.RoleID(), other.Name(), other.VipLevel(), other.IsHideVIP(), other.RoleSex()};
    // The chat window is already there, so it is only told to switch to the partner. The partner
    // is a local value built before Close, so the broadcast does not depend on the card.
    if (previous == ui_chat) {
        Close();
        return Messenger::Broadcast(ChatCommonDef::Str_OnShowPrivChatWnd, partner);
    }
    // Coming from ui_rank, both the card and ui_rank are hidden, and the chat opens with ui_world
    // as its previous window.
    if (previous != ui_world)
        UIManager::HideUIWnd({ui_chat_player_board, previous});
    UIManager::Open(ui_chat, {.data = partner, .hides = ui_chat_player_board, .previous = ui_world});
}

void UI_Chat_PlayerBoardWnd::AddFriend()
{
    if (!RefusedAsBlocked())
        PlayerActions::FriendApply(m_PlayerRoleID, m_OtherPlayerInfo->RoleSex(), m_OtherPlayerInfo->Name());
}

void UI_Chat_PlayerBoardWnd::FindPos()
{
    if (RefusedAsBlocked())
        return;
    RoomTrace::Singleton().TraceRoomRole(m_PlayerRoleID);
    Close();
}

void UI_Chat_PlayerBoardWnd::AddBlack()
{
    if (Refused({{Friends::BlackListIsFull(), "黑名单已满"}}))
        return;
    const Callback<> close{this, &UI_Chat_PlayerBoardWnd::Close};
    // The message box can stay open while the relation changes, so the couple check is repeated at
    // the moment of blocking. If it now matches, AddBlack starts over and takes the couple branch
    // below. This cannot go round endlessly, since the direct call at the end is reached only when
    // that check has just failed.
    const Callback<> block = m_life([this] {
        if (Relation::CoupleId() == m_PlayerRoleID) // He has said yes to her letter meanwhile.
            return AddBlack();
        PlayerActions::SendMsgAddInBlackList(m_PlayerRoleID);
    });
    if (Relation::CoupleId() == m_PlayerRoleID) {
        // This path sends no blacklist message. It only leads to the couple tab, where the
        // relation can be dealt with first.
        const auto openCoupleTab = [this] {
            OpenOwnProfile(UI_PersonalInfoNewWnd::Content{UI_PersonalInfoNewWnd::TagType::Couple});
            UIManager::HideUIWnd(UIFlag::ui_chat);
        };
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("该玩家是您的情侣/伴侣，请先解除关系，确定前往？"), m_life(openCoupleTab), close);
    } else if (Friends::IsFriend(m_PlayerRoleID)) {
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("该玩家是您的好友，拉黑后将取消好友关系，是否继续？"), block, close);
    } else {
        block();
    }
}

} // namespace Modules::UI

/*
 * Runs a lobby from its opening until a room is entered. Begin picks the tab and gets the player
 * out of an old room, then ShowRoomListInfo enters the lobby and starts the timer. Whenever the
 * timer runs out, Update asks for the current page, and RequestRoomListRes deals the answer out to
 * the cards. m_refreshTimeInterval also marks whether the lobby is entered: without a value no
 * list is requested, and an invitation waits in m_invitation. Refused attempts to enter come back
 * as messages.
 */
#include "client/room/lobby/RoomListWnd.h"

#include "client/config/app/HelpTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/lobby/UI_LobbyWnd.h"
#include "client/room/lobby/UI_SelectRoomWnd.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/message/Tellings.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

namespace {

constexpr float kSecondsBetweenLists = 15;

bool CanBeJoined(const RoomBriefInfo& room)
{
    constexpr u8 kFreeSeat = 2;
    // A room that is dancing is ruled out even if it has space. Otherwise a free seat or space in
    // the audience is enough.
    return !room.m_bStart && (std::ranges::count(room.m_listPlayerSex, kFreeSeat) > 0 || room.m_nCurCount != room.m_nCapacity);
}

/// Whoever asks does not know which of the two windows is open.
UI_SelectRoomWnd::RoomExtendData WishOf(const UIWndData& wndData)
{
    // The record meant for one window is translated into that of the other, so Begin has to read
    // only one type. Data of any other type, or none, gives the default wish.
    if (const auto* wish = wndData.Get<UI_LobbyWnd::LobbyExtendData>())
        return {
            wish->isStarSign ? ESelectRoomType::Star : ESelectRoomType::Heart, wish->isInviteEnter, wish->roomID, wish->roomPwd};
    const auto* wish = wndData.Get<UI_SelectRoomWnd::RoomExtendData>();
    return wish ? *wish : UI_SelectRoomWnd::RoomExtendData();
}

} // namespace

UIFlag RoomListWnd::GetUIFlag() const { return UIFlag::ui_select_room; }

void RoomListWnd::InitWndOnAwake()
{
    // The prompt returns the password through this pointer, and without it a confirmed password
    // would go nowhere.
    m_UIRoomPwd->m_LobbyWnd = this;
    OnClick(*m_CloseBtn, {this, &RoomListWnd::ClickGoBack});
    OnClick(*m_CreateRoomBtn, {this, &RoomListWnd::ClickCreateRoom});
    OnClick(*m_QuickJoin, {this, &RoomListWnd::OnClickQuickJoin});
    OnClick(*BtnHelp, [] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::DanceHall}); });
    tagManager->onChooseHandle.Add({this, &RoomListWnd::ShowRoomListInfo});
    // The filter works on an answer when it arrives, so a change of the toggle has to ask for the
    // page again.
    emptyRooms->m_onChange.Add({this, &RoomListWnd::RequestRoomList});
}

void RoomListWnd::RegisterMessage()
{
    FuncOpenManager::Singleton().UIRegisterBtn(eFuncOpenKey::Constellation, &m_BtnObjStarTag->Unselected(), LockUIType::Lobby);
    Messenger::AddListener(ClientRoom::m_StringResponceQuestLobby, {m_shown, this, &RoomListWnd::RequestRoomListRes});
    Messenger::AddListener(ClientRoom::str_CallbackEnterRoomFail, {m_shown, this, &RoomListWnd::EnterRoomFailHandle});
    Messenger::AddListener(ClientRoom::str_CallbackQuickEnterRoomFail, {m_shown, this, &RoomListWnd::QuickEnterRoomFailHandle});
    Messenger::AddListener(ClientParty::str_CallBackJoinParty,
        m_shown([this](const GameMsg_S2C_Party_JoinRes& msg) { JoinPartyRes(msg.m_nMsgCode); }));
}

void RoomListWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVFullScreenWnd::OnAskedAgain(wndData);
    Begin(wndData);
}

void RoomListWnd::Begin(const UIWndData& wndData)
{
    const UI_SelectRoomWnd::RoomExtendData wish = WishOf(wndData);
    m_wantedTab = wish.roomType == ESelectRoomType::Yacht  ? kYachtTab
                  : wish.roomType == ESelectRoomType::Star ? kStarTab
                                                           : kNormalTab;
    if (m_wantedTab >= std::ssize(tagManager->TagArray())) { // It lists no parties, so it makes way for the window that does.
        // The previous window is handed on, so that going back from the new window leads to where
        // the player came from.
        const OpenOptions parties{.data = wish, .previous = PreUIID()};
        Close();
        return UIManager::Open(UIFlag::ui_select_room, parties);
    }
    if (wish.isInviteEnter)
        m_invitation = {
            m_wantedTab == kStarTab ? CreateRoomType::StarSignRoom : CreateRoomType::Normal, wish.roomID, 0, wish.roomPwd};
    // This runs once the player is in no room. The tab must come first, since it sets the timer,
    // and without that InviteEnterRoom would only store the invitation again. The exchange empties
    // m_invitation, so it is followed once. Ending m_leaving drops both listeners below, so a
    // later quit does not bring the player back through here.
    const auto goOn = [this] {
        ShowRoomListInfo(m_wantedTab);
        if (const std::optional<RoomInviterInfo> invitation = std::exchange(m_invitation, {}))
            InviteEnterRoom(*invitation);
        m_leaving.End();
    };
    // The cards may still show the rooms of an earlier visit, and the new list has to wait for the
    // server.
    for (RoomCard* card : Object().AllBelow<RoomCard>(Inactive::Include))
        card->SetItemState(false);
    if (!ClientRoom::Singleton().CurrRoomInfo().isInRoom)
        return goOn();
    // Both listeners are in place before the request goes out at the end, so its answer finds
    // them.
    Messenger::AddListener(
        ClientRoom::str_NotifyQuitRoomSucHandle, m_leaving([goOn](const GameMsg_S2C_QuitRoomSuc&) { goOn(); }));
    Messenger::AddListener(ClientRoom::str_CallbackQuitRoomFail, m_leaving([this, goOn](EQuitRoomRes result) {
        // Being in no room is what was wanted, so this failure counts as success. After any other
        // the player is still in the old room, and the lobby closes.
        if (result == EQuitRoomRes::EQuitRoomRes_NotInRoom)
            goOn();
        else
            Close();
    }));
    ClientRoom::Singleton().SendMsgQuitRoom();
}

void RoomListWnd::OnHideWnd()
{
    // A late answer about the old room must not open a tab in a hidden window, and without a timer
    // Update asks for no more lists.
    m_leaving.End();
    m_refreshTimeInterval.reset();
    ClientRoom::Singleton().SendMsgExitLobby();
    QVFullScreenWnd::OnHideWnd();
}

void RoomListWnd::ResetUIData() { ClientRoom::Singleton().SendMsgEnterLobby(m_curRoomType); }

void RoomListWnd::ClickGoBack()
{
    const UIFlag previous = PreUIID();
    const bool isStarLobby = ReturnsAsStarLobby();
    if (UIManager::IsUIShowing(previous)) // It comes into sight again, or the page above it that led here.
        Close();
    else if (isStarLobby && previous == UIFlag::ui_constellation)
        UIManager::Open(previous, {.hides = UIID(), .previous = UIFlag::ui_world});
    else if (isStarLobby ? previous == UIFlag::ui_guide_growth || previous == UIFlag::ui_task : previous != UIFlag::none)
        UIManager::Open(previous, {.hides = UIID(), .isReturn = true});
    else
        Close();
    ClientPlayer::Singleton().SendMsgEnterZone();
}

// ---- The list

void RoomListWnd::ShowRoomListInfo(int tab)
{
    m_curRoomType = tab == kYachtTab  ? CreateRoomType::Birthday
                    : tab == kStarTab ? CreateRoomType::StarSignRoom
                                      : CreateRoomType::Normal;
    // A mode chosen for one tab does not carry over to the next.
    m_showGameRoomModeList = 0;
    tagManager->SetSelectedIndex(tab);
    emptyRooms->Object().SetActive(m_curRoomType == CreateRoomType::Normal); // It filters no other list.
    ShowTab();
    // The server hears of the lobby before RestartList lets Update ask for its rooms.
    ClientRoom::Singleton().SendMsgEnterLobby(m_curRoomType);
    RestartList();
}

void RoomListWnd::RestartList()
{
    m_pages.Restart();
    // The value marks the lobby as entered, and 0 is due as soon as Update takes the time of a
    // frame off it.
    m_refreshTimeInterval = 0;
}

void RoomListWnd::Update()
{
    if (!m_refreshTimeInterval || (*m_refreshTimeInterval -= Clock::Delta()) >= 0)
        return;
    m_refreshTimeInterval = kSecondsBetweenLists;
    RequestRoomList();
}

void RoomListWnd::RequestRoomList()
{
    if (!IsInLobby())
        return;
    const u32 boss = m_listedSign ? m_listedSign->f_BossID : 0;
    // The same argument carries the boss of the listed sign in the star tab and the dance mode
    // elsewhere, and 0 lists all in both. The page is the server's: where three of the window's
    // pages fill one of those, the window's page 4 asks for page 1.
    ClientRoom::Singleton().SendMsgGetRoomList(
        true, IsStarTab() ? static_cast<i32>(boss) : m_showGameRoomModeList, m_pages.ServerPage());
}

bool RoomListWnd::HidesBusyRooms() const { return !IsStarTab() && emptyRooms->Value(); }

void RoomListWnd::RequestRoomListRes(const GameMsg_S2C_GetRoomListRes& msg)
{
    if (!RoomCommonDef::IsWaitingRoom(m_curRoomType)) // The player has moved on to the parties.
        return;
    const std::vector<RoomCard*> cards = Object().AllBelow<RoomCard>(Inactive::Include);
    std::size_t filled = 0;
    // Rooms are filtered after the page is cut out, so a page may show fewer rooms than it has
    // cards, and those that remain move to the front. Show returns no more entries than there are
    // cards, which keeps the index in range. InitRoom repeats the check of the type, so a card
    // counted here does take its room.
    for (const RoomBriefInfo& room : m_pages.Show(msg.m_nCurPage, msg.m_nTotalCount, msg.m_RoomInfoList, cards.size()))
        if (room.m_nType == m_curRoomType && (!HidesBusyRooms() || CanBeJoined(room)))
            cards[filled++]->InitRoom(room, *this, m_curRoomType);
    for (std::size_t index = filled; index < cards.size(); ++index)
        cards[index]->SetItemState(false);
    OnListShown(filled == 0);
}

void RoomListWnd::OpenDropPreview()
{
    UIManager::Open(UIFlag::ui_constellation_boss_drop, {.data = m_listedSign ? m_listedSign->f_StarSignID : 0});
}

// ---- Entering

void RoomListWnd::EnterRoom(u32 roomId, const Secret<std::string>& pwd)
{
    // The prompt must know the room and whether a password is being tried before the server can
    // refuse. A first attempt without a password then opens it quietly, and a second refusal says
    // that the password was wrong.
    m_UIRoomPwd->Prepare(roomId, !pwd.Reveal().empty());
    ClientRoom::Singleton().SendMsgEnterRoom(roomId, pwd);
}

void RoomListWnd::EnterYachtRoom(u32 roomid)
{
    // The mask is held until JoinPartyRes resets it, whether the answer is good or bad.
    m_entering = Hold<WaitMask>(m_shown);
    ClientParty::Singleton().SendJoinParty(roomid);
}

void RoomListWnd::JoinPartyRes(u32 code)
{
    m_entering.reset();
    if (code != 0)
        TellCode(code, Tell::Tip);
}

void RoomListWnd::InviteEnterRoom(const RoomInviterInfo& info)
{
    // Until the lobby is entered the invitation is only stored, and Begin follows it later.
    if (!IsInLobby()) {
        m_invitation = info;
        return;
    }
    // The player changes to the lobby of the room's type before asking to enter the room.
    if (m_curRoomType != info.m_nRoomType)
        ShowRoomListInfo(info.m_nRoomType == CreateRoomType::StarSignRoom ? kStarTab : kNormalTab);
    EnterRoom(info.m_nRoomId, info.m_sRoomPwd);
}

void RoomListWnd::AskForPassword(u32 roomId)
{
    // Nothing has been tried yet, so the prompt opens without a complaint.
    m_UIRoomPwd->Prepare(roomId);
    m_UIRoomPwd->Ask();
}

void RoomListWnd::EnterRoomFailHandle(EEnterRoomRes result)
{
    // EnterRoom has already prepared the prompt for this room.
    if (result == EEnterRoomRes::EEnterRoomRes_RequirePassword)
        return m_UIRoomPwd->Ask();
    TellResult(TextOf(result), Tell::Tip);
    // The refusal may mean that the list is out of date, so it is fetched without waiting for the
    // timer.
    RequestRoomList();
}

void RoomListWnd::OnClickQuickJoin()
{
    m_entering = Hold<WaitMask>(m_shown);
    ClientRoom::Singleton().SendMsgQuickEnterRoom();
}

void RoomListWnd::QuickEnterRoomFailHandle(EQuickEnterRoomRes result)
{
    m_entering.reset();
    if (result != EQuickEnterRoomRes::EQuickEnterRoomRes_NoEmptyRoom)
        return TellResult(TextOf(result), Tell::Box);
    Tellings::Add(); // The window for a new room is the answer.
    ClickCreateRoom();
}

void RoomListWnd::ClickCreateRoom()
{
    if (RoomCommonDef::IsWaitingRoom(m_curRoomType))
        UIManager::Open(UIFlag::ui_create_room, {.data = m_curRoomType});
    else
        UIManager::Open(UIFlag::ui_yacht_createroom, {.data = true});
}

} // namespace Modules::UI

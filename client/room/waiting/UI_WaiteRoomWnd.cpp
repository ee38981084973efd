/*
 * Binds the waiting room's buttons and the room's messages to handlers that redraw the window or
 * send a request. The handlers keep no copy of the room: they read ClientRoom's current data
 * whenever they run, so a redraw may be asked for at any time and in any order. A click first
 * passes a local check that tells the player why he is refused, then goes out as a request, and
 * the answer comes back through a listener of RegisterMessage. A normal start runs from
 * OnClickStartBtn to the request, then through RoomStartHandle to the director, which leads into
 * the dance room.
 */
#include "client/room/waiting/UI_WaiteRoomWnd.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/progress/stars/UI_StarSignBeginWnd.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/hud/UI_QVWorldWnd.h"
#include "client/room/directors/Director_WaitRoom.h"
#include "client/room/hud/QuickEnterDots.h"
#include "client/room/hud/RoomHud.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

// While the player's own data is missing this says false, so he is treated as a guest and the
// host's buttons refuse him.
bool IsSelfHost()
{
    const Shared<RoomPlayerData> self = ClientRoom::Singleton().CurrRoomInfo().meInfo;
    return self && self->isHost;
}

} // namespace

WINDOW(UI_WaiteRoomWnd, ui_waite_room)

void UI_WaiteRoomWnd::InitWndOnAwake()
{
    OnClick(*m_CloseBtn, {this, &UI_WaiteRoomWnd::OnClickGoBack});
    OnClick(*m_SetRoomBtn, {this, &UI_WaiteRoomWnd::OnClickSetRoomBtn});
    OnClick(startGameSpr->Object(), {this, &UI_WaiteRoomWnd::OnClickStartBtn});
    OnClick(functionSelectObj->Object(), [] { UIManager::Open(UIFlag::ui_quick_enter); });
    OnClick(*objInviteFrinedBtn, {this, &UI_WaiteRoomWnd::ClickInviteFriendBtn});
    OnClick(*boxObj, {this, &UI_WaiteRoomWnd::OnClickBoxBtn});
    OnClick(*powerSetBtn, {this, &UI_WaiteRoomWnd::OnClickArrowBtn});
    OnClick(*m_energyBtn, [] { UIManager::Open(UIFlag::ui_qv_tips_Constellation, {.data = UIFlag::none}); });
    OnClick(*btnJoin, {this, &UI_WaiteRoomWnd::OnClickChangeRoleType});
    // This asks for a dancer's seat whichever list is on view, while btnJoin asks for the role of
    // the list that the toggle shows.
    OnClick(*m_BtnJoinDancer, m_life([this] { AskForSeat(RoleRoomType::Dancer); }));
    OnClick(*btnIdolEventDetail, [] {
        UIManager::Open(UIFlag::ui_idol_event_detail,
            {.data = ClientIdol::Singleton().CurIdolRoadEventID, .previous = UIFlag::ui_waite_room});
    });
    changeGuestsToggle->m_onChange.Add({this, &UI_WaiteRoomWnd::OnToggleChange});
}

void UI_WaiteRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    UIManager::Open(UIFlag::ui_world_up_button, {.previous = UIFlag::ui_world});
    RefreshPlayerList();
    RefreshBaseInfo();
    InitPowerSettingInfo();
    InitRewardBox();
    // When the countdown ends, OnRefreshApt reads the new amount and the next recovery time, and
    // so either starts the label again or hides it.
    m_RecoverTimeLabel->onFinished = {m_shown, this, &UI_WaiteRoomWnd::OnRefreshApt};
}

void UI_WaiteRoomWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    // These five messages share one full redraw. It takes its data from ClientRoom, so a message
    // need not say what has changed.
    Messenger::AddListener(ClientRoom::str_RefreshRoomPosStatus, {m_shown, this, &UI_WaiteRoomWnd::RefreshPlayerList});
    Messenger::AddListener(ClientRoom::str_CallbackChangeTeamColorRes, {m_shown, this, &UI_WaiteRoomWnd::RefreshPlayerList});
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, {m_shown, this, &UI_WaiteRoomWnd::RefreshPlayerList});
    Messenger::AddListener(ClientRoom::str_NotifyQuitPlayerSuc, {m_shown, this, &UI_WaiteRoomWnd::RefreshPlayerList});
    Messenger::AddListener(Events::RefreshOtherPlayerTopUI, {m_shown, this, &UI_WaiteRoomWnd::RefreshPlayerList});
    Messenger::AddListener(ClientRoom::str_NotifyEnterPlayer, {m_shown, this, &UI_WaiteRoomWnd::OnEnterPlayerHandle});
    Messenger::AddListener(ClientRoom::m_PromoteHost, {m_shown, this, &UI_WaiteRoomWnd::PromoteHost});
    Messenger::AddListener(
        ClientRoom::str_CallbackKickPlayerFail, m_shown([](EKickPlayerRes result) { TellResult(TextOf(result), Tell::Box); }));
    Messenger::AddListener(ClientRoom::str_CallbackChangeRoleTypeRes, {m_shown, this, &UI_WaiteRoomWnd::OnChangeRoleTypeRes});
    Messenger::AddListener(ClientRoom::str_CallbackRequestToStartRes, {m_shown, this, &UI_WaiteRoomWnd::RoomStartHandle});
    Messenger::AddListener(ClientRoom::str_StarSignBossDanceBegin, m_shown(&UI_StarSignBeginWnd::Create));
    Messenger::AddListener(ClientRoom::QuitRoomFun, {m_shown, this, &UI_WaiteRoomWnd::QuitWaitRoom});
    Messenger::AddListener(ClientRoom::str_NotifyChangeStarSignBossSuc, {m_shown, this, &UI_WaiteRoomWnd::RefreshBaseInfo});
    Messenger::AddListener(ClientPlayer::Str_OnRefreshAptHandle, {m_shown, this, &UI_WaiteRoomWnd::OnRefreshApt});
    Messenger::AddListener(Events::QuitRoomNeedOpenModule, m_shown([](UIFlag window) { UI_WorldWnd::SetNeedOpenUI(window); }));
    Messenger::AddListener(Events::RefreshWaiteRoomBaseInfo, {m_shown, this, &UI_WaiteRoomWnd::RefreshBaseInfo});
    Messenger::AddListener(Events::NotifyRoomNameAndPwd, {m_shown, this, &UI_WaiteRoomWnd::RefreshRoomNameAndPwd});
    Messenger::AddListener(Events::Action_ReveciveDoAcion, {m_shown, &m_invitations, &ActionAskQueue::Add});
}

void UI_WaiteRoomWnd::SetActiveByRoot(bool state)
{
    QVNormalWnd::SetActiveByRoot(state);
    // Until ReadyShow holds, a change of the window's activity leaves the room's HUD as it is.
    if (!ReadyShow())
        return;
    ShowRoomHud(state);
}

std::vector<ILittleRedPoint*> UI_WaiteRoomWnd::GetLittleRedPoint()
{
    return {LittleRedPoint::Create(eFuncOpenKey::None, *functionSelectObj, QuickEnterDots::ShowRedPoint_QuickEnterButton)};
}

// ---- Seats

void UI_WaiteRoomWnd::RefreshPlayerList()
{
    // This has to run on a change of players too, not just on a click of the toggle, because
    // whether btnJoin shows depends on the number of players and on the player's own role and host
    // state.
    OnToggleChange();
    RefreshPlayerUIList();
    RefreshBtnText();
}

void UI_WaiteRoomWnd::OnToggleChange()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const bool showsAudience = changeGuestsToggle->Value();
    // The list on view decides which role btnJoin will ask for, so OnClickChangeRoleType relies on
    // this having run after the last change of the toggle.
    m_roleTargetType = showsAudience ? RoleRoomType::Audience : RoleRoomType::Dancer;
    m_PlayerGrid->Object().SetActive(!showsAudience);
    m_AudienceGrid->Object().SetActive(showsAudience);
    lblJoin->SetKey(showsAudience ? "加入旁观" : "加入对局");
    // The button is hidden from a host, from somebody alone in the room and from a player who
    // already has the role on view. With two players, a dancer who is not host sees it beside the
    // audience list, and loses it when he turns back to the dancers.
    btnJoin->SetActive(
        room.AllPlayer().size() >= 2 && room.meInfo && !room.meInfo->isHost && room.meInfo->roleRoomType != m_roleTargetType);
}

void UI_WaiteRoomWnd::RefreshPlayerUIList()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The index of a cell is the position of its seat. ShowInfo is called for vacant seats too, so
    // that a cell whose player has left does not keep his picture.
    for (i32 seat = 0; seat < playerListItemArray.size(); ++seat)
        playerListItemArray[seat].ShowInfo(room.GetPlayerByPos(seat), room.teamType == ERoomTeamType::ERoomTeamType_Couple);
    m_PlayerGrid->Reposition();
    m_AudienceGrid->Reposition();
}

void UI_WaiteRoomWnd::RefreshBtnText()
{
    const Shared<RoomPlayerData> self = ClientRoom::Singleton().CurrRoomInfo().meInfo;
    // Without the player's own data the buttons stay as they were last drawn.
    if (!self)
        return;
    const bool isWatching = self->roleRoomType == RoleRoomType::Audience;
    // A watcher sees the button that takes a dancer's seat in place of the start button; one of
    // the two is always hidden here.
    m_BtnJoinDancer->SetActive(isWatching);
    startGameSpr->Object().SetActive(!isWatching);
    const auto show = [this](std::string_view key, std::string_view sprite) {
        startLbl->SetKey(key);
        startGameSpr->SetSprite(sprite);
    };
    // The host is tested first, so his own ready state never changes his text. A guest who is
    // ready is offered to cancel, and one who waits is offered to get ready; another state keeps
    // the last text.
    if (self->isHost)
        show("RoomStartGame", "new/start");
    else if (self->roleState == RoleRoomState::Ready)
        show("WaitRoom_Cancel", "new/cancel");
    else if (self->roleState == RoleRoomState::Wait)
        show("RoomReady", "new/start");
}

void UI_WaiteRoomWnd::OnEnterPlayerHandle()
{
    // PromoteHost uses this up, so the flag lasts until the next change of host and not just for
    // this redraw.
    m_isEnterNewPlayer = true;
    RefreshPlayerList();
}

void UI_WaiteRoomWnd::PromoteHost()
{
    RefreshPlayerList();
    // The exchange stands before the test for the host so that the flag is cleared even when
    // somebody else is promoted. If a player enters and this player is then made host, no tip
    // appears; at a further promotion with no entry between, it does.
    if (!std::exchange(m_isEnterNewPlayer, false) && IsSelfHost())
        TellKey("恭喜,您被提升为房主哦!", Tell::Tip);
}

void UI_WaiteRoomWnd::RequestKickPlayer(i16 pos)
{
    // The player may have left between the opening of his card and the click, so the seat is
    // looked up again before the request.
    if (!Refused({{!ClientRoom::Singleton().CurrRoomInfo().GetPlayerByPos(pos), "PlayerHadQuitRoom"}}))
        ClientRoom::Singleton().SendMsgKickPlayer(pos);
}

void UI_WaiteRoomWnd::OnClickChangeRoleType()
{
    // A host may not change his role while he is host, so this test comes before the count of free
    // seats.
    if (!Refused({{IsSelfHost(), "请先移交房主。"}}))
        AskForSeat(m_roleTargetType);
}

void UI_WaiteRoomWnd::AskForSeat(RoleRoomType type)
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The limit of the side that the player wants to join is the one that matters. A count equal
    // to the limit already refuses, since one more player would exceed it. The answer can still be
    // a refusal, which OnChangeRoleTypeRes tells.
    const bool toDance = type == RoleRoomType::Dancer;
    if (!Refused({{toDance && room.GetDancerCount() >= RoomCommonDef::MAX_ROOM_PLAYER, "当前对局位置已满，无法切换。"},
            {!toDance && room.GetAudienceCount() >= RoomCommonDef::MAX_ROOM_AUDIENCE, "当前旁观位置已满，无法切换。"}}))
        ClientRoom::Singleton().SendMsgChangeRoomRoleType(toDance);
}

void UI_WaiteRoomWnd::OnChangeRoleTypeRes(bool isSelf, EChangeRoomRoleTypeRes result)
{
    // A failure is told to the player who asked. His own success, and whatever comes for others,
    // leads to a redraw.
    if (isSelf && result != EChangeRoomRoleTypeRes::EChangeRoomRoleTypeRes_Success)
        TellResult(TextOf(result), Tell::Box);
    else
        RefreshPlayerList();
}

// ---- The round

void UI_WaiteRoomWnd::OnClickStartBtn()
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const Shared<RoomPlayerData> self = rooms.CurrRoomInfo().meInfo;
    if (!self)
        return;
    // For a guest the button works as a switch: Ready goes to Wait, and any other state goes to
    // Ready.
    if (!self->isHost)
        return rooms.SendMsgChangeRoleState(self->roleState == RoleRoomState::Ready ? RoleRoomState::Wait : RoleRoomState::Ready);
    // An idol road event has its own conditions and its own request, and it leaves before the wait
    // mask is raised.
    if (rooms.CheckIsInRoomByRoomType(CreateRoomType::IdolRoadWaitRoom))
        return StartIdolEvent();
    // The mask is held in a member because it must outlast this method; RoomStartHandle lets it go
    // when the answer arrives.
    m_starting = Hold<WaitMask>(m_shown);
    rooms.SendMsgStartGame();
}

void UI_WaiteRoomWnd::StartIdolEvent()
{
    ClientIdol& idol = ClientIdol::Singleton();
    const Row<Item_t_idolroad_event> event = Config_t_idolroad_event::Singleton().GetItemById(idol.CurIdolRoadEventID);
    const auto dancers = static_cast<u32>(ClientRoom::Singleton().CurrRoomInfo().GetDancerCount());
    // The row is tested first because the conditions read it; without a row nothing is sent. Both
    // limits are minimums: if f_PeopleNum is 3, two dancers are refused and three may start.
    // Watchers do not count.
    if (event && !Refused({{idol.MeanIdolLevel() < event->f_IdolLevel_Ave, "平均偶像等级不足"},
                     {dancers < event->f_PeopleNum, "人数不足"}}))
        idol.SendMsgIdolStartDance();
}

void UI_WaiteRoomWnd::RoomStartHandle(ERequestToStartRes result)
{
    // The mask goes before any of the returns below, or a refused start would leave it up.
    m_starting.reset();
    if (result != ERequestToStartRes::ERequestToStartRes_Success)
        return TellResult(TextOf(result), Tell::Box);
    // Here success does not lead to the dance room at once; the boss's round is opened by the
    // listener for str_StarSignBossDanceBegin.
    if (ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::StarSignRoom))
        return;
    // A box may still be open, such as the question of OnClickGoBack, and it must not stay over
    // the change of rooms.
    UIMessageMgr::HideMessageBoxImmediate();
    Quovella::Director_WaitRoom::EnterDanceRoom();
}

// ---- The room's buttons

void UI_WaiteRoomWnd::OnClickGoBack()
{
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("IsSureQuitRoom"), {m_shown, this, &UI_WaiteRoomWnd::QuitWaitRoom});
}

void UI_WaiteRoomWnd::QuitWaitRoom()
{
    // This is reached from a message, from the answer to the question and from the end of a
    // countdown, so the director may be gone by then; in that case nothing happens.
    if (const Ref<Quovella::Director_WaitRoom> director = Quovella::Director_WaitRoom::Current())
        director->QuitWaitRoom();
}

void UI_WaiteRoomWnd::OnClickSetRoomBtn()
{
    // A star sign room is set up by choosing its boss, other rooms in the general settings window.
    // Both are for the host.
    const bool hasBoss = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::StarSignRoom);
    if (!Refused({{!IsSelfHost(), "Custom.41"}}))
        UIManager::Open(hasBoss ? UIFlag::ui_change_star_sign_boss : UIFlag::ui_set_room, {.previous = UIFlag::ui_waite_room});
}

void UI_WaiteRoomWnd::ClickInviteFriendBtn()
{
    if (!Refused({{!IsSelfHost(), "UnHostCantOperate"}}))
        UIManager::Open(UIFlag::ui_invite_friends, {.previous = UIFlag::ui_waite_room});
}

} // namespace Modules::UI

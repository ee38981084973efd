// The requests of ClientRoom.

#include "client/net/requests/room/RoomRequests.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/CClientCore.h"
#include "client/net/CGameClient.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/RoomWire.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/ui/message/Tellings.h"
#include "client/ui/requests/EitherAnswer.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/draw/TextLayout.h"
#include "engine/script/Show.h"
#include "engine/ui/Localization.h"

// The class's header only declares the message of the first, and scripts know no default value for the second.
SHOW_TO_SCRIPTS = {
    script::Show<&ClientData::ClientRoom::SendMsgSyncRoundMark>(
        "ClientData.ClientRoom.SendMsgSyncRoundMark(GameMsg_C2S_SyncRoundMark msg)"),
    script::Show<[](ClientData::ClientRoom& room, RoomRoleMoveType type) { room.SendMsgChangeRoleMoveType(type); }>(
        "ClientData.ClientRoom.SendMsgChangeRoleMoveType(RoomRoleMoveType type)"),
};

namespace ClientData {

using Modules::UI::EitherAnswer;
using Modules::UI::Hold;
using Modules::UI::Tell;
using Modules::UI::TellCode;
using Modules::UI::TellKey;
using Modules::UI::TellResult;
using Modules::UI::TellText;
using Modules::UI::WaitMask;

namespace {

// Fetched anew at the moment of sending; the methods below keep no copy of the sender in a member.
RoomRequests Client() { return AppInterface::Requests<RoomRequests>(); }

/// Makes the handler of a refusal that is only broadcast.
template <class Fail, class Error>
Callback<const Fail&> Announce(Lifetime& life, const Event<Error>& event)
{
    // The event is captured by reference and read only when the refusal arrives, so pass an event
    // that outlives the request, not a local or a temporary. The refusal must carry its code in
    // m_nError; messages that name it m_nMsgCode or m_nRes need a handler of their own.
    return life([&event](const Fail& msg) { Messenger::Broadcast(event, msg.m_nError); });
}

} // namespace

// ---- Lobbies

void ClientRoom::SendMsgEnterLobby(CreateRoomType type)
{
    // Remembered before any answer. SendMsgCreateRoom and SendMsgEnterRoom read it to tell a
    // wedding room, and SendMsgExitLobby to know whether there is a lobby to leave.
    m_lobby = type;
    GameMsg_C2S_EnterLobby msg;
    msg.m_nRoomType = type;
    Client().SendMsgEnterLobby(msg);
}

void ClientRoom::SendMsgExitLobby()
{
    // The order of the two tests matters. Inside a room the exchange is not reached, so m_lobby is
    // kept; outside, it is emptied and its old value decides about the message. A second call in a
    // row therefore sends nothing.
    if (!m_currRoomInfo.isInRoom && std::exchange(m_lobby, {}))
        Client().SendMsgExitLobby({});
}

void ClientRoom::SendMsgGetRoomList(bool isAll, i32 extend, u16 page)
{
    GameMsg_C2S_GetRoomList msg;
    msg.m_nPage = page;
    msg.m_bAll = isAll;
    msg.m_nExtend = extend;
    Client().SendMsgGetRoomList(msg, m_life([this](const GameMsg_S2C_GetRoomListRes& reply) {
        // Each reply replaces the list instead of adding to it, so only the page received last can
        // be searched. It is stored before the broadcast so that listeners can already use
        // GetRoomBriefInfo on the new rooms.
        m_RoomBriefInfoList = reply.m_RoomInfoList;
        Messenger::Broadcast(m_StringResponceQuestLobby, reply);
    }));
}

// Looks only through the last reply to SendMsgGetRoomList and asks the server nothing. The result
// is a copy, so it stays valid when the next page replaces the list; an unlisted id gives nullopt.
std::optional<RoomBriefInfo> ClientRoom::GetRoomBriefInfo(u32 roomId) const
{
    const auto found = std::ranges::find(m_RoomBriefInfoList, roomId, &RoomBriefInfo::m_nRoomID);
    return found == m_RoomBriefInfoList.end() ? std::nullopt : std::optional(*found);
}

// ---- Entering and leaving

/* static */ bool ClientRoom::CanEnter(const RoomInfo& room)
{
    const auto isLocal = [](const RoomPlayerInfo& one) { return one.playerInfo.m_nRoleID == ClientPlayer::Singleton().RoleID(); };
    // Both ranges rest on the order of the enumerators in CreateRoomType. A new type placed
    // between the ends of a range is accepted at once, one placed outside both is refused until it
    // is added here.
    const bool isKnown = (room.m_nType >= CreateRoomType::Normal && room.m_nType <= CreateRoomType::IdolCompeteRoom) ||
                         (room.m_nType >= CreateRoomType::DanceGroupRoom && room.m_nType <= CreateRoomType::IdolRoadWaitRoom);
    // A room with an empty player list fails here as well, since any_of is false for no elements.
    return isKnown && std::ranges::any_of(room.m_listPlayer, isLocal);
}

void ClientRoom::SendMsgCreateRoom(const GameMsg_C2S_CreateRoom& msg)
{
    IsEnterMarryRoom = m_lobby == CreateRoomType::MarryRoom;
    const EitherAnswer either(m_life);
    Client().SendMsgCreateRoom(msg, either(this, &ClientRoom::CreateRoomSucHandle),
        either(Announce<GameMsg_S2C_CreateRoomFail>(m_life, str_CallbackCreateRoomFail)));
}

void ClientRoom::SendMsgEnterRoom(u32 roomId, const Secret<std::string>& pwd)
{
    // Set before sending, from the lobby the player stands in, and cleared again by
    // CreateRoomSucHandle or by the refusal below.
    IsEnterMarryRoom = m_lobby == CreateRoomType::MarryRoom;
    GameMsg_C2S_EnterRoom msg;
    msg.m_nRoomID = roomId;
    msg.m_strRoomPwd = pwd;
    const EitherAnswer either(m_life);
    Client().SendMsgEnterRoom(
        msg, either(this, &ClientRoom::CreateRoomSucHandle), either([this](const GameMsg_S2C_EnterRoomFail& fail) {
            // Cleared before the broadcast, so listeners to the refusal no longer see a wedding
            // room being entered.
            IsEnterMarryRoom = false;
            Messenger::Broadcast(str_CallbackEnterRoomFail, fail.m_nError);
        }));
}

void ClientRoom::SendMsgQuickEnterRoom()
{
    Client().SendMsgQuickEnterRoom({}, {this, &ClientRoom::CreateRoomSucHandle},
        Announce<GameMsg_S2C_QuickEnterRoomFail>(m_life, str_CallbackQuickEnterRoomFail));
}

void ClientRoom::SendMsgSwitchRoom(u32 roomId)
{
    GameMsg_C2S_SwitchRoom msg;
    msg.m_nRoomID = roomId;
    // Announce does not fit here, because this refusal carries m_nMsgCode instead of m_nError.
    const auto refused = [](const GameMsg_S2C_SwitchRoomFail& fail) {
        Messenger::Broadcast(str_CallbackSwitchRoomFail, fail.m_nMsgCode);
    };
    const EitherAnswer either(m_life);
    Client().SendMsgSwitchRoom(msg, either(this, &ClientRoom::CreateRoomSucHandle), either(refused));
}

// The common end of creating, entering, quick entering and switching: all four requests pass this
// as their handler of success.
void ClientRoom::CreateRoomSucHandle(const GameMsg_S2C_CreateRoomSuc& msg)
{
    // Tested before anything is written, so a room that is turned down leaves m_currRoomInfo as it
    // was and raises no event.
    if (!CanEnter(msg.m_RoomInfo))
        return Log::Warning("room {0} is of no known type or lacks the local player, so it is not entered", msg.m_RoomInfo.m_nID);
    // Must come before the movement messages below, because SetMoveType writes into
    // m_currRoomInfo.meInfo, which has to belong to the new room by then.
    m_currRoomInfo.Serialize(msg.m_RoomInfo);
    IsEnterMarryRoom = false;
    // A mount spirit wins over an equipped vehicle, and an avatar spirit suppresses the vehicle.
    // With mount and vehicle the type sent is Sprite; with vehicle alone it is DriveCar; with
    // vehicle and avatar, or with none of them, no movement message is sent.
    if (CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount))
        SendMsgChangeRoleMoveType(RoomRoleMoveType::Sprite);
    else if (ClientItem::Singleton().IsEquipCurrTypeEquip(ItemCloth_3rdType::Vehicle) &&
             !CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::Avatar))
        SendMsgChangeRoleMoveType(RoomRoleMoveType::DriveCar);
    // Listeners find the room data filled and the movement type already set.
    Messenger::Broadcast(m_StringCallBackCreateRoomSuc, msg);
    CGameClient::Singleton().EndPass(); // The room's director comes with the next frame, and a round may be announced already.
}

void ClientRoom::SendMsgQuitRoom()
{
    // Held while the request is under way. This method gives it up only on a refusal; there is no
    // handler of success here, so whatever handles the leaving itself has to reset m_quitting.
    m_quitting = Hold<WaitMask>(m_life);
    Client().SendMsgQuitRoom({}, m_life([this](const GameMsg_S2C_QuitRoomFail& fail) {
        m_quitting.reset();
        if (fail.m_nError == EQuitRoomRes::EQuitRoomRes_NotInRoom)
            Modules::UI::Tellings::Add(); // The player is where he wants to be, so there is nothing to tell him.
        // Raised for NotInRoom too, as the test above guards only the one statement below it.
        Messenger::Broadcast(str_CallbackQuitRoomFail, fail.m_nError);
    }));
}

// ---- Seats and settings

void ClientRoom::SendMsgKickPlayer(i16 pos)
{
    GameMsg_C2S_KickPlayer msg;
    msg.m_nPos = pos;
    Client().SendMsgKickPlayer(msg, Announce<GameMsg_S2C_KickPlayerFail>(m_life, str_CallbackKickPlayerFail));
}

void ClientRoom::SendMsgResetRoomInfo(const std::string& roomName, const Secret<std::string>& pwd)
{
    GameMsg_C2S_ChangeRoomInfo msg;
    msg.m_strRoomName = roomName;
    msg.m_strRoomPwd = pwd;
    Client().SendMsgChangeRoomInfo(msg, Announce<GameMsg_S2C_ChangeRoomInfoFail>(m_life, str_CallbackChangeRoomInfoFail));
}

void ClientRoom::SendMsgChangeRoomHost(i16 newHostPos)
{
    GameMsg_C2S_ChangeRoomHost msg;
    msg.m_nNewHostPos = newHostPos;
    Client().SendMsgChangeRoomHost(msg, Announce<GameMsg_S2C_ChangeRoomHostFail>(m_life, str_CallbackChangeRoomHostFail));
}

void ClientRoom::SendMsgChangeRoomPosState(i16 pos, bool isOpen)
{
    GameMsg_C2S_ChangeRoomPosState msg;
    msg.m_nPos = pos;
    msg.m_bOpen = isOpen;
    // The refusal is told to the player directly and raises no event. The handler captures nothing
    // of the room, so it is not bound to m_life.
    Client().SendMsgChangeRoomPosState(
        msg, [](const GameMsg_S2C_ChangeRoomPosStateFail& fail) { TellResult(TextOf(fail.m_nError), Tell::Box); });
}

void ClientRoom::SendMsgChangeRoomRoleType(bool isDancer)
{
    // The same pattern as m_quitting: the refusal resets the hold before it raises its event, and
    // success has no handler here.
    m_changingRole = Hold<WaitMask>(m_life);
    GameMsg_C2S_ChangeRoomRoleType msg;
    msg.m_bDancer = isDancer;
    Client().SendMsgChangeRoomRoleType(msg, m_life([this](const GameMsg_S2C_ChangeRoomRoleTypeFail& fail) {
        m_changingRole.reset();
        Messenger::Broadcast(str_CallbackChangeRoleTypeRes, true, fail.m_nError);
    }));
}

void ClientRoom::SendMsgChangeRoomTeamColor()
{
    using enum ERoomTeamColor;
    // The new colour is worked out from the player's present one, so without meInfo there is
    // nothing to send. Team modes other than Couple send nothing either.
    if (!m_currRoomInfo.meInfo || m_currRoomInfo.teamType != ERoomTeamType::ERoomTeamType_Couple)
        return;
    m_changingColor = Hold<WaitMask>(m_life);
    GameMsg_C2S_ChangeRoomTeamColor msg;
    // Blue becomes Red, and whatever else becomes Blue. The local TeamColor is not touched here,
    // so a second call before it is updated asks for the same colour again.
    msg.m_nNewColor = m_currRoomInfo.meInfo->TeamColor == ERoomTeamColor_Blue ? ERoomTeamColor_Red : ERoomTeamColor_Blue;
    Client().SendMsgChangeRoomTeamColor(msg, m_life([this](const GameMsg_S2C_ChangeRoomTeamColorFail& fail) {
        m_changingColor.reset();
        TellCode(fail.m_nMsgCode, Tell::Tip);
    }));
}

void ClientRoom::SendMsgChangeRoleState(RoleRoomState newState)
{
    // Marks a change under way. Here only a refusal clears it, and does so before the broadcast.
    m_isChangeRoleState = true;
    GameMsg_C2S_ChangeRoomRoleState msg;
    // The cast needs RoleRoomState and ERoomRoleState to give equal numbers to equal states;
    // change them together.
    msg.m_nNewState = static_cast<ERoomRoleState>(newState);
    Client().SendMsgChangeRoomRoleState(msg, m_life([this](const GameMsg_S2C_ChangeRoomRoleStateFail& fail) {
        m_isChangeRoleState = false;
        Messenger::Broadcast(str_CallbackChangeRoleStateRes, fail.m_nError);
    }));
}

// Switches the local player to Busy and back to the state he had before. The host is left out, and
// so is a player without room data.
void ClientRoom::ChangeSelfRoleRoomStateByBusy(bool isBusy)
{
    const Shared<RoomPlayerData> self = m_currRoomInfo.meInfo;
    if (!self || self->isHost)
        return;
    // Busy itself is never remembered. If the state is X, a call with true stores X and asks for
    // Busy; once the state is Busy, another true keeps X, and false asks for X again. Without this
    // test the repeated call would store Busy and the player could not get back.
    if (self->roleState != RoleRoomState::Busy)
        m_originState = self->roleState;
    SendMsgChangeRoleState(isBusy ? RoleRoomState::Busy : m_originState);
}

void ClientRoom::SendMsgChangeRoomRolePosLevel(i16 changePos, bool isUp)
{
    GameMsg_C2S_ChangeRoomRolePosLevel msg;
    msg.m_nPos = changePos;
    msg.m_bUp = isUp;
    Client().SendMsgChangeRoomRolePosLevel(
        msg, Announce<GameMsg_S2C_ChangeRoomRolePosLevelFail>(m_life, str_CallbackChangeRolePosLevelFail));
}

void ClientRoom::SendMsgChangeMusic(const DanceInfo& info, ERoomTeamType temType)
{
    m_changingDance = Hold<WaitMask>(m_life);
    GameMsg_C2S_ChangeDanceInfo msg;
    msg.m_nTeamType = temType;
    msg.m_danceInfo = info;
    Client().SendMsgChangeDanceInfo(msg, m_life([this](const GameMsg_S2C_ChangeDanceInfoFail& fail) {
        m_changingDance.reset();
        // The player is told here and the event follows, so a listener that shows the same text
        // would tell him twice.
        TellResult(TextOf(fail.m_nError), Tell::Tip);
        Messenger::Broadcast(str_CallbackChangeDanceInfoFail, fail.m_nError);
    }));
}

void ClientRoom::SendMsgChangeRoomStarSignBossID(u8 bossID)
{
    GameMsg_C2S_ChangeStarSignBoss msg;
    msg.m_nBossID = bossID;
    Client().SendMsgChangeStarSignBoss(
        msg, [](const GameMsg_S2C_ChangeStarSignBossFail& fail) { TellCode(fail.m_nMsgCode, Tell::Tip); });
}

void ClientRoom::SendMsgStartWedding()
{
    m_startingWedding = Hold<WaitMask>(m_life);
    Client().SendMsgStartWedding({}, m_life([this](const GameMsg_S2C_StartWeddingFail& fail) {
        m_startingWedding.reset();
        TellCode(fail.m_nError, Tell::Box);
    }));
}

// ---- The round

void ClientRoom::SendMsgStartGame()
{
    // The refusal names its code m_nRes, so Announce cannot serve. The event is raised here for a
    // refusal only.
    Client().SendMsgRequestToStart(
        {}, [](const GameMsg_S2C_RequestToStartFail& fail) { Messenger::Broadcast(str_CallbackRequestToStartRes, fail.m_nRes); });
}

void ClientRoom::SendMsgDancePreparingProgress(u8 rate)
{
    // The local player's progress is written at once, without waiting for an answer. The message
    // goes out even when there is no local player data.
    if (m_currRoomInfo.meInfo)
        m_currRoomInfo.meInfo->progressRate = rate;
    GameMsg_C2S_PreparingProgress msg;
    msg.m_nRate = rate;
    Client().SendMsgPreparingProgress(msg);
}

void ClientRoom::SendMsgDancingVote(i32 pos)
{
    // The server wants a role id, so the seat is translated first; a vote for an empty seat is
    // dropped silently.
    const Shared<RoomPlayerData> dancer = m_currRoomInfo.GetPlayerByPos(pos);
    if (!dancer)
        return;
    GameMsg_C2S_DancingVote msg;
    msg.m_nTargetRoleID = dancer->roleId;
    Client().SendMsgDancingVote(msg);
}

void ClientRoom::SendMsgDancingUpdateEffect(u8 effectLv)
{
    GameMsg_C2S_UpdateEffect msg;
    msg.m_nEffectLv = effectLv;
    Client().SendMsgUpdateEffect(msg);
}

void ClientRoom::SendMsgWaitToStart() { Client().SendMsgWaitToStart({}); }
void ClientRoom::SendMsgWaitToEnd() { Client().SendMsgWaitToEnd({}); }

void ClientRoom::SendMsgAutoMatch()
{
    // Records the wish and not the outcome: it is set before the request leaves, and no answer is
    // handled here.
    m_isMatchWanted = true;
    Client().SendMsgMatchDanPartyPlayer();
}

void ClientRoom::SendMsgCancelAutoMatch()
{
    m_isMatchWanted = false;
    Client().SendMsgCancelMatchDanPartyPlayer();
}

void ClientRoom::SendMsgSyncRoundMark(GameMsg_C2S_SyncRoundMark msg)
{
    // The message is taken by value so that the key can be written into it; whatever the caller
    // put there is overwritten. The key is read when sending, so a mark sent after the room data
    // was replaced would carry the next room's key.
    msg.m_strMD5Code = Singleton().m_currRoomInfo.checkKey;
    Client().SendMsgReportRoundMark(msg);
}

void ClientRoom::SendMsgQuitHalfway()
{
    // The way back to the login calls this too, and the next connection must not send it.
    if (AppInterface::ClientHandle().IsConnected())
        Client().SendMsgQuitHalfway({});
}

// ---- Cards, movement and things in the scene

void ClientRoom::ReqPlayerUseAniCard(u32 cardId, u32 targetRoleId)
{
    GameMsg_C2S_ExecuteAction msg;
    msg.m_nAniCardID = cardId;
    msg.m_nTargetRoleID = targetRoleId;
    // A card aimed at the player's own id is played alone and has no partner.
    const bool isForTwo = targetRoleId != ClientPlayer::Singleton().RoleID();
    // Looked up before sending and held by the handler, so the name is still at hand if the
    // partner leaves before the reply. If the id is not in the room, the request is sent all the
    // same and a success shows no tip.
    const Shared<RoomPlayerData> partner = isForTwo ? m_currRoomInfo.GetPlayerById(targetRoleId) : nullptr;
    Client().SendMsgRoomExecAniCard(msg, m_life([partner](const GameMsg_S2C_ExecuteActionRes& reply) {
        if (reply.m_nRes != EExecuteActionRes::EExecuteActionRes_Success)
            TellResult(TextOf(reply.m_nRes), Tell::Box);
        else if (partner)
            TellText(Format(Localization::Get("ActionAsked"), PlainText(partner->roleName)), Tell::Tip);
        // Raised for success and refusal alike, so listeners have to look at the code.
        Messenger::Broadcast(str_CallbackExecuteActionRes, reply.m_nRes);
    }));
}

void ClientRoom::RespAniCardInvite(u32 cardId, u32 askerId, bool accept)
{
    GameMsg_C2S_ActionInviteeResponse msg;
    msg.m_nActionID = cardId;
    msg.m_nInviter = askerId;
    msg.m_bAccept = accept;
    Client().SendMsgRecvAniCardInviteRes(msg, [](const GameMsg_S2C_ActionInviteeResponseRes& reply) {
        // Only a failure is shown to the player, but the event below is raised in both cases.
        if (reply.m_nRes != EActionInviteeResponseRes::EActionInviteeResponseRes_Success)
            TellResult(TextOf(reply.m_nRes), Tell::Box);
        Messenger::Broadcast(str_CallbackActionInviteeResponseRes, reply.m_nRes);
    });
}

void ClientRoom::ReqStopAniCard() { Client().SendMsgRoomRemoveAniCard({}); }

void ClientRoom::ReqPlayerMoveTo(const Vec3& pos)
{
    if (!m_currRoomInfo.meInfo) // On the way to another room. The server would take it for a step there.
        return;
    // The local player is sent off before the server hears of it, and no answer is awaited.
    SendTo(*m_currRoomInfo.meInfo, pos);
    GameMsg_C2S_PlayerMoveTo msg;
    msg.m_fPosX = pos.x;
    msg.m_fPosY = pos.y;
    msg.m_fPosZ = pos.z;
    Client().SendMsgPlayerMoveTo(msg);
}

// Changes only the local data and sends nothing; SendMsgChangeRoleMoveType is the one that also
// informs the server.
void ClientRoom::SetMoveType(RoomRoleMoveType type)
{
    if (m_currRoomInfo.meInfo)
        m_currRoomInfo.meInfo->moveType = type;
}

void ClientRoom::SendMsgChangeRoleMoveType(RoomRoleMoveType type, const Vec3& pos)
{
    // A zero position means that no step is wanted, so the exact origin cannot be a target. With
    // (0, 0, 0) only the type is sent; with (1, 0, 0) the step is sent first and the type after
    // it.
    if (pos != Vec3(0))
        ReqPlayerMoveTo(pos);
    SetMoveType(type);
    GameMsg_C2S_ChangeRoomMoveType msg;
    // This cast relies on RoomRoleMoveType and ERoomMoveType having the same numbers.
    msg.m_nMoveType = static_cast<ERoomMoveType>(type);
    Client().SendMsgChangeRoomMoveType(msg);
    // Both events come after SetMoveType, so listeners that read the player's data find the new
    // type.
    Messenger::Broadcast(MessengerEventDef::OnChangeLocalBabyMoveType, type);
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
}

void ClientRoom::ChangeFlightState(RoomRoleMoveType type, const Vec3& pos)
{
    SendMsgChangeRoleMoveType(type, pos);
    // Raised for types that are not flight too, with false, which is how listeners learn of a
    // landing. A zero pos is passed on unchanged.
    Messenger::Broadcast(str_ChangeSelfFlightState, RoomCommonDef::IsFlightMoveType(type), pos);
}

void ClientRoom::SendMsgObjectInterection(u8 index, bool isSitDown)
{
    if (!ServerClock::PassesThrottle(m_lastInterectionTime, 0))
        return;
    // Only sitting down needs a free place; standing up skips the test. It runs before the thing's
    // type is known, so it also applies to things used once when isSitDown is true.
    if (isSitDown && !m_currRoomInfo.CheckPosIsFree(index))
        return TellKey("Room_SelectAnotherPos", Tell::Tip);
    const Row<Item_t_scene_interaction> thing =
        Config_t_scene_interaction::Singleton().GetConfig(m_currRoomInfo.roomSceneId, index);
    // A place without a row in the table counts as an ordinary seat.
    const bool isUsedOnce = thing && (thing->f_Type == 1 || thing->f_Type == 4);
    GameMsg_C2S_ObjectInterection msg;
    // Being used once outranks isSitDown. Type 4 gives kUseOnce for either value; type 2, or a
    // missing row, gives kSitDown for true and kStandUp for false.
    msg.m_nType = isUsedOnce ? kUseOnce : isSitDown ? kSitDown : kStandUp;
    msg.index = index;
    Client().SendMsgObjectInterection(msg);
}

void ClientRoom::EnterHotSpring(bool isEnter, const Vec3& pos)
{
    GameMsg_C2S_EnterHotSpring msg;
    msg.m_bEnter = isEnter;
    msg.m_nPosX = pos.x;
    msg.m_nPosY = pos.y;
    msg.m_nPosZ = pos.z;
    const auto onDone = [this](const GameMsg_S2C_EnterHotSpringRes& reply) {
        // The flag follows the server's reply and not the isEnter that was asked for, and it is
        // written before the event. The player data may be gone by the time the reply comes, hence
        // the test.
        if (m_currRoomInfo.meInfo)
            m_currRoomInfo.meInfo->isOldPlayer = reply.m_bEnter;
        Messenger::Broadcast(str_EnterHotSpringRes, reply.m_bEnter, reply.m_nDailyExp);
    };
    Client().SendMsg_EnterHotSpring(msg, Modules::UI::Ask(m_life, onDone, Tell::Box));
}

void ClientRoom::SendMsgChangeCarriedBabyView(bool isIn)
{
    Client().SendMsg_ChangeBabyView(isIn);
    // The view is sent in any case; the warning neither holds it back nor changes it. It is given
    // only when switching the view on in a Normal room.
    if (isIn && CheckIsInRoomByRoomType(CreateRoomType::Normal))
        WarnOfBabyViewInCouples();
}

// Checks the team mode alone. Whether the baby view is on and which type the room has is for the
// caller to test first.
void ClientRoom::WarnOfBabyViewInCouples() const
{
    // The text says that the baby view cannot be used in couple mode and that the game will switch
    // to the adult view on starting. The sentence itself serves as the key, so editing it changes
    // the key that is looked up.
    if (m_currRoomInfo.teamType == ERoomTeamType::ERoomTeamType_Couple)
        TellKey("宝宝视角无法在情侣模式中使用，进入游戏后会自动切换为成人视角。", Tell::Tip);
}

} // namespace ClientData

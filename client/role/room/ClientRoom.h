#pragma once
#include <set>

#include "client/core/IClentDataProcesser.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/role/room/ClientRoomInfo.h"
#include "client/role/room/RoomEvents.h"

namespace GMClient {
struct GameMsg_C2S_CreateRoom;
struct GameMsg_C2S_SyncRoundMark;
struct GameMsg_S2C_CreateRoomSuc;
struct GameMsg_S2C_NotifyQuitePlayer;
} // namespace GMClient

enum class UIFlag : int;

namespace ClientData {

/// The data module of rooms. It sends their requests, keeps the room model current, and broadcasts each change.
/// A refusal is broadcast for the listening window to show, unless an operation says that it tells the player itself.
class ClientRoom : public CSingleton<ClientRoom>, public IClentDataProcesser, public RoomEvents {
public:
    // The round that is being prepared or danced. These fields are for reading: the operations below change them.
    bool canQuitHalfwayInDance = true; // The dance window offers to leave the round.
    std::map<u32, i32> DicVoteCount; // It maps a role to its votes.
    std::vector<RewardItemElem> ListStarBossReward; // The player has yet to see it.
    std::vector<S2CRankMark> listBossRank;
    i32 CurBossRewardRatio = 0;
    eDanceGameType currDanceGameType{};
    bool isNewGuid = false; // A lesson opens the round, or is running.
    eDanceGameMode danceGuideMode_New{}; // Which one; it stays until the round is over.
    bool IsEnterMarryRoom = false; // For scripts only: the player is on the way into a wedding room.

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override { ListStarBossReward.clear(); }

    const ClientRoomInfo& CurrRoomInfo() const { return m_currRoomInfo; }
    /// Returns a copy of the local participant in the clothes worn now. Outside a room it is a host on seat 0.
    Shared<RoomPlayerData> GetSelfRoomData() const;

    bool CheckIsInRoomByRoomType(CreateRoomType roomType) const { return m_currRoomInfo.roomType == roomType; }
    bool IsCanFlightInRoom() const { return RoomCommonDef::IsOpenWorld(m_currRoomInfo.roomType); }
    std::vector<QuickActionType> GetQuickOperationList() const;
    Vec3 GetQuickEnterNodePos() const;

    // Lobbies
    void SendMsgEnterLobby(CreateRoomType type);
    void SendMsgExitLobby();
    void SendMsgGetRoomList(bool isAll, i32 extend, u16 page);
    bool IsRoomExist(u32 roomId) const { return GetRoomBriefInfo(roomId).has_value(); }
    std::optional<RoomBriefInfo> GetRoomBriefInfo(u32 roomId) const; // From the last list.

    // Entering and leaving
    void SendMsgCreateRoom(const GameMsg_C2S_CreateRoom& msg);
    void SendMsgEnterRoom(u32 roomId, const Secret<std::string>& pwd);
    void SendMsgQuickEnterRoom();
    void SendMsgSwitchRoom(u32 roomId);
    static bool CanEnter(const RoomInfo& room); // It is of a known type, and the local player is in it.
    /// Every way into a room ends here.
    void CreateRoomSucHandle(const GameMsg_S2C_CreateRoomSuc& msg);
    void SendMsgQuitRoom();

    // Seats and settings
    void SendMsgKickPlayer(i16 pos);
    void SendMsgResetRoomInfo(const std::string& roomName, const Secret<std::string>& pwd);
    void SendMsgChangeRoomHost(i16 newHostPos);
    void SendMsgChangeRoomPosState(i16 pos, bool isOpen); // It tells a refusal.
    void SendMsgChangeRoomRoleType(bool isDancer);
    void SendMsgChangeRoomTeamColor(); // It tells a refusal.
    void SendMsgChangeRoleState(RoleRoomState newState);
    void ChangeSelfRoleRoomStateByBusy(bool isBusy);
    void SendMsgChangeRoomRolePosLevel(i16 changePos, bool isUp);
    void SendMsgChangeMusic(const DanceInfo& info, ERoomTeamType temType); // It tells a refusal, and broadcasts it too.
    void SendMsgChangeRoomStarSignBossID(u8 bossID); // It tells a refusal.
    void SendMsgStartWedding(); // It tells a refusal.

    // The round
    void SetDance(u32 songId, SongLevel level, eDanceGameMode mode);
    void SetStarCount(u32 count) { m_currRoomInfo.starCount = count; }
    /// Some places have no room on the server. There the player's own record stands here; null ends it.
    void SetSelf(const Shared<RoomPlayerData>& self) { m_currRoomInfo.meInfo = self; }
    void EnterDance(eDanceGameType type);
    void ForgetCheckKey(const Secret<std::string>& key); // The next round may have brought another one already.
    void GoBackWaiRoom() { m_currRoomInfo.GoBackWaiRoom(); }
    void AllowQuitHalfway(bool isAllowed) { canQuitHalfwayInDance = isAllowed; }
    void SetLesson(eDanceGameMode lesson);
    void EndLesson() { isNewGuid = false; }
    std::vector<S2CRankMark> TakeBossRank() { return std::exchange(listBossRank, {}); }
    std::vector<RewardItemElem> TakeStarBossReward() { return std::exchange(ListStarBossReward, {}); }
    void SendMsgStartGame();
    void SendMsgDancePreparingProgress(u8 rate);
    void SendMsgWaitToStart();
    void SendMsgDancingVote(i32 pos);
    void SendMsgDancingUpdateEffect(u8 effectLv);
    static void SendMsgSyncRoundMark(GameMsg_C2S_SyncRoundMark msg); // It signs the report with the round's check key.
    void SendMsgWaitToEnd();
    static void SendMsgQuitHalfway();
    void SendMsgAutoMatch();
    void SendMsgCancelAutoMatch();

    // Cards, movement and things in the scene. These tell their refusals.
    void ReqPlayerUseAniCard(u32 cardId, u32 targetRoleId);
    void RespAniCardInvite(u32 cardId, u32 askerId, bool accept);
    void ReqStopAniCard();
    void ReqPlayerMoveTo(const Vec3& pos);
    void SetMoveType(RoomRoleMoveType type); // The local player's. The next one tells the server too.
    void SendMsgChangeRoleMoveType(RoomRoleMoveType type, const Vec3& pos = Vec3(0));
    void ChangeFlightState(RoomRoleMoveType type, const Vec3& pos);
    void SendMsgObjectInterection(u8 index, bool isSitDown); // It sends at most once a second.
    void EnterHotSpring(bool isEnter, const Vec3& pos);
    void SendMsgChangeCarriedBabyView(bool isIn);

private:
    void ListenToParticipants();
    void ListenToSettings();
    void ListenToRound();
    void ListenToActions();
    void OnPlayerEntered(const RoomPlayerInfo& info);
    void OnPlayerLeft(const GameMsg_S2C_NotifyQuitePlayer& msg);
    void OnMoveTypeChanged(u32 roleId, RoomRoleMoveType type);
    void OnBabyChanged(u32 roleId, RoomBaby baby);
    void OnOwnBabyGrown(i32 babyModelId);
    void RecordWindow(UIFlag window, bool isShown);
    void WarnOfBabyViewInCouples() const;
    bool IsMySeat(i32 pos) const { return m_currRoomInfo.meInfo && m_currRoomInfo.meInfo->rolePos == pos; }

    ClientRoomInfo m_currRoomInfo;
    std::vector<RoomBriefInfo> m_RoomBriefInfoList;
    std::optional<CreateRoomType> m_lobby; // The last one entered; it stays while the player is in a room.
    bool m_isChangeRoleState = false;
    bool m_isMatchWanted = false; // A search for an opponent is on.
    std::optional<i64> m_lastInterectionTime; // Seconds of the server's clock.

    // These requests succeed by a push, so each holds its wait mask until that push or its refusal.
    std::shared_ptr<Endable> m_quitting, m_changingRole, m_changingColor, m_changingDance, m_startingWedding;

    // The local player shows as busy while one of certain windows is open.
    bool m_isBeginRecord = false;
    std::set<UIFlag> m_dicRoomLoadUI;
    RoleRoomState m_originState = RoleRoomState::Wait;
};

} // namespace ClientData

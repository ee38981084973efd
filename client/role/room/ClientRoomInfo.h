#pragma once
#include "client/config/dance/SongLevel.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/role/room/RoomPlayerData.h"

namespace ClientData {

using RoomPlayers = std::vector<Shared<RoomPlayerData>>;

/// The client's model of the room that it is in, which ClientRoom keeps. A lookup that finds nothing returns null or 0, and an
/// operation on a seat, a chair or a role that is not there changes nothing.
class ClientRoomInfo {
public:
    bool isInRoom = false;
    u32 roomNum = 0;
    std::string roomName;
    Secret<std::string> roomPwd;
    bool roomHasPwd = false;
    CreateRoomType roomType = CreateRoomType::Normal;
    i32 roomSceneId = 0;
    ERoomTeamType teamType{};
    u32 bossId = 0; // The boss of a star-sign room; 1 once a wedding has started.
    Shared<RoomPlayerData> meInfo; // It can be null inside a room too.

    // What the host has chosen to dance. These values outlast the room.
    i32 chooseSceneId = RoomCommonDef::kRandomScene;
    u32 chooseSongId = 0; // 0 stands for a random song.
    eDanceGameMode chooseGameMode = eDanceGameMode::Bubble;
    SongLevel chooseGameLevel{};
    u8 reverseKeyCount = 1;
    u32 starCount = 0; // The rating that the settings show.

    Secret<std::string> checkKey; // It signs the reports of the current round.
    bool isEnterDance = false;
    std::vector<RewardItemElem> starDropList;

    void Serialize(const RoomInfo& room);
    void QuitRoom();
    void Choose(const DanceInfo& dance);
    /// Takes over what a round has drawn for all that is random. The host's choice returns with the waiting room.
    void BeginRound(const DanceInfo& drawn);
    bool IsStageRandom() const { return chooseSceneId == 0 || chooseSceneId == RoomCommonDef::kRandomScene; }
    void SetRoomStarDrop(const std::vector<RewardItemElem>& list);
    /// After a round, brings back the host's choice and lets the room's own scene open again.
    void GoBackWaiRoom();

    /// These return the song's star rating. Arguments that are left out are the host's choice.
    u32 GetMusicStar() const { return GetMusicStar(chooseSongId); }
    u32 GetMusicStar(u32 songId) const { return GetMusicStar(chooseGameMode, chooseGameLevel, songId); }
    u32 GetMusicStar(eDanceGameMode mode, SongLevel level) const { return GetMusicStar(mode, level, chooseSongId); }
    u32 GetMusicStar(eDanceGameMode mode, SongLevel level, u32 songId) const;

    // Participants
    const RoomPlayers& AllPlayer() const { return m_listPlayer; } // In the order of arrival.
    Shared<RoomPlayerData> GetPlayerById(u32 roleID) const;
    Shared<RoomPlayerData> GetDancerByRoleID(u32 roleID) const { return GetPlayerById(roleID); }
    Shared<RoomPlayerData> GetPlayerByPos(i32 pos) const;
    Shared<RoomPlayerData> GetHostPlayer() const;
    Shared<RoomPlayerData> GetMatchedPlayerData() const; // The first one who is not the local player.
    std::string GetEnteredPlayerName(u32 roleId) const; // It also knows those who have left.
    RoomPlayers GetListDancer() const { return SeatedAs(RoleRoomType::Dancer); } // The host comes first.
    RoomPlayers GetListAudience() const { return SeatedAs(RoleRoomType::Audience); }
    RoomPlayers GetListDancerSortByTeam() const;
    i32 GetDancerCount() const { return static_cast<i32>(GetListDancer().size()); }
    i32 GetAudienceCount() const { return static_cast<i32>(GetListAudience().size()); }

    /// A role that is there already is updated in place.
    Shared<RoomPlayerData> EnterPlayer(const RoomPlayerInfo& info);
    /// Returns the role that left the seat.
    u32 QuitPlayer(i32 pos);
    void ReassignHost(i32 pos, RoleRoomState state, const Secret<std::string>& pwd);
    void DismissOldHost(i32 pos, RoleRoomState state);
    void ChangeRoleType(i32 newPos, i32 oldPos, RoleRoomState state, ERoomTeamColor teamColor);
    void ChangeRoomOtherRoleState(i32 pos, RoleRoomState state);
    void ChangeRoomPlayerTeamColor(i32 pos, ERoomTeamColor teamColor);
    void MarryRoomLevelUpPos(i32 oldPos, i32 newPos);
    void ResetAllDancersWaiteState() const; // It changes their records, not the room.

    // Seats
    void ChangeRoomPosState(i32 nPos, RoomPosState state);
    /// Positions of the audience count from its first seat. A seat that does not exist is closed.
    RoomPosState GetRoomPosState(RoleRoomType type, i32 nPos) const;

    // Chairs and other things to sit on in the scene
    bool CheckPosIsFree(u8 index) const { return !m_posStateDic.contains(index); }
    void RefreshPosState(u8 index, u32 roleId, bool sitDown);
    void ReleasePosByRoleId(u32 roleId);
    u8 GetIndexById(u32 roleId) const;
    void RefreshAllDancerIsSitDown();

    // Animation cards
    const std::vector<RoomPlayerAniCardInfo>& GetPlayerAniCardInfo() const { return m_aniCardInfoList; }
    void TryAddAnimCard(const RoomPlayerAniCardInfo& cardInfo);
    void SetAnimCardInfo(const ExecuteActionInfo& info);
    void StopAnimCard(const ExecuteActionInfo& info);
    void StopAnimCardByQuitPlayer(u32 roleId);
    std::optional<RoomPlayerAniCardInfo> GetAnimCardInfo(u32 roleId) const;
    bool IsUseAnimCard(u32 roleId) const { return GetAnimCardInfo(roleId).has_value(); }
    bool GetPlayAnimCardID(u32 roleId, u32& cardID) const;
    u32 GetUseAnimCardRecvID(u32 roleId) const;

private:
    RoomPlayers SeatedAs(RoleRoomType type) const;
    void CloseGap(i32 pos);

    std::optional<DanceInfo> m_hostsChoice; // It waits for the end of the round.
    RoomPlayers m_listPlayer;
    std::map<u32, std::string> m_dicPlayerName;
    std::vector<RoomPosState> m_allPosState;
    std::map<u8, u32> m_posStateDic; // It maps a chair to the role that sits on it.
    std::vector<RoomPlayerAniCardInfo> m_aniCardInfoList;
};

} // namespace ClientData

/*
 * Keeps the model of one room: who is in it, on which seats and chairs, which animation cards run,
 * and what is to be danced. Serialize fills it from the server's full record, later operations
 * apply single changes, and QuitRoom empties it. Participants are shared records, so a change
 * through a looked-up record, or through the meInfo that EnterPlayer sets, shows in the list too.
 * Who sits where is read from each participant's rolePos, not from a separate table.
 */
#include "client/role/room/ClientRoomInfo.h"

#include "client/config/dance/MusicTables.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/Audience.h"
#include "client/role/room/CoupleTeam.h"
#include "client/role/room/RoomEvents.h"

namespace ClientData {

namespace {

/// When one of these seats is left, the participants behind it move up.
struct SeatQueue {
    CreateRoomType m_type;
    i32 m_first;
    // Exclusive: the last seat of the queue is one below it.
    i32 m_end;
};
// Seats before the first one keep their holders. In a Birthday room seat 0 never moves up, in a
// WeddingDay room seats 0 and 1.
constexpr SeatQueue kSeatQueues[] = {
    {CreateRoomType::MarryRoom, RoomCommonDef::MARRYROOM_AUDIENCE_BEGINPOS, RoomCommonDef::MAX_MARRYROOM_PLAYER},
    {CreateRoomType::Birthday, 1, RoomCommonDef::MAX_PARTYROOM_PLAYER},
    {CreateRoomType::WeddingDay, 2, RoomCommonDef::MAX_PARTYROOM_PLAYER},
};

// Returns the first match in list order, or null. The test gets a dereferenced record, so the list
// must not contain null.
template <class Test>
Shared<RoomPlayerData> FirstParticipant(const RoomPlayers& players, const Test& test)
{
    const auto found = std::ranges::find_if(players, [&](const Shared<RoomPlayerData>& player) { return test(*player); });
    return found == players.end() ? nullptr : *found;
}

// Before the player's own record has arrived this is 0, and EnterPlayer then recognises nobody as
// the local player.
u32 LocalRoleId()
{
    const Shared<RoleInfoData>& self = ClientPlayer::Singleton().m_RoleInfo;
    return self ? self->m_RoleID : 0;
}

} // namespace

void ClientRoomInfo::Serialize(const RoomInfo& room)
{
    // Clears the last room first, because the lists below are appended to, not replaced.
    QuitRoom();
    isInRoom = true;
    bossId = room.m_nExtend;
    roomType = room.m_nType;
    teamType = room.m_nTeamType;
    roomNum = room.m_nID;
    roomName = room.m_strName;
    roomHasPwd = room.m_bHasPassword;
    roomSceneId = room.m_nScene;
    roomPwd = room.m_strPassword;
    for (const RoomPlayerInfo& player : room.m_listPlayer)
        EnterPlayer(player);
    for (const ExecuteActionInfo& action : room.m_listActions)
        TryAddAnimCard({action.m_nActionID, action.m_nRoleID, action.m_nTargetRoleID});
    for (const bool isOpen : room.m_listRoomPosOpened)
        m_allPosState.push_back(isOpen ? RoomPosState::Open : RoomPosState::Close);
    for (const auto& [chair, roleId] : room.m_dicPosState)
        m_posStateDic[chair] = roleId;
    // Comes last, since it needs both the participants and the chairs.
    RefreshAllDancerIsSitDown();
}

// The chosen song, mode, level and scene are left alone, as are the room's name, number and
// password, so isInRoom is what tells whether those still apply.
void ClientRoomInfo::QuitRoom()
{
    m_listPlayer.clear();
    m_dicPlayerName.clear();
    m_allPosState.clear();
    m_aniCardInfoList.clear();
    m_posStateDic.clear();
    starDropList.clear();
    bossId = 0;
    isInRoom = false;
    meInfo = nullptr;
    teamType = ERoomTeamType::ERoomTeamType_None;
    roomType = CreateRoomType::Unknown;
    m_hostsChoice.reset();
}

void ClientRoomInfo::Choose(const DanceInfo& dance)
{
    // A fresh choice makes the saved one obsolete; otherwise GoBackWaiRoom would bring the old one
    // back over it.
    m_hostsChoice.reset();
    chooseGameLevel = static_cast<SongLevel>(dance.m_nMusicLevel);
    chooseGameMode = static_cast<eDanceGameMode>(dance.m_nMusicMode);
    chooseSceneId = dance.m_nScene;
    chooseSongId = dance.m_nMusicID;
    reverseKeyCount = dance.m_nReverseKey;
}

void ClientRoomInfo::BeginRound(const DanceInfo& drawn)
{
    // If a choice is already saved, it wins over the current fields, which then hold an earlier
    // draw. Example: the host picks song 0 and the round draws 57, so 57 is current and 0 is
    // saved. If another round draws 80 before the return to the waiting room, 0 is still the one
    // saved.
    const DanceInfo choice = m_hostsChoice.value_or(DanceInfo{
        chooseSceneId, static_cast<u8>(chooseGameLevel), static_cast<u8>(chooseGameMode), chooseSongId, reverseKeyCount});
    Choose(drawn);
    // Must follow Choose, which resets the saved choice.
    m_hostsChoice = choice;
}

void ClientRoomInfo::SetRoomStarDrop(const std::vector<RewardItemElem>& list)
{
    // One entry with item ID 0 discards the whole list, not just that entry.
    starDropList = std::ranges::count(list, 0u, &RewardItemElem::m_nItemID) > 0 ? std::vector<RewardItemElem>() : list;
}

void ClientRoomInfo::GoBackWaiRoom()
{
    isEnterDance = false;
    // The copy is needed: Choose takes a reference and first resets m_hostsChoice, so without it
    // the fields would be read from a destroyed value.
    if (m_hostsChoice)
        Choose(DanceInfo(*m_hostsChoice));
    // Sent after the choice is back, so that listeners read the host's values and not those of the
    // round.
    Messenger::Broadcast(RoomEvents::str_GoBackWaiRoom);
}

u32 ClientRoomInfo::GetMusicStar(eDanceGameMode mode, SongLevel level, u32 songId) const
{
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfigById(songId);
    return song ? Config_t_music::GetMusicStar(static_cast<int>(mode), static_cast<u8>(level), song) : 0;
}

// ---- Participants

Shared<RoomPlayerData> ClientRoomInfo::GetPlayerById(u32 roleID) const
{
    return FirstParticipant(m_listPlayer, [&](const RoomPlayerData& player) { return player.roleId == roleID; });
}

Shared<RoomPlayerData> ClientRoomInfo::GetPlayerByPos(i32 pos) const
{
    return FirstParticipant(m_listPlayer, [&](const RoomPlayerData& player) { return player.rolePos == pos; });
}

Shared<RoomPlayerData> ClientRoomInfo::GetHostPlayer() const
{
    return FirstParticipant(m_listPlayer, [](const RoomPlayerData& player) { return player.isHost; });
}

Shared<RoomPlayerData> ClientRoomInfo::GetMatchedPlayerData() const
{
    return FirstParticipant(m_listPlayer, [](const RoomPlayerData& player) { return player.roleId != LocalRoleId(); });
}

std::string ClientRoomInfo::GetEnteredPlayerName(u32 roleId) const
{
    const auto found = m_dicPlayerName.find(roleId);
    return found == m_dicPlayerName.end() ? std::string() : found->second;
}

// Works on a copy of the list, so the order of arrival stays intact. The order is by sortKey, then
// by seat where the keys are equal.
RoomPlayers ClientRoomInfo::SeatedAs(RoleRoomType type) const
{
    RoomPlayers players = m_listPlayer;
    std::erase_if(players, [&](const Shared<RoomPlayerData>& player) { return player->roleRoomType != type; });
    std::ranges::sort(
        players, {}, [](const Shared<RoomPlayerData>& player) { return std::pair(player->sortKey, player->rolePos); });
    return players;
}

RoomPlayers ClientRoomInfo::GetListDancerSortByTeam() const
{
    RoomPlayers dancers = GetListDancer();
    // The stable sort keeps the order of SeatedAs among dancers of the same team and sex.
    std::ranges::stable_sort(dancers, {}, [count = dancers.size()](const Shared<RoomPlayerData>& dancer) {
        return std::pair(Room::CoupleTeam(dancer->TeamColor, count), dancer->sextype);
    });
    return dancers;
}

Shared<RoomPlayerData> ClientRoomInfo::EnterPlayer(const RoomPlayerInfo& info)
{
    const u32 roleId = info.playerInfo.m_nRoleID;
    // Reusing the record keeps pointers to it current, meInfo among them, and keeps one entry per
    // role in the list.
    Shared<RoomPlayerData> player = GetPlayerById(roleId);
    if (player)
        Log::Warning("role {0} entered the room twice; its newer record holds", roleId);
    else
        player = m_listPlayer.emplace_back(MakeShared<RoomPlayerData>());
    player->Serialize(info);
    // QuitPlayer leaves this entry in place, so the name can be looked up until the room is left
    // or another is loaded.
    m_dicPlayerName[roleId] = player->roleName;
    if (roleId == LocalRoleId())
        meInfo = player;
    return player;
}

// The leaver is looked up and removed before the gap closes. Were it still in the list, CloseGap
// would move it along with the others, and afterwards the seat may belong to the participant who
// was behind it.
u32 ClientRoomInfo::QuitPlayer(i32 pos)
{
    const Shared<RoomPlayerData> leaver = GetPlayerByPos(pos);
    std::erase(m_listPlayer, leaver);
    CloseGap(pos);
    if (!leaver) {
        Log::Warning("Nobody sits at seat {0}, which was reported as left", pos);
        return 0;
    }
    // Comparing pointers is enough, as EnterPlayer stores the same object in the list and in
    // meInfo.
    if (leaver == meInfo)
        meInfo = nullptr;
    StopAnimCardByQuitPlayer(leaver->roleId);
    ReleasePosByRoleId(leaver->roleId);
    return leaver->roleId;
}

// Open worlds number everybody anew from 0 in the order of arrival. Queue rooms shift those behind
// the gap by one: if seat 1 of a Birthday room is left while 2 and 3 are taken, these become 1 and
// 2. Other rooms keep the gap.
void ClientRoomInfo::CloseGap(i32 pos)
{
    if (RoomCommonDef::IsOpenWorld(roomType)) {
        i32 seat = 0;
        for (const Shared<RoomPlayerData>& player : m_listPlayer)
            player->MoveToSeat(seat++);
    }
    for (const SeatQueue& queue : kSeatQueues)
        if (queue.m_type == roomType && pos >= queue.m_first)
            for (const Shared<RoomPlayerData>& player : m_listPlayer)
                if (player->rolePos >= pos && player->rolePos < queue.m_end)
                    player->MoveToSeat(player->rolePos - 1);
}

void ClientRoomInfo::ReassignHost(i32 pos, RoleRoomState state, const Secret<std::string>& pwd)
{
    roomPwd = pwd;
    if (const Shared<RoomPlayerData> player = GetPlayerByPos(pos))
        player->SetAsHost();
    // The reported state is applied after SetAsHost, so it has the last word.
    ChangeRoomOtherRoleState(pos, state);
}

void ClientRoomInfo::DismissOldHost(i32 pos, RoleRoomState state)
{
    if (const Shared<RoomPlayerData> player = GetPlayerByPos(pos))
        player->DismissOldHost();
    ChangeRoomOtherRoleState(pos, state);
}

void ClientRoomInfo::ChangeRoleType(i32 newPos, i32 oldPos, RoleRoomState state, ERoomTeamColor teamColor)
{
    if (!Room::HasAudience(roomType))
        return;
    const Shared<RoomPlayerData> player = GetPlayerByPos(oldPos);
    if (!player) {
        Log::Info("Change type error, not find player, newPos type: {0}, oldPos: {1}", newPos, oldPos);
        return;
    }
    // Seats are numbered through: those below MAX_ROOM_PLAYER are for dancers, and the audience
    // follows. The new seat alone decides the type.
    player->ChangeType(newPos < RoomCommonDef::MAX_ROOM_PLAYER ? RoleRoomType::Dancer : RoleRoomType::Audience, newPos);
    player->SetAsState(state);
    player->TeamColor = teamColor;
}

void ClientRoomInfo::ChangeRoomOtherRoleState(i32 pos, RoleRoomState state)
{
    if (const Shared<RoomPlayerData> player = GetPlayerByPos(pos))
        player->SetAsState(state);
}

void ClientRoomInfo::ChangeRoomPlayerTeamColor(i32 pos, ERoomTeamColor teamColor)
{
    if (const Shared<RoomPlayerData> player = GetPlayerByPos(pos))
        player->TeamColor = teamColor;
}

// Moves a participant of a wedding room to another seat. If the old seat was in the audience, the
// guests behind it close up; a seat before the audience is simply left empty.
void ClientRoomInfo::MarryRoomLevelUpPos(i32 oldPos, i32 newPos)
{
    const Shared<RoomPlayerData> promoted = GetPlayerByPos(oldPos);
    if (roomType != CreateRoomType::MarryRoom || !promoted)
        return;
    promoted->MoveToSeat(newPos);
    if (oldPos < RoomCommonDef::MARRYROOM_AUDIENCE_BEGINPOS)
        return;
    // Runs upwards, so each guest moves to a seat that has just become free and a lookup by seat
    // stays unambiguous. If the first audience seat is left, the second guest takes it, then the
    // third takes the second. The first empty seat ends the row.
    for (i32 seat = oldPos + 1; seat < RoomCommonDef::MAX_MARRYROOM_PLAYER; ++seat) {
        const Shared<RoomPlayerData> guest = GetPlayerByPos(seat);
        if (!guest)
            break;
        guest->MoveToSeat(seat - 1);
    }
}

// The host is set to Ready and everyone else to Wait, whatever their states were.
void ClientRoomInfo::ResetAllDancersWaiteState() const
{
    for (const Shared<RoomPlayerData>& player : m_listPlayer)
        player->SetAsState(player->isHost ? RoleRoomState::Ready : RoleRoomState::Wait);
}

// ---- Seats and chairs

void ClientRoomInfo::ChangeRoomPosState(i32 nPos, RoomPosState state)
{
    if (nPos >= 0 && nPos < std::ssize(m_allPosState))
        m_allPosState[nPos] = state;
    else
        Log::Warning("The room has no seat {0} to open or close", nPos);
}

RoomPosState ClientRoomInfo::GetRoomPosState(RoleRoomType type, i32 nPos) const
{
    // The audience's part of the list starts at MAX_ROOM_PLAYER, so audience position 2 reads
    // entry MAX_ROOM_PLAYER + 2. The sum is made in 64 bits so that a large position cannot
    // overflow. The check is on nPos itself, because -1 for the audience would otherwise land on
    // the last dancer's seat.
    const i64 seat = i64{nPos} + (type == RoleRoomType::Audience ? RoomCommonDef::MAX_ROOM_PLAYER : 0);
    return nPos >= 0 && seat < std::ssize(m_allPosState) ? m_allPosState[seat] : RoomPosState::Close;
}

void ClientRoomInfo::RefreshPosState(u8 index, u32 roleId, bool sitDown)
{
    if (const Shared<RoomPlayerData> player = GetPlayerById(roleId))
        player->RefreshObjectInterectionState(sitDown, index);
    // Frees the chair that the role held before. Someone who goes from chair 3 straight to chair 5
    // would otherwise hold both.
    ReleasePosByRoleId(roleId);
    if (sitDown)
        m_posStateDic.emplace(index, roleId);
    else
        m_posStateDic.erase(index);
}

void ClientRoomInfo::ReleasePosByRoleId(u32 roleId)
{
    std::erase_if(m_posStateDic, [&](const auto& chair) { return chair.second == roleId; });
}

// The result 0 means that the role sits nowhere, and RefreshAllDancerIsSitDown relies on this. A
// chair in use therefore needs a number above 0 to be recognised.
u8 ClientRoomInfo::GetIndexById(u32 roleId) const
{
    for (const auto& [chair, holder] : m_posStateDic)
        if (holder == roleId)
            return chair;
    return 0;
}

// Brings each record in line with the chair map, including those of roles that hold no chair and
// so must stand.
void ClientRoomInfo::RefreshAllDancerIsSitDown()
{
    for (const Shared<RoomPlayerData>& player : m_listPlayer) {
        const u8 chair = GetIndexById(player->roleId);
        player->RefreshObjectInterectionState(chair != 0, chair);
    }
}

// ---- Animation cards

void ClientRoomInfo::TryAddAnimCard(const RoomPlayerAniCardInfo& cardInfo)
{
    // An asker has one card at a time, so a newer one replaces the older and goes to the end of
    // the list.
    std::erase_if(m_aniCardInfoList, [&](const RoomPlayerAniCardInfo& card) { return card.AskerID == cardInfo.AskerID; });
    m_aniCardInfoList.push_back(cardInfo);
}

// Stricter than TryAddAnimCard: cards that involve either of the two roles end first, not just the
// asker's own. Thus neither of them takes part in two cards at once.
void ClientRoomInfo::SetAnimCardInfo(const ExecuteActionInfo& info)
{
    StopAnimCardByQuitPlayer(info.m_nRoleID);
    StopAnimCardByQuitPlayer(info.m_nTargetRoleID);
    m_aniCardInfoList.emplace_back().Serialize(info);
}

void ClientRoomInfo::StopAnimCard(const ExecuteActionInfo& info)
{
    RoomPlayerAniCardInfo card;
    card.Serialize(info);
    // Removes a card only if it equals the reported one, so a stop for a card that differs from
    // the current one leaves that one running.
    std::erase(m_aniCardInfoList, card);
}

void ClientRoomInfo::StopAnimCardByQuitPlayer(u32 roleId)
{
    std::erase_if(m_aniCardInfoList, [&](const RoomPlayerAniCardInfo& card) { return card.Involves(roleId); });
}

// Returns a copy, which stays valid when the list changes.
std::optional<RoomPlayerAniCardInfo> ClientRoomInfo::GetAnimCardInfo(u32 roleId) const
{
    for (const RoomPlayerAniCardInfo& card : m_aniCardInfoList)
        if (card.Involves(roleId))
            return card;
    return std::nullopt;
}

// cardID is written in both cases and is 0 if there is no card; the return value tells whether one
// was found.
bool ClientRoomInfo::GetPlayAnimCardID(u32 roleId, u32& cardID) const
{
    const std::optional<RoomPlayerAniCardInfo> card = GetAnimCardInfo(roleId);
    cardID = card ? card->CardID : 0;
    return card.has_value();
}

// Searches by asker alone. For a role that merely received a card the result is 0, although
// GetAnimCardInfo may find that card.
u32 ClientRoomInfo::GetUseAnimCardRecvID(u32 roleId) const
{
    const auto found = std::ranges::find(m_aniCardInfoList, roleId, &RoomPlayerAniCardInfo::AskerID);
    return found == m_aniCardInfoList.end() ? 0 : found->RecvID;
}

} // namespace ClientData

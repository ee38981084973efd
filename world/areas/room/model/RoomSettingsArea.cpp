/*
 * Handles what players ask to change in a room outside the dance, and keeps the songs that each of
 * them has marked. A room handler finds the room through Rooms, checks the request, changes the
 * GameRoom or RoomMember and sends the result to the room. The checks come before the first
 * change, so a refused request leaves the room as it was, and later lines rely on the conditions
 * checked above them. An empty optional means that nothing failed, for the success message has
 * already gone out through the room.
 */
#include "client/config/dance/MusicTables.h"
#include "client/config/room/SceneTables.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/role/room/Audience.h"
#include "engine/base/Letters.h"
#include "world/areas/room/model/Rooms.h"

namespace World {

/// The songs that a player has marked.
struct CollectedSongs {
    // Holds an id at most once, in the order of marking.
    std::vector<u32> m_ids;
    FIELDS(m_ids)
};

/// What is set in a waiting room: its name, host, seats, teams and song, and who is ready.
class RoomSettingsArea : public Area {
public:
    void Start() override
    {
        // Each message named here has its own On overload below, chosen by the type of the
        // request.
        Handle<GameMsg_C2S_ChangeRoomInfo, GameMsg_C2S_ChangeRoomHost, GameMsg_C2S_ChangeRoomPosState,
            GameMsg_C2S_ChangeDanceInfo, GameMsg_C2S_ChangeRoomRoleType, GameMsg_C2S_ChangeRoomTeamColor,
            GameMsg_C2S_ChangeRoomRoleState, GameMsg_C2S_ChangeStarSignBoss, GameMsg_C2S_CollectMusic_Modify>(this);
    }

    void OnEnter(Player& player) override
    {
        // The whole list is sent only here; the handler for later changes answers with an empty
        // result.
        GameMsg_S2C_CollectMusic_Sync songs;
        songs.m_CollectList = player.State<CollectedSongs>().m_ids;
        player.Send(songs);
    }

    GameMsg_S2C_CollectMusic_ModifyRes On(Player& player, const GameMsg_C2S_CollectMusic_Modify& request)
    {
        // The id may come from either table, so one match is enough.
        Require(Table<Config_t_music>().GetConfig(request.m_nMusicId) != nullptr ||
                Table<Config_t_bgm>().GetConfig(request.m_nMusicId) != nullptr);
        std::vector<u32>& songs = player.State<CollectedSongs>().m_ids;
        // Erasing first covers both cases and prevents duplicates. With 5, 8, 9 in the list,
        // marking 5 again gives 8, 9, 5, and unmarking it gives 8, 9. Unmarking a song that is not
        // in the list changes nothing.
        std::erase(songs, request.m_nMusicId);
        if (request.m_bCollect)
            songs.push_back(request.m_nMusicId);
        return {};
    }

    std::optional<GameMsg_S2C_ChangeRoomInfoFail> On(Player& player, const GameMsg_C2S_ChangeRoomInfo& request)
    {
        using enum EChangeRoomInfoRes;
        GameRoom& room =
            HostedBy(player, EChangeRoomInfoRes_NotInRoom, EChangeRoomInfoRes_NoPrivilege, EChangeRoomInfoRes_InDancing);
        Require(IsSeen(request.m_strRoomName), EChangeRoomInfoRes_EmptyName);
        // The name is measured in UTF-16 units, the password below by the size of its string.
        Require(Utf16Length(request.m_strRoomName) <= GameRoom::kLongestName, EChangeRoomInfoRes_NameTooLong);
        Require(request.m_strRoomPwd.Reveal().size() <= GameRoom::kLongestPassword, EChangeRoomInfoRes_PasswordTooLong);
        room.m_name = request.m_strRoomName;
        // NameFor prefers this name for Chinese readers, who would go on seeing the old one if it
        // stayed.
        room.m_chineseName.clear();
        room.m_password = request.m_strRoomPwd.Reveal();
        GameMsg_S2C_ChangeRoomInfoSuc change;
        change.m_strRoomName = room.m_name;
        change.m_strRoomPwd = room.m_password;
        // An empty password is accepted and leaves the room without one.
        change.m_bHasPwd = !room.m_password.empty();
        room.Send(change);
        return {};
    }

    std::optional<GameMsg_S2C_ChangeRoomHostFail> On(Player& player, const GameMsg_C2S_ChangeRoomHost& request)
    {
        using enum EChangeRoomHostRes;
        GameRoom& room =
            HostedBy(player, EChangeRoomHostRes_NotInRoom, EChangeRoomHostRes_NoPrivilege, EChangeRoomHostRes_InDancing);
        // HostedBy has just shown that the player is the host, so Host() finds somebody here.
        RoomMember& host = *room.Host();
        RoomMember* heir = room.AtSeat(request.m_nNewHostPos);
        Require(heir != nullptr, EChangeRoomHostRes_NoPlayer);
        Require(heir != &host, EChangeRoomHostRes_IsSelf);
        Require(heir->m_isDancer, EChangeRoomHostRes_NotDancer);
        // The heir is another member and thus not the host, so the swap moves the one flag and the
        // room keeps exactly one host.
        std::swap(host.m_isHost, heir->m_isHost);
        GameMsg_S2C_ChangeRoomHostSuc change;
        change.m_nOldHostPos = host.m_seat;
        // The old host has to get ready anew, while the new one counts as ready at once, as in
        // Rooms::Join and Rooms::Leave.
        change.m_nOldHostState = host.m_state = ERoomRoleState::ERoomRoleState_Wait;
        change.m_nNewHostPos = heir->m_seat;
        change.m_nNewHostState = heir->m_state = ERoomRoleState::ERoomRoleState_Ready;
        change.m_strPassword = room.m_password;
        room.Send(change);
        return {};
    }

    std::optional<GameMsg_S2C_ChangeRoomPosStateFail> On(Player& player, const GameMsg_C2S_ChangeRoomPosState& request)
    {
        using enum EChangeRoomPosStateRes;
        GameRoom& room = HostedBy(
            player, EChangeRoomPosStateRes_NotInRoom, EChangeRoomPosStateRes_NoPrivilege, EChangeRoomPosStateRes_InDancing);
        const i16 seat = request.m_nPos;
        // A seat in use can be neither closed nor opened. AtSeat only compares numbers, so it may
        // be asked before the range is checked.
        Require(!room.AtSeat(seat), EChangeRoomPosStateRes_HasPlayer);
        // The range is tested first, since && then keeps a bad number from indexing m_openSeats.
        // Asking for the state that the seat already has is refused with the same code.
        Require(seat >= 0 && seat < std::ssize(room.m_openSeats) && room.m_openSeats[seat] != request.m_bOpen,
            EChangeRoomPosStateRes_NotChanged);
        room.m_openSeats[seat] = request.m_bOpen;
        GameMsg_S2C_ChangeRoomPosStateSuc change;
        change.m_nPos = seat;
        change.m_bOpen = request.m_bOpen;
        room.Send(change);
        return {};
    }

    std::optional<GameMsg_S2C_ChangeDanceInfoFail> On(Player& player, const GameMsg_C2S_ChangeDanceInfo& request)
    {
        using enum EChangeDanceInfoRes;
        constexpr u8 kHardest = 3, kLastMode = 7;
        GameRoom& room =
            HostedBy(player, EChangeDanceInfoRes_NotInRoom, EChangeDanceInfoRes_NoPrivilege, EChangeDanceInfoRes_InDancing);
        const DanceInfo& dance = request.m_danceInfo;
        // Both numbers stand for a random stage and are not looked up in the scene table. A song
        // id of 0 skips its table in the same way below.
        const bool isRandomStage = dance.m_nScene == 0 || dance.m_nScene == GameRoom::kRandomStage;
        Require(isRandomStage || Table<Config_t_scene>().GetConfig(dance.m_nScene), EChangeDanceInfoRes_WrongScene);
        Require(dance.m_nMusicLevel <= kHardest, EChangeDanceInfoRes_WrongMusicLevel);
        Require(dance.m_nMusicMode <= kLastMode, EChangeDanceInfoRes_WrongMusicMode);
        Require(dance.m_nMusicID == 0 || Table<Config_t_music>().GetConfig(dance.m_nMusicID), EChangeDanceInfoRes_WrongMusicID);
        Require(request.m_nTeamType <= ERoomTeamType::ERoomTeamType_Couple, EChangeDanceInfoRes_WrongTeamType);
        // The exchange stores the new type and yields the old one, so teams are dealt again only
        // after a real change. TeamFor reads m_teamType, which therefore has to be set before
        // FormTeams runs.
        if (std::exchange(room.m_teamType, request.m_nTeamType) != request.m_nTeamType)
            FormTeams(room);
        GameMsg_S2C_ChangeDanceInfoSuc change;
        change.m_danceInfo = room.m_dance = dance;
        room.Send(change);
        return {};
    }

    std::optional<GameMsg_S2C_ChangeStarSignBossFail> On(Player& player, const GameMsg_C2S_ChangeStarSignBoss& request)
    {
        GameRoom& room = HostedBy(player, kNotPossible, kNotPossible, kNotPossible);
        // Only in this type of room is m_extend the boss. BriefOf, for one, reads a value other
        // than 0 in a MarryRoom as the wedding being over.
        Require(room.m_type == ERoomType::StarSignRoom);
        GameMsg_S2C_ChangeStarSignBossSuc change;
        room.m_extend = change.m_nBossID = request.m_nBossID;
        room.Send(change);
        return {};
    }

    std::optional<GameMsg_S2C_ChangeRoomRoleTypeFail> On(Player& player, const GameMsg_C2S_ChangeRoomRoleType& request)
    {
        using enum EChangeRoomRoleTypeRes;
        GameRoom& room = Get<Rooms>().Require(player, EChangeRoomRoleTypeRes_NotInRoom);
        RoomMember& member = *room.Find(player.Id());
        // The search changes nothing, so it may run before the checks; its result is tested last,
        // after the more telling reasons to refuse.
        const std::optional<i16> seat = room.FreeSeat(request.m_bDancer);
        Require(Room::HasAudience(room.m_type), EChangeRoomRoleTypeRes_NoPos);
        Require(!room.m_isDancing, EChangeRoomRoleTypeRes_InDancing);
        Require(member.m_isDancer != request.m_bDancer, EChangeRoomRoleTypeRes_NotChanged);
        // A host may not move to the audience. One who is there already, having inherited the room
        // when nobody danced, may still move to the dancers.
        Require(!member.m_isHost || request.m_bDancer, EChangeRoomRoleTypeRes_IsHost);
        Require(seat.has_value(), EChangeRoomRoleTypeRes_NoPos);
        if (!member.m_isHost) // Clients make their players ready by themselves, so that is no reason to refuse.
            member.m_state = ERoomRoleState::ERoomRoleState_Wait;
        GameMsg_S2C_ChangeRoomRoleTypeSuc change;
        change.m_nOldPos = member.m_seat;
        change.m_nNewPos = member.m_seat = *seat;
        member.m_isDancer = request.m_bDancer;
        // TeamFor reads m_isDancer, so the new role must be set by now. It gives no colour to the
        // audience, and it leaves the member's own old colour out of its count.
        change.m_nRoomTeamColor = member.m_color = room.TeamFor(member);
        change.m_nRoomRoleState = member.m_state;
        room.Send(change);
        return {};
    }

    std::optional<GameMsg_S2C_ChangeRoomTeamColorFail> On(Player& player, const GameMsg_C2S_ChangeRoomTeamColor& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        RoomMember& member = *room.Find(player.Id());
        // Without a colour there is no team to change: TeamFor gives none to the audience, nor to
        // dancers unless the team type is Couple.
        Require(!room.m_isDancing && member.m_color != ERoomTeamColor::ERoomTeamColor_None);
        Require(request.m_nNewColor == ERoomTeamColor::ERoomTeamColor_Red ||
                request.m_nNewColor == ERoomTeamColor::ERoomTeamColor_Blue);
        GameMsg_S2C_ChangeRoomTeamColorSuc change;
        change.m_nPos = member.m_seat;
        change.m_nNewColor = member.m_color = request.m_nNewColor;
        room.Send(change);
        return {};
    }

    std::optional<GameMsg_S2C_ChangeRoomRoleStateFail> On(Player& player, const GameMsg_C2S_ChangeRoomRoleState& request)
    {
        using enum EChangeRoomRoleStateRes;
        using enum ERoomRoleState;
        GameRoom& room = Get<Rooms>().Require(player, EChangeRoomRoleStateRes_NotInRoom);
        RoomMember& member = *room.Find(player.Id());
        const ERoomRoleState state = request.m_nNewState;
        Require(!room.m_isDancing, EChangeRoomRoleStateRes_InDancing);
        Require(!member.m_isHost, EChangeRoomRoleStateRes_IsHost);
        // This relies on the order of the enum, in which the states that a player may choose lie
        // from Wait to Busy.
        Require(state >= ERoomRoleState_Wait && state <= ERoomRoleState_Busy, EChangeRoomRoleStateRes_WrongState);
        // The audience may take the other states, but only dancers can be ready.
        Require(member.m_isDancer || state != ERoomRoleState_Ready, EChangeRoomRoleStateRes_NoPrivilege);
        Get<Rooms>().SetState(room, member, state);
        return {};
    }

private:
    /// Returns the room that the player hosts and in which nobody dances.
    template <class Code>
    GameRoom& HostedBy(Player& player, Code notInRoom, Code notHost, Code inDance)
    {
        // The order decides which code a player gets when several apply: first no room, then not
        // the host, then the dance.
        GameRoom& room = Get<Rooms>().Require(player, notInRoom);
        Require(room.IsHost(player), notHost);
        Require(!room.m_isDancing, inDance);
        return room;
    }

    // Deals the dancers into teams in the order of their seats and tells the room. For four
    // persons of one sex without partners in a Couple room the result is red, blue, red, blue,
    // because TeamFor breaks a tie in favour of red. With another team type each dancer is listed
    // without a colour.
    static void FormTeams(GameRoom& room)
    {
        GameMsg_S2C_ChangeTeamTypeSuc change;
        change.m_nTeamType = room.m_teamType;
        // All colours go first; otherwise TeamFor would also count the old teams of dancers who
        // have not been dealt yet.
        for (RoomMember& member : room.m_members)
            member.m_color = ERoomTeamColor::ERoomTeamColor_None;
        for (RoomMember* dancer : room.Dancers()) {
            dancer->m_color = room.TeamFor(*dancer);
            change.m_mapTeamColors[dancer->m_seat] = static_cast<u8>(dancer->m_color);
        }
        room.Send(change);
    }
};
AREA(RoomSettingsArea)

} // namespace World

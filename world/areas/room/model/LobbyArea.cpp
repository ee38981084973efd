/*
 * Takes players into, between and out of rooms, and lists rooms and guests for them. A player's
 * Lobby state holds the chosen lobby type and the passwords that came with invitations, which
 * SwitchRoom reads so that an invited player need not type one. Entering by id, switching and
 * following share the Admission test, whereas quick entry, and the list unless all rooms are asked
 * for, filter with IsOpenToAll. Require ends a handler at the first condition that fails, so the
 * order of the checks decides which refusal a player sees.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/room/SceneTables.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/others/FollowedRooms.h"
#include "client/role/room/RoomCommonDef.h"
#include "engine/base/Letters.h"
#include "world/areas/room/model/Company.h"

namespace World {

/// The ways into and out of rooms: lobbies, their lists, invitations and following a player.
class LobbyArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_EnterLobby, GameMsg_C2S_ExitLobby, GameMsg_C2S_GetRoomList, GameMsg_C2S_CreateRoom,
            GameMsg_C2S_EnterRoom, GameMsg_C2S_QuickEnterRoom, GameMsg_C2S_SwitchRoom, GameMsg_C2S_TraceRoomRole,
            GameMsg_C2S_QuitRoom, GameMsg_C2S_KickPlayer, GameMsg_C2S_GetInviteeList, GameMsg_C2S_InvitePlayer>(this);
    }

    void On(Player& player, const GameMsg_C2S_EnterLobby& request)
    {
        // Stored before the hooks run, so a hook already finds the new lobby in place.
        player.State<Lobby>().m_type = request.m_nRoomType;
        for (const auto& hook : Get<Rooms>().m_onLobbyEntered)
            hook(request.m_nRoomType);
    }
    void On(Player& player, const GameMsg_C2S_ExitLobby&) { player.State<Lobby>().m_type = ERoomType::Unknown; }

    GameMsg_S2C_GetRoomListRes On(Player& player, const GameMsg_C2S_GetRoomList& request)
    {
        const ERoomType lobby = LobbyOf(player);
        const bool showsSix = lobby == ERoomType::Normal || lobby == ERoomType::StarSignRoom || lobby == ERoomType::MarryRoom;
        const std::size_t pageSize = showsSix ? 6 : 12;
        std::vector<RoomBriefInfo> rooms;
        for (GameRoom& room : Get<Rooms>().All()) {
            // The number to filter by means the music mode in Normal rooms and m_extend in the
            // others. A request with 0 skips this filter.
            const i32 kind = room.m_type == ERoomType::Normal ? room.m_dance.m_nMusicMode : static_cast<i32>(room.m_extend);
            if (room.m_type == lobby && Get<Rooms>().Admits(room, player) &&
                (request.m_nExtend == 0 || kind == request.m_nExtend) && (request.m_bAll || IsOpenToAll(room)))
                rooms.emplace_back(Rooms::BriefOf(room)).m_strRoomName = room.NameFor(player);
        }
        GameMsg_S2C_GetRoomListRes reply;
        reply.m_nTotalCount = rooms.size();
        // Pages count from 0 and stop at the last: 13 rooms at 6 a page give (13 - 1) / 6 = 2, so
        // a request for page 5 gets page 2 with one room. An empty list is treated apart because
        // size() - 1 would wrap around to a huge number.
        reply.m_nCurPage = std::min<std::size_t>(request.m_nPage, rooms.empty() ? 0 : (rooms.size() - 1) / pageSize);
        for (std::size_t index = reply.m_nCurPage * pageSize; index < rooms.size() && reply.m_RoomInfoList.size() < pageSize;
             ++index)
            reply.m_RoomInfoList.push_back(rooms[index]);
        return reply;
    }

    std::optional<GameMsg_S2C_CreateRoomFail> On(Player& player, const GameMsg_C2S_CreateRoom& request)
    {
        using enum ECreateRoomRes;
        const CreateRoomInfo& wish = request.m_info;
        const ERoomType type = LobbyOf(player);
        Require(!Get<Rooms>().Of(player), ECreateRoomRes_InRoom);
        Require(type != ERoomType::Unknown, ECreateRoomRes_NotInLobby);
        const auto founder = Get<Rooms>().m_founders.find(type);
        const bool isSpecial = founder != Get<Rooms>().m_founders.end();
        Require(type == ERoomType::Normal || type == ERoomType::StarSignRoom || isSpecial, ECreateRoomRes_NoSupport);
        Require(IsSeen(wish.m_strName), ECreateRoomRes_EmptyRoomName);
        Require(Utf16Length(wish.m_strName) <= GameRoom::kLongestName, ECreateRoomRes_NameTooLong);
        Require(wish.m_strPassword.Reveal().size() <= GameRoom::kLongestPassword, ECreateRoomRes_PasswordTooLong);
        Require(Table<Config_t_scene>().GetConfig(wish.m_nScene) != nullptr, ECreateRoomRes_WrongScene);

        // The founder of a special type runs twice: here with null, while no room is open yet, and
        // again with the new room before the player joins it. The first call can seat the player
        // elsewhere, so Of has to be asked once more before opening anything.
        if (isSpecial)
            founder->second(player, nullptr);
        if (Get<Rooms>().Of(player)) // She was awaited in another room, and has been seated there.
            return {};
        // All the Require checks stand above this line, so a wish they refuse leaves no empty room
        // behind.
        GameRoom& room = Get<Rooms>().Open(type, wish.m_nScene, wish.m_strName);
        room.m_password = wish.m_strPassword.Reveal();
        if (isSpecial)
            founder->second(player, &room);
        room.m_teamType = wish.m_nTeamType;
        room.m_extend = wish.m_nExtend;
        // With 0 the room keeps the mode it already has.
        if (wish.m_nMusicMode != 0)
            room.m_dance.m_nMusicMode = wish.m_nMusicMode;
        // Joining comes last, so the player enters a room whose password, team type and mode are
        // already set.
        Get<Rooms>().Join(room, player);
        return {};
    }

    std::optional<GameMsg_S2C_EnterRoomFail> On(Player& player, const GameMsg_C2S_EnterRoom& request)
    {
        GameRoom* room = Get<Rooms>().Find(request.m_nRoomID);
        Require(!Get<Rooms>().Of(player), EEnterRoomRes::EEnterRoomRes_InRoom);
        // A room that does not admit the player is treated as null, so the answer is the same
        // NoRoom as for an id that matches nothing.
        const bool isKnown = room && Get<Rooms>().Admits(*room, player);
        const EEnterRoomRes answer = Admission(player, isKnown ? room : nullptr, request.m_strRoomPwd.Reveal());
        // This has to come before the general check below, which would pass IncorrectPassword on
        // unchanged.
        Require(answer != EEnterRoomRes::EEnterRoomRes_IncorrectPassword, EEnterRoomRes::EEnterRoomRes_RequirePassword);
        Require(answer == EEnterRoomRes::EEnterRoomRes_Success, answer); // Whoever mistypes a password is asked again.
        // Keeps LobbyOf on the same type once the player has left the room again.
        player.State<Lobby>().m_type = room->m_type;
        Get<Rooms>().Join(*room, player);
        return {};
    }

    std::optional<GameMsg_S2C_QuickEnterRoomFail> On(Player& player, const GameMsg_C2S_QuickEnterRoom&)
    {
        Require(!Get<Rooms>().Of(player), EQuickEnterRoomRes::EQuickEnterRoomRes_InRoom);
        // The first hook that returns true has dealt with the request, and no room is searched
        // for.
        for (const auto& hook : Get<Rooms>().m_onQuickEntry)
            if (hook(player))
                return {};
        std::vector<GameRoom*> choice;
        for (GameRoom& room : Get<Rooms>().All())
            if (room.m_type == LobbyOf(player) && IsOpenToAll(room) && Get<Rooms>().Admits(room, player))
                choice.push_back(&room);
        Require(!choice.empty(), EQuickEnterRoomRes::EQuickEnterRoomRes_NoEmptyRoom);
        PreferCompany(choice, player);
        const auto isGentle = [](const GameRoom* room) { // Residents dance the mode of the first lesson there.
            return room->m_type == ERoomType::Normal && room->m_isStanding && room->m_dance.m_nMusicMode == 1;
        };
        // The list is narrowed only if at least one gentle room is in it, so the erasing cannot
        // leave Roll without a choice.
        if (player.Level() == 1 && std::ranges::any_of(choice, isGentle))
            std::erase_if(choice, std::not_fn(isGentle));
        Get<Rooms>().Join(*choice[Roll(choice.size())], player);
        return {};
    }

    std::optional<GameMsg_S2C_SwitchRoomFail> On(Player& player, const GameMsg_C2S_SwitchRoom& request)
    {
        const GameRoom& current = Get<Rooms>().Require(player, kNotPossible);
        GameRoom* room = Get<Rooms>().Find(request.m_nRoomID);
        Require(room && room != &current && Get<Rooms>().Admits(*room, player), kRoomClosed);
        // The stored password is the one from the time of the invitation. If the room has another
        // by now, Admission refuses it and the player gets kRoomLocked. Without an invitation an
        // empty password is tried, so a locked room stays shut.
        const std::map<u32, std::string>& invitations = player.State<Lobby>().m_invitations;
        const auto invitation = invitations.find(room->m_id);
        const bool isInvited = invitation != invitations.end();
        // A room of another type needs both an invitation and a ticket; one of the same type needs
        // neither.
        Require(room->m_type == current.m_type || (isInvited && Get<Rooms>().m_hasTicket(*room, player)), kRoomClosed);
        const EEnterRoomRes answer = Admission(player, room, isInvited ? invitation->second : std::string());
        Require(answer == EEnterRoomRes::EEnterRoomRes_Success, CodeOf(answer));
        Move(player, *room);
        return {};
    }

    std::optional<GameMsg_S2C_TraceRoomRoleRes> On(Player& player, const GameMsg_C2S_TraceRoomRole& request)
    {
        using enum EEnterRoomRes;
        GameRoom& room = Get<Rooms>().Require(RequirePlayer(request.m_nOtherID), kInNoRoom);
        // Besides giving its own answer, this keeps Move from leaving and joining one and the same
        // room.
        Require(!room.Find(player.Id()), kInTheSameRoom);
        Require(room.m_type != ERoomType::Birthday && room.m_type != ERoomType::WeddingDay, kAtParty);
        Require(Get<Rooms>().Admits(room, player), kGroupOnly);
        Require(!FollowedRoomKey(room.m_type).empty(), kRoomClosed);
        Require(Get<Rooms>().m_hasTicket(room, player), kNoTicket);
        const EEnterRoomRes answer = Admission(player, &room, request.m_strPwd.Reveal());
        GameMsg_S2C_TraceRoomRoleRes reply;
        // A locked room tried without a password gives code 1003 with m_bNeedPwd set, a full one
        // gives 1005 without it. After a successful move the result is empty.
        reply.m_bNeedPwd = answer == EEnterRoomRes_RequirePassword || answer == EEnterRoomRes_IncorrectPassword;
        if (answer != EEnterRoomRes_Success) {
            reply.m_nMsgCode = CodeOf(answer);
            return reply;
        }
        Move(player, room);
        return {};
    }

    std::optional<GameMsg_S2C_QuitRoomFail> On(Player& player, const GameMsg_C2S_QuitRoom&)
    {
        Get<Rooms>().Require(player, EQuitRoomRes::EQuitRoomRes_NotInRoom);
        Get<Rooms>().Leave(player);
        return {};
    }

    std::optional<GameMsg_S2C_KickPlayerFail> On(Player& player, const GameMsg_C2S_KickPlayer& request)
    {
        using enum EKickPlayerRes;
        GameRoom& room = Get<Rooms>().Require(player, EKickPlayerRes_NotInRoom);
        // May be null. That is tested only after the host and dancing checks, so somebody who is
        // not the host hears about the privilege and not about an empty seat.
        const RoomMember* target = room.AtSeat(request.m_nPos);
        Require(room.IsHost(player), EKickPlayerRes_NoPrivilege);
        Require(!room.m_isDancing, EKickPlayerRes_InDancing);
        Require(target != nullptr, EKickPlayerRes_NoPlayer);
        Require(target->m_player != &player, EKickPlayerRes_IsSelf);
        const u32 level = target->m_player->Info().m_nVipLev;
        // Both conditions must hold. If the threshold were 5, a member of level 6 would be
        // protected from a host of level 5, but not from one of level 6. The next line applies
        // this in waiting rooms only.
        const bool isProtected = level >= Table<Config_t_system_config>().VipLevelAntiKick() && level > player.Info().m_nVipLev;
        Require(!RoomCommonDef::IsWaitingRoom(room.m_type) || !isProtected, EKickPlayerRes_VIPProtection);
        Get<Rooms>().Leave(*target->m_player, ERoomQuitType::ERoomQuitType_HostKick, player.Id());
        return {};
    }

    std::optional<GameMsg_S2C_GetInviteeListFail> On(Player& player, const GameMsg_C2S_GetInviteeList&)
    {
        Get<Rooms>().Require(player, EGetInviteeListRes::EGetInviteeListRes_NotInRoom);
        GameMsg_S2C_GetInviteeListSuc reply;
        for (Player* other : Players())
            if (other->IsOnline() && !Get<Rooms>().Of(*other))
                reply.m_listPlayers.push_back({other->Info()});
        // The list is sent as a message of its own, since the return type carries only the
        // failure.
        player.Send(reply);
        return {};
    }

    GameMsg_S2C_InvitePlayerRes On(Player& player, const GameMsg_C2S_InvitePlayer& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, EInvitePlayerRes::EInvitePlayerRes_NotInRoom);
        Require(!room.m_isDancing, EInvitePlayerRes::EInvitePlayerRes_InDancing);
        GameMsg_S2C_NotifyInvitee invitation;
        invitation.m_info = {room.m_type, room.m_id, room.m_extend, room.m_password};
        // A room with a couple names the couple as the inviters; in other rooms the sender takes
        // that place.
        invitation.m_info.m_listInfo = room.m_couple;
        if (room.m_couple.empty())
            invitation.m_info.m_listInfo.push_back(
                {player.Id(), player.Name(), static_cast<u8>(player.Sex()), player.Info().m_nVipLev});
        // Ids that match no player, and members of this room, are passed over without an error.
        // Guests who are in another room are invited too, and can come by SwitchRoom.
        for (const u32 roleId : request.mInviteList)
            if (Player* guest = FindPlayer(roleId); guest && !room.Find(roleId)) {
                // Keyed by room, so a newer invitation to the same room replaces the older
                // password.
                guest->State<Lobby>().m_invitations[room.m_id] = room.m_password;
                guest->Send(invitation);
            }
        return {};
    }

private:
    // The values run on from 1001 to kNoTicket at 1009, so a name inserted in the middle would
    // shift all codes after it.
    enum Code : u32 {
        kInNoRoom = 1001,
        kInTheSameRoom,
        kRoomLocked,
        kRoomClosed,
        kRoomFull,
        kInRound,
        kGroupOnly,
        kAtParty,
        kNoTicket
    };

    struct Lobby {
        // Read through LobbyOf, and only while the player is in no room.
        ERoomType m_type{};
        std::map<u32, std::string> m_invitations; // The password that came with each, by its room.
    };

    /// Inside a room, the lobby is that of the room.
    ERoomType LobbyOf(Player& player)
    {
        const GameRoom* room = Get<Rooms>().Of(player);
        return room ? room->m_type : player.State<Lobby>().m_type;
    }

    // The order ranks the answers: a room that is dancing, full and locked reports InDancing. With
    // the password "1234", an empty try gives RequirePassword, "12" gives IncorrectPassword and
    // "1234" gives Success. Nobody is seated here; the callers do that.
    static EEnterRoomRes Admission(const Player& player, GameRoom* room, const std::string& password)
    {
        using enum EEnterRoomRes;
        if (!room)
            return EEnterRoomRes_NoRoom;
        if (room->m_isDancing)
            return EEnterRoomRes_InDancing;
        if (!room->FreeSeatFor(player))
            return EEnterRoomRes_Full;
        if (!room->m_password.empty() && password != room->m_password)
            return password.empty() ? EEnterRoomRes_RequirePassword : EEnterRoomRes_IncorrectPassword;
        return EEnterRoomRes_Success;
    }

    // Whatever is not named here, NoRoom included, becomes kRoomClosed. So does Success, which
    // SwitchRoom passes in because the argument is computed before Require looks at the condition;
    // the code is then not used.
    static Code CodeOf(EEnterRoomRes refusal)
    {
        using enum EEnterRoomRes;
        const bool isLocked = refusal == EEnterRoomRes_RequirePassword || refusal == EEnterRoomRes_IncorrectPassword;
        return isLocked                             ? kRoomLocked
               : refusal == EEnterRoomRes_InDancing ? kInRound
               : refusal == EEnterRoomRes_Full      ? kRoomFull
                                                    : kRoomClosed;
    }

    static bool IsOpenToAll(GameRoom& room) { return !room.m_isDancing && room.m_password.empty() && room.FreeSeat(true); }

    // Callers check admission first, since a player who has left the old room is not put back.
    // Leaving comes before joining so that nobody is a member of two rooms at once, and the two
    // rooms must differ.
    void Move(Player& player, GameRoom& room)
    {
        player.State<Lobby>().m_type = room.m_type;
        Get<Rooms>().Leave(player, ERoomQuitType::ERoomQuitType_SwitchRoom);
        Get<Rooms>().Join(room, player);
    }
};
AREA(LobbyArea)

} // namespace World

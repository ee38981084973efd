#pragma once
#include <list>

#include "client/protocol/room/RoomRecords.h"
#include "world/Area.h"

struct Item_t_animation_card;

namespace World {

/// A player in a room.
struct RoomMember {
    Player* m_player = nullptr;
    i16 m_seat = 0;
    bool m_isHost = false;
    bool m_isDancer = true;
    ERoomRoleState m_state = ERoomRoleState::ERoomRoleState_Wait;
    ERoomTeamColor m_color{};
    ERoomMoveType m_moveType{};
    Vec3 m_position{};
    bool m_isInHotSpring = false;
    bool m_isOnStage = false; // The member dances on the stage or at the altar of an open-world room.
    u16 m_knownLevel = 0; // The others have been told it.
};

/// A room as the server keeps it. It lasts until its last member has left.
struct GameRoom {
    static constexpr i16 kDancerSeats = 4, kWaitingRoomSeats = 8;
    static constexpr i16 kWeddingSeats = 12, kFirstWeddingGuest = 4; // Before the guests sit the couple and two attendants.
    static constexpr i32 kRandomStage = 20000;
    static constexpr std::size_t kLongestName = 24, kLongestPassword = 16;

    u32 m_id = 0;
    ERoomType m_type{};
    std::string m_name;
    std::string m_chineseName; // Of a room that residents have named: who reads Chinese sees this one.
    std::string m_password;
    i32 m_scene = 0;
    u32 m_extend = 0;
    ERoomTeamType m_teamType{};
    DanceInfo m_dance; // A song of 0, and a stage of 0 or kRandomStage, stand for random ones.
    bool m_isDancing = false; // While a round runs, nobody enters and the settings stay as they are.
    bool m_isStanding = false; // Residents keep this room open when no person is in it.
    std::vector<bool> m_openSeats;
    std::vector<RoomMember> m_members; // In the order of their arrival.
    std::vector<ExecuteActionInfo> m_actions;
    std::map<u8, u32> m_chairs; // It maps a chair to the role that sits on it.
    std::vector<InviterInfo> m_couple; // A wedding room bears their names, and keeps the first two seats for them.

    /// Another area's record for this room. It is not saved.
    template <class T>
    T& State()
    {
        return m_records.Get<T>();
    }

    bool IsWaitingRoom() const
    {
        return m_type == ERoomType::Normal || m_type == ERoomType::StarSignRoom || m_type == ERoomType::Meet || IsForIdols();
    }
    /// In these rooms an idol group dances a notice, an event of its road or a match of the election.
    bool IsForIdols() const
    {
        return m_type == ERoomType::IdolNoticeRoom || m_type == ERoomType::IdolRoadWaitRoom ||
               m_type == ERoomType::IdolPlayoffRoom;
    }
    bool HasPerson() const;
    const std::string& NameFor(Player& reader) const;
    bool IsHost(const Player& player) { return Host() && Host()->m_player == &player; }
    RoomMember* Find(u32 roleId); // The three finders return null when there is no such member.
    RoomMember* AtSeat(i32 seat);
    RoomMember* Host();
    const ExecuteActionInfo* ActionOf(u32 roleId) const; // The card that keeps the member, or null.
    std::vector<RoomMember*> Dancers(); // In the order of their seats.
    std::optional<i16> FreeSeat(bool asDancer);
    std::optional<i16> FreeSeatFor(const Player& player); // It prefers a dancer's seat.
    /// Those behind an empty seat move up, as the clients do by themselves. The seats of a waiting room stay, and so do those of
    /// the couple with its attendants and of the hosts of a party.
    void CloseGap(i16 seat);
    /// The team that has room for this member in a room for couples, which seats one of each sex in a team if it can. A person
    /// comes to the partner's side even if that is full with a resident, who then makes way.
    ERoomTeamColor TeamFor(const RoomMember& member);

    /// Sends to every member but the one left out.
    template <class Msg>
    void Send(Msg msg, const Player* leftOut = nullptr)
    {
        for (const RoomMember& member : m_members)
            if (member.m_player != leftOut)
                member.m_player->Send(msg);
    }

private:
    Records m_records;
};

/// All rooms and who is in them. Other areas reach it with Get<Rooms>().
class Rooms : public Area {
public:
    void Step() override; // Whoever has reached a new level is seen with it.
    void OnLeave(Player& player) override;
    void DescribeProfile(Player& player, COtherRoleInfo& profile) override;

    std::list<GameRoom>& All() { return m_rooms; }
    GameRoom* Find(u32 roomId); // Both return null when there is no such room.
    GameRoom* Of(const Player& player);
    /// Returns the player's room, and refuses with the code when there is none.
    template <class Code>
    GameRoom& Require(const Player& player, Code notInRoom)
    {
        GameRoom* room = Of(player);
        World::Require(room != nullptr, notInRoom);
        return *room;
    }

    /// Opens an empty room, which somebody must join at once.
    GameRoom& Open(ERoomType type, i32 scene, std::string name = {});
    /// Seats a player who is in no room, and tells everybody. The room must have a free seat.
    void Join(GameRoom& room, Player& player, std::optional<Vec3> place = {});
    /// Moves a player into a room of the open world that has a free seat; it opens one if there is none.
    GameRoom& JoinOpenWorld(Player& player, ERoomType type, i32 scene, std::optional<Vec3> place = {});
    /// Takes a player out of their room, if they are in one. The room may be gone afterwards.
    void Leave(Player& player, ERoomQuitType reason = ERoomQuitType::ERoomQuitType_Active, u32 kicker = 0);

    void SetState(GameRoom& room, RoomMember& member, ERoomRoleState state); // It tells everybody.
    /// Tells the player's room, if there is one, of their present outfit, shape and dyes.
    void ShowLook(Player& player);
    void EndActionOf(GameRoom& room, u32 roleId);
    /// Takes what the card costs, and lets the room see it. A partner of 0 stands for nobody, or for the player's baby.
    void PlayCard(GameRoom& room, Player& player, const Item_t_animation_card& card, u32 partner);
    /// Whether the player may enter. A dance group's hall is open to its members only.
    bool Admits(const GameRoom& room, const Player& player) const;
    Vec3 RandomPoint(const GameRoom& room); // One of the scene's start points, if possible a free one.
    void WalkSomewhere(const GameRoom& room, Player& resident); // The resident walks to such a point.

    RoomInfo InfoOf(GameRoom& room);
    RoomPlayerInfo InfoOf(const RoomMember& member);
    static RoomBriefInfo BriefOf(const GameRoom& room);

    // Other areas add to these in their Start.
    /// The types of rooms, besides those for dancing, that players create in a lobby. The function refuses who may not, and
    /// prepares the new room. Without a room it only checks, and seats whoever is awaited in another one.
    std::map<ERoomType, std::function<void(Player&, GameRoom*)>> m_founders;
    std::vector<std::function<void(Player&, RoomPlayerInfo&)>> m_describers; // They fill in titles, rings, spirits and cards.
    std::vector<std::function<bool(const GameRoom&, const Player&)>> m_doorkeepers; // All must agree to let a player in.
    std::function<bool(const GameRoom&, Player&)> m_hasTicket; // Asked of whoever follows another player. Others buy one first.
    std::vector<std::function<void(ERoomType)>> m_onLobbyEntered;
    std::vector<std::function<bool(Player&)>> m_onQuickEntry; // Whether it has seated a player who asks for any room.
    std::vector<std::function<void(GameRoom&, Player&)>> m_onJoined;
    std::vector<std::function<void(GameRoom&, Player&)>> m_onLeaving; // The player is still a member.
    std::vector<std::function<void(GameRoom&, u32)>> m_onCard; // For each role that takes part.

private:
    std::vector<Vec3> StartPoints(const GameRoom& room) const;
    Vec3 PlaceFor(const GameRoom& room, i16 seat);

    std::list<GameRoom> m_rooms;
    u32 m_lastId = 100;
};

bool IsForBaby(const Item_t_animation_card& card);

} // namespace World

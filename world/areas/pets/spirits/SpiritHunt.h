#pragma once
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "world/areas/room/model/Rooms.h"

struct Item_t_spirit_catch_drop;
enum class SundryType : int;

namespace World {

/// What a player is catching: player.State<Catching>(). It lasts from the permission until the client reports the end.
struct Catching {
    bool m_isOn = false;
    u32 m_room = 0;
    u16 m_point = 0;
    u32 m_spirit = 0; // Its type.
    ESpriteCatchMode m_mode{};
    u32 m_tries = 0; // Of the game itself.
    u32 m_boxes = 0;
    u32 m_duels = 0;
    u8 m_stake = 1; // The race pays so many times.
    std::optional<u32> m_hp; // The hit points that a shot spirit has left.
    bool m_isAngel = false, m_isWitchBeaten = false;
};

/// The spirits that live in the spirit city, and the games in which players catch them.
class SpiritHunt : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnLeave(Player& player) override;
    void Step() override;
    void Drive(Player& resident) override;

    GameMsg_S2C_Sprite_CatchRes On(Player& player, const GameMsg_C2S_Sprite_Catch& request);
    GameMsg_S2C_Sprite_DoSlotMachineRes On(Player& player, const GameMsg_C2S_Sprite_DoSlotMachine&);
    GameMsg_S2C_Sprite_DoSportsMeetingRes On(Player& player, const GameMsg_C2S_Sprite_DoSportsMeeting&);
    GameMsg_S2C_Sprite_SportsBettingRes On(Player& player, const GameMsg_C2S_Sprite_SportsBetting& request);
    GameMsg_S2C_Sprite_DestinyRandomRes On(Player& player, const GameMsg_C2S_Sprite_DestinyRandom&);
    GameMsg_S2C_Sprite_DestinyOpenBoxRes On(Player& player, const GameMsg_C2S_Sprite_DestinyOpenBox&);
    GameMsg_S2C_Sprite_ChallengeWitchRes On(Player& player, const GameMsg_C2S_Sprite_ChallengeWitch&);
    void On(Player& player, const GameMsg_C2S_Sprite_ChallengeWitchResult& result);
    void On(Player& player, const GameMsg_C2S_Sprite_EndCatching&);

    /// Charges a try of a game. Points that are missing are made up for with gems. It returns false,
    /// and takes nothing, if the player is too poor.
    bool Charge(Player& player, SundryType type, u32 place);
    /// Gives one thing from a row of t_drop, so many times over, and returns it.
    std::vector<RewardItemElem> Drop(Player& player, u32 drop, u32 times = 1);
    /// Gives chips of the spirit that the player is catching, and returns them. They are the prize of every game.
    std::vector<RewardItemElem> GiveChips(Player& player, u32 count);
    /// Returns how many tries are left after so many. Each game has a free one and some paid ones.
    static u8 TriesLeft(u32 made);
    /// Residents catch no spirit for so long.
    void LeaveToPeople(i64 seconds) { m_nextRival = Now() + seconds; }

private:
    void Populate(GameRoom& room);
    void Release(Player& player);
    const Item_t_spirit_catch_drop& DropsOf(const Catching& hunt) const;

    i64 m_nextRival = 0;
};

} // namespace World

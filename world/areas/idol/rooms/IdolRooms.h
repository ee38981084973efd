#pragma once
#include "world/areas/room/model/Rooms.h"

namespace World {

/// The rooms in which idols dance. A player who has been admitted gets to the room by asking for any open one; the residents of
/// the group follow. Other areas reach it with Get<IdolRooms>().
class IdolRooms : public Area {
public:
    void Start() override;
    void Step() override { CloseFinishedRooms(); }

    /// The subject is what the group dances there: a notice, an event or a stage of the election.
    void Admit(Player& player, ERoomType type, u32 subject, const DanceInfo& dance);
    /// Starts a song of the election, which each idol dances alone, in a room that the client is not told of.
    void DanceAlone(Player& player, const DanceInfo& dance);

private:
    struct Admission {
        ERoomType m_type{};
        u32 m_subject = 0;
        DanceInfo m_dance;
        i64 m_until = 0;
    };

    bool Seat(Player& player);
    void BringResidents(GameRoom& room, Player& player);
    void CloseFinishedRooms();
};

} // namespace World

/*
 * Opens rooms for three open-world places when a lobby of their type is entered, and puts a
 * returning player back into the town at the position they ask for. The rooms themselves are kept
 * by Rooms.
 */
#include "client/protocol/room/RoomLobbyMessages.h"
#include "world/areas/room/model/Rooms.h"

namespace World {

/// The town, the beach and the spirit city. Each has a few parallel rooms for whoever comes to its lobby.
class OpenWorldArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_ReconnectRoom>(this);
        Get<Rooms>().m_onLobbyEntered.push_back([this](ERoomType type) { OpenLines(type); });
    }

    std::optional<GameMsg_S2C_ReconnectRoomFail> On(Player& player, const GameMsg_C2S_ReconnectRoom& request)
    {
        // A player who still has a room is refused.
        Require(!Get<Rooms>().Of(player), kNotPossible);
        Get<Rooms>().JoinOpenWorld(player, ERoomType::Japan, kTown, request.m_pos);
        return {};
    }

private:
    static constexpr i32 kTown = 80001;
    static constexpr int kLines = 3;

    void OpenLines(ERoomType type)
    {
        static constexpr std::pair<ERoomType, i32> kPlaces[] = {
            {ERoomType::Japan, kTown}, {ERoomType::Hawaii, 90001}, {ERoomType::SpriteRoom, 40001}};
        const auto place = std::ranges::find(kPlaces, type, &std::pair<ERoomType, i32>::first);
        if (place == std::end(kPlaces))
            return;
        // Rooms that are already there count, full or not: with one of the type open, two more
        // follow.
        for (auto lines = std::ranges::count(Get<Rooms>().All(), type, &GameRoom::m_type); lines < kLines; ++lines)
            Get<Rooms>().Open(type, place->second);
    }
};
AREA(OpenWorldArea)

} // namespace World

#include "world/areas/room/model/Rooms.h"

namespace World {

/// The town and the beach. Each has a few parallel rooms for whoever comes to its lobby.
class OpenWorldArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_ReconnectRoom>(this);
        Get<Rooms>().m_onLobbyEntered.push_back([this](ERoomType type) { OpenLines(type); });
    }

    std::optional<GameMsg_S2C_ReconnectRoomFail> On(Player& player, const GameMsg_C2S_ReconnectRoom& request)
    {
        Require(!Get<Rooms>().Of(player), kNotPossible);
        Get<Rooms>().JoinOpenWorld(player, ERoomType::Japan, kTown, request.m_pos);
        return {};
    }

private:
    static constexpr i32 kTown = 80001, kBeach = 90001;
    static constexpr int kLines = 3;

    void OpenLines(ERoomType type)
    {
        if (type != ERoomType::Japan && type != ERoomType::Hawaii)
            return;
        for (auto lines = std::ranges::count(Get<Rooms>().All(), type, &GameRoom::m_type); lines < kLines; ++lines)
            Get<Rooms>().Open(type, type == ERoomType::Japan ? kTown : kBeach);
    }
};
AREA(OpenWorldArea)

} // namespace World

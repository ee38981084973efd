#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "world/DemoWorld.h"

namespace World {

/// The lines of the game server, and switching between them.
class LineArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_Account_C2S_GetGameServersInfo, GameMsg_C2S_SwitchLine>(this);
        Ignore<GameMsg_C2S_EnterZone>(); // The world knows where a player is from the rooms.
    }

    GameMsg_Account_S2C_GetGameServersInfoRes On(Player& player, const GameMsg_Account_C2S_GetGameServersInfo&)
    {
        GameMsg_Account_S2C_GetGameServersInfoRes reply;
        reply.m_currentLine = player.Role().m_nCurLineID;
        for (i32 line = 1; line <= kLines; ++line) {
            const auto isThere = [&](Player* other) { return other->IsOnline() && other->Role().m_nCurLineID == line; };
            reply.m_listGameServersInfo.push_back({line, static_cast<i32>(std::ranges::count_if(Players(), isThere)), kCapacity});
        }
        return reply;
    }

    GameMsg_S2C_SwitchLineRes On(Player& player, const GameMsg_C2S_SwitchLine& request)
    {
        GameMsg_S2C_SwitchLineRes reply;
        reply.m_dstLine = request.m_line;
        if (request.m_line < 1 || request.m_line > kLines)
            reply.m_enumResult = SwitchLineResult::ServerNotExists;
        else
            Later(0, [this, &player, line = request.m_line] { GetWorld().MoveToLine(player, line); });
        return reply;
    }

private:
    static constexpr i32 kLines = 3;
    static constexpr i32 kCapacity = 500;
};
AREA(LineArea)

} // namespace World

/*
 * Lists the lines of the game server and moves players between them. The list is counted from the
 * players' roles at the moment of the request. A switch is answered first and carried out
 * afterwards through Later: the player leaves the room, is told so, and is then moved to the new
 * line.
 */
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/room/model/Rooms.h"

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
            // Residents are always online, so they are counted like persons.
            const auto isThere = [&](Player* other) { return other->IsOnline() && other->Role().m_nCurLineID == line; };
            reply.m_listGameServersInfo.push_back({line, static_cast<i32>(std::ranges::count_if(Players(), isThere)), kCapacity});
        }
        return reply;
    }

    GameMsg_S2C_SwitchLineRes On(Player& player, const GameMsg_C2S_SwitchLine& request)
    {
        GameMsg_S2C_SwitchLineRes reply;
        reply.m_dstLine = request.m_line;
        // Lines are numbered from 1 to kLines, so 0 and 4 are both refused, and nothing is
        // scheduled for them.
        if (request.m_line < 1 || request.m_line > kLines)
            reply.m_enumResult = SwitchLineResult::ServerNotExists;
        else
            Later(0, [this, &player, line = request.m_line] {
                LeaveRoom(player);
                GetWorld().MoveToLine(player, line);
            });
        return reply;
    }

private:
    /// The client has to hear of it: its scene stays, and looks for a room on the new line.
    void LeaveRoom(Player& player)
    {
        // The room's type is copied into the farewell before Leave, since the room may not outlive
        // its last member.
        const GameRoom* room = Get<Rooms>().Of(player);
        if (!room)
            return;
        GameMsg_S2C_QuitRoomSuc farewell;
        farewell.m_nRoomType = room->m_type;
        farewell.m_nQuitType = ERoomQuitType::ERoomQuitType_SwitchRoom;
        farewell.m_nQuitTo = ERoomQuitTo::ERoomQuitTo_World;
        Get<Rooms>().Leave(player, ERoomQuitType::ERoomQuitType_SwitchRoom);
        player.Send(farewell);
    }

    static constexpr i32 kLines = 3;
    static constexpr i32 kCapacity = 500;
};
AREA(LineArea)

} // namespace World

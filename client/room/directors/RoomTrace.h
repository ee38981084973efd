#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/room/RoomRecords.h"
#include "engine/base/Task.h"

namespace GMClient {
struct GameMsg_S2C_CreateRoomSuc;
}

namespace ClientData {

/// Follows other players into their rooms.
class RoomTrace : public CSingleton<RoomTrace>, public IClentDataProcesser {
public:
    void ClearData() override { m_lastTraceTime.reset(); }

    /// It works at most once in four seconds, tells refusals and asks for a password.
    void TraceRoomRole(u32 roleId, const Secret<std::string>& pwd = {}, bool isSkipTime = false);
    /// Moves the player from her room into another of its kind that is open to all, or into one to which she has been invited.
    void SwitchRoom(u32 roomId);
    /// Whether somebody is in a room of this kind, or in this very one. It asks the server, because what is known may be a minute
    /// old. Without an answer it is taken for true.
    static Task<bool> IsIn(u32 roleId, CreateRoomType type, u32 roomId = 0);

private:
    void OnTraceEnterRoomSuc(const GameMsg_S2C_CreateRoomSuc& msg);

    std::optional<i64> m_lastTraceTime; // Seconds of the server's clock.
};

} // namespace ClientData

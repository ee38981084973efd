#pragma once
#include "client/core/IClentDataProcesser.h"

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

private:
    void OnTraceEnterRoomSuc(const GameMsg_S2C_CreateRoomSuc& msg);

    std::optional<i64> m_lastTraceTime; // Seconds of the server's clock.
};

} // namespace ClientData

#pragma once
#include "client/core/Messenger.h"

namespace ClientData {

/// The room that the player is in. Its data and requests come here.
class ClientRoom {
public:
    static void SendMsgQuitHalfway(); // leaves the room or the round that is under way

    static constexpr Event<bool> str_ChangeFlightStateUI{"str_ChangeFlightStateUI"}; // whether the player flies
};

} // namespace ClientData

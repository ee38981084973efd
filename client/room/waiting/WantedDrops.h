#pragma once

namespace ClientData {

struct WantedDrops {
    static void SendMsgChangeRoomApointSetting(); // Tells the server which rewards of a round the player wants.
};

} // namespace ClientData

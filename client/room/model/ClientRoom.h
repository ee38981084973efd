#pragma once
#include "client/core/Messenger.h"
#include "client/core/Singleton.h"

enum class MusicSortType : int;

namespace GMClient {
struct GameMsg_C2S_SyncRoundMark;
}

namespace ClientData {

/// The room that the player is in. Its data and requests come here.
class ClientRoom : public CSingleton<ClientRoom> {
public:
    static void SendMsgQuitHalfway(); // leaves the room or the round that is under way
    static void SendMsgSyncRoundMark(GameMsg_C2S_SyncRoundMark msg); // signs it with the room's check key

    bool CheckIsCollectMusicById(u32 musicId) const;

    MusicSortType SortType{}; // the order of the song picker
    std::vector<u32> collectMusicIds; // TODO(room): Fill the favourite songs from the server's list.

    static constexpr Event<bool> str_ChangeFlightStateUI{"str_ChangeFlightStateUI"}; // whether the player flies
};

} // namespace ClientData

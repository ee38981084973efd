#pragma once
#include "client/core/Singleton.h"

namespace ClientData {

/// The player's own choice of background songs. The songs and their playing come here.
class ClientMusicPlayer : public CSingleton<ClientMusicPlayer> {
public:
    bool isFirstEnterGame = true;
};

} // namespace ClientData

#pragma once
#include "client/core/Messenger.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// The player's couple. Its data and requests come here.
class ClientCouple : public CSingleton<ClientCouple> {
public:
    static constexpr Event<> str_LoverCreateWeedingRoom{"LoverCreateWeedingRoom"}; // the partner opened a wedding room
};

} // namespace ClientData

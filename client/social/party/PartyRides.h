#pragma once
#include "client/core/Messenger.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// What the dialogue of the characters needs to know of the rides of a yacht party.
/// TODO(social): the party room listens to both events and sets the time.
class PartyRides : public CSingleton<PartyRides> {
public:
    static constexpr Event<> PartyRoomSitDownSkyWheel{"PartyRoomSitDownSkyWheel"};
    static constexpr Event<> PartyRoomSitDownCopter{"PartyRoomSitDownCopter"};

    i64 LastSkyWheelTime = 0; // On the server's clock.
};

} // namespace ClientData

#pragma once
#include "client/room/directors/Director_Room.h"

namespace Quovella {

/// Runs a song of the election's weed-out, which each idol dances alone. The round leads back to the city and the election.
class Director_IdolCompete : public Director_OfflineRoom {
public:
    void Enter() override;
    void Exit() override;
};

} // namespace Quovella

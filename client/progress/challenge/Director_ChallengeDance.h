#pragma once
#include "client/room/directors/Director_Room.h"

namespace Quovella {

/// Runs the round of a ranked match, and then returns to the challenge hall in the main city.
class Director_ChallengeDance : public Director_Room {
public:
    void Enter() override;
    Own<DirectorBase> Update() override;

private:
    bool m_isLeaving = false;
};

} // namespace Quovella

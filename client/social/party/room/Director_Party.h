#pragma once
#include "client/room/directors/Director_Outing.h"

namespace Quovella {

/// The player is at a yacht party, in the server's room that he has just been admitted to.
class Director_Party : public Director_Outing {
public:
    Director_Party();
    void Enter() override;
};

} // namespace Quovella

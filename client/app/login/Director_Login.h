#pragma once
#include "client/app/DirectorBase.h"

namespace Quovella {

/// The login screen: loads what every later screen needs, and sees the player into the game.
class Director_Login : public DirectorBase {
public:
    void Enter() override;
    void Exit() override;
};

} // namespace Quovella

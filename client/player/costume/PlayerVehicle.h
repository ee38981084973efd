#pragma once
#include "client/player/avatar/PlayerCostumeBase.h"

namespace engine {
class AnimationState;
}

namespace NewPlayer {

class Player;

/// What riders and passengers need of a mount.
/// TODO(player): the mount part takes the place of this interface.
class PlayerVehicle : public PlayerCostumeBase {
public:
    using PlayerCostumeBase::PlayerCostumeBase;

    virtual Player* Passenger() const = 0;
    bool HasPassenger() const { return Passenger(); }
    virtual void PassengerOn(Player& passenger) = 0;
    virtual void PassengerDown() = 0;

    virtual void MoveTo(const Vec3& pos) = 0;
    virtual void Stop() = 0;
    virtual void ResetPos() = 0;

    virtual AnimationState* PlayIdleAnim() = 0;
    virtual AnimationState* PlayMoveAnim() = 0;
    virtual AnimationState* GetIdleAnimState() const = 0;
    virtual AnimationState* GetMoveAnimState() const = 0;
};

} // namespace NewPlayer

// TODO(states): these operations also switch the states of rider and passenger.
#include "client/player/avatar/Player.h"
#include "client/player/costume/PlayerVehicle.h"

namespace NewPlayer {

void PlayerVehicle::PutOn(ICharacterCostumeFun& wearer)
{
    // A wearer who is already set is not replaced.
    if (!owner)
        owner = &wearer;
    if (IsLoadComplete)
        CreateModel();
}

void PlayerVehicle::PutOff()
{
    if (IsPutOn()) {
        // Emptying CostumeObj matters as well: CreateModel would otherwise take the next PutOn for
        // done.
        engine::Destroy(std::exchange(CostumeObj, nullptr).Get());
        owner = nullptr;
        PassengerDown();
    }
    // Cleared even without a wearer, because CreateModel fills both for a mount that nobody rides.
    itemAnim = nullptr;
    effectObj.clear();
}

void PlayerVehicle::PassengerOn(Player& player) { passenger = &player; }
void PlayerVehicle::PassengerDown() { passenger = nullptr; }
void PlayerVehicle::MoveTo(const Vec3&) {}
void PlayerVehicle::Stop() { StopVehicleMoveEffectSound(); }

} // namespace NewPlayer
